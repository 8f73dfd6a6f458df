#pragma once
#include <string>
#include <vector>

namespace torvane {

// Records what players do, for the people who make the game better. Events wait here until the client has started.
class AnalyticsService {
public:
    void RecordEvent(std::string name) { m_queue.push_back(std::move(name)); }
    const std::vector<std::string>& Queue() const { return m_queue; }

    // "PREVIEW" for tests, anything else for the live game.
    std::string Environment;
    bool IsOnboardingTrackingEnabled = false;
    bool IsAnalyticsStarted = false;

private:
    std::vector<std::string> m_queue;
};

}  // namespace torvane
