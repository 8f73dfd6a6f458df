/*
 * Checks how points become steps and cash on a PassLadder, and how the race pass follows the
 * player's points, claims and purchases. The SeasonsPass tests load a player with Start, some
 * after changing what the backend holds, and then act on the pass. A second Start shows what
 * outlasts a reload. Since the fixture takes its reference to the pass once, the same RacePass
 * object has to serve both loads.
 */
#include "backend/client/ContentDocuments.h"
#include "core/config/DebugOptions.h"
#include "player/PlayerEvents.h"
#include "player/PlayerFixture.h"
#include "player/money/CarLiveries.h"
#include "player/money/MoneyMemory.h"
#include "player/progress/RacePass.h"
#include "player/time/SeasonMemory.h"

namespace torvane {
namespace {

TEST(PassLadder, PointsLeadUpItsStepsAndThenIntoTheBank) {
    // Steps go on beyond the length, to 10800 / 200 = 54 and further, but the bank opens at step
    // 30 with 20000 and is no fuller at step 450 than at step 54.
    const PassLadder ladder{.length = 30, .pointsToStep = 200};
    for (const auto& [points, step, cash] :
         {std::tuple(0, 0, 0), std::tuple(199, 0, 0), std::tuple(5800, 29, 0), std::tuple(5999, 29, 0),
          std::tuple(6000, 30, 20000), std::tuple(10800, 54, 500000), std::tuple(90000, 450, 500000)}) {
        EXPECT_EQ(ladder.StepAt(points), step) << points;
        EXPECT_EQ(ladder.BankAt(points), Currency::Cash(cash)) << points;
    }
    EXPECT_EQ(PassLadder{.pointsToStep = 0}.BankAt(90000), Currency::Cash(0)) << "a summary without a ladder";
    // 31 steps don't split into three equal parts, and the odd one goes to bronze: 11, 10 and 10.
    for (const auto& [length, lastBronze, lastSilver] : {std::tuple(30, 10, 20), std::tuple(31, 11, 21)}) {
        const PassLadder medals{.length = length};
        EXPECT_EQ(medals.MedalOf(lastBronze), Medal::Bronze);
        EXPECT_EQ(medals.MedalOf(lastBronze + 1), Medal::Silver);
        EXPECT_EQ(medals.MedalOf(lastSilver), Medal::Silver);
        EXPECT_EQ(medals.MedalOf(lastSilver + 1), Medal::Gold);
    }
}

class SeasonsPass : public PlayerTest, public Tracked {
protected:
    void HearPoints(const OnRacePointsAdded& news) { heard.emplace_back(news.points, news.steps); }

    RacePass& pass = System<RacePass>();
    std::vector<std::pair<int32_t, int32_t>> heard;
};

TEST_F(SeasonsPass, RacePointsOpenItsSteps) {
    Start();
    Arrive();
    // HearPoints is protected, so the pointer to it has to be named through the test's own class,
    // which TEST_F generates.
    System<EventService>().AddListener(*this, &SeasonsPass_RacePointsOpenItsSteps_Test::HearPoints);
    ASSERT_EQ(pass.FreeSteps().size(), 30u);
    ASSERT_EQ(pass.PaidSteps().size(), 30u);
    const std::string first = pass.FreeSteps().front().id;
    EXPECT_EQ(first, "season" + std::to_string(SeasonOf(world.clock.UtcNow())) + "_Step0_Free");
    EXPECT_TRUE(pass.IsCollectable()) << "the first step needs no points";
    pass.Claim(first);
    // The paid step 0 is reached as well, but without an active pass it isn't waiting.
    EXPECT_FALSE(pass.IsCollectable());
    const int32_t length = pass.Ladder().pointsToStep;
    // At 200 points a step the totals are 199, 199, 200 and 600, so the steps are 0, 0, 1 and 3.
    // Adding 0 raises no event, which is why four calls leave three pairs.
    for (const int32_t points : {length - 1, 0, 1, 2 * length}) pass.AddRacePoints(points);
    EXPECT_EQ(heard, (std::vector<std::pair<int32_t, int32_t>>{{length - 1, 0}, {1, 1}, {2 * length, 2}}));
    EXPECT_EQ(pass.CurrentStep(), 3);
    EXPECT_TRUE(pass.IsWaiting(pass.FreeSteps()[3]));
    EXPECT_FALSE(pass.IsWaiting(pass.FreeSteps()[4]));
    EXPECT_FALSE(pass.IsWaiting(pass.PaidSteps()[0]));
    user.hasPurchasedVipSubscriptionBool = true;
    EXPECT_TRUE(pass.IsWaiting(pass.PaidSteps()[0]));

    world.AdvanceFor(2);
    Start();
    EXPECT_EQ(player.Part<SeasonMemory>().TotalRacePoints, 3 * length);
    EXPECT_TRUE(pass.FreeSteps().front().isClaimed);
    EXPECT_FALSE(pass.IsWaiting(pass.FreeSteps().front()));
}

TEST_F(SeasonsPass, LeavesOutWhatThisVersionCantGive) {
    const std::string path = "OfflineContents/metadata.seasons";
    std::string seasons = System<Resources>().Load<TextResource>(path)->text;
    const std::string known = R"({"type": 5)";
    // The search goes on from the same place: the changed text no longer matches, so the loop
    // moves forward and ends.
    for (size_t at = 0; (at = seasons.find(known, at)) != std::string::npos;)
        seasons.replace(at, known.size(), R"({"type": 9)");
    System<Resources>().Put(path, std::make_shared<const TextResource>(path, seasons));
    backend->documents = {};
    Start();
    EXPECT_LT(pass.FreeSteps().size(), 30u);
    EXPECT_EQ(pass.Find(2, true), nullptr);
    EXPECT_TRUE(pass.Find(3, true)->id.ends_with("_Step3_Free")) << "the others keep their numbers";
}

// The calendar has gone on, but the game still runs in the month of its load.
TEST_F(SeasonsPass, WhatIsBoughtBelongsToTheMonthOfTheCalendar) {
    SeasonMemory& seasonMemory = player.Part<SeasonMemory>();
    MoneyMemory& moneyMemory = player.Part<MoneyMemory>();
    Start();
    const int32_t loaded = backend->document.Part<SeasonMemory>().Season;
    pass.Activate();
    EXPECT_TRUE(user.IsRacePassActive());
    EXPECT_EQ(seasonMemory.LastRacepassPurchaseSeason, loaded);
    // Clearing the flag while reading it lets the next check show whether the second call sets it
    // again.
    EXPECT_TRUE(std::exchange(moneyMemory.HasFreeCapacityReset, false));
    pass.Activate();
    EXPECT_FALSE(moneyMemory.HasFreeCapacityReset) << "once a month";
    // Moves the calendar on without a Start. The purchase flag is still set, so the differing
    // season alone lets Activate through.
    DebugOptions::Current().BonusDays = 31;
    pass.Activate();
    EXPECT_EQ(seasonMemory.LastRacepassPurchaseSeason, loaded + 1);
    EXPECT_TRUE(moneyMemory.HasFreeCapacityReset);
}

TEST_F(SeasonsPass, TheGarageOffersTheLiveriesOfTheRunningSeasonAlone) {
    // Reads the lane at the time of the call, so the same lambda gives the new season's liveries
    // after the second Start.
    const auto offered = [this] {
        std::vector<std::string> liveries;
        for (const RacePassStep& step : pass.PaidSteps()) {
            if (step.reward.type == RacePassReward::LIVERY) liveries.push_back(step.reward.ID);
        }
        return liveries;
    };
    const auto statusOf = [](const std::string& livery) {
        return System<CarLiveries>().GetAvailableCarLivery(std::stoi(livery));
    };
    Start();
    const std::vector<std::string> before = offered();
    ASSERT_FALSE(before.empty());
    EXPECT_EQ(statusOf(before.front()), CarLiveryUnlockStatus::AVAILABLE_RACEPASS);
    ++backend->document.Part<SeasonMemory>().Season;
    Start();
    EXPECT_EQ(statusOf(before.front()), CarLiveryUnlockStatus::UNAVAILABLE);
    EXPECT_EQ(statusOf(offered().front()), CarLiveryUnlockStatus::AVAILABLE_RACEPASS);
}

} // namespace
} // namespace torvane
