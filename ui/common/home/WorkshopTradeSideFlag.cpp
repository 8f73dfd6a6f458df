/*
 * Shows on a side flag how many blueprints of the current car can be traded. ShowFor hides the
 * flag and starts Ask, which fills it in and shows it once the trading service has an offer for
 * that car. A tap raises the event for the workshop's trades, while Shine, started at each
 * enabling, keeps sweeping a highlight over the flag.
 */
#include "ui/common/home/WorkshopTradeSideFlag.h"

#include "core/events/EventService.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/home/HomeEvents.h"

namespace torvane {

COMPONENT(WorkshopTradeSideFlag)

void WorkshopTradeSideFlag::OnCreated() {
    m_start = highlight->position;
    button->AddListener(*this, [] { EventService::Raise(OnWorkshopWanted{OnWorkshopWanted::View::Trades}); });
}

void WorkshopTradeSideFlag::OnEnabled() { StartRoutine(Shine()); }

void WorkshopTradeSideFlag::OnDisabled() {
    SideFlag::OnDisabled();
    // Without this, ShowFor would take the same car for already handled after the next enabling,
    // and not ask again.
    m_car = 0;
}

void WorkshopTradeSideFlag::ShowFor(int32_t car) {
    if (std::exchange(m_car, car) == car) return;
    Show(false);
    Forget(Ask(car));
}

Task<> WorkshopTradeSideFlag::Ask(int32_t car) {
    // The flag may be destroyed during the wait, so this is tested before any member is read.
    const Ref<WorkshopTradeSideFlag> self = this;
    const auto offers = co_await System<TradingService>().GetTradableInfosAsync();
    // Another car may be in view by now.
    if (!self || !IsActive() || m_car != car || !offers) co_return;
    const auto offer = std::ranges::find(*offers, std::to_string(car), &BlueprintTradingInfos::m_itemId);
    if (offer == offers->end()) co_return;
    SetBlueprintNumber(offer->m_numberOfBP);
    Show(true);
}

void WorkshopTradeSideFlag::SetBlueprintNumber(int32_t value) {
    blueprintNum->SetText(LocalizationHelpers::GetNumberFormated(int64_t{value}));
    blueprintText->SetKey("Generic.Blueprint", value);
}

Routine WorkshopTradeSideFlag::Shine() {
    constexpr float kSeconds = 0.7f;
    while (true) {
        highlight->position = m_start;
        co_await Seconds(1);
        // Mirrors the start: from x = -80 it runs to 80.
        co_await MoveTo(*highlight, {-m_start.x, m_start.y}, kSeconds).SetEase(Ease::InOutSine);
        co_await Seconds(4);
    }
}

} // namespace torvane
