#pragma once
#include "engine/ui/Rectangle.h"

namespace torvane {

// The marks around a round tyre gauge.
class TireThresholds : public Component {
public:
    void PlaceThresholds() const;
    void OnCreated() override { PlaceThresholds(); }

    // In percent, one for each mark.
    std::vector<float> thresholdValues;
    std::vector<Ref<Rectangle>> thresholdTransforms;
    MEMBERS(thresholdValues, thresholdTransforms)
};

} // namespace torvane
