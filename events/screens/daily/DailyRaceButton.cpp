/*
 * Switches the home's way to the races between its locked, open and VIP looks, when it is set up
 * and again at each claimed milestone.
 */
#include "events/screens/daily/DailyRaceButton.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/ChallengeRace.h"
#include "events/screens/daily/DailyRacePanel.h"

namespace torvane {

COMPONENT(DailyRaceButton)

void DailyRaceButton::OnCreated() {
    Banner::OnCreated();
    System<EventService>().AddListener(*this, &DailyRaceButton::HearMilestone);
}

void DailyRaceButton::InitDisplayAndListeners() {
    ShowWay();
    button->AddListener(*this, [] { System<DailyRacePanel>().Open(); });
}

void DailyRaceButton::ShowWay() {
    const bool areOpen = m_races.AreOpen();
    // The VIP look counts only once the races are open, so exactly one of the three parents is
    // active.
    const bool isVip = areOpen && HasVipLook();
    unlockedParent->SetActive(areOpen && !isVip);
    vipParent->SetActive(isVip);
    lockedParent->SetActive(!areOpen);
    lockedText->SetKey("Building.UnlockDepartment", m_races.UnlockLevel());
    button->isInteractable = areOpen;
}

} // namespace torvane
