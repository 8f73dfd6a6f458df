#pragma once
#include "events/rules/RacingEvent.h"

namespace torvane {

// Popups about racing events, as other screens open them. `canClose`: the player has asked for it.

// What a weekend of races is.
struct EnduranceSeries {
    static constexpr const char* kLayout = "48hEnduranceSeriesPopup";
    bool canClose = false;
};
// The same for an event with a look of its own.
struct HolidaySeasonEvent {
    static constexpr const char* kLayout = "HolidaySeasonEventPopup";
    bool canClose = false;
};
// He has no car of the class that an event is for.
struct NoHypercar {
    static constexpr const char* kLayout = "NoHypercarPopup";
    std::shared_ptr<const RacingEvents::RacingEvent> event;
    int32_t category = 0;
};
// He lacks the very car that a race is for.
struct DailyRacesNoCar {
    static constexpr const char* kLayout = "DailyRacesNoCarPopup";
    int32_t car = 0;
};
// The first visit to a special event.
struct SpecialEventGift {
    static constexpr const char* kLayout = "SpecialEventGiftWelcomePopup";
    std::string eventId;
};

} // namespace torvane
