#pragma once
#include "analytics/TRVGameEvent.h"
#include "engine/scene/Ref.h"
#include "engine/scene/System.h"

#include <optional>

namespace torvane {

// Records what players do, for the people who make the game better. Events wait here until the client has started.
class AnalyticsService : public Tracked {
public:
    AnalyticsService();

    void RecordEvent(TRVGameEvent event);
    // An event that is told by its name alone. Those of the onboarding are dropped while it isn't tracked.
    void RecordEvent(std::string name);
    // Once on each device: the stored setting, 1 as long as it is missing, remembers it.
    void RecordFirstTime(const char* setting, std::string name);

    // Starts the client once the environment is known, and sends what has waited. Every start of the game calls it.
    Task<> InitializeAnalytics();

    // "PREVIEW" for tests, anything else for the live game; none until the remote configuration has come.
    std::optional<std::string> Environment;
    bool IsOnboardingTrackingEnabled = false;
    bool IsAnalyticsStarted = false;

private:
    bool IsDropped(const std::string& name) const;

    std::vector<TRVGameEvent> m_pendingEvents;
    std::vector<std::string> m_pendingEventNames;
};

} // namespace torvane
