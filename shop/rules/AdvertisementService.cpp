/*
 * Shows one advert at a time and keeps the next ones loading. Initialize reads a unit for each
 * placement, and the constructor's handlers load a unit again after it was hidden or failed. Show
 * marks the advert in m_showing, waits for the network and for the unit to be ready, and then
 * waits until the displayed or displayFailed event reaches Answer. Interstitials take the same
 * path, once TryToShowInterstitial has counted enough occasions.
 */
#include "shop/rules/AdvertisementService.h"

#include "analytics/AnalyticsService.h"
#include "analytics/StoreService.h"
#include "core/boot/IdleManager.h"
#include "core/scenes/FaderManager.h"
#include "core/services/ILoadingService.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TextResource.h"
#include "shop/rules/ShopMemory.h"

namespace torvane {
namespace {

using Placement = AdvertisementService::Placement;

constexpr float kFadeIn = 0.5f;

// As analytics know them, by Placement.
constexpr std::array kPlacementNames{"Daily rewards Ad", "Shop Ad",    "Fast track Ad",
                                     "Default Ad",       "Default Ad", "Interstitial Ad"};

// The units of the store that this build belongs to; what it lacks has the one of all others.
std::vector<std::string> ReadUnits() {
    using Units = std::map<std::string, std::string>;
    const auto file = System<Resources>().Load<TextResource>("Data/AdvertUnits");
    const auto stores = ParseJson<std::map<std::string, Units>>(file->text);
    const auto own = stores.find(std::string(EnumName(StoreService::GetStore())));
    std::vector<std::string> units;
    // The list follows the order of Placement, because UnitOf uses the placement as its index. A
    // new placement therefore needs a name in kPlacementNames, whose size sets the number of units
    // read.
    for (size_t i = 0; i < kPlacementNames.size(); ++i) {
        const std::string name(EnumName(static_cast<Placement>(i)));
        const bool hasOwn = own != stores.end() && own->second.contains(name);
        units.push_back(hasOwn ? own->second.at(name) : stores.at("All").at(name));
    }
    return units;
}

// Fails when the player gives up.
Task<> WaitForNetwork() {
    const torvane::Answer<> answer;
    // The callback holds its own copy of the answer, as this function returns before the network
    // test is over.
    System<ILoadingService>().TestNetworkAvailable([answer] { answer.Set(); });
    return answer.GetTask();
}

void ReturnToGame(bool isFromBlack) {
    auto* fader = FindSystem<FaderManager>();
    // Black has to be set before the fade begins, so that the game appears out of it.
    if (fader && isFromBlack) fader->SetBlack();
    if (fader) fader->FadeIn(kFadeIn);
}

} // namespace

AdvertisementService::AdvertisementService() {
    using Kind = Adverts::Kind;
    // Failures are counted by kind and not by unit, so one rewarded unit that loads shortens the
    // next delay of the others too.
    m_adverts.loaded.Add(*this,
                         [this](Kind kind, const std::string&) { m_loadFailures[static_cast<size_t>(kind)] = 0; });
    m_adverts.loadFailed.Add(*this, [this](Kind kind, const std::string& unit, Adverts::Error error) {
        Log::Information("No advert for " + unit + ": " + std::string(EnumName(error)));
        LoadLater(kind, unit);
    });
    m_adverts.displayed.Add(*this, [this](Kind, const std::string& unit) { Answer(unit, true); });
    // Show gets its answer first, then a replacement is loaded for the next attempt.
    m_adverts.displayFailed.Add(*this, [this](Kind, const std::string& unit, Adverts::Error) {
        Answer(unit, false);
        Load(unit);
    });
    // A shown advert is used up, so the next one is fetched as soon as it closes.
    m_adverts.hidden.Add(*this, [this](Kind, const std::string& unit) { Load(unit); });
}

Task<> AdvertisementService::Initialize() {
    // The flag is set before the first wait, so a second call can't start the adverts twice. It
    // returns at once and doesn't wait for the first call to finish.
    if (std::exchange(m_isInitialized, true)) co_return;
    m_units = ReadUnits();
    co_await m_adverts.Initialize(System<RemoteConfiguration>().GetString("AdvertKey"));
    for (const std::string& unit : m_units) Load(unit);
}

const std::string& AdvertisementService::UnitOf(Placement placement) const {
    return m_units.at(static_cast<size_t>(placement));
}

Adverts::Kind AdvertisementService::KindOf(const std::string& unit) const {
    // Judged by the unit, since the events and the loading know no placement. It needs m_units to
    // be filled.
    return unit == UnitOf(Placement::Interstitial) ? Adverts::Kind::Interstitial : Adverts::Kind::Rewarded;
}

void AdvertisementService::Load(const std::string& unit) { m_adverts.Load(KindOf(unit), unit); }

void AdvertisementService::LoadLater(Adverts::Kind kind, std::string unit) {
    constexpr int kLongest = 6;
    const int failures = ++m_loadFailures[static_cast<size_t>(kind)];
    // The delay doubles with each failure in a row and stops growing at the sixth: 2, 4, 8, 16, 32
    // and then 64 seconds.
    Forget(RunTask([this, unit = std::move(unit), seconds = std::exp2(std::min(failures, kLongest))]() -> Task<> {
        co_await Seconds(seconds);
        Load(unit);
    }));
}

void AdvertisementService::Answer(const std::string& unit, bool isDisplayed) {
    // Events for another unit, or those that come when nothing is being shown, are ignored.
    if (m_showing && m_showing->unit == unit) m_showing->isDisplayed = isDisplayed;
}

Task<bool> AdvertisementService::Show(Placement placement) {
    if (IsShowing()) co_return false;
    // Set before the first wait, so that a second call meanwhile gets false at once.
    m_showing.emplace();
    bool isDisplayed = false;
    try {
        if (m_units.empty()) co_await Initialize();
        m_showing->unit = UnitOf(placement);
        co_await WaitForNetwork();
        isDisplayed = co_await ShowWhenReady(placement);
    } catch (const std::exception& error) {
        // A failed initialization or a player who gives up on the network ends here as well, and
        // the caller just gets false.
        Log::Warning(std::string("No advert can be shown: ") + error.what());
    }
    // Cleared before the result is handed over, so the caller can show another advert straight
    // away.
    m_showing.reset();
    ReturnToGame(isDisplayed && placement == Placement::Interstitial);
    co_return isDisplayed;
}

Task<bool> AdvertisementService::WaitUntilReady(std::string unit) const {
    constexpr double kStep = 0.5;
    constexpr int kTries = 11;
    for (int i = 0; i < kTries; ++i) {
        // Eleven looks with ten pauses between them make five seconds at most. Unscaled time keeps
        // running while the game's own time stands still.
        if (i > 0) co_await UnscaledSeconds(kStep);
        if (m_adverts.IsReady(unit)) co_return true;
    }
    co_return false;
}

Task<bool> AdvertisementService::ShowWhenReady(Placement placement) {
    const std::string unit = UnitOf(placement);
    const auto place = static_cast<size_t>(placement);
    if (!co_await WaitUntilReady(unit)) {
        Log::Warning("Tried multiple times, no ad is available for placement " + std::string(EnumName(placement)));
        co_return false;
    }
    AnalyticsService& analytics = System<AnalyticsService>();
    analytics.RecordEvent(TRVGameEvent("rewarded_video_start").AddParam(Attribute::PlayerAttributes));
    System<IdleManager>().DisableNextReset();
    m_adverts.Show(KindOf(unit), unit);
    // Answer fills this in from the events. Show clears m_showing only after this has returned, so
    // it stays valid during the wait.
    co_await Until([this] { return m_showing->isDisplayed.has_value(); });
    if (!*m_showing->isDisplayed) co_return false;
    // Recorded when the advert appears, not when it closes. Two placements share the name "Default
    // Ad" and can't be told apart here.
    analytics.RecordEvent(
        TRVGameEvent("rewarded_video_end").AddParam("rewardedvideoend_placement", kPlacementNames.at(place)));
    co_return true;
}

Task<bool> AdvertisementService::TryToShowInterstitial() {
    ShopMemory& memory = m_player.Part<ShopMemory>();
    if (memory.IapCount > 0 || !m_player.User.IsMainTutorialDone()) co_return false;
    // Every occasion counts and is saved, even if no advert is due or none can be shown.
    ++memory.InterstitialTryCount;
    m_player.RequestSaveUser();
    // After how many occasions the first one comes, and each how many the next ones: 0 for none, -1 for all.
    const RemoteConfiguration& configuration = System<RemoteConfiguration>();
    const int since = memory.InterstitialTryCount - configuration.GetInt("interstitialStart", 10);
    const int repeat = configuration.GetInt("interstitialRepeatEach", 2);
    // With 10 and 2 the occasions 10, 12, 14 are due, and 11 isn't. The test for 0 comes before
    // the remainder, which would otherwise divide by zero.
    const bool isDue = since == 0 || (since > 0 && repeat != 0 && (repeat < 0 || since % repeat == 0));
    if (!isDue) co_return false;
    co_return co_await Show(Placement::Interstitial);
}

} // namespace torvane
