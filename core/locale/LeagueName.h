#pragma once
#include "core/kinds/LeagueType.h"

#include <string>

namespace torvane {

// "Rookie", in the player's language. Who is in no league yet sees the name of the highest.
std::string LeagueName(LeagueType league);

} // namespace torvane
