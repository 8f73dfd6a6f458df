#pragma once
#include <string>
#include <string_view>

namespace torvane {

// What the game's makers give themselves, by what they have typed in. Each returns what to tell them; empty for an
// entry that it can't read.
std::string GrantCash(std::string_view entry);
std::string GrantCardByID(std::string_view entry);
// One of each card that the player doesn't have.
void GrantAllInventory();

} // namespace torvane
