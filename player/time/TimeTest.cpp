/*
 * Tests the jobs of the headquarters, the clock's resets and texts, the daily gift, the season and
 * the test drive. Most tests move the world's clock or edit the fake backend, call Start to load
 * everything again, and then compare what the services hold. Keep stands between starts where a
 * later one has to build on what the earlier one left. Clock jumps go backwards as well as
 * forwards, because gifts and test drives are counted by date and not by elapsed time.
 */
#include "core/content/Season.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "player/PlayerEvents.h"
#include "player/PlayerFixture.h"
#include "player/time/ActivitiesService.h"
#include "player/time/GiftMemory.h"
#include "player/time/TestDriveMemory.h"
#include "player/time/TimeService.h"
#include "player/time/TodaysGift.h"

namespace torvane {
namespace {

using std::chrono::hours;
using std::chrono::seconds;

// Hears of jobs from the home's first frame on.
class TestBar : public Component {
public:
    void OnStarted() override { System<EventService>().AddListener(*this, &TestBar::Hear); }
    void Hear(const OnTimedEventDone&) { ++heard; }
    int heard = 0;
};
COMPONENT(TestBar)

class Jobs : public PlayerTest {
protected:
    Jobs() {
        // The scene holds nothing but the listener. That is enough for TimedJobs, which only asks
        // whether "HQ" is loaded before it ends a job.
        System<Resources>().Put("Scenes/HQ",
                                std::make_shared<const Template>("HQ", "<Scene><TestBar name='Bar'/></Scene>"));
        Start();
    }
    TimedEvent Job(const char* kind, int32_t item, std::chrono::milliseconds length) {
        return {.EventID = kind, .ItemID = item, .EndTime = Now() + length};
    }

    TimedJobs& jobs = System<TimedJobs>();
};

// Jobs that ran out while the player was away are ended one by one once the headquarters is
// loaded, the earliest end first and not the first added.
TEST_F(Jobs, EndOneAfterTheOtherInTheHeadquarters) {
    jobs.AddTimedEvent(Job(TimedEvent::kRecycling, 1, hours{2}));
    // Dropped although its end differs, since only kind and item are compared.
    jobs.AddTimedEvent(Job(TimedEvent::kRecycling, 1, hours{3}));
    jobs.AddTimedEvent(Job(TimedEvent::kConstruction, 4, hours{1}));
    EXPECT_EQ(jobs.GetTimedEvents("").size(), 2u) << "the same job runs once";
    world.AdvanceFor(3 * 3600, 20);
    EXPECT_TRUE(jobs.GetDoneEvents("").empty()) << "nobody is there to see it";
    world.scenes.Load("HQ", LoadMode::Additive);
    while (!world.scenes.IsLoaded("HQ")) world.Advance(1);
    world.AdvanceFor(0.5);
    // Checks are at least a second apart, so half a second can't end both overdue jobs. The
    // construction comes first with its end after one hour, against two for the recycling.
    ASSERT_EQ(jobs.GetDoneEvents("").size(), 1u);
    EXPECT_EQ(jobs.GetDoneEvents("").front().ItemID, 4);
    world.AdvanceFor(1);
    EXPECT_EQ(jobs.GetDoneEvents("").size(), 2u);
    EXPECT_EQ(world.Find<TestBar>()->heard, 2);
    // Clearing one finished job must leave the other, the construction, in the list.
    jobs.ClearEvent(jobs.GetDoneEvents("Recycling").front());
    EXPECT_EQ(jobs.GetDoneEvents("").size(), 1u);
}

// Covers what a load does with stored jobs: a finished one returns, a construction whose building
// already stands is left out, and another account sees none of them.
TEST_F(Jobs, ComeBackWithTheirAccountAlone) {
    jobs.AddTimedEvent(Job(TimedEvent::kResearch, -1, hours{5}));
    jobs.AddTimedEvent(Job(TimedEvent::kConstruction, 1, hours{5}));
    // Sets the end to the present. The document keeps no mark for finished jobs, so after the next
    // start this one is among the running jobs again, already due.
    jobs.SetEventDone(jobs.GetTimedEvents(TimedEvent::kResearch).front());
    backend->timedEvents = jobs.ToDocument();
    Start();
    ASSERT_EQ(jobs.GetTimedEvents("").size(), 1u) << "the factory stands already";
    EXPECT_EQ(jobs.GetTimedEvents("").front().EventID, TimedEvent::kResearch);

    backend->timedEvents = {};
    backend->player.PlayerId = "8";
    Start();
    EXPECT_TRUE(jobs.GetTimedEvents("").empty());
}

// After a start that throws, a new job is added, which also asks for a save. The stored research
// must outlast this and be there as soon as the backend answers again.
TEST_F(Jobs, CannotBeLostByAFailedLoad) {
    backend->timedEvents = {.timedEvents = {{.ID = TimedEvent::kResearch, .EndTime = "01/05/2027 10:00:00"}}};
    backend->failures = 100;
    EXPECT_ANY_THROW(Start());
    Arrive();
    jobs.AddTimedEvent(Job(TimedEvent::kRecycling, 1, hours{2}));
    backend->failures = 0;
    Start();
    EXPECT_EQ(jobs.GetTimedEvents(TimedEvent::kResearch).size(), 1u);
}

TEST_F(Jobs, CanBeShortenedForCredits) {
    jobs.PriceOneHourFastTrack = 60;
    // At 60 credits an hour a minute costs one, so 61 minutes cost 61.
    EXPECT_EQ(jobs.GetFastTrackPrice(Job("", 0, std::chrono::minutes{61}).EndTime).Value, 61);
    // The rows are half a window, a whole one, rounding and the minimum: 45000 for 3 hours gives
    // 45 and is rounded up to 50, while a capacity of 0 still costs 10.
    for (const auto& [capacity, left, price] :
         {std::tuple(20000, 1.5, 10), std::tuple(50000, 3.0, 50), std::tuple(45000, 3.0, 50), std::tuple(0, 3.0, 10)}) {
        EXPECT_EQ(TimedJobs::GetResetCapacityPrice(FromSeconds(left * 3600), capacity).Value, price);
    }
    TimedEvent research;
    research.SetResearchBlueprints({Subcategory::RESEARCHER_ENGINE, Subcategory::RESEARCHER_AERO,
                                    Subcategory::RESEARCHER_ENGINE, Subcategory::DRIVER});
    // The order is aero, chassis, engine, whatever the order of the input. The driver is no
    // researcher and counts nowhere.
    EXPECT_THAT(research.ResearchBlueprints, testing::ElementsAre(1, 0, 2));
}

// The three times are a Sunday, the first second of a Monday and a late Saturday. They show that
// the week's reset is the next day on a Sunday, but a full week away on a Monday.
TEST(TimeService, KnowsWhenDaysAndWeeksEnd) {
    for (const auto& [now, day, week] : {std::tuple("2027-01-03 12:00:00", "2027-01-04", "2027-01-04"),
                                         std::tuple("2027-01-04 00:00:01", "2027-01-05", "2027-01-11"),
                                         std::tuple("2027-01-09 23:59:30", "2027-01-10", "2027-01-11")}) {
        World world;
        world.clock.SetUtcNow(*ParseDate(now));
        TimeService& time = System<TimeService>();
        time.GenerateConstants();
        EXPECT_EQ(time.NextDailyReset, ParseDate(day)) << now;
        EXPECT_EQ(time.NextWeeklyReset, ParseDate(week)) << now;
        EXPECT_EQ(std::pair(time.CurrentWeek, time.MaxWeek), std::pair(2, 2));
        time.SetSeason(*ParseDate("2027-01-01"), *ParseDate("2027-02-01"));
        // Week 2 begins on January 8, seven days after the start. Of the three dates only January
        // 9 has reached it, and its next reset is January 10.
        EXPECT_EQ(time.CurrentWeek, time.NextDailyReset > *ParseDate("2027-01-08") ? 2 : 1) << now;
        EXPECT_EQ(time.MaxWeek, 4);
    }
}

TEST_F(PlayerTest, ReadsTheTimeThatIsLeft) {
    const TimeService& time = System<TimeService>();
    for (const auto& [left, text] : {std::pair(seconds{93780}, "1d 02h"), std::pair(seconds{10800}, "03h 00m"),
                                     std::pair(seconds{3545}, "59m 05s"), std::pair(seconds{45}, "45s"),
                                     std::pair(seconds{0}, "0s"), std::pair(seconds{-5}, "-5s")}) {
        EXPECT_EQ(time.GetTimerString(left), text);
    }
    // The end is the first day that no longer belongs to the event, so an event from Feb 27 to Feb
    // 28 has a single date.
    EXPECT_EQ(time.GetEventDates(*ParseDate("2027-02-27"), *ParseDate("2027-03-07")),
              "<sprite name=CHRONO> Feb 27 - Mar 6");
    EXPECT_EQ(time.GetEventDates(*ParseDate("2027-02-27"), *ParseDate("2027-02-28")), "<sprite name=CHRONO> Feb 27");
}

// A drive that isn't completed gives way when a new date comes, but a date that has had its drive
// brings no second one. A completed drive stays over later dates until it is collected.
TEST_F(PlayerTest, ATestDriveStaysUntilItIsCollectedAndEachDateBringsOne) {
    const DateTime first = world.clock.UtcNow();
    int drives = 0;
    std::string drive;
    const auto startAfter = [&](int days) {
        world.clock.SetUtcNow(first + std::chrono::days{days});
        Start();
        const std::string latest = ToJson(*player.Part<TestDriveMemory>().TestDriveChallenge).Write();
        // Counts a drive whenever its JSON differs from that of the start before. The first start
        // counts too, as the text is still empty then.
        drives += std::exchange(drive, latest) != latest;
        Keep();
    };
    for (const int days : {0, 1, 0, 1, 0}) startAfter(days);
    EXPECT_EQ(drives, 2) << "the clock was set back and forth";
    backend->document.Part<TestDriveMemory>().TestDriveChallenge->completed = true;
    // Taken again with the flag set, or the edit itself would be counted as a new drive.
    drive = ToJson(*backend->document.Part<TestDriveMemory>().TestDriveChallenge).Write();
    startAfter(5);
    EXPECT_EQ(drives, 2);
    backend->document.Part<TestDriveMemory>().TestDriveChallenge->collected = true;
    startAfter(5);
    EXPECT_EQ(drives, 3);
}

// Each step jumps to a day relative to the first and says whether the arrival is the first on that
// date, whether the gift is free and whether it is taken. Returning to a date whose gift was taken
// brings nothing, even after jumps of a year ahead or 20000 days back.
TEST_F(PlayerTest, TakesOneGiftForEachDate) {
    const DateTime today = world.clock.UtcNow();
    TodaysGift& gift = System<TodaysGift>();
    struct Step {
        int day;
        bool isFirst;
        bool isFree;
        bool takes;
    };
    for (const Step& step : {Step{0, true, true, false}, Step{0, false, true, true}, Step{0, false, false, false},
                             Step{365, true, true, true}, Step{-20000, true, true, true}, Step{0, false, false, false},
                             Step{1, true, true, true}, Step{0, false, false, false}, Step{-20000, false, false, false},
                             Step{365, false, false, false}}) {
        world.clock.SetUtcNow(today + std::chrono::days{step.day});
        System<GameClock>().Start();
        Start();
        EXPECT_EQ(gift.Arrive(), step.isFirst) << step.day;
        EXPECT_EQ(gift.IsFree(), step.isFree) << step.day;
        if (step.takes) gift.Take(Now());
        EXPECT_EQ(gift.IsFree(), step.isFree && !step.takes) << step.day;
        Keep();
    }
}

// The gift is booked on the date on which it was won, so taking yesterday's after midnight leaves
// today's free.
TEST_F(PlayerTest, OverMidnightAWonGiftIsThatOfItsOwnDate) {
    Start();
    TodaysGift& gift = System<TodaysGift>();
    gift.Arrive();
    const DateTime won = Now();
    world.AdvanceFor(24 * 3600, 60);
    EXPECT_TRUE(gift.Arrive());
    gift.Take(won);
    EXPECT_TRUE(gift.IsFree());
}

// For each time zone the player looks in on five evenings, three times an hour apart. He must get
// exactly one gift for each date that the game clock showed, however midnight falls between the
// looks.
TEST_F(PlayerTest, WhereverHeLivesHeHasAsManyGiftsAsDates) {
    using std::chrono::days;
    using std::chrono::hours;
    TodaysGift& gift = System<TodaysGift>();
    const DateTime midnight = std::chrono::ceil<days>(world.clock.UtcNow());
    for (int zone = -11; zone <= 14; ++zone) {
        // Each zone starts with no dates taken, since all of them use the same evenings.
        player.Part<GiftMemory>().GiftDays = {};
        int gifts = 0;
        std::set<std::chrono::sys_days> dates;
        for (int evening = 0; evening < 5; ++evening) {
            // 21:00 in the zone, as UTC: 07:00 for zone 14, and 08:00 of the next day for zone
            // -11.
            world.clock.SetUtcNow(midnight + days{evening} + hours{21 - zone});
            System<GameClock>().Start();
            for (int hour = 0; hour < 3; ++hour) {
                gift.Arrive();
                const DateTime now = Now();
                dates.insert(DateOf(now));
                if (gift.IsFree()) ++gifts;
                // Taken without asking whether it is free, so taking twice on one date must do no
                // harm.
                gift.Take(now);
                world.AdvanceFor(3600, 600);
            }
        }
        EXPECT_EQ(gifts, static_cast<int>(dates.size())) << zone;
    }
}

// Runs once for a beginner and once for a player with 80000 XP. The category of the car is checked
// only for the beginner; -1 skips it.
TEST_F(PlayerTest, HasASeasonAndATestDrive) {
    TestDriveMemory& memory = player.Part<TestDriveMemory>();
    for (const auto& [level, leaguePoints, category] : {std::tuple(1, 0, 1), std::tuple(30, 0, -1)}) {
        backend->player.XP = level == 30 ? 80000 : 0;
        Start();
        const ActivitiesService& activities = System<ActivitiesService>();
        EXPECT_EQ(activities.CurrentSeasonData.Id, SeasonOf(world.clock.UtcNow()));
        EXPECT_EQ(activities.CurrentSeasonData.LocalizedName(), "January");
        EXPECT_EQ(System<Season>().headerPicture, "Pictures/Seasons/NewYear/Header");
        EXPECT_EQ(activities.PayToPlayParametersSprint.entryFee.size(), 5u);
        EXPECT_EQ(activities.RacePointsPerPositionEndurance.front(), 30);

        ASSERT_TRUE(memory.TestDriveChallenge);
        const auto car = System<DatabaseService>().GetItemFromDB(*memory.TestDriveCar);
        EXPECT_EQ(memory.TestDriveChallenge->carRestriction, car->Id());
        if (category >= 0) EXPECT_EQ(car->GTcategory(), category);
        EXPECT_NE(memory.TestDriveCar, memory.NextTestDriveCar);

        // The next day's is the one that was announced.
        const int32_t announced = *memory.NextTestDriveCar;
        Keep();
        backend->document.Part<TestDriveMemory>().NextTestDriveCar = announced;
        Start();
        EXPECT_EQ(memory.TestDriveChallenge->carRestriction, car->Id()) << "one for the whole day";
        // With no dates remembered, today counts as a day without a drive, so the next start draws
        // again and has to pick the announced car.
        backend->document.Part<TestDriveMemory>().TestDriveDays = {};
        Start();
        EXPECT_EQ(memory.TestDriveCar, announced);
    }
}

} // namespace
} // namespace torvane
