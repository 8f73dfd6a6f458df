/*
 * Turns shop events into something the player notices: another panel, a timed message, a lit tab
 * or planned notifications. The constructor registers the listeners once, independent of any
 * screen, so the handlers look for the home screen's parts when an event comes and do without
 * those they don't find.
 */
#include "shop/screens/ShopNews.h"

#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "core/events/EventService.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"
#include "progression/rules/ProgressionRequests.h"
#include "shop/rules/PackToShow.h"
#include "shop/rules/ProductIds.h"
#include "ui/common/home/BottomPanelController.h"

namespace torvane {
namespace {

// The setting is written before the buttons are refreshed. Without a bottom panel it is still
// kept, and just the refresh is left out.
void LightTab(int news) {
    System<Settings>().SetInt("ShouldHighlightShop", news);
    if (auto* tabs = FindSystem<BottomPanelController>()) tabs->RefreshButtons();
}

} // namespace

ShopNews::ShopNews() {
    EventService& events = System<EventService>();
    events.AddLastingListener(*this, &ShopNews::HearGoods);
    events.AddLastingListener(*this, &ShopNews::HearWait);
    events.AddLastingListener(*this, &ShopNews::HearGift);
    events.AddLastingListener(*this, &ShopNews::HearDivision);
}

void ShopNews::HearGoods(const OnProductGranted& news) {
    const bool isPass = news.id == ProductIds::kRacePass || news.id == ProductIds::kRacePassSubscription;
    const bool isVip = news.id == ProductIds::kVipWeekly || news.id == ProductIds::kVipMonthly;
    auto* tabs = FindSystem<BottomPanelController>();
    // Other products lead nowhere, and without the bottom panel there is nothing to switch.
    if (!tabs || (!isPass && !isVip)) return;
    // HQ is opened before the race pass is asked for, and not again if it is open already. VIP
    // ends there.
    if (System<MainMenuController>().OpenedPanel() != PanelTag::HQ) tabs->OnHqClicked(false);
    if (isPass) EventService::Raise(OnRacePassWanted{});
}

void ShopNews::HearWait(const OnPurchaseWaits&) {
    constexpr int kSeconds = 8;
    auto* home = FindSystem<MainMenuController>();
    if (home) home->OpenTimedMessageBox(LocalizationHelpers::Localize("Shop.PurchaseWaits"), kSeconds, false);
}

void ShopNews::HearGift(const OnVideoGiftAvailable&) {
    const auto* home = FindSystem<MainMenuController>();
    // Whoever looks at it needs no light, but it waits on when he leaves.
    LightTab(home && home->OpenedPanel() == PanelTag::SHOP ? -1 : 1);
}

// The pack for those who have reached it.
void ShopNews::HearDivision(const OnDivisionPassed& news) {
    using namespace GameNotificationsFactory;
    using std::chrono::hours;
    // Zero hours means that no pack comes with this division, so there is no light and no
    // notification either.
    if (news.offerHours == 0) return;
    LightTab(1);
    System<PackToShow>() = {PackOffer::DIVISION_PACK};
    GameNotificationsManager& notifications = System<GameNotificationsManager>();
    const DateTime now = Now();
    // With 72 offerHours the first notification comes after 4 hours and the second after 48, a day
    // before the time is up.
    notifications.ScheduleNotification(CreateNewDivisionPackOfferNotification(news.league, news.division),
                                       now + hours{4});
    notifications.ScheduleNotification(CreateDivisionPackOfferEndNotification(news.league, news.division),
                                       now + hours{news.offerHours - 24});
}

} // namespace torvane
