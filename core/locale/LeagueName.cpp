#include "core/locale/LeagueName.h"

#include "core/locale/LocalizationHelpers.h"

#include <algorithm>

namespace torvane {

std::string LeagueName(LeagueType league) {
    // The texts count from the highest one.
    const int place = std::max(0, static_cast<int>(league) - static_cast<int>(LeagueType::LEAGUE_0));
    return LocalizationHelpers::Localize("LeagueName." + std::to_string(place));
}

} // namespace torvane
