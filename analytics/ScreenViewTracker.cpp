/*
 * Turns each screen view into request addresses and sends them at once, or queues them with their
 * time while sending isn't allowed. BeginFrame empties the queue in the first frame in which
 * MaySend holds. An address is complete when Track builds it, so a queued view keeps the ids that
 * were known then, even if the advertising id arrives before it is sent.
 */
#include "analytics/ScreenViewTracker.h"

#include "analytics/AnalyticsService.h"
#include "analytics/StoreService.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/WebAddress.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/device/ScreenViewClient.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"
#include "engine/scene/World.h"
#include "player/record/UserService.h"

namespace torvane {
namespace {

constexpr const char* kAdvertiser = "AdvertiserID";

bool MaySend() {
    // The comparison is strict: a player who is still at FIRSTRACE_WELCOME hasn't accepted yet,
    // and his views are queued.
    const bool hasAcceptedTerms = System<UserService>().User.TutoState > TutorialState::FIRSTRACE_WELCOME;
    return hasAcceptedTerms && System<SystemActions>().IsNetworkReachable();
}

Task<> Send(std::string address) {
    const int code = co_await System<ScreenViewClient>().Request(address);
    // The response code is only logged; whatever it is, the view isn't queued again.
    Log::Information(Format("Request {0} sent, response code : {1}", address, code));
}

// Unscaled time, so that a change of the game's time scale doesn't distort the age of a queued
// view.
double Now() { return World::Current().clock.UnscaledTime(); }

} // namespace

ScreenViewTracker::ScreenViewTracker() {
    const Settings& settings = System<Settings>();
    if (settings.HasKey("HYUID")) m_uid = settings.GetString("HYUID");
    if (settings.HasKey(kAdvertiser)) {
        m_cid = settings.GetString(kAdvertiser);
    } else {
        // Until this task has an answer, m_cid stays "unspecified" and addresses are built with
        // that.
        Forget(FindAdvertiser());
    }
}

Task<> ScreenViewTracker::FindAdvertiser() {
    const std::string id = co_await System<SystemActions>().RequestAdvertisingId();
    // Without an id nothing is stored, so the next start finds no key and asks again.
    if (id.empty()) co_return;
    // Stored in its escaped form: the constructor puts the stored value straight into m_cid, and
    // escaping it again would change it.
    m_cid = EscapeForAddress(id);
    System<Settings>().SetString(kAdvertiser, m_cid);
}

std::string ScreenViewTracker::Address(const std::string& property, const std::string& screenID) const {
    const DeviceInfo& device = System<DeviceInfo>();
    const std::string endpoint =
        System<RemoteConfiguration>().GetString("ScreenViewEndpoint", "https://views.torvane.example/collect");
    // The cid parameter is there even when unknown, while uid is left out altogether.
    return endpoint + "?v=1&t=screenview&tid=" + property + "&cid=" + m_cid +
           (m_uid == "unspecified" ? "" : "&uid=" + m_uid) +
           "&aip=1&an=dunmarrow&av=" + EscapeForAddress(device.version) +
           "&aid=Torvane&aiid=" + EscapeForAddress(StoreService::GetStoreName()) + "&cd=" + EscapeForAddress(screenID) +
           "&ds=app&cd1=halcyra-games&cd2=en&cd3=int&cd4=dunmarrow&cd5=app&cd6=on-site&cd124=Android";
}

void ScreenViewTracker::Track(const std::string& screenID) {
    // Tests of the game are counted apart from it.
    const std::string version = System<AnalyticsService>().Environment == "PREVIEW" ? "Test" : "Live";
    // One view makes two requests. Outside PREVIEW the first reads its property from the key
    // ScreenViewGlobalLive and falls back to TRV-GlobalLive.
    for (const std::string property : {"Global", "Local"}) {
        const std::string key = "ScreenView" + property + version;
        const std::string address =
            Address(System<RemoteConfiguration>().GetString(key, "TRV-" + property + version), screenID);
        if (MaySend()) {
            Forget(Send(address));
        } else {
            m_queue.push_back({address, Now()});
        }
    }
}

void ScreenViewTracker::BeginFrame() {
    if (m_queue.empty() || !MaySend()) return;
    // The member is emptied before the loop starts, so each view is sent once and the loop walks a
    // list that nobody else can change.
    for (const auto& [address, time] : std::exchange(m_queue, {})) {
        // The age is in whole milliseconds: queued at 10.0 s and sent at 12.5 s gives qt=2500.
        Forget(Send(Format("{0}&qt={1}", address, static_cast<int64_t>((Now() - time) * 1000))));
    }
}

} // namespace torvane
