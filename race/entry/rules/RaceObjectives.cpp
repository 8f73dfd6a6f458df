/*
 * Decides whether a race meets a quest's goal and whether the player's cars came in far enough in
 * front. IsMet gathers the facts that several objectives share and then picks by objective; a
 * helper whose parameter is missing answers false. AreAmongFirst takes bare places, so that
 * sponsors can be judged by the same rule without a whole outcome. Nothing is stored or changed
 * here.
 */
#include "race/entry/rules/RaceObjectives.h"

#include "core/content/RacingContent.h"

#include <set>

namespace torvane {
namespace {

// Both drivers did it exactly so often.
bool AreBoth(const std::array<int, 2>& counters, std::optional<int> wanted) {
    // Each driver is compared alone: for a wanted 2, counters of 2 and 1 fail, and so do 3 and 3.
    return wanted && counters[0] == *wanted && counters[1] == *wanted;
}

// So many cars reached that place.
bool IsTop(const RaceOutcome& race, std::optional<int> cars, std::optional<int> position) {
    const TeamInfo* team = race.GetPlayerTeamInfo();
    if (!team || !cars || !position) return false;
    return AreAmongFirst(*cars, *position, team->Places());
}

// The player's cars together used at least so many kinds.
bool HasTires(const RaceOutcome& race, std::optional<int> wanted) {
    // One set for both cars, so a kind counts once: Soft and Wet on one car and Soft on the other
    // make two.
    std::set<TireType> kinds;
    for (const RaceResultEntry& car : race.Results) {
        if (car.IsPlayerDriver) kinds.insert(car.TiresUsed.begin(), car.TiresUsed.end());
    }
    return wanted && std::ssize(kinds) >= *wanted;
}

} // namespace

bool AreAmongFirst(int cars, int position, std::array<int, 2> places) {
    const auto has = [position](int place) { return place > 0 && place <= position; };
    const auto misses = [position](int place) { return place > position; };
    // At least one car must have made it, which also rules out a team without any place. For
    // position 3 and two cars, places 2 and -1 pass, 2 and 5 fail. For one car 2 and 5 pass. Any
    // number but 1 or 2 fails.
    if (std::ranges::none_of(places, has)) return false;
    return cars == 1 || (cars == 2 && std::ranges::none_of(places, misses));
}

bool IsMet(const RaceGoal& goal, const RaceOutcome& race, RaceMode mode, bool isWon) {
    using enum QuestObjective;
    const RaceStatistics& did = race.statistics;
    const bool isRanked = IsRanked(mode);
    const bool isRankedWin = isRanked && isWon;
    const bool isSprint = System<RacingContent>().circuits.Get(race.CircuitId).IsSprint();
    const bool hasPits = AreBoth(did.pitstopUsed, goal.parameterOne);
    const bool wasDriven = did.autoRaceTimesUsed == 0;
    const BestLapData* bestLap = race.bestLaps.CurrentBestLap();
    // Most goals ask for a ranked race. FINISH_RACE_NO_FAST, FINISH_TIRES and BEST_LAP count in
    // every mode, though the WIN forms of the first two need a ranked win. The daily goals go by
    // the mode alone.
    switch (goal.objective) {
        case FINISH_RACE: return isRanked;
        case FINISH_SPRINT: return isRanked && isSprint;
        case FINISH_ENDURANCE: return isRanked && !isSprint;
        case FINISH_SPRINT_PIT: return isRanked && isSprint && hasPits;
        case FINISH_ENDURANCE_PIT: return isRanked && !isSprint && hasPits;
        case FINISH_RACE_PTP: return isRanked && AreBoth(did.pushToPassUsed, goal.parameterOne);
        case FINISH_TOP: return isRanked && IsTop(race, goal.parameterOne, goal.parameterTwo);
        case FINISH_RACE_NO_FAST: return wasDriven;
        case FINISH_TIRES: return HasTires(race, goal.parameterOne);
        case FINISH_DAILY_CLASSIC: return mode == RaceMode::DailyNormal;
        case FINISH_DAILY_FEATURED: return mode == RaceMode::DailyFeatured;
        case WIN_RACE: return isRankedWin;
        case WIN_SPRINT: return isRankedWin && isSprint;
        case WIN_ENDURANCE: return isRankedWin && !isSprint;
        case WIN_SPRINT_PIT: return isRankedWin && isSprint && hasPits;
        case WIN_ENDURANCE_PIT: return isRankedWin && !isSprint && hasPits;
        case WIN_RACE_PTP: return isRankedWin && AreBoth(did.pushToPassUsed, goal.parameterOne);
        case WIN_TOP: return isRankedWin && IsTop(race, goal.parameterOne, goal.parameterTwo);
        case WIN_RACE_NOFAST: return isRankedWin && wasDriven;
        case WIN_TYRES: return isRankedWin && HasTires(race, goal.parameterOne);
        case WIN_DAILY_CLASSIC: return mode == RaceMode::DailyNormal && isWon;
        case WIN_DAILY_FEATURED: return mode == RaceMode::DailyFeatured && isWon;
        case BEST_LAP: return bestLap && bestLap->IsPlayer;
        // Objectives that no race can meet end here, so their quests don't move.
        default: return false;
    }
}

} // namespace torvane
