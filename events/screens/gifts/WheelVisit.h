#pragma once
#include "cards/rules/PackEvents.h"
#include "engine/scene/SceneSystem.h"
#include "events/rules/EventRequests.h"
#include "events/screens/gifts/WheelSpinUI.h"
#include "ui/common/HomeStage.h"

namespace torvane {

// Leads from home to the prize wheel and back. Where the wheel or its prizes can't be had, the calendar stands in for
// it.
class WheelVisit : public SceneSystem {
public:
    void OnCreated() override;

    Ref<WheelSpinUI> screen;
    MEMBERS(screen)

private:
    void HearWish(const OnWheelWanted& wish);
    void HearCards(const OnPackOpeningClosed&);
    Task<> Open(std::shared_ptr<const void> dark);
    // False when it isn't there.
    Task<bool> LoadScene();
    void Leave();

    PrizeWheel& m_wheel = System<PrizeWheel>();
    // From the wish on until he is back, but for the time in which new cards are shown.
    StageHold m_stage;
    bool m_isOpen = false;
};

} // namespace torvane
