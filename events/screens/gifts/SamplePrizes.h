#pragma once
#include "backend/client/records/WheelSpin.h"

namespace torvane {

// What lies around the wheel where nobody can win anything: its scene opened alone, as in the gallery. "DefaultConfig"
// stands in content/Data/WheelPrizes.json; without that file it is "TestConfig", some money.
WheelConfigData SamplePrizes();

} // namespace torvane
