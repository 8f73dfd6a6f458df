#pragma once
#include "core/content/RacingContent.h"
#include "engine/base/Random.h"
#include "race/model/PlayerModel.h"

namespace torvane {

// Opponents for a race without a backend: six teams as good as the player's own, in other cars. The first one is his
// rival. They take the places behind his.
void AddFakeOpponents(std::vector<RacePlayer>& participants, PlayerModel& player, const RacingContent& content,
                      Random& random);

} // namespace torvane
