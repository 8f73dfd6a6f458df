#pragma once

namespace torvane {

// Gives a program that draws a display: without one it starts itself again, with the same arguments, on a virtual one.
// Call it before anything else. Throws when there is none to be had.
void EnsureDisplay();

} // namespace torvane
