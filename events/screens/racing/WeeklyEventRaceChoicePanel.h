/*
 * Declares the panel that ties the weekly event's rounds, objective, timer and ranking together,
 * filling them when it opens.
 */
#pragma once
#include "engine/scene/SceneSystem.h"
#include "events/screens/racing/WeeklyEventLeaderboardController.h"
#include "events/screens/racing/WeeklyEventRaceController.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// The rounds of the weekly event, and its ranking. Staff open it.
class WeeklyEventRaceChoicePanel : public SceneSystem {
public:
    void Open();
    void Close();
    void CloseFromButton();
    OPERATIONS(CloseFromButton)

    void OnCreated() override;

    // In the order of the event's circuits. An event shows no more rounds than there are entries
    // here.
    std::vector<Ref<WeeklyEventRaceController>> races;
    Ref<WeeklyEventLeaderboardController> leaderboard;
    Ref<Label> laps;
    Ref<TimerRefresher> timer;
    Ref<Label> objective;
    MEMBERS(races, leaderboard, laps, timer, objective)

private:
    // The race counts from 0, like the entries of races.
    void ShowObjective(const WeeklyEvent& event, size_t race);
};

} // namespace torvane
