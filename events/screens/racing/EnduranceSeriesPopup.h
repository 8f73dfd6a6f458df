#pragma once
#include "events/rules/EventPopups.h"
#include "events/screens/racing/EventMilestones.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// What a racing event is, and what the running one brings. Whoever didn't ask for it has to confirm it.
class EnduranceSeriesPopup : public PopupFor<EnduranceSeries> {
public:
    void Show(const EnduranceSeries& order) override;
    std::optional<bool> CanClose() const override { return m_canClose; }

    Ref<Label> kind;
    Ref<Label> races;
    // The one that a daily event is for.
    Ref<Image> car;
    Ref<Image> carLogo;
    Ref<EventMilestones> milestones;
    DERIVED_MEMBERS(PopupInfo, kind, races, car, carLogo, milestones)

private:
    // Those of a single day are another kind of races.
    void ShowTexts(const RacingEvents::RacingEvent* event);

    bool m_canClose = false;
};

} // namespace torvane
