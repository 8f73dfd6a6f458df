#pragma once
#include "engine/ui/Image.h"
#include "player/progress/CareerMemory.h"
#include "player/record/UserService.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// The next reward of the player's league, and how long the season still goes on.
class CupsPanel : public Component {
public:
    void OnEnabled() override;
    void OnFrame() override;

    Ref<Image> rewardMark;
    // Shown while a reward that was reached waits.
    Ref<SceneObject> rewardParent;
    // Until the season ends, and from then on until the next load.
    Ref<TimerRefresher> timer;
    Ref<SceneObject> running;
    Ref<SceneObject> ended;
    MEMBERS(rewardMark, rewardParent, timer, running, ended)

private:
    void UpdateReward();
    void ShowSeason(bool isRunning);

    const User& m_user = System<UserService>().User;
    const CareerMemory& m_memory = System<UserService>().Part<CareerMemory>();
    int32_t m_lp = -1;
    size_t m_milestonesCount = 0;
};

} // namespace torvane
