#pragma once

namespace torvane {

// How hard a driver pushes, from saving his car to attacking: the id of a DriveModeVO.
enum class DriverState { MINUSTWO, MINUSONE, NEUTRAL, ONE, TWO };

} // namespace torvane
