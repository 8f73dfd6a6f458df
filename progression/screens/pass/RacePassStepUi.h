#pragma once
#include "progression/screens/pass/MedalLook.h"
#include "progression/screens/pass/RacePassRewardUi.h"

namespace torvane {

// A row of the race pass: what everybody gets, the road with the step's medal, and what the pass adds.
class RacePassStepUi : public Component {
public:
    // Either lane may be shorter than the other one.
    void SetSteps(int32_t number, const RacePassStep* free, const RacePassStep* paid);
    // `isReached`: the player's mark has passed it.
    void Refresh(bool isReached);

    Ref<RacePassRewardUi> freeReward;
    Ref<RacePassRewardUi> paidReward;
    // Lights the road.
    Ref<SceneObject> reached;
    Ref<Image> medal;
    Ref<Label> stepNumberText;
    // Leads the player's car to this step for credits.
    Ref<Button> road;
    MEMBERS(freeReward, paidReward, reached, medal, stepNumberText, road)
};

} // namespace torvane
