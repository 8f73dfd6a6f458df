/*
 * Checks the daily races for a player who arrives with the milestone that opens them: how they are
 * renewed, what outlives its time, how prizes are claimed and who may enter. The tests change the
 * stored races directly through Race, then let an arrival, a milestone or Wait start the next
 * setup.
 */
#include "core/content/BuiltInData.h"
#include "core/content/RacingContent.h"
#include "events/rules/ChallengeRace.h"
#include "events/rules/DailyPrizes.h"
#include "events/rules/DailyRaces.h"
#include "events/rules/EventMemory.h"
#include "player/PlayerFixture.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LevelMilestones.h"
#include "race/model/RaceTicket.h"

namespace torvane {
namespace {

using std::chrono::hours;
using std::chrono::minutes;
using std::chrono::seconds;
using testing::IsEmpty;
using testing::SizeIs;
using Status = DailyRaceData::Status;

class DailyRacesTest : public PlayerTest {
protected:
    // Circuits and milestone have to be there before Arrive, which starts the setup: without the
    // milestone the list would stay empty.
    DailyRacesTest() {
        for (const auto& circuit : ReadBuiltInData<std::vector<CircuitVO>>("Circuits")) {
            System<RacingContent>().circuits.Add(circuit);
        }
        Start();
        player.Part<CareerMemory>().ReachedMilestones.push_back("Level 4");
        Arrive();
    }
    // As if the game had been left alone for so long.
    void Wait(seconds time) {
        world.clock.SetUtcNow(world.clock.UtcNow() + time);
        System<GameClock>().Start();
        // A short step lets the frame check see the new time.
        world.Advance(0.02);
    }
    std::vector<int32_t> Ids() const {
        std::vector<int32_t> ids;
        for (const DailyRaceData& race : races.GetRaces()) ids.push_back(race.ID);
        return ids;
    }
    // Places follow the sorted list, so 2 is the members' race. The reference is good only until a
    // setup changes the list.
    DailyRaceData& Race(size_t place) { return player.Part<EventMemory>().PlayerDailyRaces.at(place); }

    DailyRaces& races = System<DailyRaces>();
};

TEST_F(DailyRacesTest, ThreeAreAlwaysOnOffer) {
    std::set<DailyRaceData::Kind> kinds;
    std::set<int32_t> ids;
    for (int day = 0; day < 30; ++day) {
        ASSERT_THAT(races.GetRaces(), SizeIs(3));
        for (const DailyRaceData& race : races.GetRaces()) {
            EXPECT_EQ(race.VIP, race.ID == Race(2).ID) << "the member's one comes last";
            EXPECT_TRUE(ids.insert(race.ID).second);
            EXPECT_NE(race.ID, -1);
            EXPECT_EQ(System<RacingContent>().circuits.Get(race.Track).Available, 1);
            const auto car = System<DatabaseService>().GetItemFromDB(race.Car);
            ASSERT_TRUE(car);
            const bool isOfClass = race.RaceType == DailyRaceData::Kind::Category;
            // Only a Category race is given a League; for the others it has to stay 0.
            EXPECT_EQ(race.League, isOfClass ? car->GTcategory() : 0);
            kinds.insert(race.RaceType);
        }
        // Longer than the longest race, 12 hours and 20 seconds, so each turn finds three new
        // ones: 30 turns make 90 different IDs.
        Wait(hours{13});
    }
    EXPECT_THAT(kinds, SizeIs(3));
}

TEST_F(DailyRacesTest, ComeWithTheirLevel) {
    CareerMemory& memory = player.Part<CareerMemory>();
    memory.ReachedMilestones.pop_back();
    // The fixture's arrival has already drawn three, so they have to go along with the milestone.
    player.Part<EventMemory>().PlayerDailyRaces.clear();
    Arrive();
    EXPECT_FALSE(races.AreOpen());
    EXPECT_THAT(races.GetRaces(), IsEmpty());
    memory.ReachedMilestones.push_back("Level 4");
    // No time has to pass before the check below: the rewards are there since the first arrival,
    // so the setup has nothing to wait for.
    EventService::Raise(OnMilestoneClaimed{"Level 4"});
    EXPECT_THAT(races.GetRaces(), SizeIs(3));
}

TEST_F(DailyRacesTest, OnlyWhatIsOverGoes) {
    const auto before = Ids();
    Race(0).endTime = world.clock.UtcNow() + minutes{5};
    // A year is far beyond 12 hours and 20 seconds, so IsOver rejects this one, while the one with
    // five minutes left stays.
    Race(1).endTime = world.clock.UtcNow() + hours{24 * 365};
    Arrive();
    EXPECT_EQ(races.GetRaces().size(), 3u);
    EXPECT_TRUE(races.Find(before[0]));
    EXPECT_FALSE(races.Find(before[1])) << "made by a clock that was a year ahead";
    // Nobody arrives this time. The last setup took the five minutes as the earliest end, so the
    // frame check has to act by itself.
    Wait(minutes{6});
    EXPECT_FALSE(races.Find(before[0])) << "it ran out while he looked";
    EXPECT_TRUE(races.Find(before[2]));
}

TEST_F(DailyRacesTest, AWonOneWaitsForItsCollection) {
    const int32_t driven = Race(0).ID;
    const int32_t won = Race(1).ID;
    // One race is held by the ticket and the other by its status, so both outlast the 13 hours.
    System<RaceTicket>().dailyRaceId = driven;
    Race(1).DRStatus = Status::Rewarding;
    Race(1).Reward = {RewardStruct::Kind::Currency, "TRADETOKEN", 3};
    user.SetCurrency(Currency::Tradetokens(0));
    Wait(hours{13});
    EXPECT_TRUE(races.Find(driven)) << "he may still win it";
    const Task<bool> first = races.Collect(won);
    // Started before the world moves on, so neither claim can know how the other ends.
    const Task<bool> second = races.Collect(won);
    world.AdvanceFor(1);
    EXPECT_TRUE(first.Result());
    EXPECT_FALSE(second.Result()) << "a double tap";
    EXPECT_GE(user.GetCurrency(Currency::Type::Tradetoken), 3);
    EXPECT_FALSE(races.Find(won)) << "another one has taken its place";
    System<RaceTicket>().dailyRaceId = -1;
    // Setups don't plan for held races that are over, so freeing the ticket alone would start
    // nothing yet.
    Arrive();
    EXPECT_FALSE(races.Find(driven));
}

TEST_F(DailyRacesTest, EachIsDrivenForThePrizeThatIsCollected) {
    using Kind = RewardStruct::Kind;
    for (const RewardStruct& prize : std::vector<RewardStruct>{
             {Kind::Currency, "SOFT", 500}, {Kind::Booster, "GOLD", 2}, {Kind::Item, "1014", 3}}) {
        const ChallengeRace race = ChallengeOf({.Reward = prize});
        for (const bool hasVipLook : {false, true}) {
            EXPECT_EQ(RewardOf(race, hasVipLook), RewardOf(prize)) << prize.ID;
        }
        EXPECT_EQ(FeeOf(race), Currency::Tradetokens(1));
        EXPECT_TRUE(HasCorrectCar(race)) << "it is lent";
    }
    EXPECT_EQ(FeeOf({.entryFee = 3}), Currency::Tradetokens(3)) << "a test drive has its own";
}

TEST_F(DailyRacesTest, OneIsForMembersAlone) {
    EXPECT_TRUE(races.MayEnter(Race(0)));
    EXPECT_FALSE(races.MayEnter(Race(2)));
    // MayEnter asks the user each time, so the same race opens without a new setup.
    user.hasPurchasedVipSubscriptionBool = true;
    EXPECT_TRUE(races.MayEnter(Race(2)));
}

TEST_F(DailyRacesTest, AFailedDrawLeavesThePrize) {
    const int32_t won = Race(0).ID;
    Race(0).DRStatus = Status::Rewarding;
    Race(0).Reward = {RewardStruct::Kind::Booster, "BRONZE", 2};
    const auto collect = [&] {
        const Task<bool> task = races.Collect(won);
        world.AdvanceFor(20);
        return task.Result();
    };
    // The booster's draw has no answer yet, so the claim fails. The status must stay Rewarding, or
    // he couldn't try again.
    EXPECT_FALSE(collect());
    EXPECT_EQ(races.Find(won)->DRStatus, Status::Rewarding);
    backend->answers["DrawBooster"] = R"({"DrawnItems": [4003]})";
    EXPECT_TRUE(collect());
    // Its twelve hours aren't up, so it stays in the list after its collection.
    EXPECT_EQ(races.Find(won)->DRStatus, Status::Collected);
}

} // namespace
} // namespace torvane
