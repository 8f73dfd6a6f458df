#pragma once
#include "backend/client/ServerCall.h"
#include "backend/client/records/RacingEventViews.h"

namespace torvane {

// The racing events that the backend runs. Calls go through MSCallHelper.
struct RacingEventsClient {
    static constexpr const char* kService = "RacingEvents";

    static auto GetEvents() { return MakeCall<RacingEventList>(kService, "GetEvents", false); }
    // The player's on the event's board, in place of the one before. A race that began in time counts after the end
    // too.
    static auto SetScore(const std::string& eventId, double score, const std::map<std::string, std::string>& stats) {
        return MakeCall<JsonValue>(kService, "SetScore", false, eventId, score, stats);
    }
    // Marks the rewards that the score has reached. Whoever asks again hears the same.
    static auto ClaimRewards(const std::string& eventId) {
        return MakeCall<RacingEventView>(kService, "ClaimRewards", false, eventId);
    }
};

} // namespace torvane
