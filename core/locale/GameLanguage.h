#pragma once
#include <string>

namespace torvane {

// What the game speaks on this device before it knows the player: his last choice, else what comes closest to the
// device's own language.
std::string GameLanguage();

} // namespace torvane
