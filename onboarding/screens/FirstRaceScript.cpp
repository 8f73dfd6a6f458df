#include "onboarding/screens/FirstRaceScript.h"

#include "cards/rules/DraftMemory.h"
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "engine/base/EnumNames.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Resources.h"
#include "onboarding/screens/ScriptWords.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "race/entry/screens/RaceResultPanel.h"
#include "race/hud/RacingUI.h"
#include "race/hud/slots/DriversPanelController.h"
#include "race/hud/standings/RankingPanelSlide.h"
#include "race/view/GlobalCamera.h"
#include "race/view/RacingCamera.h"
#include "race/view/SceneryCamera.h"

namespace torvane {
namespace {

using namespace ScriptWords;
using enum TutorialState;

RaceModel& TheRace() { return System<RaceModel>(); }

void Ask(std::string_view message, std::string_view control) {
    Lift(control);
    Say(message);
}

// The step's name tells those who watch how far players come.
void AskAndRecord(std::string_view message, std::string_view control) {
    Ask(message, control);
    Record(("tuto_" + std::string(EnumName(System<UserService>().User.TutoState))).c_str());
}

// The terms lie over the grid until he accepts them.
void Welcome() {
    Record("tuto_DISPLAY_TERMS");
    System<SoundManager>().PlaySoundLoadingScreen();
    System<SceneryCamera>().ShowPlayersCars();
    UserService& player = System<UserService>();
    player.Part<RaceMemory>().RankedWinStreak = 1;
    player.Part<DraftMemory>().OpenCardDraft = 0;
    for (const char* key : {"LastGroupOpen", "WelcomePopupShown"}) System<Settings>().SetInt(key, 0);
}

void PresentCar() {
    EventService::Raise(OnCarGridCamSelected{TheRace().race.playerCars[0]});
    SayAndGoOn("FIRSTRACE_PLAYERCAR_PRESENTATION_2");
}

void PresentOpponents() {
    EventService::Raise(OnCarGridCamSelected{});
    Record("tuto_FIRSTRACE_OPPONENT_PRESENTATION");
    SayAndThen("FIRSTRACE_OPPONENT_PRESENTATION", [] {
        EventService::Raise(OnTutoRacingLightSequence{});
        System<SoundManager>().PlaySound("GridEngine", 0.2f);
        GoOnAfter(5);
    });
}

void AskForPitStop() {
    EventService::Raise(OnTutoPromptPitstop{});
    AskAndRecord("FIRSTRACE_PROMPT_PITSTOP", "Tutorial_PitStop");
}

void AskForWayBack() {
    EventService::Raise(OnTutoPromptExitTopView{});
    AskAndRecord("FIRSTRACE_EXIT_TOPVIEW", "minimapRect");
}

// He may have pushed them out of the way.
void AskForStandings() {
    if (auto* slide = World::Current().Find<RankingPanelSlide>()) slide->Open();
    AskAndRecord("FIRSTRACE_PROMPT_TOPVIEW_RANK", "m_raceRankingParent");
}

// Whoever pushes already needs no telling.
void AskToUseFreshTires() {
    const auto* drivers = FindSystem<DriversPanelController>();
    if (drivers && drivers->Slot(0).Pace().Chosen() != DriverState::TWO) Say("FIRSTRACE_FINISH_RACE");
    GoOnAfter(6);
}

void WearEngineDown() {
    constexpr float kLeft = 0.1f;
    RacingReliability& engine = TheRace().race.reliability[TheRace().race.playerCars[0]];
    engine.currentAmount = kLeft;
    engine.currentValue = 100 * kLeft;
    GoOnAfter(0.05);
}

// The way on stays free while she praises him.
void ShowResult() {
    constexpr OnboardingGuide::Light kFree{.hasFrame = false, .isAlone = false};
    System<Resources>().ReleaseUnused();
    if (const auto* result = World::Current().Find<RaceResultPanel>()) {
        System<OnboardingGuide>().Lift(result->duel->Object(), kFree);
        System<OnboardingGuide>().Lift(result->goToRewardsButton->Object(), kFree);
    }
    Say("FIRSTRACE_END");
    Record("tuto_FIRSTRACE_END");
}

void CloseMessageBoxes() {
    if (auto* screen = World::Current().Find<RacingUI>()) screen->CloseMessageBox();
}

StepFacts::Car Describe(const DriverSlot& slot) {
    const RaceModel& model = TheRace();
    const int car = slot.Car();
    if (car == -1) return {};
    const SlotControls controls = FindSlotControls(model.race, slot.slot, model.Moment());
    const CarOrders& orders = model.race.orders[car];
    const RacingCar& state = model.race.cars[car];
    const bool hasBeenInPits = model.statistics.pitstopUsed[static_cast<size_t>(slot.slot)] > 0;
    return {.takesPace = controls.driveMode,
            .takesBoost = controls.boost,
            .takesStop = controls.pitStop,
            .takesQuestion = controls.askTires,
            .isFollowable = controls.follow && System<RacingCamera>().TargetIndex() != car,
            .pace = slot.Pace().Chosen(),
            .isBoosting = model.race.boosts[car].IsBoosting || orders.boost.waits,
            .isTireChoiceOpen = slot.tireChoicePanel->IsOpen(),
            .isStopOrdered = IsPitStopOrdered(model.race, car),
            .isInPits = state.pitstop,
            // The lesson's stop is the first that he can order.
            .hasStopped = hasBeenInPits && (state.garage || orders.stoppedAtPitStop || !state.pitstop)};
}

} // namespace

void FirstRaceScript::Enter(TutorialState step) {
    switch (step) {
        case FIRSTRACE_WELCOME: return Welcome();
        case FIRSTRACE_MANAGER_PRESENTATION_1:
            // The cars stood ready when he accepted the terms, so that step was over before it began.
            System<Resources>().ReleaseUnused();
            Record("tuto_FIRSTRACE_WAIT_CARS_READY");
            Record("tuto_FIRSTRACE_MANAGER_PRESENTATION_1");
            return SayAndGoOn("FIRSTRACE_MANAGER_PRESENTATION_1");
        case FIRSTRACE_MANAGER_PRESENTATION_2: return SayAndGoOn("FIRSTRACE_MANAGER_PRESENTATION_2");
        case FIRSTRACE_SKY_TRANSITION: System<SceneryCamera>().ShowOpponents(); return GoOn();
        case FIRSTRACE_PLAYERCAR_PRESENTATION: return GoOn();
        case FIRSTRACE_PLAYERCAR_PRESENTATION_2: return PresentCar();
        case FIRSTRACE_OPPONENT_PRESENTATION: return PresentOpponents();

        case FIRSTRACE_WAIT_PROMPT_PUSH: return GoOnAfter(11);
        case FIRSTRACE_PROMPT_PUSH: return AskAndRecord("FIRSTRACE_PROMPT_PUSH", "Tutorial_Push");
        case FIRSTRACE_WAIT_PROMPT_BOOST: Record("tuto_FIRSTRACE_ACCEPT_PUSH"); return GoOnAfter(8);
        case FIRSTRACE_WAIT_PROMPT_BOOST_AVAILABLE: return GoOn();
        case FIRSTRACE_PROMPT_BOOST_TO_PASS: return AskAndRecord("FIRSTRACE_PROMPT_BOOST_TO_PASS", "Tutorial_Boost");
        case FIRSTRACE_WAIT_PROMPT_TOPVIEW_CARUI: Record("tuto_FIRSTRACE_ACCEPT_BOOST_TO_PASS"); return GoOnAfter(5);
        case FIRSTRACE_PROMPT_TOPVIEW_CARUI: Record("tuto_FIRSTRACE_PROMPT_TOPVIEW_CARUI"); return GoOnAfter(5);

        case FIRSTRACE_WAIT_PROMPT_TOPVIEW: return GoOnAfter(7);
        case FIRSTRACE_PROMPT_TOPVIEW: return AskAndRecord("FIRSTRACE_PROMPT_TOPVIEW", "minimapRect");
        case FIRSTRACE_WAIT_TIRE_GAUGE:
            CloseMessageBoxes();
            Record("tuto_FIRSTRACE_ACCEPT_TOPVIEW");
            return GoOnAfter(10);
        case FIRSTRACE_TIRE_GAUGE: return AskAndRecord("FIRSTRACE_TIRE_GAUGE", "Tutorial_TireGauge");
        case FIRSTRACE_WAIT_PROMPT_PITSTOP: Record("tuto_FIRSTRACE_ACCEPT_TIREGAUGE"); return GoOnAfter(1);
        case FIRSTRACE_PROMPT_PITSTOP: return AskForPitStop();
        case FIRSTRACE_PROMPT_TIRE_CHOICE: return AskAndRecord("FIRSTRACE_PROMPT_TIRE_CHOICE", "Tutorial_SoftTire");
        case FIRSTRACE_WAIT_EXIT_TOPVIEW: Record("tuto_FIRSTRACE_ACCEPT_TIRE_CHOICE"); return GoOnAfter(5);
        case FIRSTRACE_EXIT_TOPVIEW: return AskForWayBack();
        case FIRSTRACE_WAIT_PITSTOP_1: return Record("tuto_FIRSTRACE_HAVE_EXIT_TOPVIEW");
        case FIRSTRACE_PITSTOP_1:
            Say("FIRSTRACE_PITSTOP_1");
            Record("tuto_FIRSTRACE_PITSTOP_1");
            return GoOnAfter(4);
        case FIRSTRACE_FINISH_RACE: return AskToUseFreshTires();

        case FIRSTRACE_WAIT_AFTER_PITSTOP_2: return Ask("FIRSTRACE_WAIT_AFTER_PITSTOP_2", "Tutorial_SecondDriver");
        case FIRSTRACE_WAIT_AFTER_DRIVER_SWITCH: return GoOnAfter(12);
        case FIRSTRACE_PITSTOP_2:
            Ask("THIRDRACE_FORCE_PITSTOP_2", "Tutorial_PitStop2");
            return Record("tuto_FIRSTRACE_FORCE_PITSTOP_2");
        case FIRSTRACE_PROMPT_TIRE_CHOICE_2: return AskAndRecord("THIRDRACE_TIRE_CHOICE_2", "Tutorial_TireChoice2");

        case FIRSTRACE_WAIT_PROMPT_TOPVIEW_RANK: return GoOnAfter(12);
        case FIRSTRACE_PROMPT_TOPVIEW_RANK: return AskForStandings();
        case FIRSTRACE_WAIT_AFTER_PROMPT_TOPVIEW_RANK: return GoOnAfter(45);
        case FIRSTRACE_ENGINE_NOTIF: return WearEngineDown();
        case FIRSTRACE_PROMPT_ENGINE: return Ask("SECONDRACE_RACECREW_NOTIF_ENGINE", "Tutorial_Preserve1");
        case FIRSTRACE_WAIT_ZOOM:
            CloseMessageBoxes();
            Record("tuto_FIRSTRACE_ACCEPT_FASTTRACK");
            return GoOnAfter(0.3);
        case FIRSTRACE_END: return ShowResult();
        default: return;
    }
}

StepFacts FirstRaceScript::Facts() {
    const RaceModel& model = TheRace();
    StepFacts facts{.phase = model.phase, .isRacing = model.phase == RacingState::RACE};
    facts.isTopView = GlobalCamera::IsSeenFromAbove();
    const auto* drivers = FindSystem<DriversPanelController>();
    if (drivers && FindSystem<RacingCamera>()) facts.cars = {Describe(drivers->Slot(0)), Describe(drivers->Slot(1))};
    return facts;
}

} // namespace torvane
