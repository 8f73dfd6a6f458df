#pragma once
#include "core/content/RacingContent.h"
#include "engine/base/Random.h"
#include "race/model/PlayerModel.h"
#include "race/sim/RaceOrder.h"

#include <optional>

namespace torvane {

// The player's team as it enters a race. Its cars stand on the first places unless others are given.
RacePlayer FillPlayerStruct(const PlayerModel& player, const RacingContent& content,
                            std::array<int, 2> positions = {0, 1});

// Qualifying times by car index; none where no car has driven.
using QualificationTimes = PerCar<std::optional<float>>;
QualificationTimes FillQualifTime(const std::vector<RacePlayer>& participants);

// Fills the free places with `carsCount` cars of the stored opponents, teams of two in the order of their ids. Times
// that are missing are drawn between those of the neighbours.
void GenerateAIs(std::vector<RacePlayer>& participants, int carsCount, const AIModel& opponents,
                 QualificationTimes qualifTimes, Random& random);

} // namespace torvane
