/*
 * Takes the player from home into a race, from the choice panel, a raised OnRaceWanted or a direct
 * call. All of them end in Launch, which checks the fee, enters the race, takes hold of the home
 * stage and fades out. A second later BeginRace prepares the race and puts up the versus screen,
 * or gives the fee back and fades in again if that fails. `m_launch` marks the time between and
 * keeps a second launch out.
 */
#include "race/entry/screens/PlayButton.h"

#include "core/audio/SoundManager.h"
#include "core/boot/IdleManager.h"
#include "core/config/DebugOptions.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/FaderManager.h"
#include "core/scenes/SceneEvents.h"
#include "engine/base/EnumNames.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Failure.h"
#include "events/rules/EventRequests.h"
#include "player/record/UserService.h"
#include "race/entry/rules/RaceEntry.h"
#include "race/model/SceneTransitionController.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RequireFunds.h"

namespace torvane {

COMPONENT(PlayButton)

namespace {

using NextStep = SceneTransitionController::NextStep;

// The button itself is asleep while the player looks at another tab.
Component& Home() { return System<MainMenuController>(); }

} // namespace

void PlayButton::OnStarted() {
    // Climbs to the topmost object, so that the panel doesn't hang below the button and fall
    // asleep with its tab.
    SceneObject* home = &Object();
    while (home->Parent()) home = home->Parent();
    // Filled once here, it opens without a wait.
    SceneObject& choice = Copy(*raceChoice, home);
    choice.SetActive(false);
    m_raceChoicePanel = choice.Get<RaceChoicePanel>();
    m_raceChoicePanel->chosen.Add(
        *this, [this](RaceMode mode, const GRCategoryInfo& category) { Launch(TicketForRanked(mode, category)); });
    System<EventService>().AddListener(*this, &PlayButton::HearRaceWanted);
    if (System<SceneTransitionController>().nextStep == NextStep::Today) Home().StartRoutine(GoBackToToday());
}

// Where the race was entered, and its reward may wait.
Routine PlayButton::GoBackToToday() {
    constexpr double kPause = 0.2;
    // PlayClicked does nothing while this is set, so the choice can't open during the way back.
    m_isGoingBack = true;
    co_await Until([] { return !System<ChangeScene>().IsLoading(); });
    co_await Seconds(kPause);
    // A new day, or what he has won, is seen first.
    co_await System<HomeStage>().Wait(HomeStage::Turn::Popups);
    m_isGoingBack = false;
    // Cleared once it is used; otherwise the next start of this button would lead to the same
    // place again.
    System<SceneTransitionController>().nextStep = NextStep::None;
    EventService::Raise(OnTodayWanted{});
}

void PlayButton::OnFrame() {
    const User& user = System<UserService>().User;
    // The stored state is empty at first and equals no real one, so the first frame sets the
    // button too. Later only a change of the state gets past this line.
    if (std::exchange(m_tutorialState, user.TutoState) == user.TutoState) return;
    button->isInteractable = user.IsMainTutorialDone() || user.TutoState == TutorialState::COLLECT_WELCOME_PACK;
}

void PlayButton::PlayClicked() {
    if (m_isGoingBack) return;
    System<SoundManager>().PlaySound("RaceButton", 0.5f);
    UserService& player = System<UserService>();
    // At this step the press moves the tutorial on, and the choice stays closed.
    if (player.User.TutoState == TutorialState::COLLECT_WELCOME_PACK) {
        player.DelayedIncrementTutorialStep();
        return;
    }
    m_raceChoicePanel->Open();
    EventService::Raise(OnRaceButtonPressed{});
    if (!System<Settings>().FirstTime("WelcomePopupShown")) return;
    System<PopupController>().AddPopupToQueue("WelcomePopup");
    System<PopupController>().OpenPopupQueue();
}

void PlayButton::Launch(const RaceTicket& race) {
    if (m_launch) return;
    // EnterRace is reached only when the fee can be met. The hold is taken after both have agreed,
    // so a refusal leaves the way free for another try.
    if (!RequireFee(race.fee, std::string(EnumName(race.mode))) || !EnterRace(race)) return;
    m_launch = System<HomeStage>().Take();
    // Until the versus screen sees to it.
    System<IdleManager>().saving.Add(*this, [] { GiveEntryFeeBack(); });
    System<FaderManager>().FadeOut(1);
    System<SoundManager>().PlaySoundLoadingScreen();
    System<SoundManager>().PlaySoundOK();
    Home().StartRoutine([this]() -> Routine {
        // As long as the fade-out above, so that the change happens in the dark.
        co_await Seconds(1);
        // The home's last scenes may still be on their way.
        co_await Until([] { return !System<ChangeScene>().IsLoading(); });
        BeginRace();
    });
}

void PlayButton::LaunchRandomRace(RaceMode mode) {
    // Serves as an index into the list of categories; `at` throws if it lies outside.
    const auto best = static_cast<size_t>(GetLastGRAvailable());
    GRCategoryInfo race = GetCategories(mode == RaceMode::RankedEndurance).at(best);
    // Changes only this copy, so the category costs its usual fee in the choice. Launch still runs
    // its checks, with a fee of 0.
    race.EntryFee.Value = 0;
    Launch(TicketForRanked(mode, race));
}

void PlayButton::BeginRace() {
    // The race has been entered by now, so a failure must not leave the player in the dark: he
    // gets the fee back, the hold is released for a new launch, and the home fades in.
    try {
        PrepareRace();
        if (DebugOptions::Current().DebugRewards) {
            GiveEntryFeeBack();
            System<ChangeScene>().NextScene("RaceResults", LoadMode::Single);
            return;
        }
        // Has to outlive the home's scenes, which are unloaded at the end of this method.
        KeepAcrossScenes(Copy(*versusScreenPrefab));
    } catch (...) {
        LogFailure("The way into a race", std::current_exception());
        GiveEntryFeeBack();
        m_launch.reset();
        System<FaderManager>().FadeIn(1);
        return;
    }
    // Reached only once the versus screen exists. If the listener went earlier, a save during a
    // preparation that then fails would not return the fee.
    System<IdleManager>().saving.Remove(*this);
    EventService::Raise(OnVersusScreenOn{});
    System<ChangeScene>().UnloadAllScenesExcept("HQ");
}

} // namespace torvane
