#pragma once
#include "engine/device/Store.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"

namespace torvane {

// All that a pack holds, side by side, and how much more that is than the same things alone.
class PackContents : public Component {
public:
    void Show(const std::vector<Payout>& payouts);

    // Holds a copy of the template for each thing.
    Ref<SceneObject> things;
    std::shared_ptr<const Template> thing;
    Ref<SceneObject> value;
    Ref<Label> valueText;
    MEMBERS(things, thing, value, valueText)
};

} // namespace torvane
