#include "events/screens/gifts/ConnectionCalendarPopup.h"

#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/DailyPrizes.h"
#include "ui/common/home/ShownResources.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/BootPopupManager.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(ConnectionCalendarPopup)

namespace {

constexpr const char* kLayout = "ConnectionCalendarPopup";

// One that he has won at the wheel waits there.
bool HasGift() { return System<TodaysGift>().IsFree() && !System<UserService>().User.WheelSpin; }

} // namespace

void ConnectionCalendarPopup::TryAddPopupToBoot() {
    if (HasGift()) System<BootPopupManager>().AddPopupToBoot(kLayout, PopupPriority::P1);
}

void ConnectionCalendarPopup::RemovePopupFromBoot() {
    System<BootPopupManager>().RemovePopupFromBoot(kLayout, PopupPriority::P1);
}

void ConnectionCalendarPopup::Init() {
    if (!HasGift()) return System<PopupController>().ClosePopup();
    try {
        if (!m_player.User.CalendarData) throw std::runtime_error("The calendar data is missing");
        LoadCalendar(*m_player.User.CalendarData);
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
    const auto today = static_cast<size_t>(week.CurrentDay);
    if (today >= week.Days.size()) {
        throw std::runtime_error(
            Format("Invalid day index {0}, there's only {1} day.s in this week", week.CurrentDay, week.Days.size()));
    }
    for (size_t i = 0; i < dayViews.size(); ++i) {
        dayViews[i]->Fill(week.Days[i], static_cast<int32_t>(i) + 1);
        dayViews[i]->SetState(i > today ? State::Locked : i < today ? State::Collected : State::Available);
    }
    dayViews[today]->button->SetListener(*this, [this] { Forget(GetReward()); });
}

Task<> ConnectionCalendarPopup::GetReward() {
    const CalendarWeek& week = *m_player.User.CalendarData;
    const auto today = static_cast<size_t>(week.CurrentDay);
    Rewards rewards;
    for (const CalendarReward& gift : week.Days.at(today).Rewards) rewards.push_back(RewardOf(gift).value());
    const bool isForCredits = std::ranges::any_of(rewards, IsForCredits);
    RemindOfDays(week);
    System<ShownResources>().nextGainFrom = dayViews[today]->rewardViews.front()->Object().WorldPose().position;
    dayViews[today]->button->isInteractable = false;
    const bool isTaken = co_await System<RewardClaims>().Claim(std::move(rewards), [this] {
        if (!HasGift()) return false;
        m_gift.Take(System<GameClock>().GetTime());
        return true;
    });
    // It comes back at the next arrival, when nothing has come of it.
    if (!isTaken) TryAddPopupToBoot();
    if (!Exists()) co_return;
    dayViews[today]->button->isInteractable = true;
    System<PopupController>().ClosePopup();
    if (isTaken && isForCredits) System<TopPanelController>().GoToShop(PackOffer::CREDITS);
}

// In the first week, those who stay away are called back.
void ConnectionCalendarPopup::RemindOfDays(const CalendarWeek& week) {
    using namespace GameNotificationsFactory;
    constexpr std::array kDays{1, 3, 7};
    GameNotificationsManager& notifications = System<GameNotificationsManager>();
    if (week.Index != 0) return;
    if (week.CurrentDay == 1) notifications.CancelNotification(CreateDXNotification(kDays.front()));
    if (week.CurrentDay != 0) return;
    for (const int32_t day : kDays) {
        notifications.ScheduleNotification(CreateDXNotification(day),
                                           System<GameClock>().GetTime() + std::chrono::days{day});
    }
}

} // namespace torvane
