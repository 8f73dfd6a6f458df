/*
 * Fills a piece of the road up to the most points ever reached, and marks where last season ended
 * if that lies on this piece.
 */
#include "progression/screens/tracks/FormerBest.h"

#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"
#include "player/time/SeasonMemory.h"

namespace torvane {

COMPONENT(FormerBest)

void FormerBest::Show(const TrackRow& row, std::vector<RoadMark>& marks) {
    best->fillAmount = row.Share(System<Settings>().GetInt("MaxLeaguePointsReach"));
    const int32_t points = System<UserService>().Part<SeasonMemory>().PrevSeasonInfo.LeaguePoints;
    // The upper end belongs to the next row: from 400 to 500, a season that ended at 500 isn't
    // marked here.
    const bool endedHere = points > 0 && row.previousPoints <= points && points < row.points;
    lastSeason->Object().SetActive(endedHere);
    if (endedHere) marks.push_back({row.Share(points), lastSeason->size.y, &lastSeason->position.y});
}

} // namespace torvane
