/*
 * Looks once a second for waiting merchandising income and shows its shares on plates over the
 * cards. The day on show is kept in m_shown until a tap or the closing of the panel collects it;
 * whoever takes it empties the field, so it is handed on once.
 */
#include "hq/screens/building/MarketingPanelController.h"

#include "engine/scene/ComponentClass.h"
#include "hq/screens/building/BuildingUIController.h"

namespace torvane {

COMPONENT(MarketingPanelController, "Rectangle")

void MarketingPanelController::OnCreated() {
    for (const auto& plate : marketingControllers) plate->collect->SetListener(*this, [this] { Collect(); });
}

void MarketingPanelController::OnEnabled() {
    m_shown.reset();
    for (const auto& plate : marketingControllers) plate->SetCollectible(0);
    CallRepeatedly("CheckIncome", 0, 1, [this] { CheckIncome(); });
}

void MarketingPanelController::CheckIncome() {
    // A day on show stays until it is collected; only then is the next one asked for.
    if (m_shown) return;
    m_shown = System<DailyIncome>().Waiting();
    // Remembered so that OnDisabled can tell whether the income still belongs to the same record.
    m_record = System<UserService>().RecordNumber();
    if (!m_shown) return;
    const DepartmentSlots::Slots places = System<DepartmentSlots>().SlotsOf(BuildingType::MERCHANDISING);
    for (const DailyIncome::Share& share : m_shown->shares) {
        const auto place = std::ranges::find(places, share.slot, &DepartmentSlot::number) - places.begin();
        // A share whose place lies beyond the plates isn't shown, but stays part of the day and is
        // collected with it.
        if (place < std::ssize(marketingControllers)) {
            marketingControllers[static_cast<size_t>(place)]->SetCollectible(share.amount);
        }
    }
}

void MarketingPanelController::Collect() {
    constexpr float kBetween = 0.15f;
    // A tap on one plate collects the whole day. Emptying the field first leaves nothing for a
    // second tap.
    const std::optional<DailyIncome::Day> day = std::exchange(m_shown, std::nullopt);
    if (!day || !System<DailyIncome>().Collect(*day, false)) return;
    const auto* screen = Object().GetAbove<BuildingUIController>();
    if (screen) screen->ShowIncome();
    float delay = 0;
    for (const auto& plate : marketingControllers) {
        // Hidden plates don't use up a delay: if only the first and third are active, they start
        // at 0 and 0.15.
        if (!screen || !plate->IsActive()) continue;
        plate->Fly(*screen->cash, delay);
        delay += kBetween;
    }
}

// What is left belongs to him all the same, unless his record has gone with the screen.
void MarketingPanelController::OnDisabled() {
    CancelAllCalls();
    const std::optional<DailyIncome::Day> day = std::exchange(m_shown, std::nullopt);
    if (day && m_record == System<UserService>().RecordNumber()) System<DailyIncome>().Collect(*day);
}

} // namespace torvane
