#pragma once
#include "backend/client/records/TimedEvents.h"
#include "core/kinds/Subcategory.h"
#include "engine/base/DateTime.h"

#include <array>
#include <memory>

namespace torvane {

// Something in the headquarters that takes real time.
struct TimedEvent {
    // The kinds. One of them is stored as it was once misspelt.
    static constexpr const char* kConstruction = "ConstructBuilding";
    static constexpr const char* kResearch = "ResearchBlueprints";
    static constexpr const char* kRecycling = "Recycling";
    static constexpr const char* kDelivery = "CarOrder";
    static constexpr const char* kOfferResearch = "Resarch";

    std::string EventID;
    // The building, the offered card, the car, or the cash that recycling pays.
    int32_t ItemID = -1;
    DateTime EndTime;
    // Research: how many blueprints aero, chassis and engine bring. Recycling: the card of each slot, -1 for none.
    std::vector<int32_t> ResearchBlueprints;
    // Research: the chances of common, rare and epic ones, in percent. Recycling: how many cards of each slot.
    std::vector<int32_t> ResearchRarity;
    // Shared by all copies of the job.
    std::shared_ptr<const void> self = std::make_shared<char>();

    // Counts the blueprints by the researchers that look for them.
    void SetResearchBlueprints(const std::vector<Subcategory>& researchers);
    // Whether this is a copy of it: two jobs may be alike, like recyclings that pay the same.
    bool IsSame(const TimedEvent& other) const { return self == other.self; }

    static TimedEvent FromStored(const TimedEventsStruct& record);
    TimedEventsStruct ToStored() const;
};

} // namespace torvane
