/*
 * Turns the marks of a round gauge to their percentages when the component is created.
 */
#include "race/hud/slots/TireThresholds.h"

#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(TireThresholds, "Rectangle")

void TireThresholds::PlaceThresholds() const {
    if (thresholdValues.size() != thresholdTransforms.size()) {
        Log::Error("You must have the same number of values and transforms");
        return;
    }
    for (size_t i = 0; i < thresholdValues.size(); ++i) {
        // A hundred percent is a full circle, so one percent is 3.6 degrees: 25 gives -90.
        const float degrees = -thresholdValues[i] * 3.6f;
        thresholdTransforms[i]->Object().SetLocalRotation(Quaternion::FromEuler({0, 0, degrees}));
    }
}

} // namespace torvane
