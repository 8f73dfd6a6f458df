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

} // namespace torvane
