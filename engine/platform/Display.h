#pragma once

namespace torvane {

// Gives a program that draws a display: without one it starts itself again on a virtual one. Call it first, with the
// arguments of main. Throws when there is none to be had.
void EnsureDisplay(char** arguments);

} // namespace torvane
