#pragma once
#include "engine/base/JsonValue.h"
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

#include <string>
#include <vector>

namespace torvane {

// Where recorded events go. This one keeps the latest, so that tests can look.
class AnalyticsClient {
public:
    struct Event {
        std::string name;
        JsonValue::Object attributes;
    };

    virtual ~AnalyticsClient() = default;
    // Whether the law where the player lives asks for his consent before anything is sent.
    virtual Task<bool> IsConsentRequired();
    virtual void GiveConsent() { hasConsent = true; }
    // The user's id may be empty.
    virtual void Start(const std::string& environmentName, const std::string& user);
    virtual void Record(Event event);

    bool needsConsent = false;
    bool hasConsent = false;
    std::string environment;
    std::string userId;
    std::vector<Event> events;
};

} // namespace torvane
