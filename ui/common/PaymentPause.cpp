/*
 * Pauses the pointer whenever a currency falls or the store grants, delays or fails a purchase.
 */
#include "ui/common/PaymentPause.h"

#include "core/events/EventService.h"
#include "engine/ui/UserInterface.h"

namespace torvane {
namespace {

void Pause() { System<UserInterface>().GetPointer().Pause(); }

} // namespace

PaymentPause::PaymentPause() {
    EventService& events = System<EventService>();
    events.AddLastingListener(*this, &PaymentPause::HearMoney);
    events.AddLastingListener(*this, &PaymentPause::HearStore<OnProductGranted>);
    events.AddLastingListener(*this, &PaymentPause::HearStore<OnPurchaseWaits>);
    events.AddLastingListener(*this, &PaymentPause::HearStore<OnPurchaseFail>);
}

void PaymentPause::HearMoney(const OnCurrencyChanged& news) {
    // From 500 to 300 pauses; from 300 to 500 doesn't.
    if (news.newAmount < news.oldAmount) Pause();
}

// One body serves three events, as it reads nothing from them. It can stay in this source file
// because the constructor here is what names its instances.
template <class News>
void PaymentPause::HearStore(const News&) {
    Pause();
}

} // namespace torvane
