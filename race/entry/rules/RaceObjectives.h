#pragma once
#include "core/kinds/QuestObjective.h"
#include "race/model/RaceOutcome.h"
#include "race/model/RaceTicket.h"

#include <array>
#include <optional>

namespace torvane {

// What a quest asks of a race; what the parameters mean depends on the objective.
struct RaceGoal {
    QuestObjective objective{};
    std::optional<int> parameterOne;
    std::optional<int> parameterTwo;
};

// Whether so many of the player's cars, one or both, finished at that place or before it. A car that didn't race has no
// place: the other one stands for both.
bool AreAmongFirst(int cars, int position, std::array<int, 2> places);

// `isWon`: the duel, or the objective of a daily race.
bool IsMet(const RaceGoal& goal, const RaceOutcome& race, RaceMode mode, bool isWon);

} // namespace torvane
