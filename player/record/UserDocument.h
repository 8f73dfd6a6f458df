#pragma once
#include "player/record/User.h"

namespace torvane {

// Fills the record from a stored document; what an older document lacks gets its first value. The day counts as active
// in both when it is the document's first.
User ReadUser(Player& document);
// By the backend's codes; others are no money.
void SetCurrencies(User& user, const std::map<std::string, int32_t>& amounts);
// Refreshes the members that the record knows. All others stay as they are.
void WriteUser(const User& user, Player& document);

} // namespace torvane
