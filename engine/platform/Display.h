#pragma once

namespace torvane {

// Gives a program that draws a display: where there is none, a virtual one that lasts as long as the program. Call it
// before anything that looks for one. Throws when there is none to be had.
void EnsureDisplay();

} // namespace torvane
