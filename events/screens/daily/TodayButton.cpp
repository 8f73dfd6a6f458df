/*
 * Shows the way to the day's races, locked or open, with a label for news while a stored setting
 * is 1. OnTodayWanted clears that setting whoever raises it, so the label also goes when the races
 * are reached through a banner.
 */
#include "events/screens/daily/TodayButton.h"

#include "core/events/EventService.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(TodayButton)

namespace {

constexpr const char* kNewLabel = "TRNewLabel";

bool HasNews() { return System<Settings>().GetInt(kNewLabel) == 1; }

} // namespace

void TodayButton::OnCreated() { System<EventService>().AddListener(*this, &TodayButton::HideNewLabel); }

void TodayButton::OpenToday() { EventService::Raise(OnTodayWanted{}); }

void TodayButton::OnEnabled() {
    const bool areOpen = m_races.AreOpen();
    button->isInteractable = areOpen;
    lockedParent->SetActive(!areOpen);
    lockedText->SetKey("Building.UnlockDepartment", m_races.UnlockLevel());
    RefreshNewLabel();
}

void TodayButton::RefreshNewLabel() { todaysRacesNewLabel->SetActive(m_races.AreOpen() && HasNews()); }

void TodayButton::HideNewLabel(const OnTodayWanted&) {
    if (!HasNews()) return;
    System<Settings>().SetInt(kNewLabel, 0);
    // Saved at once, so that the label doesn't depend on a later save to stay away.
    System<Settings>().Save();
    RefreshNewLabel();
}

} // namespace torvane
