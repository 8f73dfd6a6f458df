#pragma once
#include "cards/rules/Reward.h"

#include <optional>

namespace torvane {

// What documents promise by codes and numbers. None, with an error in the log, for what the game doesn't know: who
// reads a document leaves that out, so that nobody is promised what he can't get.
std::optional<Reward> PromisedMoney(const std::string& code, int32_t amount);
// The catalogue has cards for jokers too.
std::optional<Reward> PromisedCard(int32_t id, int32_t count);
// A number as text.
std::optional<Reward> PromisedCard(const std::string& id, int32_t count);

} // namespace torvane
