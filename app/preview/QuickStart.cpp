/*
 * Puts a game into a wanted state by writing to its services and the player's record, without any
 * screen. LoadGame comes first where no start scene has set the services up, then PassLessons,
 * then either GiveFirstTeam for a beginner or CollectSamples for a player with some of everything.
 * The record is shared at the end of each of these three, once its values fit together.
 */
#include "app/preview/QuickStart.h"

#include "app/load/LoadingService.h"
#include "backend/client/BackendClient.h"
#include "cards/items/CardServices.h"
#include "cards/items/DatabaseService.h"
#include "cards/rules/BoosterDraws.h"
#include "cards/rules/SignInRewards.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "garage/rules/GarageManager.h"
#include "hq/rules/DepartmentSlots.h"
#include "hq/rules/DriversIntegrity.h"
#include "onboarding/rules/PostTutorialManager.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/buildings/BuildingMemory.h"
#include "player/money/Sponsorship.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "player/races/RaceMemory.h"
#include "player/time/GiftMemory.h"
#include "player/time/TimedJobs.h"
#include "player/time/TodaysGift.h"
#include "race/entry/rules/RaceSettlement.h"
#include "race/model/RacingContentLoader.h"

namespace torvane {
namespace {

constexpr double kFrame = 0.02;

// One after the other: each part is loaded only when the one before it is done.
Task<> Load() {
    co_await System<RemoteConfiguration>().Fetch();
    co_await System<BackendClient>().Initialize();
    co_await LoadRacingContents();
    co_await System<ILoadingService>().Load();
}

// His team is safe.
Task<> SignIn() {
    BackendAuthenticationService& accounts = System<BackendAuthenticationService>();
    co_await accounts.RetrieveExternalAccount(AuthenticationState::StoreGames);
    co_await accounts.LinkExternalAccount(AuthenticationState::StoreGames);
}

// Frames pass while it waits, so that the world the task belongs to goes on. There is no time
// limit.
void Await(const Task<>& task) {
    while (!task.IsDone()) World::Current().Advance(kFrame);
    task.Result();
}

// A car must also be made known to the garage; the card alone is not enough.
void GiveCard(UserService& player, const Item& card, int32_t copies) {
    player.GiveCard(card.Id(), copies, true);
    if (card.ItemType() == InventoryItem::CAR) System<GarageManager>().ObtainCar(card.Id());
}

// Every fourth is still to be found, and what only the store sells to be bought.
void GiveCards(UserService& player) {
    // Copies run from 1 to 9 by place, so that cards with few and with many are found: the first
    // card has 2, the ninth 1, the seventeenth 9, while the fourth is left out.
    constexpr int32_t kMostCopies = 9;
    int32_t place = 0;
    const auto isGathered = [](const DatabaseItem& card) { return !card.inactive; };
    for (const auto& card : System<DatabaseService>().GetAllItems(isGathered)) {
        if (++place % 4 != 0) GiveCard(player, *card, 1 + place % kMostCopies);
    }
}

// Marks as claimed what the player's present XP and league points have reached. So it must run
// after both were added, or the rewards would still wait for him.
void ClaimLevelsAndDivisions(UserService& player) {
    for (auto& level : System<LevelMilestones>().GetMilestones()) {
        if (level.pointsValue <= player.User.XP) RecordClaim(player, level);
    }
    for (auto& division : System<LeagueMilestones>().GetMilestones()) {
        // Plain steps within a league stay unclaimed even when reached, so there is something left
        // to collect.
        const bool isReached = division.pointsValue <= player.User.LeaguePoints();
        if (isReached && KindOf(division) != LeagueMilestoneKind::Step) RecordClaim(player, division);
    }
}

} // namespace

void LoadGame() {
    // The services must stand before the load begins, since Load asks for them by type.
    Copy(*System<Resources>().Load<Template>("Prefabs/Services"));
    World::Current().Provide<ILoadingService>(std::make_shared<LoadingService>());
    ProvideCardServices();
    Await(Load());
}

// Sets the marks by which the game knows that something was shown, then moves the record to the
// last state of the tutorial. A new introduction with a mark of its own has to be added to the
// list, or it will open over tests and pictures.
void PassLessons() {
    Settings& settings = System<Settings>();
    for (const char* seen :
         {"IntroShown", "WelcomePopupShown", "LeagueProgressionAlreadyOpenned", "HasSeenTradeInfo", "HasSeenTradeStore",
          "HasSeenRacingCrew", "FirstTime_Leaderboard", "TyreSelectIntroducedInRace", "FirstTime_TeamStatsTab",
          "FirstTime_StrategyTab", "FirstTime_MiniMapClicked", "FirstTime_NextClicked", "Panel_Factory_seen",
          "Panel_Drivers_seen", "Panel_RacingCrew_seen", "Panel_Marketing_seen", "Panel_Research_seen"}) {
        settings.SetInt(seen, 1);
    }
    // These two work the other way round: 1 would mean that the introduction is still to come.
    for (const char* due : {"FirstOpenWorkshop", "ShouldShowChallengesIntroPopup"}) settings.SetInt(due, 0);
    PostTutorialManager::SetDone();
    SkipGifts();
    UserService& player = System<UserService>();
    player.SetTutorialStep(TutorialState::DONE_MARKETING);
    player.FirstTimeLoadExecuted = true;
    player.ShareStatus();
}

// Leaves the player with a small team, a name, some cash and his first progress. The lessons are
// not touched, so PassLessons is called as well.
void GiveFirstTeam() {
    UserService& player = System<UserService>();
    constexpr int32_t kCar = 1014;
    // In the first four somebody explains things.
    constexpr int32_t kRaces = 5;
    constexpr int32_t kXP = 300;
    constexpr int32_t kLeaguePoints = 180;
    for (const auto building : {BuildingType::FACTORY, BuildingType::DRIVER, BuildingType::MARKETING}) {
        player.SetBuildingLevel(building, 1);
    }
    // The cards are marked as used first; only then can the slots be put in order by them.
    for (const int32_t card : System<BoosterDraws>().GetWelcomePack())
        player.Inventory.GetItemById(card)->IsUsed = true;
    System<DepartmentSlots>().PutInOrder();
    System<GarageManager>().ObtainCar(kCar);
    player.User.username = "Torvane";
    player.User.SetCurrency(Currency::Cash(kCashAfterFirstRace));
    player.Part<RaceMemory>().TotalRaceCompeted = kRaces;
    // XP and points go through their services, and the claims below are measured by what comes
    // out.
    System<LevelUpService>().AddXP(kXP);
    System<LeagueUpService>().AddLeaguePoints(kLeaguePoints);
    ClaimLevelsAndDivisions(player);
    player.ShareStatus();
}

// Takes progress back, but not the cards themselves: they leave their slots and stay in the
// inventory, and cars are not touched at all.
void ReturnToFirstLevel() {
    UserService& player = System<UserService>();
    for (const auto& card : player.Inventory.GetEquippedItemsWithoutAnyCar()) player.RemoveItemFromSlot(card);
    player.User.XP = 0;
    player.Part<CareerMemory>().ReachedMilestones = {"Level 1"};
    // Claims above the first level are withdrawn, so that those levels can be reached and rewarded
    // again.
    for (auto& level : System<LevelMilestones>().GetMilestones()) level.isClaimed = level.id == "Level 1";
    std::ranges::fill(player.Part<BuildingMemory>().BuildingLevels, 0);
    player.Buildings = {};
    // Comes after the clearing, which would otherwise set the factory back to 0 as well.
    player.SetBuildingLevel(BuildingType::FACTORY, 1);
}

// Enters today and the 99 days after it as days whose gift was taken, so a player who stays away
// for weeks still meets no gift. Days are counted from the world's clock, not the device's.
void SkipGifts() {
    constexpr int kDays = 100;
    const DateTime today = World::Current().clock.UtcNow();
    for (int day = 0; day < kDays; ++day)
        System<UserService>().Part<GiftMemory>().GiftDays.Add(today + std::chrono::days{day});
}

// Gives a player of level 12 some of everything. He is signed in before his record is filled, and
// the claims are recorded only after his XP and league points are in.
void CollectSamples() {
    constexpr int32_t kLevel = 12;
    UserService& player = System<UserService>();
    for (const int32_t first : {1014, 4011, 4010}) player.GiveCard(first);
    Await(SignIn());
    player.User.username = "Torvane";
    player.Part<SignInMemory>().HasCollectedSignInRewards = true;
    player.User.SetCurrency(Currency::Cash(250000));
    player.User.SetCurrency(Currency::Credits(1200));
    LevelUpService& levels = System<LevelUpService>();
    // The XP of that level is added to what he has, so he lands on level 12 when he starts from
    // none.
    levels.AddXP(levels.PlayerLevelToXP(kLevel));
    System<LeagueUpService>().AddLeaguePoints(900);
    ClaimLevelsAndDivisions(player);
    player.Part<CareerMemory>().LastMilestoneDate = Now();
    // Starts at 1, as the type with the value 0 is left out.
    for (size_t type = 1; type < BuildingHelper::kTypeCount; ++type) {
        player.SetBuildingLevel(static_cast<BuildingType>(type), 1);
    }
    // The racing crew has told him of it.
    for (const char* seen : {"WeatherCardIntroducedInBuilding", "WeatherIntroducedInRace", "RainTyresIntroducedInRace"})
        System<Settings>().SetInt(seen, 1);
    GiveCards(player);
    const DateTime now = Now();
    // A research that is under way: it ends in 129 minutes, a little over two hours, so a
    // countdown is running when he is looked at. The chances of the three rarities add up to 100.
    System<TimedJobs>().AddTimedEvent({.EventID = TimedEvent::kResearch,
                                       .EndTime = now + std::chrono::minutes{129},
                                       .ResearchBlueprints = {1, 1, 1},
                                       .ResearchRarity = {60, 30, 10}});
    System<TodaysGift>().Take(now);
    System<Sponsorship>().Refreshcapacity();
    // Checked once all cards are given, so that the drivers among them are included.
    CheckDriversIntegrity();
    player.ShareStatus();
}

} // namespace torvane
