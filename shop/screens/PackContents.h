#pragma once
#include "engine/device/Store.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"

namespace torvane {

// How much more a pack is worth than it costs; no flag for one that doesn't say.
void ShowValue(SceneObject& flag, Label& text, const std::vector<Payout>& payouts);

// All that a pack holds, side by side.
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
