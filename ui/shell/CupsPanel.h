#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "player/record/UserService.h"

namespace torvane {

// The next reward of the player's league, and how long the season still goes on.
class CupsPanel : public Component {
public:
    void OnEnabled() override;
    void OnFrame() override;

    Ref<Image> rewardMark;
    // Shown while a reward that was reached waits.
    Ref<SceneObject> rewardParent;
    Ref<Label> timer;
    MEMBERS(rewardMark, rewardParent, timer)

private:
    void UpdateReward();
    void UpdateTimer();

    const User& m_user = System<UserService>().User;
    int32_t lp = -1;
    size_t milestonesCount = 0;
    std::chrono::minutes m_shownTime{-1};
};

} // namespace torvane
