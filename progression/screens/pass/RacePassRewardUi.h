#pragma once
#include "cards/screens/GiftTile.h"
#include "engine/scene/motion/Timeline.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "progression/rules/PassClaims.h"

namespace torvane {

// What one step of the race pass brings on one of its two lanes. The player collects it here.
class RacePassRewardUi : public Component {
public:
    void SetReward(const RacePassStep& step);
    // Shows what the player may do with it. `isReached`: his mark has passed the step.
    void Refresh(bool isReached);

    void OnCreated() override;

    // By whether it can be collected.
    Ref<SceneObject> coming;
    Ref<SceneObject> waiting;
    // Makes a car the thing to race for.
    Ref<SceneObject> prize;
    Ref<CanvasGroup> look;
    Ref<GiftTile> reward;
    Ref<SceneObject> checkMark;
    Ref<Rectangle> lock;
    Ref<Button> claimButton;
    // The whole tile leads to the offer of the pass.
    Ref<Button> openRacePassButton;
    MEMBERS(coming, waiting, prize, look, reward, checkMark, lock, claimButton, openRacePassButton)

private:
    Task<> ClaimReward();
    // It falls off once the pass is the player's, the higher the later.
    void DropLock();
    // In the world: from there money flies to its balance.
    Vector3 Place() const;

    PassClaims& m_claims = System<PassClaims>();
    const RacePass& m_pass = System<RacePass>();
    std::string m_step;
    bool m_isLockFalling = false;
};

} // namespace torvane
