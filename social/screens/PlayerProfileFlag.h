#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace torvane {

// A flag that the team can race under.
class PlayerProfileFlag : public Component {
public:
    void Show(std::string countryCode, bool isSelected);

    Ref<Image> flag;
    Ref<SceneObject> selected;
    MEMBERS(flag, selected)
};

} // namespace torvane
