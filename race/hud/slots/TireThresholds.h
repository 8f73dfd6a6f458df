#pragma once
#include "engine/ui/Rectangle.h"

namespace torvane {

// The marks around a round tyre gauge.
class TireThresholds : public Component {
public:
    void PlaceThresholds() const;
    void OnCreated() override { PlaceThresholds(); }

    // In percent, one for each mark.
    std::vector<float> ThresholdValues;
    std::vector<Ref<Rectangle>> ThresholdTransforms;
    MEMBERS(ThresholdValues, ThresholdTransforms)
};

} // namespace torvane
