#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Label.h"

#include <optional>

namespace torvane {

// A number that counts to its new value.
class NumberIncreaseAnimation : public Component {
public:
    Ref<Label> numberToIncrease;
    // In seconds.
    float duration = 1;
    MEMBERS(numberToIncrease, duration)

    // Shown before.
    int ActualValue = 0;
    int TargetValue = 0;
    // Behind the number.
    std::string ExtraString;

    // To be started by whoever shows it.
    Routine StartNumberIncreaseAnim(bool showPlus, std::optional<Color> color = std::nullopt);
};

} // namespace torvane
