#pragma once
#include "progression/rules/Quest.h"

namespace torvane {

// What the player is to do, in his language.
std::string DescribeQuest(const Quest& quest);

} // namespace torvane
