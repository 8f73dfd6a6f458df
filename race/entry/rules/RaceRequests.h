#pragma once
#include "race/model/RaceTicket.h"

namespace torvane {

// This race is to begin: its fee is taken, or the player hears what he lacks.
struct OnRaceWanted {
    RaceTicket race;
};
// The player wants to race: the choice lies over the home.
struct OnRaceButtonPressed {};

} // namespace torvane
