#pragma once

namespace torvane {

// LEAGUE_0 is the top league, LEAGUE_4 that of a new player.
enum class LeagueType { DEFAULT = 0, LEAGUE_0 = 1, LEAGUE_1 = 2, LEAGUE_2 = 3, LEAGUE_3 = 4, LEAGUE_4 = 5 };

} // namespace torvane
