#pragma once
#include "race/hud/radio/HudEvents.h"
#include "race/hud/slots/DriversPanelController.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

// What must not be missed about a driver: a line above his slot, or a gauge at which the race waits until the player
// has asked about it.
class DriverNotices : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

    Ref<DriversPanelController> drivers;
    // By driver.
    std::vector<Ref<SceneObject>> messageParents;
    std::vector<Ref<Label>> messageTexts;
    MEMBERS(drivers, messageParents, messageTexts)

private:
    void HearMessage(const OnDriverMessage& event);
    void HearForced(const OnForcedNotification& event);
    void HearAsked(const OnCrewAsked& event);
    static bool CanAsk(const OnForcedNotification& notification);
    // The race goes on with the last one.
    void Settle(const std::function<bool(const OnForcedNotification&)>& isSettled);

    OnboardingGuide& m_guide = System<OnboardingGuide>();
    std::vector<OnForcedNotification> m_forcedNotifs;
    RaceHold m_pause;
};

} // namespace torvane
