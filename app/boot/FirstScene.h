#pragma once
#include <string>
#include <string_view>

namespace torvane {

// Leads the player from the boot screen to where he plays: a new one to his first race, everybody else to the
// headquarters. As long as the game has no headquarters, all go racing.
void EnterFirstScene();

// The flag that a new player gets for his device's language.
std::string GetCountryCode(std::string_view language);

} // namespace torvane
