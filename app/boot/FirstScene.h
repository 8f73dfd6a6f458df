#pragma once
#include "race/model/PlayerModel.h"

#include <string>
#include <string_view>

namespace torvane {

// Leads the player from the boot screen to where he plays: a new one to his first race, everybody else to the
// headquarters.
void EnterFirstScene();

// Practice runs of a new player's cars alone, for staff.
void EnterPractice();
// A race of these cars against drawn opponents, without going there. Returns the circuit's scene.
std::string PrepareRace(GameMode mode);

// The flag that a new player gets for his device's language.
std::string GetCountryCode(std::string_view language);

} // namespace torvane
