/*
 * Packs league, level, tutorial and revenue into one small number.
 */
#include "analytics/ConversionValue.h"

#include "engine/scene/System.h"
#include "player/progress/LeagueUpService.h"
#include "player/record/UserService.h"

#include <algorithm>
#include <array>

namespace torvane {
namespace {

int32_t ProgressBand() {
    constexpr int32_t kBeginnersLevel = 5;
    const User& user = System<UserService>().User;
    // Leagues 1 to 3 decide alone; otherwise level and tutorial count.
    switch (System<LeagueUpService>().PlayerLeague()) {
        case LeagueType::LEAGUE_1: return 5;
        case LeagueType::LEAGUE_2: return 4;
        case LeagueType::LEAGUE_3: return 3;
        default: break;
    }
    if (user.Level > kBeginnersLevel) return 2;
    return user.IsMainTutorialDone() ? 1 : 0;
}

int32_t RevenueBand(int32_t revenue) {
    // Where each band begins.
    constexpr std::array kBands{1, 3, 6, 11, 21, 46, 91};
    // Counts the bands that begin at or below the revenue: 0 gives 0, 5 gives 2, 91 gives 7.
    return static_cast<int32_t>(std::ranges::upper_bound(kBands, revenue) - kBands.begin());
}

} // namespace

// Progress is at most 5, so it never spills into the upper bits.
int32_t GetConversionValue(int32_t revenue) { return RevenueBand(revenue) * 8 + ProgressBand(); }

} // namespace torvane
