/*
 * Gathers analytics events and hands them to the client, holding them in two queues until
 * InitializeAnalytics has started it. That coroutine waits a limited time for the environment and
 * for the user's id, starts the client, and sends the queues through the same RecordEvent
 * overloads that filled them. IsAnalyticsStarted decides between client and queue; the resetting
 * signal clears it, so events queue again until the next start.
 */
#include "analytics/AnalyticsService.h"

#include "backend/client/MSCallHelper.h"
#include "core/boot/IdleManager.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"

namespace torvane {
namespace {

AnalyticsClient& Client() { return System<AnalyticsClient>(); }

// Ends when the condition holds, and after so many seconds in any case.
Wait UntilOrFor(double seconds, std::function<bool()> condition) {
    const Clock& clock = World::Current().clock;
    // The end is fixed here, so the seconds count from the call and not from the first check.
    return Until([&clock, end = clock.Time() + seconds, condition = std::move(condition)] {
        return condition() || clock.Time() >= end;
    });
}

// The name by which the device's owner lets himself be recognised; empty when he doesn't.
Task<std::string> FindUser() {
    constexpr double kLongestWait = 60;
    const Task<std::string> id = System<SystemActions>().RequestAdvertisingId();
    co_await UntilOrFor(kLongestWait, [id] { return id.IsDone(); });
    // An id that is late or fails leaves the user empty, and analytics starts without one.
    if (!id.IsDone()) co_return std::string();
    try {
        co_return ToLowerCase(id.Result());
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
    co_return std::string();
}

} // namespace

AnalyticsService::AnalyticsService() {
    System<MSCallHelper>().retried.Add(*this, [this](const std::string& method) {
        if (IsAnalyticsStarted) RecordEvent(TRVGameEvent("timeout").AddParam("methodCalled", method));
    });
    System<IdleManager>().resetting.Add(*this, [this] { IsAnalyticsStarted = false; });
}

void AnalyticsService::RecordEvent(TRVGameEvent event) {
    if (IsAnalyticsStarted) {
        Client().Record(std::move(event));
    } else {
        m_pendingEvents.push_back(std::move(event));
    }
}

void AnalyticsService::RecordEvent(std::string name) {
    if (IsDropped(name)) return;
    if (IsAnalyticsStarted) {
        Client().Record(TRVGameEvent(std::move(name)));
    } else {
        m_pendingEventNames.push_back(std::move(name));
    }
}

void AnalyticsService::RecordFirstTime(const char* setting, std::string name) {
    Settings& settings = System<Settings>();
    // Only a stored 1 or a missing setting passes. The 0 is saved before the event is recorded, so
    // a name that is then dropped isn't tried again.
    if (settings.GetInt(setting, 1) != 1) return;
    settings.SetInt(setting, 0);
    settings.Save();
    RecordEvent(std::move(name));
}

bool AnalyticsService::IsDropped(const std::string& name) const {
    // These two names pass in exactly this spelling; the prefixes below ignore case, so
    // On_Boarding_step is dropped.
    if (IsOnboardingTrackingEnabled || name == "on_boarding_end" || name == "on_boarding_pre_accept_terms")
        return false;
    const std::string lower = ToLowerCase(name);
    return lower.starts_with("on_boarding") || lower.starts_with("tot_");
}

Task<> AnalyticsService::InitializeAnalytics() {
    constexpr double kLongestWait = 10;
    co_await UntilOrFor(kLongestWait, [this] { return Environment.has_value(); });
    if (!Environment) Environment = "LIVE";
    const std::string user = co_await FindUser();
    const bool isConsentRequired = co_await Client().IsConsentRequired();
    // Another start may have been quicker.
    if (IsAnalyticsStarted) co_return;
    if (isConsentRequired) Client().GiveConsent();
    Client().Start(*Environment == "PREVIEW" ? "development" : "live", user);
    // This must be set before the queues are emptied, or RecordEvent would put every event back.
    // Full events go first, then bare names, whatever order they came in.
    IsAnalyticsStarted = true;
    for (TRVGameEvent& event : std::exchange(m_pendingEvents, {})) RecordEvent(std::move(event));
    for (std::string& name : std::exchange(m_pendingEventNames, {})) RecordEvent(std::move(name));
}

} // namespace torvane
