#include "onboarding/screens/FirstRaceScript.h"

#include "cards/rules/DraftMemory.h"
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/util/QualityAdapter.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Resources.h"
#include "onboarding/screens/ScriptWords.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "race/entry/screens/RaceResultPanel.h"
#include "race/hud/RacingUI.h"
#include "race/hud/radio/HudEvents.h"
#include "race/hud/slots/DriversPanelController.h"
#include "race/hud/standings/RankingPanelSlide.h"
#include "race/view/cameras/GlobalCamera.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cameras/SceneryCamera.h"

namespace torvane {
namespace {

using namespace ScriptWords;
using enum TutorialState;

RaceModel& TheRace() { return System<RaceModel>(); }

void AskAndRecord(std::string_view control, std::string_view message = {}) {
    AskFor(control, message);
    RecordStep();
}

// What he has done in the step before.
void RecordAndWait(const char* deed, double seconds) {
    Record(deed);
    GoOnAfter(seconds);
}

// The cars stood ready when he accepted the terms, so that step was over before it began.
void PresentManager() {
    System<Resources>().ReleaseUnused();
    Record("tuto_FIRSTRACE_WAIT_CARS_READY");
    RecordStep();
    SayAndGoOn();
}

void PresentGrid() {
    System<SceneryCamera>().ShowOpponents();
    GoOn();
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

// The cars still stand, so a slow device finds what it can show before they start.
void JudgeDevice() {
    SceneObject& camera = System<RacingCamera>().Object();
    // In place of the one that every race has, which takes more time: together they would go two levels at once.
    if (auto* patient = camera.Get<QualityAdapter>()) Destroy(*patient);
    camera.Add<QualityAdapter>().secondsBetweenChanges = 1;
    GoOn();
}

void PresentCar() {
    const int car = TheRace().race.playerCars[0];
    EventService::Raise(OnCarGridCamSelected{car});
    EventService::Raise(OnTutoHighlightDriverLabel{car});
    SayAndGoOn();
}

void PresentOpponents() {
    EventService::Raise(OnCarGridCamSelected{});
    RecordStep();
    SayAndThen([] {
        EventService::Raise(OnTutoRacingLightSequence{});
        System<SoundManager>().PlaySound("GridEngine", 0.2f);
        GoOnAfter(5);
    });
}

void AskForPitStop() {
    EventService::Raise(OnTutoPromptPitstop{});
    AskAndRecord("Tutorial_PitStop");
}

void AskForWayBack() {
    EventService::Raise(OnTutoPromptExitTopView{});
    AskAndRecord("minimapRect");
}

void TellOfPitStop() {
    Say();
    RecordStep();
    GoOnAfter(4);
}

void AskForSecondPitStop() {
    AskFor("Tutorial_PitStop2", "THIRDRACE_FORCE_PITSTOP_2");
    Record("tuto_FIRSTRACE_FORCE_PITSTOP_2");
}

// He may have pushed them out of the way.
void AskForStandings() {
    if (auto* slide = World::Current().Find<RankingPanelSlide>()) slide->Open();
    AskAndRecord("m_raceRankingParent");
}

// Whoever pushes already needs no telling.
void AskToUseFreshTires() {
    const auto* drivers = FindSystem<DriversPanelController>();
    if (drivers && drivers->Slot(0).Pace().Chosen() != DriverState::TWO) Say();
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
    Say();
    RecordStep();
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
        case FIRSTRACE_MANAGER_PRESENTATION_1: return PresentManager();
        case FIRSTRACE_MANAGER_PRESENTATION_2: return SayAndGoOn();
        case FIRSTRACE_SKY_TRANSITION: return PresentGrid();
        case FIRSTRACE_PLAYERCAR_PRESENTATION: return JudgeDevice();
        case FIRSTRACE_PLAYERCAR_PRESENTATION_2: return PresentCar();
        case FIRSTRACE_OPPONENT_PRESENTATION: return PresentOpponents();

        case FIRSTRACE_WAIT_PROMPT_PUSH: return GoOnAfter(11);
        case FIRSTRACE_PROMPT_PUSH: return AskAndRecord("Tutorial_Push");
        case FIRSTRACE_WAIT_PROMPT_BOOST: return RecordAndWait("tuto_FIRSTRACE_ACCEPT_PUSH", 8);
        case FIRSTRACE_WAIT_PROMPT_BOOST_AVAILABLE: return GoOn();
        case FIRSTRACE_PROMPT_BOOST_TO_PASS: return AskAndRecord("Tutorial_Boost");
        case FIRSTRACE_WAIT_PROMPT_TOPVIEW_CARUI: return RecordAndWait("tuto_FIRSTRACE_ACCEPT_BOOST_TO_PASS", 5);
        case FIRSTRACE_PROMPT_TOPVIEW_CARUI: RecordStep(); return GoOnAfter(5);

        case FIRSTRACE_WAIT_PROMPT_TOPVIEW: return GoOnAfter(7);
        case FIRSTRACE_PROMPT_TOPVIEW: return AskAndRecord("minimapRect");
        case FIRSTRACE_WAIT_TIRE_GAUGE: CloseMessageBoxes(); return RecordAndWait("tuto_FIRSTRACE_ACCEPT_TOPVIEW", 10);
        case FIRSTRACE_TIRE_GAUGE: return AskAndRecord("Tutorial_TireGauge");
        case FIRSTRACE_WAIT_PROMPT_PITSTOP: return RecordAndWait("tuto_FIRSTRACE_ACCEPT_TIREGAUGE", 1);
        case FIRSTRACE_PROMPT_PITSTOP: return AskForPitStop();
        case FIRSTRACE_PROMPT_TIRE_CHOICE: return AskAndRecord("Tutorial_SoftTire");
        case FIRSTRACE_WAIT_EXIT_TOPVIEW: return RecordAndWait("tuto_FIRSTRACE_ACCEPT_TIRE_CHOICE", 5);
        case FIRSTRACE_EXIT_TOPVIEW: return AskForWayBack();
        case FIRSTRACE_WAIT_PITSTOP_1: return Record("tuto_FIRSTRACE_HAVE_EXIT_TOPVIEW");
        case FIRSTRACE_PITSTOP_1: return TellOfPitStop();
        case FIRSTRACE_FINISH_RACE: return AskToUseFreshTires();

        case FIRSTRACE_WAIT_AFTER_PITSTOP_2: return AskFor("Tutorial_SecondDriver");
        case FIRSTRACE_WAIT_AFTER_DRIVER_SWITCH: return GoOnAfter(12);
        case FIRSTRACE_PITSTOP_2: return AskForSecondPitStop();
        case FIRSTRACE_PROMPT_TIRE_CHOICE_2: return AskAndRecord("Tutorial_TireChoice2", "THIRDRACE_TIRE_CHOICE_2");

        case FIRSTRACE_WAIT_PROMPT_TOPVIEW_RANK: return GoOnAfter(12);
        case FIRSTRACE_PROMPT_TOPVIEW_RANK: return AskForStandings();
        case FIRSTRACE_WAIT_AFTER_PROMPT_TOPVIEW_RANK: return GoOnAfter(45);
        case FIRSTRACE_ENGINE_NOTIF: return WearEngineDown();
        case FIRSTRACE_PROMPT_ENGINE: return AskFor("Tutorial_Preserve1", "SECONDRACE_RACECREW_NOTIF_ENGINE");
        case FIRSTRACE_WAIT_ZOOM: CloseMessageBoxes(); return RecordAndWait("tuto_FIRSTRACE_ACCEPT_FASTTRACK", 0.3);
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
