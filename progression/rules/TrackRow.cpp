/*
 * Turns milestones into the rows of a track. `LookOf` decides whether a league milestone is shown
 * and how, and `Add` links each shown row to the one before it, so hidden milestones leave no gap
 * in the road. The milestones have to come lowest first, since `Add` and the one row of a closed
 * league depend on their order.
 */
#include "progression/rules/TrackRow.h"

#include "core/kinds/LeagueLadder.h"
#include "player/progress/LeagueMilestoneKind.h"

#include <set>

namespace torvane {
namespace {

using Look = TrackRow::Look;

void Add(std::vector<TrackRow>& rows, const NewMilestoneContent& milestone, Look look) {
    const int32_t previous = rows.empty() ? -1 : rows.back().points;
    rows.push_back({milestone.id, look, milestone.pointsValue, previous});
}

// League numbers fall as the leagues rise, LEAGUE_0 being the top one, so compare ranks and not
// the enum's values.
int32_t RankOf(LeagueType league) { return LeagueLadder::RankOf(static_cast<int32_t>(league)); }

// None for a milestone that isn't shown. `closed` has the other leagues that have their row already.
std::optional<Look> LookOf(const NewLeagueMilestonesContent& milestone, LeagueType playersLeague,
                           std::set<LeagueType>& closed) {
    const bool isOwn = milestone.leagueType == playersLeague;
    const bool isBelow = RankOf(milestone.leagueType) < RankOf(playersLeague);
    switch (KindOf(milestone)) {
        case LeagueMilestoneKind::Start: return Look::Start;
        case LeagueMilestoneKind::Top: return Look::Top;
        case LeagueMilestoneKind::Step:
            return isOwn || (isBelow && !milestone.isClaimed) ? std::optional(Look::Reward) : std::nullopt;
        case LeagueMilestoneKind::Division: break;
    }
    // The player's own league returns before the set is touched, so `closed` holds other leagues
    // alone.
    if (isOwn) return Look::Division;
    // `insert` succeeds for the first division of a league, which becomes its row; later ones are
    // dropped.
    return closed.insert(milestone.leagueType).second ? std::optional(Look::ClosedLeague) : std::nullopt;
}

} // namespace

float TrackRow::Share(int32_t playersPoints) const {
    // Comes first, so that a row whose `points` equal `previousPoints` gives 1 or 0 and never
    // reaches the division.
    if (playersPoints >= points) return 1;
    if (playersPoints <= previousPoints) return 0;
    return static_cast<float>(playersPoints - previousPoints) / static_cast<float>(points - previousPoints);
}

std::vector<TrackRow> MakeLevelRows(const std::vector<NewLevelMilestonesContent>& milestones) {
    std::vector<TrackRow> rows;
    for (const NewLevelMilestonesContent& milestone : milestones) Add(rows, milestone, Look::Reward);
    return rows;
}

std::vector<TrackRow> MakeLeagueRows(const std::vector<NewLeagueMilestonesContent>& milestones,
                                     LeagueType playersLeague) {
    std::vector<TrackRow> rows;
    std::set<LeagueType> closed;
    for (const NewLeagueMilestonesContent& milestone : milestones) {
        if (const auto look = LookOf(milestone, playersLeague, closed)) Add(rows, milestone, *look);
    }
    return rows;
}

} // namespace torvane
