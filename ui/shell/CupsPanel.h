#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "player/record/UserService.h"

namespace torvane {

// The next reward of the player's league, and how long the season still goes on. Where a race is chosen it also has the
// way to the next division.
class CupsPanel : public Component {
public:
    void OnEnabled() override;
    void OnFrame() override;

    Ref<Image> rewardMark;
    // Shown while a reward that was reached waits.
    Ref<SceneObject> rewardParent;
    Ref<Label> timer;
    Ref<Label> pointsText;
    Ref<Label> pointsPart;
    Ref<Label> leagueText;
    Ref<Image> gauge;
    MEMBERS(rewardMark, rewardParent, timer, pointsText, pointsPart, leagueText, gauge)

private:
    void UpdateReward();
    void UpdatePanel();
    void UpdateTimer();

    const User& m_user = System<UserService>().User;
    int32_t lp = -1;
    size_t milestonesCount = 0;
    std::chrono::minutes m_shownTime{-1};
};

} // namespace torvane
