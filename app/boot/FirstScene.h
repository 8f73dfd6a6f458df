#pragma once
#include <string>
#include <string_view>

namespace torvane {

// Leads the player from the boot screen to where he plays: a new one to his first race, everybody else to the
// headquarters.
void EnterFirstScene();

// A race against drawn opponents with two cars of the same kind, however the player stands.
void EnterRace();
// Practice runs of the same cars alone, for staff.
void EnterPractice();
// The same without going there. Returns the circuit's scene.
std::string PrepareRace();

// The flag that a new player gets for his device's language.
std::string GetCountryCode(std::string_view language);

} // namespace torvane
