#pragma once
#include "cards/items/Item.h"
#include "progression/rules/Quest.h"

namespace torvane {

// Whether the player, with what he has and where he stands, can do all that the quest asks for. Luck, time and money
// don't count: those may come.
bool CanBeDone(const Quest& quest);

// What an upgrade of that card counts for.
std::vector<QuestObjective> ObjectivesOfUpgrade(const Item& card);

} // namespace torvane
