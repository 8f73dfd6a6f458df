#pragma once
#include "backend/client/ServerCall.h"
#include "backend/client/records/TimedEvents.h"

namespace torvane {

// The jobs that run in the headquarters, and the date of the next racing event.
struct TimedRacesMicroserviceClient {
    static constexpr const char* kService = "TimedRacesMicroservice";

    static auto InsertOrReplaceTimedEventsFromJson(const std::string& json) {
        return MakeCall<JsonValue>(kService, "InsertOrReplaceTimedEventsFromJson", false, json);
    }
    static auto FindTimedEvents(const std::string& userID) {
        return MakeCall<TimedEvents>(kService, "FindTimedEvents", true, userID);
    }
    // As a date's text.
    static auto GetNextWeekEventDate() { return MakeCall<std::string>(kService, "GetNextWeekEventDate", false); }
};

} // namespace torvane
