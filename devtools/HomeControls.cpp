/*
 * Gathers the staff controls for the account, the home screen, friends and popups, which DebugPage
 * turns into rows. GetHomeControls builds a fresh list at each call and adds the home part just
 * while a MainMenuController exists. The actions look up the systems they need when tapped, so the
 * list holds no references to them. Resetting the progression depends on its order of steps: saves
 * are stopped first, and they stay stopped once the backend has agreed.
 */
#include "devtools/HomeControls.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "backend/client/records/PrivateMessage.h"
#include "cards/rules/BoosterDraws.h"
#include "cards/rules/PackQueue.h"
#include "cards/screens/CardEvents.h"
#include "core/boot/RestartDialog.h"
#include "core/events/EventService.h"
#include "devtools/CardGenerators.h"
#include "devtools/lobby/CardRequests.h"
#include "devtools/lobby/LobbyPage.h"
#include "devtools/lobby/ProfileMenu.h"
#include "engine/base/Log.h"
#include "engine/device/Alerts.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/scene/TextResource.h"
#include "events/rules/DailyRaces.h"
#include "events/screens/racing/WeeklyEventRaceChoicePanel.h"
#include "player/account/AccountPopups.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/load/PlayerLoad.h"
#include "player/money/EconomyService.h"
#include "player/social/CardRequestState.h"
#include "player/social/TradingService.h"
#include "player/time/ActivitiesService.h"
#include "player/time/TestDriveMemory.h"
#include "progression/rules/QuestsService.h"
#include "race/entry/rules/RaceRequests.h"
#include "race/entry/rules/Tickets.h"
#include "race/entry/screens/PlayButton.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/shell/CallToActionManager.h"

namespace torvane {
namespace {

// From a reset on nothing of the old team is saved any more, until the game starts afresh.
struct ResetHold {
    // Takes over the hold from ResetProgression, whose own copy ends with the coroutine.
    SaveHold hold;
};

// Resets the player on the backend first and then deletes the settings kept on the device. If the
// first step fails, it returns with the settings untouched.
Task<> ResetProgression() {
    // Read before anything is reset, since the event at the end still has to name the old player.
    const std::string userId = System<UserService>().User.PlayerId;
    // Stops saves before the request goes out, so that none can write the old progress back while
    // the answer is awaited. On failure the hold ends with this coroutine.
    const SaveHold hold = System<UserService>().PreventSaves();
    const std::optional<bool> isReset =
        co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::ResetPlayerCurrent(), true);
    // No answer counts as a refusal.
    if (!isReset.value_or(false)) {
        Log::Warning("The progression wasn't reset");
        co_return;
    }
    // Kept before the next wait, so that no save slips in between here and the restart.
    System<ResetHold>().hold = hold;
    System<Settings>().DeleteAll();
    System<Settings>().Save();
    co_await System<BackendAuthenticationService>().ResetBackendPlayer();
    System<AnalyticsService>().RecordEvent(TRVGameEvent("reset_progression").AddParam("user_id", userId));
    // The dialog isn't waited for; the reset is complete without it.
    Forget(System<Alerts>().Show({"Reset", "The progression is gone. Please restart the game.", {"OK"}}));
}

void AddPopups(StaffControls& controls) {
    const auto layouts = System<Resources>().LoadAll<Template>("Prefabs/UI/Popups/Panels");
    for (const auto& layout : layouts) {
        const std::string& path = layout->Path();
        // Takes what follows the last slash: Prefabs/UI/Popups/Panels/Login would give Login.
        // Without a slash rfind returns npos, which plus one is 0, and the whole path stays.
        const std::string name = path.substr(path.rfind('/') + 1);
        // Templates for which PopupController has no layout get no button.
        if (PopupController::HasLayout(name))
            controls.push_back({"Popups", name, [name] { System<PopupController>().Open(name); }});
    }
}

void OpenWelcomePanel() { Copy(*System<Resources>().Load<Template>("Prefabs/HQ/WelcomePanel")); }

// They are only shown.
void ShowWelcomePack() { System<PackQueue>().AddBoosterToQueue(BoosterDraws::WelcomeCards(), "GOLD"); }
void GiveSecondPack() { System<PackQueue>().AddBoosterToQueue(System<BoosterDraws>().GetSecondPack(), "STARTER"); }

// The number of no card.
constexpr int32_t kMadeUp = 999999;
// Of the developers' page, in its layout.
constexpr int kAbovePage = 30000;

// Nobody gets them.
void ShowCard(std::shared_ptr<Item> card) {
    // With an order above the page's own, the card appears over it rather than behind.
    EventService::Raise(OnBigCardWanted{.item = std::move(card), .order = kAbovePage});
}

// A sample of what the backend may write to him; its button brings nothing.
void ShowPrivateMessage() {
    const auto sample = System<Resources>().Load<TextResource>("Data/PrivateMessage");
    const PrivateMessage message = PrivateMessage::Read(JsonValue::Parse(sample->text));
    Forget(System<Alerts>().Show({message.Title.Write(), message.Description.Write(), {message.Button.Write()}}));
}

void LaunchRandomRace(RaceMode mode) {
    // Does nothing on a screen without a PlayButton.
    if (auto* button = World::Current().Find<PlayButton>()) button->LaunchRandomRace(mode);
}

void LaunchTestDrive() {
    // Without a stored challenge nothing is raised.
    if (const auto& race = System<UserService>().Part<TestDriveMemory>().TestDriveChallenge) {
        EventService::Raise(OnRaceWanted{TicketForChallenge(*race)});
    }
}

void OpenWeeklyEvent() {
    // Begun before the panel opens, so that the panel finds the event under way.
    System<WeeklyEvents>().Begin();
    System<WeeklyEventRaceChoicePanel>().Open();
}

void LightRaceButton() {
    if (SceneObject* button = World::Current().FindObject("PlayButton")) {
        System<CallToActionManager>().CreateNew({button});
    }
}

void ScheduleTestNotification() {
    // Due fifteen seconds after the tap.
    System<GameNotificationsManager>().ScheduleNotification(GameNotificationsFactory::CreateTestNotification(),
                                                            Now() + std::chrono::seconds(15));
}

void WriteQuests() {
    for (const Quest& quest : System<QuestsService>().GetQuests()) quest.Dump();
}

void WriteCards() { Log::Warning(ToJson(System<UserService>().Inventory.ToDocument()).Write()); }

// Returns the field itself, so that a switch reads and flips the same value.
bool& IsAskingForCard() { return System<CardRequestState>().SelectingCardProcess; }
bool& IsDoubleXpDay() { return System<ActivitiesService>().IsDoubleXpDay; }

MainMenuController& Home() { return System<MainMenuController>(); }

// What is of no use elsewhere.
void AddHome(StaffControls& controls) {
    // Entries with a fourth member, such as Double XP day, become switches; their action flips the
    // value itself, as DebugPage passes it no new one.
    const StaffControls home{
        {"Home", "Message box", [] { Home().topMessageBox->SetMessageBox("A message for you", "OK"); }},
        {"Home", "Timed message box", [] { Home().OpenTimedMessageBox("A message that goes by itself", 5, true); }},
        {"Home", "Private message", ShowPrivateMessage},
        {"Home", "Light the race button", LightRaceButton},
        {"Home", "Welcome panel", OpenWelcomePanel},
        {"Home", "Welcome pack", ShowWelcomePack},
        {"Home", "Second pack", GiveSecondPack},
        {"Home", "A made-up driver",
         [] { ShowCard(DriverGenerator::GenerateDriver(kMadeUp, World::Current().random)); }},
        {"Home", "A made-up manager",
         [] {
             ShowCard(ManagerGenerator::GenerateManager(InventoryItem::RACING_CREW, kMadeUp, World::Current().random));
         }},
        {"Home", "Write the quests into the log", WriteQuests},
        {"Home", "Write the cards into the log", WriteCards},
        {"Home", "Load the cards again", [] { Forget(ReloadInventory()); }},
        {"Home", "Random sprint race", [] { LaunchRandomRace(RaceMode::RankedSprint); }},
        {"Home", "Random endurance race", [] { LaunchRandomRace(RaceMode::RankedEndurance); }},
        {"Home", "Today's test drive", LaunchTestDrive},
        {"Racing Events", "Weekly event", OpenWeeklyEvent},
        {"Friends", "One more present today", [] { System<TradingService>().ResetDailyTrade(); }},
        {"Friends", "Card requests", CardRequestsController::Open},
        {"Friends", "Choose a card to ask for", [] { IsAskingForCard() = !IsAskingForCard(); },
         [] { return IsAskingForCard(); }},
        {"Friends", "Lobby", LobbyPage::Open},
        {"Friends", "Profile menu", ProfileMenu::Open},
        {"Home", "New daily races", [] { System<DailyRaces>().ResetDR(); }},
        {"Home", "Double XP day", [] { IsDoubleXpDay() = !IsDoubleXpDay(); }, [] { return IsDoubleXpDay(); }}};
    std::ranges::copy(home, std::back_inserter(controls));
    for (const Currency& amount : {Currency::Cash(1000), Currency::Credits(100), Currency::Tradetokens(1)}) {
        // The amount is captured by copy, as the loop's list is gone by the time of a tap.
        controls.push_back({"Home", "Take from the balance: " + std::string(amount.CurrencyId()),
                            [amount] { System<TopPanelController>().BalanceReduceAnim(amount); }});
    }
}

} // namespace

StaffControls GetHomeControls() {
    StaffControls controls{
        {"Account", "Reset progression", [] { Forget(ResetProgression()); }},
        {"Account", "Require a restart", [] { Forget(RequireRestart()); }},
        {"Cheats", "Get1000Credits", [] { System<EconomyService>().AddCash(Currency::Credits(1000)); }},
        {"Cheats", "TestNotification", ScheduleTestNotification},
        {"Cheats", "OpenLoginPopup", [] { System<PopupController>().Open(OnlineSignIn{}); }}};
    // Actions of AddHome reach for the main menu and other things of the home screen, so they are
    // left out elsewhere. The choice is made when the list is built: a page opened before the menu
    // exists has to be opened again to gain them.
    if (FindSystem<MainMenuController>()) AddHome(controls);
    AddPopups(controls);
    return controls;
}

} // namespace torvane
