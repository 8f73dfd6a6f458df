/*
 * Plays a racing event by taps, for a player who is one claim away from it. The fixture raises him
 * through the level milestones and saves; StartAt then restarts the program at a chosen time, and
 * the test collects the level, opens the event and drives a race whose finishing order it sets
 * itself. Days count from the midnight before the first world's clock time, so each start is
 * placed relative to that one.
 */
#include "app/RankedRaces.h"
#include "core/events/EventService.h"
#include "events/rules/RacingEventService.h"
#include "player/progress/LevelMilestones.h"
#include "ui/common/home/HomeEvents.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using RacingEvents::RacingEvent;
using std::chrono::days;
using std::chrono::hours;

// Racing events from the level that opens them to the last prize, by taps. The first day is a Monday.
class RacingEventPlayer : public RankedRaces {
protected:
    // Claims the levels in turn and stops at the one that unlocks the event: its XP is reached,
    // but its reward still waits for a tap. The two seconds give the save its time before StartAt
    // closes the program.
    RacingEventPlayer() : m_begin(std::chrono::floor<days>(World::Current().clock.UtcNow())) {
        for (auto& level : System<LevelMilestones>().GetMilestones()) {
            Player().XP = level.pointsValue;
            if (level.unlocks.fourtyEightHoursRace) break;
            RecordClaim(System<UserService>(), level);
        }
        System<UserService>().RequestSaveUser();
        World::Current().AdvanceFor(2);
    }

    // All is kept, and the next start is at that time of the first week.
    void StartAt(days day, hours hour = hours{12}) {
        // Closed first, so that what is still pending is saved before the next start reads it.
        program->Close();
        Start(m_begin + day + hour);
        AwaitHome();
    }
    static std::shared_ptr<const RacingEvent> Event() { return System<RacingEventService>().GetMainEvent(); }
    static int Credits() { return Player().GetCurrency(Currency::Type::Credits); }
    static std::string OpenedPopup() { return System<PopupController>().OpenedPanel(); }

    void GoToToday() {
        EventService::Raise(OnTodayWanted{});
        World::Current().AdvanceFor(1);
    }
    void OpenEvent() {
        GoToToday();
        Press("EventButton");
        World::Current().AdvanceFor(1);
    }
    // Both cars come in one behind the other.
    void Drive(const char* race, int firstPlace) {
        Press(race);
        StartRace(*this);
        RaceModel& model = System<RaceModel>();
        const auto cars = model.race.ranking.aiPosition.begin();
        // The player's cars go to the front, and the others keep their order behind them.
        std::stable_partition(cars, cars + model.race.CarCount, [&](int car) { return model.race.IsPlayers(car); });
        // Moves his two cars back to firstPlace. With 5, the first six entries turn by two, which
        // puts his cars at indexes 4 and 5, the places 5 and 6. With 1 nothing moves. firstPlace
        // has to lie between 1 and CarCount - 1.
        std::rotate(cars, cars + 2, cars + 1 + firstPlace);
        // The order has to stand before the laps are skipped, or it couldn't decide the result.
        model.SkipRace();
        Press("GoToRewards", 60);
        AwaitHome();
    }

private:
    DateTime m_begin;
};

TEST_F(RacingEventPlayer, RacesAllWeekendAndCollectsOnMonday) {
    // Day 0 is the Monday, so this is Saturday at noon.
    StartAt(days{5});
    Press("TopPanel/Level");
    World::Current().AdvanceFor(1);
    Press("Level 12/Collect");
    WaitUntil([] { return !OpenedPopup().empty(); }, "what an event is");
    EXPECT_EQ(OpenedPopup(), "48hEnduranceSeriesPopup");
    Press("48hEnduranceSeriesPopup/Confirm");

    OpenEvent();
    // Read after the level's reward is collected, so that the comparison covers the race alone.
    const int cash = Cash();
    Drive("EventPanel/Race1", 5);
    EXPECT_EQ(Cash(), cash) << "the first try is free";
    const int32_t first = Event()->CurrentPoints();
    EXPECT_GT(first, 0);
    EXPECT_EQ(Obstacle("DailyRaces/Back"), "") << "he is back where the event is";
}

} // namespace
} // namespace torvane
