#pragma once
#include "events/rules/EventPopups.h"
#include "events/screens/racing/EventMilestones.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// What the running event with a look of its own is about. Whoever has seen it knows what events are.
class HolidaySeasonEventPopup : public PopupFor<HolidaySeasonEvent> {
public:
    void Show(const HolidaySeasonEvent& order) override;
    std::optional<bool> CanClose() const override { return m_canClose; }

    Ref<Label> eventName;
    Ref<Label> timerLabel;
    Ref<EventMilestones> milestones;
    DERIVED_MEMBERS(PopupInfo, eventName, timerLabel, milestones)

private:
    bool m_canClose = false;
};

} // namespace torvane
