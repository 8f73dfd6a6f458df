#include "app/preview/SampleGame.h"

#include "app/boot/FirstScene.h"
#include "app/load/LoadingService.h"
#include "app/preview/Languages.h"
#include "backend/local/LocalBackend.h"
#include "cards/items/CardServices.h"
#include "cards/items/DatabaseService.h"
#include "cards/rules/SignInRewards.h"
#include "core/util/ScreenshotFolder.h"
#include "engine/base/Log.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/Template.h"
#include "engine/ui/UserInterface.h"
#include "garage/rules/GarageManager.h"
#include "hq/rules/DriversIntegrity.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/money/Sponsorship.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "player/record/UserService.h"
#include "player/time/TimedJobs.h"
#include "player/time/TodaysGift.h"
#include "race/model/RacingContentLoader.h"

namespace torvane {
namespace {

Task<> LoadSamplePlayer() {
    co_await System<BackendClient>().Initialize();
    co_await LoadRacingContents();
    co_await System<ILoadingService>().Load();
    // His team is safe already.
    BackendAuthenticationService& accounts = System<BackendAuthenticationService>();
    co_await accounts.RetrieveExternalAccount(AuthenticationState::StoreGames);
    co_await accounts.LinkExternalAccount(AuthenticationState::StoreGames);
}

void GiveCard(UserService& player, const Item& card, int32_t copies) {
    player.GiveCard(card.Id(), copies, true);
    if (card.ItemType() == InventoryItem::CAR) System<GarageManager>().ObtainCar(card.Id());
}

// Every fourth is still to be found, and what only the store sells to be bought.
void GiveCards(UserService& player) {
    constexpr int32_t kMostCopies = 9;
    int32_t place = 0;
    const auto isGathered = [](const DatabaseItem& card) { return !card.inactive; };
    for (const auto& card : System<DatabaseService>().GetAllItems(isGathered)) {
        if (++place % 4 != 0) GiveCard(player, *card, 1 + place % kMostCopies);
    }
}

// Nothing is left to celebrate when he comes home.
void ClaimLevelsAndDivisions(UserService& player) {
    for (auto& level : System<LevelMilestones>().GetMilestones()) {
        if (level.pointsValue <= player.User.XP) RecordClaim(player, level);
    }
    for (auto& division : System<LeagueMilestones>().GetMilestones()) {
        const bool isReached = division.pointsValue <= player.User.LeaguePoints();
        if (isReached && KindOf(division) != LeagueMilestoneKind::Step) RecordClaim(player, division);
    }
}

// He has been told what each building and the leagues are for.
void VisitBuildings() {
    System<Settings>().SetInt("LeagueProgressionAlreadyOpenned", 1);
    for (const char* panel : {"Factory", "Drivers", "RacingCrew", "Marketing", "Research"}) {
        System<Settings>().SetInt("Panel_" + std::string(panel) + "_seen", 1);
    }
}

void BringOn(UserService& player) {
    constexpr int32_t kLevel = 12;
    player.SetTutorialStep(TutorialState::DONE_MARKETING);
    player.User.username = "Torvane";
    player.Part<SignInMemory>().HasCollectedSignInRewards = true;
    player.User.SetCurrency(Currency::Cash(250000));
    player.User.SetCurrency(Currency::Credits(1200));
    LevelUpService& levels = System<LevelUpService>();
    levels.AddXP(levels.PlayerLevelToXP(kLevel));
    System<LeagueUpService>().AddLeaguePoints(900);
    ClaimLevelsAndDivisions(player);
    for (size_t type = 1; type < BuildingHelper::kTypeCount; ++type) {
        player.SetBuildingLevel(static_cast<BuildingType>(type), 1);
    }
    GiveCards(player);
    const DateTime now = Now();
    System<TimedJobs>().AddTimedEvent({.EventID = TimedEvent::kResearch,
                                       .EndTime = now + std::chrono::minutes{129},
                                       .ResearchBlueprints = {1, 1, 1},
                                       .ResearchRarity = {60, 30, 10}});
    System<TodaysGift>().Take(now);
    System<Sponsorship>().Refreshcapacity();
    CheckDriversIntegrity();
    VisitBuildings();
    player.FirstTimeLoadExecuted = true;
    player.ShareStatus();
}

// Returns what went wrong. All else that a start reports isn't what one looks at here.
std::vector<std::string> Start(World& world) {
    const LogCapture log;
    Copy(*System<Resources>().Load<Template>("Prefabs/Services"));
    world.Provide<ILoadingService>(std::make_shared<LoadingService>());
    ProvideCardServices();
    const Task<> load = LoadSamplePlayer();
    while (!load.IsDone()) world.Advance(0.02);
    load.Result();
    for (const int32_t first : {1014, 4011, 4010}) System<UserService>().GiveCard(first);
    PrepareRace(GameMode::RACE);
    BringOn(System<UserService>());
    return log.Texts(Log::Level::Error);
}

} // namespace

SampleGame::SampleGame(const std::string& language) {
    System<DeviceInfo>().language = language;
    // The world's clock begins at midnight, which is noon where he lives: places are looked at by day.
    System<DeviceInfo>().utcOffset = std::chrono::hours{12};
    UseContent(OpenContent());
    if (language == "long") SpeakInLongWords();
    System<ScreenshotFolder>().path = std::filesystem::temp_directory_path() / "torvane-preview";
    const auto backend = std::make_shared<LocalBackend>();
    world.Provide<LocalBackend>(backend);
    world.Provide<BackendClient>(backend);
    System<RemoteConfiguration>().available[""] = {{"ForceUpdateActive", false}};
    System<UserInterface>();
    for (const std::string& error : Start(world)) Log::Error(error);
}

} // namespace torvane
