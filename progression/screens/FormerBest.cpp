/*
 * Draws two past results on one row: the best points as a fill, last season's as a marker at its
 * share.
 */
#include "progression/screens/FormerBest.h"

#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(FormerBest)

void FormerBest::Show(const TrackRow& row) {
    best->fillAmount = row.Share(System<Settings>().GetInt("MaxLeaguePointsReach"));
    const int32_t points = System<UserService>().User.PrevSeasonInfo.LeaguePoints;
    // The upper bound is open, so points on the border between two rows show in the upper one
    // alone.
    lastSeason->Object().SetActive(points > 0 && row.previousPoints <= points && points < row.points);
    const float share = row.Share(points);
    lastSeason->anchors = {{0, share}, {0, share}};
}

} // namespace torvane
