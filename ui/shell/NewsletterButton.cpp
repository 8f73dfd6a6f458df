/*
 * Compares the day of the newsletter's last change with the day on which the player last opened
 * it, and lets the envelope swing while the change is later. Both days are kept in the settings as
 * text. Opening the newsletter stores today's date and then draws the button again, which ends the
 * swinging.
 */
#include "ui/shell/NewsletterButton.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "core/boot/IdleManager.h"
#include "core/events/EventService.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Texts.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"
#include "ui/common/home/HomeEvents.h"

#include <cstdio>

namespace torvane {

COMPONENT(NewsletterButton)

namespace {

// When the newsletter last changed, as the remote configuration has it, and when it was last opened.
constexpr const char* kUpdate = "NewsletterUpdate";
constexpr const char* kSeen = "NewsletterSeen";

// "24/12/2026", the day first. What isn't a date lies before all others.
std::chrono::sys_days ReadDay(const std::string& text) {
    // Whatever sscanf can't read stays 0, and a month or day of 0 makes the date invalid, as 31/02
    // does.
    int day = 0;
    int month = 0;
    int year = 0;
    std::sscanf(text.c_str(), "%d/%d/%d", &day, &month, &year);
    const std::chrono::year_month_day date{std::chrono::year{year}, std::chrono::month(static_cast<unsigned>(month)),
                                           std::chrono::day(static_cast<unsigned>(day))};
    return date.ok() ? std::chrono::sys_days{date} : std::chrono::sys_days::min();
}

// Writes what ReadDay reads: 5 March 2026 becomes "05/03/2026".
std::string WriteDay(DateTime time) {
    const std::chrono::year_month_day date{DateOf(time)};
    return Format("{0:D2}/{1:D2}/{2:D4}", static_cast<int>(static_cast<unsigned>(date.day())),
                  static_cast<int>(static_cast<unsigned>(date.month())), static_cast<int>(date.year()));
}

// Without either setting, 1969 against 1970 gives no news, while a first real update beats 1970. A
// newsletter opened on the day of its update counts as seen.
bool HasNews() {
    const Settings& settings = System<Settings>();
    return System<PlayerStatus>().IsMainTutorialDone() &&
           ReadDay(settings.GetString(kUpdate, "01/01/1969")) > ReadDay(settings.GetString(kSeen, "01/01/1970"));
}

} // namespace

void NewsletterButton::ShowNews() {
    constexpr float kGrown = 1.3f;
    // An earlier loop may have stopped in mid-swing, so the envelope goes back to its rest before
    // a new one starts.
    KillTweens(*envelope);
    envelope->SetLocalRotation({});
    envelope->SetLocalScale({1, 1, 1});
    const bool hasNews = HasNews();
    mark->SetActive(hasNews);
    if (!hasNews) return;
    envelope->SetLocalScale({kGrown, kGrown, 1});
    // The turns of 5, -10 and 5 degrees add up to 0, so the endless loop doesn't drift.
    Sequence(*envelope)
        .Append(RotateBy(*envelope, {0, 0, 5}, 0.25f))
        .Join(PunchScale(*envelope, {0.25f, 0.25f, 0}, 0.3f, 1))
        .Append(RotateBy(*envelope, {0, 0, -10}, 0.25f))
        .Append(RotateBy(*envelope, {0, 0, 5}, 0.15f))
        .SetLoops(-1);
}

void NewsletterButton::OpenNewsletter() {
    EventService::Raise(OnTopBarPageOpened{});
    System<Settings>().SetString(kSeen, WriteDay(World::Current().clock.UtcNow()));
    ShowNews();
    System<IdleManager>().DisableNextReset();
    System<SystemActions>().OpenWebView(System<Texts>().Get("Newsletter.URL"));
    System<AnalyticsService>().RecordEvent(GameEventFactory::VisitTab("Newsletter"));
}

} // namespace torvane
