/*
 * Converts jobs to and from their stored records and counts researchers into blueprints. The
 * record has no place for `self`, so a job that is read back gets a new identity and is no longer
 * the same as copies made before.
 */
#include "player/time/TimedEvent.h"

#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

#include <algorithm>

namespace torvane {

void TimedEvent::SetResearchBlueprints(const std::vector<Subcategory>& researchers) {
    constexpr std::array kOrder{Subcategory::RESEARCHER_AERO, Subcategory::RESEARCHER_CHASSIS,
                                Subcategory::RESEARCHER_ENGINE};
    // Starts from zero, so a second call replaces the counts: engine, aero, engine gives {1, 0,
    // 2}.
    ResearchBlueprints.assign(kOrder.size(), 0);
    for (const Subcategory researcher : researchers) {
        const auto found = std::ranges::find(kOrder, researcher);
        if (found == kOrder.end()) {
            Log::Warning(Format("The category {0} cannot be processed by TimeService.SetResearchBlueprints()",
                                EnumName(researcher)));
            continue;
        }
        ++ResearchBlueprints[static_cast<size_t>(found - kOrder.begin())];
    }
}

TimedEvent TimedEvent::FromStored(const TimedEventsStruct& record) {
    return {.EventID = record.ID,
            .ItemID = record.ItemID,
            .EndTime = ParseDate(record.EndTime).value_or(DateTime{}),
            .ResearchBlueprints = record.ResearchBlueprints,
            .ResearchRarity = record.ResearchRarity};
}

TimedEventsStruct TimedEvent::ToStored() const {
    return {.ID = EventID,
            .ItemID = ItemID,
            .EndTime = ToText(EndTime),
            .ResearchBlueprints = ResearchBlueprints,
            .ResearchRarity = ResearchRarity};
}

} // namespace torvane
