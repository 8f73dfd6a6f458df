#pragma once
#include "core/kinds/QuestObjective.h"
#include "race/model/RaceOutcome.h"
#include "race/model/SceneTransitionController.h"

#include <optional>

namespace torvane {

// What a quest asks of a race; what the parameters mean depends on the objective.
struct RaceGoal {
    QuestObjective objective{};
    std::optional<int> parameterOne;
    std::optional<int> parameterTwo;
};

// `isWon`: the duel, or the objective of a daily race.
bool IsMet(const RaceGoal& goal, const RaceOutcome& race, RaceMode mode, bool isWon);

} // namespace torvane
