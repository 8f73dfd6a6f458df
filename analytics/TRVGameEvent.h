#pragma once
#include "analytics/Attribute.h"
#include "engine/device/AnalyticsClient.h"

namespace torvane {

// Something worth knowing that a player did. Whoever sends it names it and adds what describes it:
//
//     analytics.RecordEvent(TRVGameEvent("level_up")
//                               .AddParam("levelup_to", level)
//                               .AddParams({Attribute::PlayerAttributes, Attribute::UserId}));
class TRVGameEvent : public AnalyticsClient::Event {
public:
    explicit TRVGameEvent(std::string eventName) { name = std::move(eventName); }

    // A key that is there already takes the new value.
    TRVGameEvent& AddParam(std::string_view key, JsonValue value);
    TRVGameEvent& AddParam(Attribute attribute);
    TRVGameEvent& AddParams(const std::vector<Attribute>& all);
};

} // namespace torvane
