/*
 * Hands out the calendar's gifts for today and plans reminders in the first week. The claim's
 * callback checks again that the gift is still free before it takes the day, so a second claim
 * gets nothing.
 */
#include "events/rules/GiftCalendar.h"

#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "cards/rules/RewardClaims.h"
#include "engine/base/Format.h"
#include "events/rules/DailyPrizes.h"
#include "player/time/GiftMemory.h"

namespace torvane {
namespace {

// In the first week, those who stay away are called back.
void RemindOfDays(const CalendarWeek& week) {
    using namespace GameNotificationsFactory;
    constexpr std::array kDays{1, 3, 7};
    GameNotificationsManager& notifications = System<GameNotificationsManager>();
    if (week.Index != 0) return;
    // He has come back, so the first reminder is dropped; those for days 3 and 7 stay.
    if (week.CurrentDay == 1) notifications.CancelNotification(CreateDXNotification(kDays.front()));
    if (week.CurrentDay != 0) return;
    for (const int32_t day : kDays) {
        notifications.ScheduleNotification(CreateDXNotification(day), Now() + std::chrono::days{day});
    }
}

} // namespace

size_t PlaceOfToday(const CalendarWeek& week) {
    const auto today = static_cast<size_t>(week.CurrentDay);
    // A negative day becomes a huge number, so one comparison covers both ends: of seven days, 0
    // to 6 pass, while 7 and -1 throw.
    if (today >= week.Days.size()) {
        throw std::out_of_range(
            Format("Invalid day index {0}, there's only {1} day.s in this week", week.CurrentDay, week.Days.size()));
    }
    return today;
}

Rewards GiftsOfToday(const CalendarWeek& week) {
    Rewards gifts;
    // A gift without a reward throws here, before the claim begins, so no day is paid in part.
    for (const CalendarReward& gift : week.Days[PlaceOfToday(week)].Rewards) gifts.push_back(RewardOf(gift).value());
    return gifts;
}

// One that he has won at the wheel waits there.
bool HasCalendarGift() { return System<TodaysGift>().IsFree() && !System<UserService>().Part<GiftMemory>().WheelSpin; }

Task<bool> ClaimCalendarGift() {
    const std::optional<CalendarWeek>& week = System<TodaysGift>().Calendar;
    if (!week) co_return false;
    // The callback gets its own copy, as the shared calendar may change before it runs.
    co_return co_await System<RewardClaims>().Claim(GiftsOfToday(*week), [today = *week] {
        if (!HasCalendarGift()) return false;
        RemindOfDays(today);
        System<TodaysGift>().Take(Now());
        return true;
    });
}

} // namespace torvane
