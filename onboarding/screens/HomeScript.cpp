#include "onboarding/screens/HomeScript.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "cards/rules/BoosterDraws.h"
#include "cards/rules/PackQueue.h"
#include "cards/screens/CardCanvasController.h"
#include "core/config/DebugOptions.h"
#include "core/scenes/ChangeScene.h"
#include "core/services/ILoadingService.h"
#include "core/time/GameClock.h"
#include "engine/base/FindIn.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/PurchaseShow.h"
#include "hq/rules/CardLists.h"
#include "hq/rules/DriversIntegrity.h"
#include "hq/screens/building/BuildingItemSwapper.h"
#include "hq/screens/place/BuildingBillboard.h"
#include "onboarding/screens/HomeFacts.h"
#include "onboarding/screens/ScriptWords.h"
#include "player/account/AccountPopups.h"
#include "player/cards/GarageMemory.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LeagueUpService.h"
#include "race/entry/rules/RaceSettlement.h"
#include "shop/rules/PackToShow.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using namespace ScriptWords;
using enum TutorialState;

constexpr int32_t kFirstCar = 1016;
// Beside what is to be pressed.
constexpr OnboardingGuide::Light kBright{.hasFrame = false};

UserService& ThePlayer() { return System<UserService>(); }
BottomPanelController& Tabs() { return System<BottomPanelController>(); }

void OpenWelcomePack() {
    System<PackQueue>().AddBoosterToQueue(System<BoosterDraws>().GetWelcomePack(), "STARTER");
    RecordStep();
}

void ShowBuildings() {
    Tabs().OnFacilitiesClicked();
    System<Settings>().SetString("IntroShown", "true");
    SayAndGoOn();
}

// He may look around on his way.
void AskForFactory() {
    const SceneObject* billboard = World::Current().FindObject("Billboard_FACTORY");
    if (billboard) Lift(*billboard->Get<BuildingBillboard>()->right->Object().Parent(), {.isAlone = false});
    Say();
}

template <class Screen>
Screen* FindScreen() {
    return World::Current().Find<Screen>();
}

// The cards, the slots above them, and the button that brings them together.
void AskForCard() {
    const auto* chooser = FindScreen<BuildingItemSwapper>();
    if (!chooser) return;
    Lift(*chooser->slots.front()->Object().Parent(), kBright);
    Lift(chooser->coverFlow->Object(), kBright);
    Lift(chooser->equipButton->Object(), kBright);
    const auto* slot = FindWhere(chooser->slots, [](const auto& each) { return each->Tile().IsHighlighted(); });
    if (!slot) return;
    System<OnboardingGuide>().ShowCarry(chooser->coverFlow->Object(), (*slot)->Object());
}

void AskOnBigCard(Ref<Button> CardCanvasController::* button) {
    const auto* screen = FindScreen<CardCanvasController>();
    if (!screen) return;
    Lift(screen->card->Object(), kBright);
    Lift((screen->*button)->Object());
}

void AskForUpgrade() {
    AskOnBigCard(&CardCanvasController::upgradeButton);
    RecordStep();
}

// His tile bears his name.
void AskForMarketer() {
    const ItemList marketers = CardLists::ForSlot(*SlotOf(HQ_OPEN_MARKETER));
    if (!marketers.empty()) Lift(marketers.front()->Name());
    RecordStep();
}

void AskToLeave() {
    if (auto* card = FindScreen<CardCanvasController>()) card->OnCancelClicked();
    Lift("Tutorial_quitButton");
}

void OpenCarShop() {
    Tabs().OnWorkshopClicked(false);
    RecordStep();
}

// Whoever has a car already sees no show.
void AwaitCar() {
    if (!PurchaseShow::IsRunning()) GoOnAfter(0.5);
    RecordStep();
}

void BeginCareer() {
    ThePlayer().Part<CareerMemory>().StartCareerDate = Now();
    Tabs().EnableBottomBar();
    GoOnAfter(0.05);
    RecordStep();
}

void ComeHome() {
    System<OfferAttention>().isWanted = true;
    Tabs().OnHqClicked(true);
    GoOnAfter(0.05);
}

// The player may go everywhere.
void OpenHome() {
    System<ILoadingService>().FinishedLoading = true;
    System<TopPanelController>().SetInterractable(true);
    Tabs().RefreshButtons();
}

void AskForName() {
    // One may still wait from before a restart.
    System<PopupController>().RemoveFromQueue(SignIn::kLayout);
    System<PopupController>().Open(SignIn{.hasToDecide = true});
}

// The pack for new players is on offer from now on.
void CallForStarterPack() {
    using namespace GameNotificationsFactory;
    GameNotificationsManager& notifications = System<GameNotificationsManager>();
    const DateTime now = Now();
    notifications.ScheduleNotification(CreateNewStarterPackOfferNotification(), now + std::chrono::hours{12});
    notifications.ScheduleNotification(CreateStarterPackOfferEndNotification(), now + std::chrono::days{6});
}

// From now on everything is kept: the popup sees to it.
void Finish() {
    CheckDriversIntegrity();
    System<Settings>().SetInt(SignIn::kWaitsForName, 1);
    AskForName();
    Log::Information("DONE WITH TUTORIAL");
    System<MainMenuController>().CloseMessageBox();
    DebugOptions::Current().FixedPostion = false;
    OpenHome();
    System<GameNotificationsManager>().CancelNotification(GameNotificationsFactory::CreateOnboardingHookNotification());
    CallForStarterPack();
    Forget(System<AnalyticsService>().InitializeAnalytics());
    RecordStep();
    ThePlayer().RequestSaveUser();
    ThePlayer().RequestSaveInventory();
}

} // namespace

void HomeScript::Enter(TutorialState step) {
    switch (step) {
        case COLLECT_WELCOME_PACK: Record("tuto_COLLECT_FIRSTRACE"); return GoOnAfter(0.3);
        case WELCOME_PACK: return OpenWelcomePack();
        case WELCOME_PACK_DRIVERS: return Say();
        case WELCOME_PACK_CARPART: return Say();
        case WELCOME_PACK_SPONSOR: return Say();
        case WELCOME_PACK_BUSINESS_DEVELOPER: return Say();

        case HQ_PRESENTATION: return ShowBuildings();
        case HQ_ENTER_FACTORY: return AskForFactory();
        case HQ_EQUIP_CARPART_EMPTYSLOT: return AskFor("Tutorial_upgradeSlot");
        case HQ_EQUIP_CARPART_SWAP: return AskForCard();
        case HQ_GO_TO_INVENTORY: return AskFor("Tutorial_upgradeSlot");
        case HQ_CAN_UPGRADE_CARD: return GoOn();
        case HQ_UPGRADE_CARD: return AskForUpgrade();
        case HQ_EXIT_FACTORY: AskToLeave(); return RecordStep();

        case COLLECT_FIRST_CAR: return SayAndGoOn("THIRDRACE_CONGRATULATIONS");
        case FIRST_CAR_CHOICE: return OpenCarShop();
        case FIRST_CAR_OBTAINED: return AwaitCar();
        case HQ_ENTER_GARAGE: return BeginCareer();
        case HQ_FINAL_POPUP: return ComeHome();
        case DONE: return Finish();

        case HQ_ON_LEVEL_2: return Say();
        case HQ_FINISH_DRIVER_CONSTRUCTION: Say(); return RecordStep();
        case HQ_EQUIP_DRIVER1_EMPTYSLOT: return AskFor("Tutorial_firstDriverSlot");
        case HQ_EQUIP_DRIVER1_SWAP: return AskForCard();
        case HQ_EQUIP_DRIVER2_EMPTYSLOT: return AskFor("Tutorial_secondDriverSlot");
        case HQ_EQUIP_DRIVER2_SWAP: return AskForCard();
        case HQ_EXIT_DRIVER: return AskToLeave();
        case DONE_DRIVER: return OpenHome();

        case HQ_FINISH_MARKETING: return Say();
        case HQ_ENTER_MARKETING: return RecordStep();
        case HQ_EQUIP_SPONSOR: return AskFor("Tutorial_Marketingslot");
        case HQ_EQUIP_SPONSOR_END: return AskForCard();
        case HQ_OPEN_MARKETING_INVENTORY: return AskFor("Tutorial_MarketingsTab");
        case HQ_OPEN_MARKETER: return AskForMarketer();
        case HQ_EQUIP_MARKETER: return AskOnBigCard(&CardCanvasController::equipButton);
        case HQ_EQUIP_MARKETER_END: return AskForCard();
        case HQ_EXIT_MARKETING: AskToLeave(); return RecordStep();
        case DONE_MARKETING: return OpenHome();
        default: return;
    }
}

StepFacts HomeScript::Facts(TutorialState step) { return ReadHomeFacts(step); }

void HomeScript::Arrive() {
    switch (ThePlayer().User.TutoState) {
        case FIRSTRACE_END:
        case FIRST_CAR_OBTAINED: return ThePlayer().IncrementTutorialStep();
        case COLLECT_WELCOME_PACK:
        case FIRST_CAR_CHOICE: return ThePlayer().RunTutorial();
        // His team was kept already when the game ended before he had named it.
        case DONE:
            if (System<Settings>().GetInt(SignIn::kWaitsForName) == 1) AskForName();
            return;
        // There his new building rises.
        case HQ_FINISH_MARKETING: return Tabs().OnFacilitiesClicked();
        default: return;
    }
}

void HomeScript::Skip() {
    constexpr int32_t kPoints = 140;
    UserService& player = ThePlayer();
    const TutorialState step = player.User.TutoState;
    if (step < FIRSTRACE_END) {
        player.User.SetCurrency(Currency::Cash(kCashAfterFirstRace));
        System<LeagueUpService>().AddLeaguePoints(kPoints - player.User.LeaguePoints());
    }
    if (step < WELCOME_PACK) System<BoosterDraws>().GetWelcomePack();
    if (player.Part<GarageMemory>().PurchasedCars.empty()) System<GarageManager>().ObtainCar(kFirstCar);
    // The next start loads his team.
    System<Settings>().SetString("IntroShown", "true");
    // The rest of the way needs nobody.
    if (World::Current().scenes.IsLoaded("HQ")) return player.SetTutorialStep(HQ_ENTER_GARAGE);
    player.SetTutorialStep(FIRST_CAR_OBTAINED);
    System<ChangeScene>().GoHome(false);
}

} // namespace torvane
