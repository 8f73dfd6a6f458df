#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// One line with a stat's name and value. Its labels may have shadows.
class SimpleStatController : public Component {
public:
    void SetStat(std::string_view name, float value);
    void SetColor(Color newColor);
    std::string GetStatValue() const;
    void ResetValue();

    Ref<Image> fillBar;
    Ref<Label> statName;
    Ref<Label> statNameShadow;
    Ref<Label> statValue;
    Ref<Label> statValueShadow;
    MEMBERS(fillBar, statName, statNameShadow, statValue, statValueShadow)
};

} // namespace torvane
