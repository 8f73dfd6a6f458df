#pragma once
#include "core/events/EventService.h"
#include "engine/scene/Task.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Toggle.h"
#include "race/entry/screens/CircuitCard.h"
#include "race/entry/screens/DuelHeader.h"
#include "race/entry/screens/FinishCameraView.h"
#include "race/entry/screens/RaceRewards.h"
#include "race/entry/screens/ResultList.h"
#include "race/entry/screens/SpecialRaceInfo.h"
#include "race/entry/screens/StrategyTab.h"
#include "race/entry/screens/TeamStatsTab.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// The race is over: it has it settled, shows how it went, and leads on to the rewards. Whatever goes wrong on the way,
// the button that leads on comes.
class RaceResultPanel : public Component {
public:
    void GoToRewards();
    // Only the strategy, while the player is asked to look at the teams first.
    void BlockStrategyTabInteractability(bool blockTab) { strategyTab->isInteractable = !blockTab; }

    void OnCreated() override;
    void OnStarted() override;

    Ref<FinishCameraView> podium;
    Ref<Canvas> canvas;
    Ref<Label> outcomeText;
    Ref<DuelHeader> duel;
    // In its place where there was no rival.
    Ref<SpecialRaceInfo> special;
    Ref<CircuitCard> circuit;
    // All below the duel. It comes up once the podium was seen.
    Ref<Rectangle> raceDebrief;
    Ref<RaceResultEntryUIList> results;
    Ref<BestLapResult> bestLap;
    Ref<TeamStatsTab> teamStats;
    Ref<StrategyTab> strategy;
    Ref<CanvasGroup> tabs;
    Ref<Toggle> resultTab;
    Ref<Toggle> teamTab;
    Ref<Toggle> strategyTab;
    Ref<Button> goToRewardsButton;
    Ref<Label> goToRewardsText;
    Ref<SceneObject> loadingCircle;
    Ref<RaceRewards> rewards;
    MEMBERS(podium, canvas, outcomeText, duel, special, circuit, raceDebrief, results, bestLap, teamStats, strategy,
            tabs, resultTab, teamTab, strategyTab, goToRewardsButton, goToRewardsText, loadingCircle, rewards)
    OPERATIONS(GoToRewards, BlockStrategyTabInteractability)

private:
    void HearRaceCompleted(const OnRaceCompleted&);
    Task<> Settle();
    void ShowRewardsAlone();
    void DisplayPanel();
    void ShowOutcome();
    void ShowTabs();
    void SetRewardsButtonActive(bool value);
    void FirstTimeRaceStrategyTab();
    void StrategyTabTutorial();
    void FirstTimeTeamStatsTab();
    // There is no other way on than that tab. False where nobody shows the message: then nothing happens. `words`
    // replace the message's own unless they are empty.
    bool AskToOpen(std::string_view message, const Toggle& tab, std::string words = {});
    void Explain(std::string_view message, std::function<void()> closed, std::string words = {});

    RaceOutcome m_race;
    RaceGains m_gains;
    bool m_isShown = false;
};

// Stands in a race's scene, and brings the result where it has no scene of its own: in the first races.
class ResultOfFirstRaces : public Component {
public:
    void OnCreated() override;

    std::shared_ptr<const Template> results;
    MEMBERS(results)

private:
    void HearStarted(const OnRaceStarted&);
};

} // namespace torvane
