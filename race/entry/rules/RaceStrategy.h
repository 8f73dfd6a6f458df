#pragma once
#include "engine/base/Random.h"
#include "race/model/RaceOutcome.h"

#include <array>

namespace torvane {

// The laps on one set of tyres, as shares of the race.
struct Stint {
    TireType tire{};
    float begin = 0;
    float end = 1;
    // By then so many laps were done; 0 for the first set.
    int lap = 0;
};
std::vector<Stint> TellStints(const RaceResultEntry& car, int lapNb);

// How much of his race the driver saved, drove normally and attacked: together 1. Nobody is told that the rival never
// attacked.
std::array<float, 3> TellPace(const RaceResultEntry& car, Random& random);

// In seconds; none for a car that never stopped.
std::optional<float> AveragePitStop(const RaceResultEntry& car);

// The player's first and second car, then the rival's; none for a car that didn't race.
std::array<const RaceResultEntry*, 4> FindDuelCars(const RaceOutcome& race);

// What has cost the player's team a lost duel, as far as it isn't the strength of its cards: a car that dropped out, or
// tyres that were driven to their end while the rival's weren't.
enum class DefeatCause { Strength, WornTyres, Breakdown };
DefeatCause FindDefeatCause(const RaceOutcome& race);

} // namespace torvane
