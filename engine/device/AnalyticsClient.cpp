/*
 * Keeps in memory what it is told, for others to read.
 */
#include "engine/device/AnalyticsClient.h"

namespace torvane {

Task<bool> AnalyticsClient::IsConsentRequired() {
    co_await NextFrame();
    co_return needsConsent;
}

void AnalyticsClient::Start(const std::string& environmentName, const std::string& user) {
    environment = environmentName;
    userId = user;
}

void AnalyticsClient::Record(Event event) {
    constexpr size_t kKept = 500;
    // At 500 events the oldest makes room, so the list stays in order and bounded.
    if (events.size() == kKept) events.erase(events.begin());
    events.push_back(std::move(event));
}

} // namespace torvane
