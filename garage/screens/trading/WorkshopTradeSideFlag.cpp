/*
 * Tells of trades for the car in view and leads to them. ShowFor hides the flag and asks the
 * trading service; Tell then works out number and text and slides the flag in if there is
 * something to count. Later changes in the service call Tell again, and a tap counts the wishes
 * anew to choose where to go. A light crosses the flag for as long as it is enabled.
 */
#include "garage/screens/trading/WorkshopTradeSideFlag.h"

#include "core/events/EventService.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/GarageRequests.h"
#include "social/rules/SocialRequests.h"

namespace torvane {

COMPONENT(WorkshopTradeSideFlag)

void WorkshopTradeSideFlag::OnCreated() {
    // Taken before Shine moves the highlight, as every pass starts from here.
    m_start = highlight->position;
    button->AddListener(*this, [this] { LeadThere(); });
    System<TradingService>().changed.Add(*this, [this] {
        if (IsActive()) Tell();
    });
}

void WorkshopTradeSideFlag::OnEnabled() { StartRoutine(Shine()); }

void WorkshopTradeSideFlag::OnDisabled() {
    SideFlag::OnDisabled();
    // Forgets the car, so that ShowFor asks again even if the same one is in view next time.
    m_car = 0;
}

void WorkshopTradeSideFlag::ShowFor(int32_t car) {
    // Repeated calls for the same car change nothing and send no second question.
    if (std::exchange(m_car, car) == car) return;
    Show(false);
    Forget(Ask(car));
}

Task<> WorkshopTradeSideFlag::Ask(int32_t car) {
    const auto offers = co_await System<TradingService>().GetTradableInfosAsync();
    // Another car may be in view by now.
    if (Exists() && IsActive() && m_car == car && offers) Tell();
}

int32_t WorkshopTradeSideFlag::CountWishes() const {
    const TradingService& trades = System<TradingService>();
    // Friends' needs count only if the player can give the blueprint; otherwise this is 0,
    // whatever they want.
    return trades.CanGive(m_car) ? trades.GetBlueprintsNumInFriendsTradeStore(m_car) : 0;
}

void WorkshopTradeSideFlag::Tell() {
    const TradingService& trades = System<TradingService>();
    const int32_t wishes = CountWishes();
    const auto offer = trades.IsCollected(m_car) ? trades.FindOffer(m_car) : std::nullopt;
    const int32_t count = offer ? offer->m_numberOfBP : wishes;
    blueprintNum->SetText(LocalizationHelpers::GetNumberFormated(int64_t{count}));
    wishes > 0 ? blueprintText->SetKey("Leaderboard.Give") : blueprintText->SetKey("Generic.Blueprint", count);
    Show(count > 0);
}

void WorkshopTradeSideFlag::LeadThere() const {
    // With no wishes left, the tap leads to the workshop's trades; otherwise to one friend for
    // this car.
    if (CountWishes() == 0) return EventService::Raise(OnWorkshopWanted{OnWorkshopWanted::View::Trades});
    EventService::Raise(OnTradeStoreWanted{.friendId = System<TradingService>().GetOneFriendWithBlueprint(m_car).Id});
}

// The light slides to the mirrored side, from x = -60 to 60 for example, and jumps back at the top
// of the loop. A round takes about 5.7 seconds: 1 waiting, 0.7 moving and 4 resting. The jump also
// puts right a slide that was cut short.
Routine WorkshopTradeSideFlag::Shine() {
    constexpr float kSeconds = 0.7f;
    while (true) {
        highlight->position = m_start;
        co_await Seconds(1);
        co_await MoveTo(*highlight, {-m_start.x, m_start.y}, kSeconds).SetEase(Ease::InOutSine);
        co_await Seconds(4);
    }
}

} // namespace torvane
