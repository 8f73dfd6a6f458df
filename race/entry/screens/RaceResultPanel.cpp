/*
 * Brings a finished race to its end on screen. The completion event starts Settle once: it judges
 * and records the outcome, has it settled while the panel is already being shown, and then lets
 * the player go on. GoToRewards hands the same m_race and m_gains to RaceRewards. For beginners,
 * the team and strategy tabs explain themselves through the onboarding guide, which may hide the
 * rewards button until they are read. ResultOfFirstRaces puts a copy of the panel into a race that
 * starts without one.
 */
#include "race/entry/screens/RaceResultPanel.h"

#include "core/audio/SoundManager.h"
#include "core/config/DebugOptions.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/FaderManager.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Failure.h"
#include "engine/ui/Motion.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "race/entry/rules/RaceRecords.h"
#include "race/entry/rules/RaceStrategy.h"
#include "race/model/PlayerModel.h"
#include "race/model/RaceModel.h"
#include "race/model/RaceTicket.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

COMPONENT(RaceResultPanel)
COMPONENT(ResultOfFirstRaces)

namespace {

constexpr const char* kScene = "RaceResults";
// The tabs have been explained.
constexpr const char* kKnowsTeams = "FirstTime_TeamStatsTab";
constexpr const char* kKnowsStrategy = "FirstTime_StrategyTab";
// Whoever has more league points needs no explanations.
constexpr int kBeginnersPoints = 499;

TutorialState TutorialStep() { return System<UserService>().User.TutoState; }

// This only reads the setting. The tab handlers call FirstTime themselves, once the tab is really
// opened, so a mere invitation doesn't count as an explanation.
bool NeedsToKnow(const char* setting) {
    const User& user = System<UserService>().User;
    return user.IsMainTutorialDone() && user.LeaguePoints() <= kBeginnersPoints &&
           System<Settings>().GetInt(setting) == 0;
}

// Other words than the usual ones, which put all down to the cards.
struct TeamsTalk {
    // The invitation goes with the request to open the tab, the advice with the explanation inside
    // it. Left empty, either one leaves the guide's own words in place.
    std::string invitation;
    std::string advice;
};

// A victory always gets the words for a weaker team, but they are shown only if the team was
// weaker: FirstTimeTeamStatsTab doesn't invite a winner otherwise. A defeat by strength returns
// both texts empty, so the usual words about the cards stand.
TeamsTalk TalkOf(const RaceOutcome& race, bool isWon) {
    using LocalizationHelpers::Localize;
    if (isWon) return {Localize("Onboarding.WonAsTheWeaker"), {}};
    switch (FindDefeatCause(race)) {
        case DefeatCause::Strength: return {};
        case DefeatCause::WornTyres:
            return {Localize("Onboarding.LostByTyres"), Localize("Onboarding.LostByTyresAdvice")};
        case DefeatCause::Breakdown:
            return {Localize("Onboarding.LostByEngine"), Localize("Onboarding.LostByEngineAdvice")};
    }
    return {};
}

} // namespace

void RaceResultPanel::OnCreated() {
    System<EventService>().AddListener(*this, &RaceResultPanel::HearRaceCompleted);
    // One handler both shows and hides a page, as it passes the toggle's state straight on.
    const auto bind = [this](Toggle& tab, SceneObject& page) {
        tab.changed.Add(*this, [&page](bool isOn) { page.SetActive(isOn); });
    };
    bind(*resultTab, results->Object());
    bind(*teamTab, teamStats->Object());
    bind(*strategyTab, strategy->Object());
}

// Staff look at the rewards without a race: its scene is missing then.
void RaceResultPanel::OnStarted() {
    const Scenes& scenes = World::Current().scenes;
    if (DebugOptions::Current().DebugRewards && scenes.Count() == 1 && scenes.IsLoaded(kScene)) ShowRewardsAlone();
}

// As after a won duel without points. None of it is paid.
void RaceResultPanel::ShowRewardsAlone() {
    const DebugOptions& options = DebugOptions::Current();
    const PlayerModel& player = System<PlayerModel>();
    // One car and one team, both the player's, are enough here. JudgeRace then derives the gains
    // just as it does in Settle, so the rewards read the same fields as after a real race.
    m_race.Results = {{.CarIndex = 0, .IsPlayerDriver = true, .CarId = player.SelectedCars.front()}};
    m_race.Teams = {{.isPlayer = true,
                     .firstCarIndex = 0,
                     .firstCarPosition = options.FirstCar,
                     .secondCarPosition = options.SecondCar}};
    m_gains = JudgeRace(m_race);
    podium->Object().SetActive(true);
    podium->PlaceCars(m_race, m_gains.isWon);
    podium->playerCar->SwapLiveryById(player.LiveryItemID);
    System<FaderManager>().FadeIn(1);
    rewards->InitiateRaceReward(m_race, m_gains);
}

void RaceResultPanel::HearRaceCompleted(const OnRaceCompleted&) {
    // The flag is never reset, so a panel serves one race. A repeated event ends here instead of
    // settling and paying the race again.
    if (std::exchange(m_isShown, true)) return;
    PostTutorialManager::HearRaceCompleted();
    Forget(Settle());
}

Task<> RaceResultPanel::Settle() {
    m_race = System<RaceModel>().outcome;
    // This first judgement gives the panel something to draw while the settlement runs. If that
    // fails, the assignment below doesn't take place and the rewards still have these values to
    // show.
    m_gains = JudgeRace(m_race);
    // Recording and drawing are guarded separately, so trouble in one of them keeps neither the
    // settlement nor the rewards button from coming.
    Guarded("RaceResultPanel", [this] { RecordRaceEnd(m_race, m_gains); });
    // First what it is worth, from plain values: what can't be drawn must not cost the player his race.
    const Task<RaceGains> settled = SettleRace(m_race);
    Guarded("RaceResultPanel", [this] { DisplayPanel(); });
    try {
        m_gains = co_await settled;
    } catch (...) {
        LogFailure("RaceResultPanel", std::current_exception());
    }
    // The panel may be gone by the time the settlement is through; then there are no buttons or
    // tabs left to touch.
    if (!Exists()) co_return;
    // This must come before the two tab calls: AskToOpen hides the button again, and in the
    // reverse order the player could walk past the tab he is asked to open.
    SetRewardsButtonActive(true);
    if (!System<RaceTicket>().IsRanked()) co_return;
    // The teams come last on purpose of order: if both tabs invite, the second invitation replaces
    // the first one's overlay and blocks the strategy tab until the teams are explained.
    FirstTimeRaceStrategyTab();
    FirstTimeTeamStatsTab();
}

void RaceResultPanel::DisplayPanel() {
    constexpr float kFadeSeconds = 0.4f;
    constexpr float kPodiumSeconds = 1.3f;
    constexpr float kRiseSeconds = 0.8f;
    // Of all below the duel.
    constexpr float kDepth = 1200;
    World::Current().clock.SetTimeScale(1);
    System<SoundManager>().StopSound("InRace");
    canvas->Object().SetActive(true);
    podium->Object().SetActive(true);
    // The loading circle stands in for the button until Settle has its answer.
    SetRewardsButtonActive(false);
    EventService::Raise(OnRaceResultPanelDisplay{});
    if (m_gains.isWon) System<SoundManager>().PlaySound("Win", 0.1f);

    ShowOutcome();
    podium->PlaceCars(m_race, m_gains.isWon);
    podium->EnableCamera(true, EFinishCamera::RaceResult);
    CanvasGroup& group = *canvas->Object().Get<CanvasGroup>();
    group.alpha = 0;
    FadeTo(group, 1, kFadeSeconds);
    // The resting place is read before the shift. The debrief waits 1.3 seconds 1200 units lower,
    // then rises for 0.8, so it is in place 2.1 seconds after the start.
    const Vector2 place = raceDebrief->position;
    raceDebrief->position.y -= kDepth;
    MoveTo(*raceDebrief, place, kRiseSeconds).SetDelay(kPodiumSeconds).SetEase(Ease::OutCubic);

    results->Show(m_race);
    bestLap->BestLapLeaderboard(m_race);
    ShowTabs();
    // The step is only ever raised here, so a player further on isn't thrown back. GoToRewards
    // ignores the button until this step is reached.
    if (TutorialStep() < TutorialState::FIRSTRACE_END) {
        System<UserService>().SetTutorialStep(TutorialState::FIRSTRACE_END);
    }
    // All that the result needs of the race is here.
    const bool hasOwnScene = World::Current().scenes.IsLoaded(kScene);
    // In the first races the panel is a copy without the results scene. Unloading all the others
    // would then take away the scene it stands in.
    if (hasOwnScene && TutorialStep() > TutorialState::HQ_EXIT_DRIVER) {
        System<ChangeScene>().UnloadAllScenesExcept(kScene);
    }
}

void RaceResultPanel::ShowOutcome() {
    const bool isRanked = System<RaceTicket>().IsRanked();
    duel->Object().SetActive(isRanked);
    // These are the words of a ranked duel. Any other race replaces both of them with what
    // ShowResult returns.
    SpecialRaceInfo::Words words{m_gains.isWon ? "RaceResult.Victory" : "RaceResult.Defeat", "RacingUI.Rewards"};
    if (isRanked) {
        duel->SetupVersusInfo(m_race, m_gains);
    } else {
        words = special->ShowResult(m_gains);
        circuit->Show(System<RacingContent>().circuits.Get(m_race.CircuitId), System<RaceModel>().race.weather);
    }
    outcomeText->SetKey(words.outcome);
    goToRewardsText->SetKey(words.next);
}

// The tabs open with the end of the tutorial.
void RaceResultPanel::ShowTabs() {
    const bool isDone = System<UserService>().User.IsMainTutorialDone();
    tabs->Object().SetActive(TutorialStep() >= TutorialState::FIRSTRACE_FINISH_RACE && System<RaceTicket>().IsRanked());
    tabs->isInteractable = isDone;
    // Until the tutorial is done the tabs can be seen at most, so their pages stay unfilled. The
    // explanations further down check the same condition before they ask teamStats anything.
    if (!isDone) return;
    teamStats->InitTeamStats(m_race);
    strategy->InitRaceStrategy(m_race);
}

void RaceResultPanel::SetRewardsButtonActive(bool value) {
    goToRewardsButton->Object().SetActive(value);
    loadingCircle->SetActive(!value);
}

void RaceResultPanel::GoToRewards() {
    if (TutorialStep() < TutorialState::FIRSTRACE_END) return;
    OnboardingGuide& guide = System<OnboardingGuide>();
    if (TutorialStep() == TutorialState::FIRSTRACE_END) guide.PutBackAll();
    guide.CloseMessage();
    canvas->Object().SetActive(false);
    rewards->InitiateRaceReward(m_race, m_gains);
}

bool RaceResultPanel::AskToOpen(std::string_view message, const Toggle& tab, std::string words) {
    OnboardingGuide& guide = System<OnboardingGuide>();
    // The guide is asked first, so that a refusal leaves the button and the overlay as they were.
    if (!guide.ShowMessage(message, std::move(words))) return false;
    // Hidden directly and not through SetRewardsButtonActive, which would bring up the loading
    // circle although nothing is loading.
    goToRewardsButton->Object().SetActive(false);
    // One tab at a time: the other explains itself when he opens it.
    guide.CloseOverlay();
    guide.Lift(tab.Object(), {});
    return true;
}

void RaceResultPanel::Explain(std::string_view message, std::function<void()> closed, std::string words) {
    OnboardingGuide& guide = System<OnboardingGuide>();
    guide.CloseOverlay();
    // `closed` is passed on as a copy because it is still needed here: where no message appears,
    // it runs at once. The steps that bring back the button therefore don't depend on the guide.
    if (!guide.ShowMessage(message, std::move(words), closed)) closed();
}

void RaceResultPanel::FirstTimeRaceStrategyTab() {
    constexpr int kFourthRace = 4;
    if (!NeedsToKnow(kKnowsStrategy)) return;
    // Added whether or not the player is invited below, so the explanation also comes when he
    // finds the tab by himself in another race. The condition is checked again at the tap, since
    // the handler stays after the first time.
    strategyTab->changed.Add(*this, [this](bool isOn) {
        if (isOn && NeedsToKnow(kKnowsStrategy) && System<Settings>().FirstTime(kKnowsStrategy)) StrategyTabTutorial();
    });
    // Whoever reads it already, while the race was being settled, needn't be asked to.
    if (!strategyTab->isOn && System<UserService>().Part<RaceMemory>().TotalRaceCompeted == kFourthRace) {
        AskToOpen("THIRDRACE_RACE_STRATEGY", *strategyTab);
    }
}

void RaceResultPanel::StrategyTabTutorial() {
    // The second text opens when the first is closed, and only closing the second brings back the
    // button that AskToOpen may have hidden.
    Explain("THIRDRACE_RACE_STRATEGY_EXPLANATION_1",
            [this] { Explain("THIRDRACE_RACE_STRATEGY_EXPLANATION_2", [this] { SetRewardsButtonActive(true); }); });
}

void RaceResultPanel::FirstTimeTeamStatsTab() {
    if (!NeedsToKnow(kKnowsTeams)) return;
    const TeamsTalk talk = TalkOf(m_race, m_gains.isWon);
    teamTab->changed.Add(*this, [this, talk](bool isOn) {
        if (!isOn || !NeedsToKnow(kKnowsTeams) || !System<Settings>().FirstTime(kKnowsTeams)) return;
        // Undoes both effects of the invitation: the blocked strategy tab and the hidden rewards
        // button.
        const auto goOn = [this] {
            BlockStrategyTabInteractability(false);
            SetRewardsButtonActive(true);
        };
        Explain("SECONDRACE_TEAM_STATS_EXPLANATION", goOn, talk.advice);
    });
    // After a defeat, cards that are as good leave him wondering, unless he hears what it was.
    const bool hasSomethingToLearn = teamStats->IsPlayersTeamWeaker() || (!m_gains.isWon && !talk.invitation.empty());
    if (teamTab->isOn || !hasSomethingToLearn) return;
    // The strategy tab is blocked only if the message really appears. Otherwise nothing would lead
    // to the handler that frees it.
    BlockStrategyTabInteractability(AskToOpen("SECONDRACE_TEAM_STATS", *teamTab, talk.invitation));
}

void ResultOfFirstRaces::OnCreated() { System<EventService>().AddListener(*this, &ResultOfFirstRaces::HearStarted); }

void ResultOfFirstRaces::HearStarted(const OnRaceStarted&) {
    // Where the results scene has already brought a panel, a copy would be a second one listening
    // for the same race and settling it again.
    if (!World::Current().Find<RaceResultPanel>()) Copy(*results);
}

} // namespace torvane
