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
    CancelCalls(name);
    CallLater(name, static_cast<double>(event.time), [this, slot] { messageParents[slot]->SetActive(false); });
}

// Where nobody can show the way to the gauge, the race doesn't wait.
void DriverNotices::HearForced(const OnForcedNotification& event) {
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

void DriverNotices::HearAsked(const OnCrewAsked& event) {
    const auto isAnswered = [&](const OnForcedNotification& notification) {
        return notification.question == event.condition && notification.driver == event.driver;
    };
    if (std::erase_if(m_forcedNotifs, isAnswered) == 0 || !m_forcedNotifs.empty()) return;
    m_guide.CloseOverlay();
    m_pause.reset();
}

} // namespace torvane
