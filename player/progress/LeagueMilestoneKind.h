#pragma once
#include "backend/client/content/NewLeagueMilestonesContent.h"

namespace torvane {

// Divisions, the steps between them, and what stands below the first and above the last one.
enum class LeagueMilestoneKind { Start, Division, Step, Top };

// "L1D4" is the fourth division of the lowest league; "L1D4_step1" lies above it.
inline LeagueMilestoneKind KindOf(const NewLeagueMilestonesContent& milestone) {
    const auto has = [&](const char* part) { return milestone.id.find(part) != std::string::npos; };
    if (has("Starter")) return LeagueMilestoneKind::Start;
    if (has("Fake")) return LeagueMilestoneKind::Top;
    return has("step") ? LeagueMilestoneKind::Step : LeagueMilestoneKind::Division;
}

} // namespace torvane
