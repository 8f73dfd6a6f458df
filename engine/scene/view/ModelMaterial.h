#pragma once
#include "engine/base/Color.h"
#include "engine/scene/view/ModelView.h"

#include <optional>

namespace torvane {

// Changes a material of its object's model, from a layout: a car's livery is the picture of its "Paint".
class ModelMaterial : public Component {
public:
    // As the model calls it; none for its first.
    std::string material;
    std::shared_ptr<const Picture> picture;
    std::optional<Color> color;
    MEMBERS(material, picture, color)

    void OnCreated() override;
};

} // namespace torvane
