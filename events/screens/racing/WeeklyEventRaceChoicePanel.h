#pragma once
#include "core/scenes/SceneEvents.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/view/Camera.h"
#include "events/screens/racing/WeeklyEventLeaderboardController.h"
#include "events/screens/racing/WeeklyEventRaceController.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/home/HomeEvents.h"

namespace torvane {

// The rounds of the weekly event, and its ranking. Staff open it.
class WeeklyEventRaceChoicePanel : public SceneSystem {
public:
    void Open();
    void Close();
    void CloseFromButton();
    OPERATIONS(CloseFromButton)

    void OnCreated() override;
    void OnDisabled() override { m_camerasOff.reset(); }

    std::vector<Ref<WeeklyEventRaceController>> races;
    Ref<WeeklyEventLeaderboardController> leaderboard;
    Ref<Label> laps;
    Ref<TimerRefresher> timer;
    Ref<Label> objective;
    MEMBERS(races, leaderboard, laps, timer, objective)

private:
    void HearTab(const OnBottomTabChanged&) { Object().SetActive(false); }
    void HearVersusScreen(const OnVersusScreenOn&) { Object().SetActive(false); }
    void ShowObjective(const WeeklyEvent& event, size_t race);

    std::optional<SceneCamerasOff> m_camerasOff;
};

} // namespace torvane
