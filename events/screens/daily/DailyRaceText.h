#pragma once
#include "backend/client/records/DailyRaceData.h"

#include <string>

namespace torvane {

// What a daily race is about, in the player's language: "Japan CHALLENGE", by its circuit's country, its car or its
// class.
std::string TitleOf(const DailyRaceData& race);

} // namespace torvane
