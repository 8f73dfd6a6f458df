#pragma once
#include "engine/scene/motion/Timeline.h"
#include "engine/ui/Label.h"
#include "player/money/CarLiveries.h"
#include "ui/common/HomeStage.h"

namespace torvane {

// Celebrates a new livery on the car that stands before the player: it changes into it while he sees it from all sides.
// Nothing can be pressed meanwhile.
class LiveryShow : public Component {
public:
    void OnCreated() override;
    void OnStarted() override;

    Ref<Timeline> newLiveryAcquired;
    // The texts, and what catches the touches.
    Ref<SceneObject> stage;
    // The car's name, and which of its liveries it is.
    Ref<Label> make;
    Ref<Label> model;
    MEMBERS(newLiveryAcquired, stage, make, model)

private:
    void HearLivery(const OnNewLiveryAcquired& news);
    void ShowStage(bool show);
    void End();

    StageHold m_hold;
};

} // namespace torvane
