/*
 * Queues the calendar for the arrival at home, fills it when it opens, and hands out the day's
 * gift. Init checks the gift and the week before LoadCalendar fills the days and puts a listener
 * on today's button. That button starts GetReward, which claims the gift and closes the popup
 * whether or not the claim succeeded.
 */
#include "events/screens/gifts/ConnectionCalendarPopup.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/DailyPrizes.h"
#include "events/rules/GiftCalendar.h"
#include "ui/common/home/ShownResources.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/BootPopupManager.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(ConnectionCalendarPopup)

namespace {

constexpr const char* kLayout = "ConnectionCalendarPopup";

} // namespace

void ConnectionCalendarPopup::TryAddPopupToBoot() {
    if (HasCalendarGift()) System<BootPopupManager>().AddPopupToBoot(kLayout, PopupPriority::P1);
}

void ConnectionCalendarPopup::RemovePopupFromBoot() {
    System<BootPopupManager>().RemovePopupFromBoot(kLayout, PopupPriority::P1);
}

void ConnectionCalendarPopup::Init() {
    // The popup opens some time after it was queued, so the gift is asked for again here.
    if (!HasCalendarGift()) return System<PopupController>().ClosePopup();
    try {
        const std::optional<CalendarWeek>& week = System<TodaysGift>().Calendar;
        if (!week) throw std::runtime_error("The calendar data is missing");
        LoadCalendar(*week);
    } catch (const std::exception& error) {
        Log::Error(Format("Calendar error: {0}. Closing popup", error.what()));
        System<PopupController>().ClosePopup();
    }
}

void ConnectionCalendarPopup::LoadCalendar(const CalendarWeek& week) {
    using State = CalendarDayController::State;
    if (week.Days.empty()) throw std::runtime_error("No calendar data provided");
    if (week.Days.size() != dayViews.size()) {
        throw std::runtime_error(Format("There's {0} days, but only {1} button.s", week.Days.size(), dayViews.size()));
    }
    const size_t today = PlaceOfToday(week);
    for (size_t i = 0; i < dayViews.size(); ++i) {
        dayViews[i]->Fill(week.Days[i], static_cast<int32_t>(i) + 1);
        // Days are told apart by place alone: when today is 2, places 0 and 1 are collected, 2 is
        // available and the rest are locked.
        dayViews[i]->SetState(i > today ? State::Locked : i < today ? State::Collected : State::Available);
    }
    dayViews[today]->button->SetListener(*this, [this] { Forget(GetReward()); });
}

Task<> ConnectionCalendarPopup::GetReward() {
    const CalendarWeek& week = *System<TodaysGift>().Calendar;
    const CalendarDayController& day = *dayViews[PlaceOfToday(week)];
    // Worked out before the wait, so that the week isn't read again after the claim.
    const bool leadsToCredits = std::ranges::any_of(GiftsOfToday(week), IsForCredits);
    System<ShownResources>().nextGainFrom = day.rewardViews.front()->Object().WorldPose().position;
    // Keeps a second press from starting another claim while the first one is on its way.
    day.button->isInteractable = false;
    const bool isTaken = co_await ClaimCalendarGift();
    // It comes back at the next arrival, when nothing has come of it.
    if (!isTaken) TryAddPopupToBoot();
    // The popup may have gone during the wait. Its views, and so `day`, may be touched only after
    // this check; the queueing above is static and doesn't need it.
    if (!Exists()) co_return;
    day.button->isInteractable = true;
    System<PopupController>().ClosePopup();
    if (isTaken && leadsToCredits) System<TopPanelController>().GoToShop(PackOffer::CREDITS);
}

} // namespace torvane
