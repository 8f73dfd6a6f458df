/*
 * Brings a player's record into the running game. The online Load first settles realm and
 * connection, then fetches the record for this device; the local one takes it from the
 * application's resources. Both pass it to LoadUserData, which sets up the systems around the
 * player in a fixed order, as later steps build on earlier ones. FinishedLoading is false from
 * before the record is loaded until that work is done.
 */
#include "app/load/LoadingService.h"

#include "analytics/AnalyticsService.h"
#include "app/load/Realm.h"
#include "backend/client/BackendContentService.h"
#include "backend/client/ConnectionDialog.h"
#include "backend/client/ContentDocuments.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "cards/items/DatabaseService.h"
#include "cards/items/LevelingConstants.h"
#include "core/boot/IdleManager.h"
#include "core/boot/RestartDialog.h"
#include "core/content/TipsDatabase.h"
#include "core/services/PlayerStatus.h"
#include "core/time/GameClock.h"
#include "engine/base/FindIn.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TextResource.h"
#include "events/rules/DailyRaces.h"
#include "events/rules/RacingEventService.h"
#include "garage/rules/GarageManager.h"
#include "hq/rules/CreationService.h"
#include "hq/rules/DailyIncome.h"
#include "hq/rules/DepartmentSlots.h"
#include "hq/rules/Recycling.h"
#include "hq/rules/Research.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/load/PlayerLoad.h"
#include "player/saving/PlayerSaver.h"
#include "progression/rules/MilestoneClaims.h"
#include "progression/rules/QuestsService.h"
#include "race/entry/rules/RankedResults.h"
#include "shop/purchases/PurchaseLine.h"
#include "shop/rules/AdStreak.h"
#include "shop/rules/AdvertisementService.h"
#include "shop/rules/FreeGifts.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/screens/ShopNews.h"
#include "shop/screens/ShopSpecialOffersSO.h"

namespace torvane {
namespace {

constexpr const char* kStagingCustomer = "torvane-staff";

// Saving is cancelled while the client still belongs to the old realm. The settings are written
// only after the change, so if it throws they keep the old pid and Load would try again.
Task<> ChangeRealm(std::string targetPID, std::string targetCID) {
    System<PlayerSaver>().CancelSavingProcess();
    co_await System<BackendClient>().ChangeRealm(targetPID, targetCID);
    System<Settings>().SetString("cid", targetCID);
    System<Settings>().SetString("pid", targetPID);
}

// The configuration may not have come either, so everything begins anew.
void BeginAnewWithoutNetwork() {
    const ConnectionError& error = ConnectionError::NetworkNotReachable;
    System<AnalyticsService>().RecordEvent(
        TRVGameEvent("popup_triggered")
            .AddParam("popup_name", error.MessageKey)
            .AddParams({Attribute::UserId, Attribute::DeviceName, Attribute::PlayerAttributes}));
    Forget(OfferRestart(error.TitleKey, error.MessageKey));
}

// The sign-in has to come before the request, which carries the id that it leaves in the service.
// A missing answer becomes an exception, so Load can't go on without a record.
Task<PreLoadUserResponse> FetchPlayer() {
    BackendAuthenticationService& accounts = System<BackendAuthenticationService>();
    co_await accounts.Init();
    co_await accounts.DeviceAuthentication();
    std::optional<PreLoadUserResponse> response =
        co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::PreLoadUserFromBmb(
            "ANDROID", System<DeviceInfo>().deviceId, "", accounts.ThirdPartyAuthID()));
    if (!response) throw std::runtime_error("The player can't be loaded");
    co_return std::move(*response);
}

// Lies within the user's own data and holds the place of the last tip in its category.
struct TipMemory {
    int32_t TipIndex = 0;
    MEMBERS(TipIndex)
};

// Nobody waits for it.
void OpenShop() {
    System<PurchaseLine>();
    System<ShopNews>();
    System<ShopSpecialOffersSO>();
    System<FreeGifts>().AnnounceVideo();
    Forget(System<PurchaseManager>().Initialize());
    Forget(System<ShopCatalogue>().Load());
    Forget(System<AdvertisementService>().Initialize());
    Forget(System<AdStreak>().Load());
}

// Asks after each failed look at the connection. If the player declines, it ends without calling
// onAvailable. The callback is held by value, because TestNetworkAvailable may have returned long
// before it is called.
Task<> WaitForNetwork(std::function<void()> onAvailable) {
    while (!System<BackendClient>().IsConnected()) {
        if (!co_await System<ConnectionDialog>().AskTryAgain(ConnectionError::NetworkNotReachable)) co_return;
    }
    onAvailable();
}

} // namespace

// False means that no player was loaded and that a restart is under way or on offer.
Task<bool> LoadingService::Load() {
    // ChangeRealm stores the staging pid, so the restarted game passes this check instead of
    // restarting for ever.
    if (System<RemoteConfiguration>().GetBool("ForceToStaging") &&
        System<Settings>().GetString("pid") != Realm::kStaging) {
        co_await ChangeRealm(Realm::kStaging, kStagingCustomer);
        System<IdleManager>().RestartApp();
        co_return false;
    }
    if (!System<BackendClient>().IsConnected()) {
        BeginAnewWithoutNetwork();
        co_return false;
    }
    FinishedLoading = false;
    // A save still on its way could otherwise arrive after the record was read, and the game would
    // go on with older data.
    co_await System<PlayerSaver>().Finish();
    co_await LoadUserData(co_await FetchPlayer(), false);
    System<BackendAuthenticationService>().GetFavoriteAuthentication();
    co_return true;
}

void LoadingService::TestNetworkAvailable(std::function<void()> onAvailable) {
    // Here the callback runs before this method returns, whatever the state of the connection.
    if (System<RemoteConfiguration>().GetBool("BlockNetworkTest")) return onAvailable();
    Forget(WaitForNetwork(std::move(onAvailable)));
}

Task<> LoadingService::LoadUserData(PreLoadUserResponse response, bool isFirstRun) {
    System<GameClock>().Start();
    // The prices are JSON text inside the record. They are read here because LoadPlayer takes the
    // response by move, after which it must not be used.
    System<ItemLevelingService>().LiveryPrices = LiveryPrices(ParseJson<LiveryPricesStruct>(response.LiveryPrices));
    co_await LoadLevelingConstants();
    // The shared handle keeps the catalogue alive while Init waits.
    const auto catalogue = ShareSystem<DatabaseService>();
    co_await catalogue->Init();
    // These work by themselves from now on.
    System<CreationService>();
    System<RankedResults>();
    System<Research>();
    System<Recycling>();
    System<DailyIncome>();
    System<DailyRaces>();
    System<RacingEventService>();
    co_await LoadPlayer(std::move(response), isFirstRun);
    co_await System<QuestsService>().Load();
    Forget(System<MilestoneClaims>().ClaimPassedDivisions());
    System<DepartmentSlots>().PutInOrder();
    System<GarageManager>().PutInOrder();
    Forget(System<GarageManager>().LoadMissingBlueprintsThreshold());
    if (!isFirstRun) OpenShop();
    // Set last, so an exception in an awaited step leaves it false.
    FinishedLoading = true;
}

std::string LoadingService::GetNewTipID() {
    const auto tips = System<Resources>().Load<TipsDatabase>("Data/TipsDatabase");
    if (!tips || tips->categories.empty()) return {};
    const PlayerStatus& player = System<PlayerStatus>();
    const bool isInFirstRace = !player.isLoaded || player.tutorialState <= TutorialState::FIRSTRACE_WAIT_ZOOM;
    if (isInFirstRace && !tips->firstTutorialTip.empty()) return tips->firstTutorialTip;
    const auto suits = [&](const TipsDatabase::Category& category) {
        return category.minLevel <= player.level && player.level <= category.maxLevel;
    };
    const auto* found = FindWhere(tips->categories, suits);
    // A level outside all ranges still gets a tip, the first of the first category.
    if (!found) return tips->categories.front().tipsID.at(0);
    // Never the same one twice in a row, not even after a restart.
    int32_t& tipIndex = System<UserService>().Part<TipMemory>().TipIndex;
    const auto count = static_cast<int32_t>(found->tipsID.size());
    // A stored index may be negative or come from a longer category; the maximum and the remainder
    // bring it back into range. A stored 7 with a step of 2 and 4 tips gives 9 % 4 = 1.
    tipIndex = (std::max(0, tipIndex) + World::Current().random.Range(1, count)) % count;
    return found->tipsID[static_cast<size_t>(tipIndex)];
}

Task<bool> LocalLoadingService::Load() {
    // RaceStarter and FirstRunKeeper look at this flag later to decide whether a first run has to
    // be kept.
    System<BackendContentService>().OfflineMode = true;
    System<ContentDocuments>().RenewDates();
    FinishedLoading = false;
    const auto save = System<Resources>().Find<TextResource>("OfflineContents/startingPlayerData");
    if (!save) throw std::runtime_error("The starting save is missing");
    // The save is a template whose dates are filled in from the current time, which has to happen
    // before it is parsed.
    co_await LoadUserData(ParseJson<PreLoadUserResponse>(FillInDates(save->text, World::Current().clock.UtcNow())),
                          true);
    co_return true;
}

} // namespace torvane
