#pragma once
#include <cstdint>
#include <string>

namespace torvane {

// The name of the league that opens the category's races; with it also come its drivers, and blueprints for the cars of
// the next category.
std::string UnlockLeagueOf(int32_t category);

} // namespace torvane
