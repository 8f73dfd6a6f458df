#pragma once
#include <cstdint>

namespace torvane {

// The player's cups for a won or a lost race of that category, as he stands now. What is lost is below 0.
int32_t CupsOfRace(bool isEndurance, int32_t category, bool isWon);

// A ranked race, the one that was entered, begins as if it were lost, so that nobody saves his points by leaving it:
// its result gives them back. Everybody still keeps his league.
void ChargeRankedStart();

} // namespace torvane
