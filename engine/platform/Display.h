#pragma once
#include <initializer_list>

namespace torvane {

// Gives a program that draws a display: without one it starts itself again on a virtual one, with the same arguments
// and those given here. Call it before anything else. Throws when there is none to be had.
void EnsureDisplay(std::initializer_list<const char*> moreArguments = {});

} // namespace torvane
