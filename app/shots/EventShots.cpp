/*
 * Photographs the racing events by moving the world's clock to chosen days and looking at what the
 * home, the list of today and the event panel then show. GoTo makes each such jump, brings the
 * player home and clears away whatever pops up, so the pictures after it start from a quiet home.
 * Scores are either written straight into the event or come from short played races. The days
 * build on each other: the results on a later day are those of the scores set before. A wish of 1
 * takes the races instead of the screens.
 */
#include "app/preview/PlayedRace.h"
#include "app/shots/Shots.h"
#include "app/shots/ShotsAtHome.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/time/GameClock.h"
#include "events/rules/EventPopups.h"
#include "events/rules/EventRequests.h"
#include "events/rules/RacingEventService.h"
#include "events/screens/racing/RacingEventPanel.h"
#include "events/screens/racing/WeeklyEventRaceChoicePanel.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using std::chrono::days;
using std::chrono::hours;

class Shots : public ShotsAtHome {
public:
    using ShotsAtHome::ShotsAtHome;

    void Weekend() {
        // Day 0 is a Monday, so 4 is the Friday before the event and 5 the Saturday on which it
        // runs.
        GoTo(days{4});
        OpenToday("no event yet");
        GoTo(days{5});
        m_album.Take("banner", 0.5);
        for (int i = 0; i < 2; ++i) m_album.Take("next banner", 8);
        OpenToday("weekend tile");
        m_album.TakeAfter("EventButton", "weekend", 1.5);
        Score(0, 24);
        m_album.Take("one race driven", 1);
        // The same race again with more points, 57 after 24, before the second race gets its first
        // score.
        Score(0, 57);
        Score(1, 31);
        m_album.Take("two races driven", 1);
        m_album.TakeAfter("EventPanel/Leaderboard", "league ranking", 1.5);
        m_album.TakeAfter("GlobalBoard", "ranking", 1.5);
        m_player.Press("EventPanel/Back");
        m_album.TakeAfter("EventPanel/Info", "weekend explained", 1);
        System<PopupController>().ClosePopup();
        // The same button as before, one step further out: the first press left the ranking, this
        // one leaves the panel.
        m_player.Press("EventPanel/Back");
        m_album.Take("prize waits", 1);
        for (const int race : {0, 1, 2, 3, 4}) Score(race, 57);
        OpenPanel();
        m_album.Take("all races won", 1);
        // The Monday after. The event is over, and its results wait with the scores set above.
        GoTo(days{7});
        OpenToday("results");
        m_album.Take("results are there", 2);
        m_album.TakeAfter("EventResults/Collect", "collected", 3);
    }
    void Daily() {
        GoTo(days{9});
        OpenToday("daily tile");
        OpenPanel();
        m_album.Take("daily", 1);
        m_album.TakeAfter("EventPanel/Info", "daily explained", 1);
        System<PopupController>().ClosePopup();
    }
    void Special() {
        GoTo(days{17});
        OpenToday("special tile");
        OpenPanel();
        // The explanation and the gift lie over the panel one after the other, so each has to be
        // closed before the next picture.
        m_album.Take("special explained", 1);
        System<PopupController>().ClosePopup();
        m_album.Take("gift", 1);
        System<PopupController>().ClosePopup();
        m_album.Take("special", 1);
        // Without an event on this day the picture is left out, as the popup needs one to speak
        // of.
        if (const auto event = Event()) {
            System<PopupController>().Open(NoHypercar{.event = event, .category = 3});
            m_album.Take("no car of the class", 1);
            System<PopupController>().ClosePopup();
        }
        System<PopupController>().Open(DailyRacesNoCar{1015});
        m_album.Take("no car", 1);
        System<PopupController>().ClosePopup();
    }
    void Weekly() {
        System<WeeklyEvents>().Begin();
        System<WeeklyEventRaceChoicePanel>().Open();
        m_album.Take("weekly event", 2);
    }

    // From "Today" into a race without a rival, and back.
    void Race(const char* name, const char* control, bool isWon) {
        const std::string race = name;
        m_player.Press(control);
        // The versus screen shows that the press has led out of the home; until then a picture
        // would still show the old screen.
        m_player.WaitUntil([] { return World::Current().FindObject("VersusScreen") != nullptr; }, "the way there");
        m_album.Take(race + " on the way", 1.5);
        StartPlayedRace(m_player);
        m_album.Take(race + " racing", 4);
        EndPlayedRace(m_player, isWon);
        m_album.Take(race + (isWon ? " won" : " lost"), 5);
        m_player.Press("GoToRewards", 30);
        m_home.AwaitHome();
    }
    void Races() {
        GoTo(days{5});
        OpenToday("today");
        OpenPanel();
        Race("event race", "EventPanel/Race1", true);
        OpenToday("after the event race");
        // Lost first and won afterwards, because the second run needs the test drive still to be
        // on offer.
        Race("test drive", "TestDrive", false);
        OpenToday("after the test drive");
        Race("test drive again", "TestDrive", true);
        GoTo(days{9});
        OpenToday("weekend is over");
        m_album.TakeAfter("EventResults/Collect", "weekend's prize", 3);
        // The same day and hour again: the clock goes back to 14:00, the player comes home anew
        // and popups left from the prize are closed.
        GoTo(days{9});
        OpenToday("daily");
        OpenPanel();
        Race("daily event", "EventPanel/Race1", false);
    }

private:
    static std::shared_ptr<const RacingEvents::RacingEvent> Event() {
        return System<RacingEventService>().GetMainEvent();
    }
    // Counted from a Monday.
    void GoTo(days day) {
        // Counted from the fixed beginning and not from now, so that the order of jumps doesn't
        // matter: day 9 is always the second Wednesday at 14:00.
        m_world.clock.SetUtcNow(m_begin + day + hours{14});
        System<GameClock>().Start();
        m_home.ComeHome();
        // The events are loaded after the jump, so that they are those of the new day.
        Forget(System<RacingEventService>().Load());
        // What else the day brings is seen elsewhere.
        for (int i = 0; i < 8; ++i) {
            // Popups can follow one another, so one is closed each second for eight rounds. The
            // wheel isn't there every time, hence only a try.
            m_world.AdvanceFor(1);
            System<PopupController>().ClosePopup();
            m_player.TryPress("WheelScreen/Quit");
        }
    }
    void OpenToday(const char* name) {
        EventService::Raise(OnTodayWanted{});
        m_album.Take(name, 1);
    }
    void OpenPanel() {
        System<RacingEventPanel>().Open(Event());
        m_world.AdvanceFor(0.5);
    }
    void Score(int race, int points) {
        // The time grows with the index, 31 minutes for race 0 and 35 for race 4, so that no two
        // races have the same. Needs a running event that has this race.
        System<RacingEventService>().SetScoreInEvent(Event()->Races.at(static_cast<size_t>(race)), points,
                                                     std::chrono::minutes{31 + race});
        m_world.AdvanceFor(0.5);
    }

    // Taken once, when the shots are built and before the first jump; every day in GoTo counts
    // from here.
    DateTime m_begin = DateOf(m_world.clock.UtcNow());
};

} // namespace

void PhotographEvents(const Album::Order& order) {
    Shots shots(order);
    if (order.Wish(0, 0) == 1) return shots.Races();
    shots.Weekend();
    shots.Daily();
    shots.Special();
    shots.Weekly();
}

} // namespace torvane
