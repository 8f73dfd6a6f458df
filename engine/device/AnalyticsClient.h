#pragma once
#include "engine/base/JsonValue.h"

#include <string>
#include <vector>

namespace torvane {

// Where recorded events go. This one keeps them, so that tests can look.
class AnalyticsClient {
public:
    struct Event {
        std::string name;
        JsonValue::Object attributes;
    };

    virtual ~AnalyticsClient() = default;
    virtual void Start(const std::string& environment) { this->environment = environment; }
    virtual void Record(Event event) { events.push_back(std::move(event)); }

    std::string environment;
    std::vector<Event> events;
};

} // namespace torvane
