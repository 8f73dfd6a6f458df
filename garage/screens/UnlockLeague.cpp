#include "garage/screens/UnlockLeague.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "player/progress/LeagueMilestones.h"

namespace torvane {

std::string UnlockLeagueOf(int32_t category) {
    const auto league = System<LeagueMilestones>().UnlockLeagueOf(category);
    return league ? LocalizationHelpers::Localize(Format("LeagueName.{0}", static_cast<int>(*league) - 1)) : "";
}

} // namespace torvane
