/*
 * Turns three events into notices about a driver. A message shows a line for a while; a forced
 * notification lifts a gauge and holds the race. Its question stays in m_forcedNotifs until the
 * crew is asked about it or the gauge can no longer be used, and Settle removes it. When the list
 * runs empty, the overlay closes and the hold is released.
 */
#include "race/hud/slots/DriverNotices.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(DriverNotices)

void DriverNotices::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &DriverNotices::HearMessage);
    events.AddListener(*this, &DriverNotices::HearForced);
    events.AddListener(*this, &DriverNotices::HearAsked);
}

void DriverNotices::HearMessage(const OnDriverMessage& event) {
    const auto slot = static_cast<size_t>(event.driver);
    const std::string name = "Message" + std::to_string(event.driver);
    messageTexts.at(slot)->SetText(event.text);
    messageParents.at(slot)->SetActive(true);
    // A newer message gets its whole time: the call that would hide it early, left from the older
    // one, is dropped. The name holds the driver's number, so other drivers' messages aren't
    // touched.
    CancelCalls(name);
    CallLater(name, static_cast<double>(event.time), [this, slot] { messageParents[slot]->SetActive(false); });
}

// Where nobody can show the way to the gauge, or it can't be pressed, the race doesn't wait.
void DriverNotices::HearForced(const OnForcedNotification& event) {
    if (!CanAsk(event)) return;
    const DriverSlot& slot = drivers->Slot(event.driver);
    const Component& gauge = event.question == RaceMessageCondition::INT_FUEL ? *slot.gasGauge
                             : event.question == RaceMessageCondition::INT_TIRE
                                 ? static_cast<Component&>(*slot.tireGauge)
                                 : *slot.reliability;
    m_guide.Lift(gauge.Object(), {});
    if (!m_guide.IsLifting()) return;
    m_forcedNotifs.push_back(event);
    m_pause = System<RaceModel>().PauseRace();
}

bool DriverNotices::CanAsk(const OnForcedNotification& notification) {
    const RaceModel& model = System<RaceModel>();
    const SlotControls controls = FindSlotControls(model.race, notification.driver, model.Moment());
    switch (notification.question) {
        case RaceMessageCondition::INT_TIRE: return controls.askTires;
        case RaceMessageCondition::INT_FUEL: return controls.askFuel;
        // Other questions count as engine ones, as in HearForced, which lifts the reliability
        // gauge for them.
        default: return controls.askEngine;
    }
}

// A lesson or the end of the race may take the gauge away while the race waits for it.
void DriverNotices::OnFrame() {
    if (m_forcedNotifs.empty()) return;
    Settle([](const OnForcedNotification& notification) { return !CanAsk(notification); });
}

void DriverNotices::HearAsked(const OnCrewAsked& event) {
    Settle([&](const OnForcedNotification& notification) {
        return notification.question == event.condition && notification.driver == event.driver;
    });
}

void DriverNotices::Settle(const std::function<bool(const OnForcedNotification&)>& isSettled) {
    // An empty list alone isn't enough: with nothing removed, the shared guide may be showing an
    // overlay for someone else.
    if (std::erase_if(m_forcedNotifs, isSettled) == 0 || !m_forcedNotifs.empty()) return;
    m_guide.CloseOverlay();
    m_pause.reset();
}

} // namespace torvane
