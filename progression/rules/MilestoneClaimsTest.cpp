/*
 * Tests the claims against a backend whose player, answers, delay and failures each test sets up.
 * StartWith loads a player with given scores, Claim runs one claim to its end, and the tests then
 * compare money, cards, recorded milestones, buildings and tutorial steps. What is meant to come
 * with the load has to be in the backend before StartWith; changes to user or player after it act
 * on the running game.
 */
#include "cards/rules/PackQueue.h"
#include "hq/rules/CreationService.h"
#include "player/PlayerFixture.h"
#include "player/cards/GarageMemory.h"
#include "player/progress/CareerMemory.h"
#include "player/races/RaceMemory.h"
#include "progression/rules/MilestoneClaims.h"

namespace torvane {
namespace {

using testing::Contains;
using testing::Not;

class Claims : public PlayerTest {
protected:
    void StartWith(int32_t xp, int32_t leaguePoints) {
        backend->player.XP = xp;
        backend->player.SetLeaguePoints(leaguePoints);
        // The answer is a JSON string that holds JSON itself, hence the escaped quotes. Each
        // booster drawn brings card 5801, which CopiesDrawn counts.
        backend->answers = {{"DrawBooster", R"("{\"DrawnItems\": [5801]}")"}};
        Start();
        Arrive();
    }
    bool Claim(const std::string& id) {
        const Task<bool> claim = claims.Claim(id);
        // The claim may wait for cards, so time has to pass before its result is read. 3 is more
        // than the delay of 1 that a test below sets.
        world.AdvanceFor(3);
        return claim.Result();
    }
    int32_t CopiesDrawn() const {
        const auto card = player.Inventory.GetItemById(5801);
        // A card that the player has never drawn isn't in the inventory and counts as 0.
        return card ? card->Count() : 0;
    }
    bool IsBuilding(BuildingType type) const { return System<CreationService>().FindConstruction(type).has_value(); }

    MilestoneClaims& claims = System<MilestoneClaims>();
};

// Each milestone is claimed twice and the totals are compared after both, so that a second payment
// would show as well as a missing one.
TEST_F(Claims, GiveWhatTheMilestoneBringsOnce) {
    GarageMemory& memory = player.Part<GarageMemory>();
    StartWith(19100, 340);
    struct Case {
        const char* id;
        int32_t cash = 0;
        int32_t credits = 0;
        int32_t jokers = 0;
        int32_t drawn = 0;
    };
    // The list of jokers can still be empty before the first one is given.
    const auto jokers = [&] { return memory.JokersPerCarCategory.empty() ? 0 : memory.JokersPerCarCategory[0]; };
    for (const Case& milestone : std::vector<Case>{{.id = "Level 15", .cash = 25000},
                                                   {.id = "Level 13", .drawn = 1},
                                                   {.id = "L1D4_step1", .cash = 3000},
                                                   {.id = "L1D3_step2", .jokers = 1},
                                                   {.id = "L1D2_step2", .credits = 30}}) {
        // What is expected is worked out before the claim, from what the player has by then: the
        // earlier milestones of the table have paid already.
        const int32_t cash = user.GetCurrency(Currency::Type::Cash) + milestone.cash;
        const int32_t credits = user.GetCurrency(Currency::Type::Credits) + milestone.credits;
        const int32_t jokersThen = jokers() + milestone.jokers;
        const int32_t drawnThen = CopiesDrawn() + milestone.drawn;
        EXPECT_TRUE(Claim(milestone.id)) << milestone.id;
        EXPECT_FALSE(Claim(milestone.id)) << milestone.id;
        EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), cash) << milestone.id;
        EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), credits) << milestone.id;
        EXPECT_EQ(jokers(), jokersThen) << milestone.id;
        EXPECT_EQ(CopiesDrawn(), drawnThen) << milestone.id;
        EXPECT_THAT(backend->document.Part<CareerMemory>().ReachedMilestones, Contains(milestone.id));
    }
    EXPECT_EQ(System<PackQueue>().Take().textureName, "SILVER");
    EXPECT_THAT(System<PackQueue>().Take().itemIds, testing::ElementsAre(100));
    EXPECT_FALSE(claims.CanClaim("Level 16")) << "not reached";
    // Find has no milestone for this id, so IsWaiting is false.
    EXPECT_FALSE(claims.CanClaim("Level 99"));
}

TEST_F(Claims, WaitForTheirCardsOrGiveNothing) {
    StartWith(0, 90);
    // What the arrival has asked for is answered.
    world.AdvanceFor(0.1);
    backend->delay = 1;
    // The first draw fails. The milestone must stay unrecorded, or the player would lose its
    // cards.
    backend->failures = 1;
    EXPECT_FALSE(Claim("L1D4_step2"));
    EXPECT_TRUE(claims.CanClaim("L1D4_step2"));
    EXPECT_THAT(player.Part<CareerMemory>().ReachedMilestones, Not(Contains("L1D4_step2")));

    // Both start before any time passes. The second finds the first under way and ends with false,
    // so one card is drawn and not two.
    const Task<bool> first = claims.Claim("L1D4_step2");
    const Task<bool> second = claims.Claim("L1D4_step2");
    EXPECT_FALSE(claims.CanClaim("L1D4_step1")) << "one at a time";
    world.AdvanceFor(4);
    EXPECT_TRUE(first.Result());
    EXPECT_FALSE(second.Result());
    EXPECT_EQ(CopiesDrawn(), 1);
    EXPECT_TRUE(claims.CanClaim("L1D4_step1"));
}

TEST_F(Claims, TakeAllReachedDivisionsButNoSteps) {
    CareerMemory& memory = player.Part<CareerMemory>();
    StartWith(0, 0);
    // Raised after the load, so that many divisions are waiting at once. The last of them, L2D5,
    // is the one left to celebrate.
    user.SetLeaguePoints(600);
    claims.ClaimDivisions().Result();
    EXPECT_EQ(claims.DivisionToCelebrate(), "L2D5");
    for (const char* id : {"Starter", "L1D4", "L1D1", "L2D5"}) EXPECT_THAT(memory.ReachedMilestones, Contains(id));
    EXPECT_THAT(memory.ReachedMilestones, Not(Contains("L2D5_step1")));

    claims.EndCelebration();
    // Nothing is waiting any more, so no division is set anew after EndCelebration has cleared it.
    claims.ClaimDivisions().Result();
    EXPECT_EQ(claims.DivisionToCelebrate(), "") << "each only once";
}

TEST_F(Claims, PayForTheDivisionsThatThePlayerHadPassedBeforeALoad) {
    CareerMemory& memory = player.Part<CareerMemory>();
    StartWith(0, 125);
    auto& divisions = System<LeagueMilestones>().GetMilestones();
    const auto first = std::ranges::find(divisions, "L1D4", &NewMilestoneContent::id);
    // Changed in the loaded list, which the claim reads its rewards from.
    first->consumable.softCurrency = 700;
    const int32_t cash = user.GetCurrency(Currency::Type::Cash);
    claims.ClaimPassedDivisions().Result();
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), cash + 700);
    EXPECT_THAT(memory.ReachedMilestones, Contains("L1D4"));
    EXPECT_THAT(memory.ReachedMilestones, Not(Contains("L1D3"))) << "it is only reached";
    // L1D3 lies at 125: with 125 points the limit was 124, now it is 125 and takes it in.
    user.SetLeaguePoints(126);
    claims.ClaimPassedDivisions().Result();
    EXPECT_THAT(memory.ReachedMilestones, Contains("L1D3"));
    EXPECT_EQ(memory.LastMilestoneDate, DateTime{}) << "nobody is told of what the first race brings";
    // With a ranked race run and at least 31 points, passed divisions are celebrated. 251 points
    // set the limit to 250, which takes in L1D2.
    player.Part<RaceMemory>().TotalRankedRaces = 1;
    user.SetLeaguePoints(251);
    claims.ClaimPassedDivisions().Result();
    EXPECT_EQ(claims.DivisionToCelebrate(), "L1D2");
    EXPECT_GT(memory.LastMilestoneDate, DateTime{}) << "its offer begins";
}

TEST_F(Claims, OrderBuildingsAndLeadTheTutorialOnInAnyOrder) {
    using enum TutorialState;
    // When Level 3 comes first, the tutorial stays at HQ_ON_LEVEL_2 until Level 2 is claimed too.
    // When Level 2 comes first, it has moved on by the time Level 3 is claimed, and that claim
    // doesn't move it again.
    for (const auto& [first, second] : {std::pair("Level 3", "Level 2"), std::pair("Level 2", "Level 3")}) {
        StartWith(300, 0);
        player.SetTutorialStep(DONE);
        System<LevelTutorial>().LeadToLevels();
        EXPECT_EQ(user.TutoState, HQ_ON_LEVEL_2);
        EXPECT_TRUE(Claim(first));
        EXPECT_TRUE(Claim(second));
        EXPECT_TRUE(IsBuilding(BuildingType::DRIVER) && IsBuilding(BuildingType::MARKETING));
        EXPECT_EQ(user.TutoState, HQ_FINISH_DRIVER_CONSTRUCTION) << first;
        player.SetTutorialStep(DONE_DRIVER);
        // No claim is made here: BeginFrame alone leads on from DONE_DRIVER, because Level 3 is
        // claimed.
        world.AdvanceFor(1);
        EXPECT_EQ(user.TutoState, HQ_FINISH_MARKETING) << "its level is claimed already";
        // The next round loads from the same backend, so the claims and constructions of this one
        // have to go.
        backend->document.Part<CareerMemory>().ReachedMilestones = {"Level 1"};
        backend->timedEvents = {};
    }
}

TEST_F(Claims, OrderAgainWhatGotLost) {
    // Level 2 counts as claimed, but no construction is stored for it. 300 XP reach Level 3 as
    // well, which stays unclaimed and so orders nothing.
    backend->document.Part<CareerMemory>().ReachedMilestones = {"Level 1", "Level 2"};
    StartWith(300, 0);
    EXPECT_FALSE(IsBuilding(BuildingType::DRIVER));
    claims.OrderMissingBuildings();
    EXPECT_TRUE(IsBuilding(BuildingType::DRIVER));
    EXPECT_FALSE(IsBuilding(BuildingType::MARKETING)) << "not claimed yet";
}

} // namespace
} // namespace torvane
