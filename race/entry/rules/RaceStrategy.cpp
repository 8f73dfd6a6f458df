/*
 * Reads strategy out of a finished race: tyre stints along a bar from 0 to 1, the shares of the
 * driving modes, the average stop and why a duel was lost. The first three work on one car's
 * result. FindDefeatCause compares the two sides and relies on the order in which FindDuelCars
 * returns them, the player's two cars before the rival's.
 */
#include "race/entry/rules/RaceStrategy.h"

#include "engine/base/FindIn.h"

#include <numeric>

namespace torvane {

std::vector<Stint> TellStints(const RaceResultEntry& car, int lapNb) {
    // Room for the lap's number on either side of a stop.
    constexpr float kGap = 0.03f;
    std::vector<Stint> stints;
    // Goes only as far as both lists do, so a tyre without a lap is left out.
    for (size_t i = 0; i < std::min(car.TiresUsed.size(), car.TiresUsedLap.size()); ++i) {
        // A recorded lap of -1 becomes 0, the start of the race.
        const int lap = std::max(0, car.TiresUsedLap[i] + 1);
        const float stop = lapNb > 0 ? static_cast<float>(lap) / static_cast<float>(lapNb) : 0;
        // The stint before ends at this stop. With 10 laps and recorded laps {-1, 4}, the stop
        // lies at 0.5: the first stint runs from 0 to 0.47, the second from 0.53 to 1. A stop soon
        // after another cannot end a stint before its beginning.
        if (!stints.empty()) stints.back().end = std::max(stints.back().begin, stop - kGap);
        stints.push_back({car.TiresUsed[i], lap == 0 ? 0 : std::min(1.0f, stop + kGap), 1, lap});
    }
    return stints;
}

std::array<float, 3> TellPace(const RaceResultEntry& car, Random& random) {
    const std::array times{car.DriveModeMinusTwoTime, car.DriveModeNeutralTime, car.DriveModePlusTwoTime};
    const float total = std::accumulate(times.begin(), times.end(), 0.0f);
    // Without any recorded time the car counts as neutral throughout.
    if (total <= 0) return {0, 1, 0};
    std::array<float, 3> shares;
    std::ranges::transform(times, shares.begin(), [total](float time) { return time / total; });
    auto& [slow, neutral, fast] = shares;
    // A rival who never drove fast gets a fast share out of his slow one, so the sum stays the
    // same. With slow at 0.5 it lies between 0.1 and 0.25; with slow at 0.1, between 0.05 and 0.1.
    // It is never more than the slow share.
    if (car.IsOpponent && fast == 0) {
        const auto [least, most] = std::minmax({0.1f, slow / 2});
        fast = std::min(slow, random.Range(least, most));
        slow -= fast;
    }
    return shares;
}

std::optional<float> AveragePitStop(const RaceResultEntry& car) {
    // Whoever stands longer has given up.
    constexpr float kLongest = 100;
    // The first set is on the car at the start, so three sets mean two stops and a single set
    // means none.
    if (car.TiresUsed.size() < 2) return std::nullopt;
    const float average = car.PitStopTime / static_cast<float>(car.TiresUsed.size() - 1);
    return average > 0 && average < kLongest ? std::optional(average) : std::nullopt;
}

std::array<const RaceResultEntry*, 4> FindDuelCars(const RaceOutcome& race) {
    const auto find = [&race](const TeamInfo* team, int TeamInfo::* index) -> const RaceResultEntry* {
        // A missing team leaves an empty pointer in its place, so callers have to check each car.
        if (!team) return nullptr;
        return FindIn(race.Results, team->*index, &RaceResultEntry::CarIndex);
    };
    const TeamInfo* player = race.GetPlayerTeamInfo();
    const TeamInfo* rival = race.GetRivalTeamInfo();
    return {find(player, &TeamInfo::firstCarIndex), find(player, &TeamInfo::secondCarIndex),
            find(rival, &TeamInfo::firstCarIndex), find(rival, &TeamInfo::secondCarIndex)};
}

DefeatCause FindDefeatCause(const RaceOutcome& race) {
    constexpr float kWorn = 0.2f;
    const auto cars = FindDuelCars(race);
    // Counts two neighbouring cars from the given index: 0 for the player's, 2 for the rival's. A
    // car that was not found does not count.
    const auto count = [&cars](size_t first, auto&& isSo) {
        return std::count_if(cars.begin() + first, cars.begin() + first + 2,
                             [&](const RaceResultEntry* car) { return car && isSo(*car); });
    };
    // Strictly more often: one retired car on each side explains nothing, and the next cause is
    // tried.
    const auto isMoreOften = [&count](auto&& isSo) { return count(0, isSo) > count(2, isSo); };
    if (isMoreOften([](const RaceResultEntry& car) { return car.Retired; })) return DefeatCause::Breakdown;
    const bool isWorn = isMoreOften([](const RaceResultEntry& car) { return car.FillAmount < kWorn; });
    return isWorn ? DefeatCause::WornTyres : DefeatCause::Strength;
}

} // namespace torvane
