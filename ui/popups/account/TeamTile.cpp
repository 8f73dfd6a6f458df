/*
 * Fills a tile with a team's name, level, flag and last day of play. Each of the two public
 * methods switches both the details and the loading sign, so they may be called in any order and
 * again for another team.
 */
#include "ui/popups/account/TeamTile.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(TeamTile)

void TeamTile::ShowLoading() {
    details->SetActive(false);
    loadingSign->SetActive(true);
}

void TeamTile::SetAccountDetails(const std::string& name, int32_t level, const std::string& country,
                                 std::optional<DateTime> lastPlayed) {
    details->SetActive(true);
    loadingSign->SetActive(false);
    playerName->SetText(name);
    playerLevel->SetKey("LevelProgression.Level", level);
    flag->picture = FlagPicture(country);
    date->Object().SetActive(lastPlayed.has_value());
    if (lastPlayed) ShowDate(DateOf(*lastPlayed));
}

void TeamTile::ShowDate(std::chrono::sys_days day) {
    // Whole days of the UTC clock are compared, not hours: played at 23:50 and looked at 00:10,
    // the tile already gives the date.
    if (day == DateOf(World::Current().clock.UtcNow())) {
        return date->SetKey("Migration.PlayedToday");
    }
    date->SetKey("Migration.LastPlayed", DateTime(day));
}

} // namespace torvane
