/*
 * Computes what the weekly event asks of the player and pays him, and keeps his results in the
 * user's record. Begin loads the event and gives it this week's dates and ID. Progress compares
 * that ID with the stored one and starts a new record when they differ, so league points, ranking
 * code and results, which go through it, belong to the current event.
 */
#include "events/rules/WeeklyEvent.h"

#include "core/content/BuiltInData.h"
#include "core/time/GameClock.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "events/rules/EventMemory.h"
#include "player/progress/LeagueUpService.h"
#include "player/time/RacePointTables.h"

#include <numeric>

namespace torvane {
namespace {

// From 0 for the lowest league.
size_t LeaguePlace() { return 5 - static_cast<size_t>(System<LeagueUpService>().PlayerLeague()); }

// Grows the list even when the value isn't better, so that the race has an entry afterwards; the
// gap is filled with empty values.
template <class T>
void Improve(std::vector<T>& values, size_t race, const T& value, bool isBetter) {
    if (values.size() <= race) values.resize(race + 1);
    if (isBetter) values[race] = value;
}

// A missing entry counts as 0: no entry fee, no points needed to open a race, or no points won in
// it yet.
int32_t At(const std::vector<int32_t>& values, size_t place) { return place < values.size() ? values[place] : 0; }

} // namespace

const std::vector<WeeklyEvent::Reward>& WeeklyEvent::LeagueRewards() const {
    // League 5 has place 0 and gets RewardsL4. League 1 has place 4, which is cut to 3, so it gets
    // RewardsL1 just as league 2 does.
    const std::array lists{&RewardsL4, &RewardsL3, &RewardsL2, &RewardsL1};
    return *lists[std::min(LeaguePlace(), lists.size() - 1)];
}

Currency WeeklyEvent::LeagueFee() const { return Currency::Cash(At(EntryFee, LeaguePlace())); }

bool WeeklyEvent::IsOpen(const PlayerProgressionInfoStruct& progress, size_t race) const {
    return std::accumulate(progress.racePoints.begin(), progress.racePoints.end(), 0) >= At(UnlockCondition, race);
}

WeeklyEvent::Objective WeeklyEvent::GetObjective(const PlayerProgressionInfoStruct& progress, size_t race) const {
    const int32_t most = MostRacePoints(false);
    const int32_t total = std::accumulate(progress.racePoints.begin(), progress.racePoints.end(), 0);
    const int32_t own = At(progress.racePoints, race);
    // What this race must bring for the sum of all races to reach the points, if the others stay
    // as they are. With 30 here, 100 in all and 120 wanted, that is 50. It is never more than one
    // race can give.
    const auto upTo = [&](Objective::Kind kind, int32_t points) {
        return Objective{kind, std::min(own + points - total, most)};
    };
    // Opening the next race comes before rewards. The last race has none after it and goes
    // straight on to them.
    if (race + 1 < UnlockCondition.size() && total < UnlockCondition[race + 1]) {
        return upTo(Objective::Kind::NextRound, UnlockCondition[race + 1]);
    }
    const std::vector<Reward>& rewards = LeagueRewards();
    const auto* next = FindWhere(rewards, [&](const Reward& reward) { return reward.points > total; });
    return next ? upTo(Objective::Kind::Reward, next->points) : Objective{Objective::Kind::Improve, own};
}

void WeeklyEvents::Begin() {
    using std::chrono::days;
    weeklyEvent = ReadBuiltInData<WeeklyEvent>("WeeklyEvent");
    weeklyEvent->StartDate = MondayOf(Today());
    weeklyEvent->EndDate = weeklyEvent->StartDate + days{7};
    // Needs the new StartDate. The date makes the ID differ from week to week, which is what lets
    // Progress drop last week's results.
    weeklyEvent->ID += ToText(weeklyEvent->StartDate, ".yyyy-MM-dd");
}

PlayerProgressionInfoStruct& WeeklyEvents::Progress() {
    PlayerProgressionInfoStruct& progress = System<UserService>().Part<EventMemory>().WeeklyEventProgress;
    // Naming only the ID sets all other fields back to their defaults, the league points too. With
    // no event begun, the stored progress stays as it is.
    if (weeklyEvent && progress.eventID != weeklyEvent->ID) progress = {.eventID = weeklyEvent->ID};
    return progress;
}

int32_t WeeklyEvents::GetLeaguePoints() {
    std::optional<int32_t>& points = Progress().leaguePoints;
    // Fixed at the first call in an event; later calls return the stored number.
    if (!points) points = System<UserService>().User.LeaguePoints();
    return *points;
}

std::string WeeklyEvents::LeaderboardCode() {
    const LeagueType league = System<LeagueUpService>().LeagueFromPoints(GetLeaguePoints());
    return "WeeklyEventL" + std::to_string(static_cast<int32_t>(league));
}

void WeeklyEvents::NoteResult(size_t race, int32_t points, double seconds, std::array<int32_t, 2> places) {
    PlayerProgressionInfoStruct& progress = Progress();
    // A time of 0 means not driven yet. This must be known before the lists change below, and the
    // check of the size keeps the indexing within them.
    const bool isFirstTry = race >= progress.raceTimes.size() || progress.raceTimes[race] == 0;
    const bool isBetter = isFirstTry || points > progress.racePoints[race];
    Improve(progress.racePoints, race, points, isBetter);
    // The places belong to the run with the best points. After 40 points in 90 seconds, a run of
    // 35 points in 85 keeps the 40 and its places and takes only the time.
    Improve(progress.positionsFirstCar, race, places[0], isBetter);
    Improve(progress.positionsSecondCar, race, places[1], isBetter);
    Improve(progress.raceTimes, race, seconds, isFirstTry || seconds < progress.raceTimes[race]);
}

} // namespace torvane
