/*
 * Tests the ordering and completion of buildings, and the rules for the two drivers' seats.
 * Construction runs a world with an empty HQ scene, lets time pass or ends jobs by hand, and
 * compares levels, events, notices and what the backend has stored. Seats fills the inventory
 * itself and looks at who sits where after a check or an assignment. Tests about stored jobs write
 * them to the backend first and then call Start again, which loads them.
 */
#include "cards/items/DriverInventory.h"
#include "core/time/GameClock.h"
#include "engine/device/Notifications.h"
#include "engine/scene/Template.h"
#include "hq/rules/AssignDriver.h"
#include "hq/rules/CreationService.h"
#include "hq/rules/DriversIntegrity.h"
#include "player/PlayerEvents.h"
#include "player/PlayerFixture.h"
#include "player/buildings/BuildingMemory.h"

namespace torvane {
namespace {

using enum BuildingType;
using testing::ElementsAre;

class Construction : public PlayerTest, public Tracked {
protected:
    Construction() {
        System<Resources>().Put("Scenes/HQ", std::make_shared<const Template>("HQ", "<Scene/>"));
        System<CreationService>();
        Start();
        Arrive();
        world.scenes.Load("HQ", LoadMode::Additive);
        world.AdvanceFor(2);
        // Added after the world has settled, so finished holds just what a test completes itself.
        System<EventService>().AddListener(*this, &Construction::Hear);
    }
    void Hear(const OnBuildingFinished& news) { finished.push_back(news.type); }
    int32_t LevelOf(BuildingType type) const { return player.GetBuildingLevel(type); }

    CreationService& creation = System<CreationService>();
    TimedJobs& jobs = System<TimedJobs>();
    std::vector<BuildingType> finished;
};

TEST_F(Construction, TakesItsTimeAndHappensOnce) {
    // The second order comes while the level is still 0, and must not add a job. SPONSOR can't be
    // ordered on its own, so one job remains.
    for (int i = 0; i < 2; ++i) creation.CreateBuilding(DRIVER);
    creation.CreateBuilding(SPONSOR);
    EXPECT_EQ(jobs.GetTimedEvents("").size(), 1u);
    // 29 minutes of the 30 that DRIVER takes; the 62 seconds further down go past the end.
    world.AdvanceFor(29 * 60, 1);
    EXPECT_EQ(LevelOf(DRIVER), 0);
    ASSERT_TRUE(creation.FindConstruction(DRIVER));
    world.AdvanceFor(62, 1);
    EXPECT_THAT(finished, ElementsAre(DRIVER));
    // Both drivers' departments come with the building, while TRAINING has to be ordered for
    // itself.
    EXPECT_EQ(std::tuple(LevelOf(DRIVER), LevelOf(FIRST_DRIVER), LevelOf(SECOND_DRIVER), LevelOf(TRAINING)),
              std::tuple(1, 1, 1, 0));
    EXPECT_TRUE(backend->timedEvents.timedEvents.empty());
    EXPECT_EQ(backend->document.Part<BuildingMemory>().BuildingLevels[static_cast<size_t>(DRIVER)], 1)
        << "saved together with its job";

    creation.CreateBuilding(DRIVER);
    EXPECT_EQ(log.Texts(Log::Level::Error).back(), "The player already has this building.");
    EXPECT_TRUE(jobs.GetTimedEvents("").empty());
}

TEST_F(Construction, EndsAtOnceWhenItIsPaidForOrTakesNoTime) {
    creation.CreateBuilding(RESEARCH);
    creation.CreateBuilding(MARKETING);
    // A copy, because the job is gone after the first call and the second is made with the same
    // one.
    const TimedEvent research = *creation.FindConstruction(RESEARCH);
    for (int i = 0; i < 2; ++i) jobs.SetEventDone(research);
    EXPECT_THAT(finished, ElementsAre(RESEARCH));
    EXPECT_EQ(LevelOf(RECYCLING), 0);
    // STAFF has no construction time of its own, so it ends within seconds, while MARKETING with
    // its 30 minutes goes on.
    creation.CreateBuilding(STAFF);
    world.AdvanceFor(3);
    EXPECT_THAT(finished, ElementsAre(RESEARCH, STAFF));
}

TEST_F(Construction, MovesTheTutorialThatWaitsForIt) {
    // The middle round shows that a step which waits for no construction stays as it is.
    for (const auto& [before, after] :
         {std::pair(TutorialState::HQ_FINISH_DRIVER_CONSTRUCTION, TutorialState::HQ_ENTER_DRIVER),
          std::pair(TutorialState::HQ_ON_LEVEL_3, TutorialState::HQ_ON_LEVEL_3),
          std::pair(TutorialState::HQ_FINISH_MARKETING, TutorialState::HQ_ENTER_MARKETING)}) {
        // Each round completes one building, so the size of finished is also the number of the
        // round: 0, 1, 2.
        const BuildingType type = std::array{DRIVER, RACING_CREW, MARKETING}[finished.size()];
        user.TutoState = before;
        creation.CreateBuilding(type);
        jobs.SetEventDone(*creation.FindConstruction(type));
        EXPECT_EQ(user.TutoState, after);
    }
}

TEST_F(Construction, NeverEndsByWaitingInTheMainTutorial) {
    user.TutoState = TutorialState::HQ_PRESENTATION;
    creation.CreateBuilding(STAFF);
    creation.CreateBuilding(DRIVER);
    creation.CreateBuilding(MARKETING);
    // Longer than each of the three takes. Whenever less than 30 seconds are left, the job is put
    // off to 5 minutes from then, so more than that can't remain here.
    world.AdvanceFor(40 * 60, 1);
    EXPECT_TRUE(finished.empty());
    for (const TimedEvent& job : jobs.GetTimedEvents(TimedEvent::kConstruction)) {
        EXPECT_LE(job.EndTime - Now(), std::chrono::minutes{5});
    }
    jobs.SetEventDone(*creation.FindConstruction(DRIVER));
    EXPECT_THAT(finished, ElementsAre(DRIVER));
}

TEST_F(Construction, IsAnnouncedWhenItEnds) {
    creation.CreateBuilding(MARKETING);
    const auto notices = [&] { return System<Notifications>().Pending(); };
    ASSERT_EQ(notices().size(), 1u);
    EXPECT_EQ(notices().begin()->second.DeliveryTime, creation.FindConstruction(MARKETING)->EndTime);
    // The job now ends after 20 minutes instead of 30. Its notice must move along, without a
    // second one beside it.
    jobs.Shorten(*creation.FindConstruction(MARKETING), std::chrono::minutes{10});
    ASSERT_EQ(notices().size(), 1u);
    EXPECT_EQ(notices().begin()->second.DeliveryTime, creation.FindConstruction(MARKETING)->EndTime);
    jobs.SetEventDone(*creation.FindConstruction(MARKETING));
    EXPECT_TRUE(notices().empty());
}

TEST_F(Construction, OfMonthsAgoStillEnds) {
    const std::string longAgo = ToText(world.clock.UtcNow() - std::chrono::days{300});
    // The second job names no building that can be ordered; it has to be cleared away without
    // building anything.
    backend->timedEvents.timedEvents = {{.ID = TimedEvent::kConstruction, .ItemID = 9, .EndTime = longAgo},
                                        {.ID = TimedEvent::kConstruction, .ItemID = 500}};
    jobs.AddTimedEvent({.EventID = "Other"});
    EXPECT_EQ(jobs.ToDocument().timedEvents.size(), 1u) << "nobody has collected it yet";
    Start();
    Arrive();
    world.AdvanceFor(3);
    EXPECT_EQ(LevelOf(ENGINE), 1);
    EXPECT_TRUE(jobs.GetTimedEvents("").empty() && jobs.GetDoneEvents("").empty());
}

// The clock was put a month ahead when they were ordered, and is right again.
TEST_F(Construction, NeverTakesLongerThanItTakesInAll) {
    const DateTime now = world.clock.UtcNow();
    backend->timedEvents.timedEvents = {{.ID = TimedEvent::kConstruction,
                                         .ItemID = static_cast<int32_t>(ENGINE),
                                         .EndTime = ToText(now + std::chrono::days{30})},
                                        {.ID = TimedEvent::kConstruction,
                                         .ItemID = static_cast<int32_t>(RACING_CREW),
                                         .EndTime = ToText(now + std::chrono::days{30})},
                                        {.ID = TimedEvent::kConstruction,
                                         .ItemID = static_cast<int32_t>(DRIVER),
                                         .EndTime = ToText(now + std::chrono::minutes{10})}};
    Start();
    const auto left = [&](BuildingType type) {
        return std::chrono::round<std::chrono::minutes>(creation.FindConstruction(type).value().EndTime - now).count();
    };
    // Cut from 30 days to the full time of the building. DRIVER's 10 minutes are less than its 30
    // and stay.
    EXPECT_EQ(left(ENGINE), 12 * 60);
    EXPECT_EQ(left(RACING_CREW), 12 * 60);
    EXPECT_EQ(left(DRIVER), 10);
}

class Seats : public PlayerTest {
protected:
    struct Driver {
        int32_t id;
        bool isUsed;
        int32_t slot;
        auto operator<=>(const Driver&) const = default;
    };
    std::vector<Driver> Check(const std::vector<Driver>& drivers) {
        player.Inventory = {};
        for (const Driver& driver : drivers) {
            const auto card = player.GiveCard(driver.id);
            card->IsUsed = card->IsUsable = driver.isUsed;
            card->Slot = driver.slot;
        }
        CheckDriversIntegrity();
        std::vector<Driver> seated;
        for (const auto& card : player.Inventory.Drivers()) seated.push_back({card->Id(), card->IsUsed, card->Slot});
        return seated;
    }
};

TEST_F(Seats, HoldOneDriverEach) {
    Start();
    using Drivers = std::vector<Driver>;
    // In turn: nobody is there, so two drivers are given; one keeps his seat and a second gets the
    // other; two share a seat and the later one moves; one sits in a seat that doesn't exist and
    // goes to rest while those at rest take over.
    for (const auto& [before, after] : std::vector<std::pair<Drivers, Drivers>>{
             {{}, {{4003, true, -1}, {4004, true, -2}}},
             {{{4003, true, -2}}, {{4003, true, -2}, {4004, true, -1}}},
             {{{4003, true, -1}, {4004, true, -1}}, {{4003, true, -1}, {4004, true, -2}}},
             {{{4003, true, 5}, {4004, false, 0}, {4007, false, 0}},
              {{4003, false, 0}, {4004, true, -1}, {4007, true, -2}}}}) {
        EXPECT_EQ(Check(before), after);
    }
    // At this step the check gives nobody, so the empty inventory stays empty.
    user.TutoState = TutorialState::HQ_FINAL_POPUP;
    EXPECT_TRUE(Check({}).empty());
}

TEST_F(Seats, AreExchangedByThoseWhoRace) {
    Start();
    Check({{4003, true, -1}, {4004, true, -2}, {4007, false, 0}});
    const auto seated = [] {
        return std::pair(DriverIn(DriverInventory::kFirstDriver)->Id(), DriverIn(DriverInventory::kSecondDriver)->Id());
    };
    // Taking the other's seat exchanges the two, doing so again changes nothing, and a driver from
    // rest sends 4003 out of the second seat.
    for (const auto& [seat, driver, expected] :
         {std::tuple(-1, 4004, std::pair(4004, 4003)), std::tuple(-1, 4004, std::pair(4004, 4003)),
          std::tuple(-2, 4007, std::pair(4004, 4007))}) {
        AssignDriver(seat, player.Inventory.GetItemById(driver));
        EXPECT_EQ(seated(), expected);
    }
    EXPECT_FALSE(player.Inventory.GetItemById(4003)->IsUsed);
    // Out of one seat into the other, which was empty: somebody takes his place.
    player.RemoveItemFromSlot(player.Inventory.GetItemById(4007));
    // The lambda reads both seats, so the check below also needs somebody in the first one, which
    // 4004 has just left.
    AssignDriver(-2, player.Inventory.GetItemById(4004));
    EXPECT_EQ(seated().second, 4004);
}

} // namespace
} // namespace torvane
