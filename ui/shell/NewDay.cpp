/*
 * Plans the reminders of a new date first, then sets the marks of the home and the shop and saves
 * them together.
 */
#include "ui/shell/NewDay.h"

#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "player/time/TimeService.h"

namespace torvane {
namespace {

using std::chrono::days;
using std::chrono::hours;

void ScheduleReminders() {
    using namespace GameNotificationsFactory;
    const TimeService& time = System<TimeService>();
    struct Reminder {
        const char* name;
        std::optional<Notification> notification;
        DateTime date;
    };
    // The first is counted from now, the others from the season's next reset. Five days before a
    // reset, the one-week reminder is already two days late and is left out, while the two-days
    // one is planned for three days from now. The last comes a day after the reset.
    for (const Reminder& reminder :
         {Reminder{"New Day", CreateNewDayNotification(), Now() + hours{24}},
          Reminder{"Two Days Left", CreateTwoDaysLeftSeasonNotification(), time.NextSeasonReset - days{2}},
          Reminder{"One Week Left", CreateOneWeekLeftSeasonNotification(), time.NextSeasonReset - days{7}},
          Reminder{"New Season", CreateNewSeasonStartNotification(), time.NextSeasonReset + days{1}}}) {
        // One whose time is over would come at once.
        if (reminder.date <= Now()) continue;
        Log::Information(Format("Triggering {0} Notification at {1}", reminder.name, ToText(reminder.date)));
        System<GameNotificationsManager>().ScheduleNotification(reminder.notification, reminder.date);
    }
}

} // namespace

void BeginNewDay() {
    ScheduleReminders();
    Settings& settings = System<Settings>();
    settings.SetInt("ShouldHighlightShop", 1);
    settings.SetInt("TRNewLabel", 1);
    settings.SetInt("ShouldScrollToDailyOffer", 0);
    // One save covers the three values above.
    settings.Save();
}

} // namespace torvane
