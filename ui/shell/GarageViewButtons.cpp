/*
 * Keeps one mark lit for the current view. The buttons only raise events, and the marks change
 * when the listeners hear them.
 */
#include "ui/shell/GarageViewButtons.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(GarageViewButtons)

void GarageViewButtons::OnStarted() {
    Show(m_currentView);
    EventService& events = System<EventService>();
    events.AddListener(*this, &GarageViewButtons::HearMainView);
    events.AddListener(*this, &GarageViewButtons::HearTopView);
    events.AddListener(*this, &GarageViewButtons::HearGarageView);
}

void GarageViewButtons::ToTopView() { EventService::Raise(OnBuildingTapped{}); }

void GarageViewButtons::ToMainView() { EventService::Raise(OnHQScenesLoaded{}); }

void GarageViewButtons::Show(HQ_VIEW view) {
    m_currentView = view;
    // The marks must stand in the order of HQ_VIEW: TOP is 1, so marks[1] alone is lit.
    for (size_t i = 0; i < marks.size(); ++i) marks[i]->SetActive(i == static_cast<size_t>(view));
}

} // namespace torvane
