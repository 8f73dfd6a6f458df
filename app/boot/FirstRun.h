#pragma once

namespace torvane {

// Whether the game has never got past its first race on this device.
bool IsFirstRun();

} // namespace torvane
