/*
 * Checks the draw of the wheel's prizes, both through WheelRewardManager itself and through
 * PrizeWheel, in the fixture's world with its own clock and chance. Get runs a draw to its end by
 * advancing that world, and Publish swaps the pools from which later draws are made. A manager
 * keeps what it has drawn, so tests call ForgetConfig before they draw again. The last test needs
 * no draw: it checks how a gift's record is read as a reward.
 */
#include "backend/client/ContentDocuments.h"
#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"
#include "events/rules/DailyPrizes.h"
#include "events/rules/PrizeWheel.h"
#include "player/PlayerFixture.h"

namespace torvane {
namespace {

using std::chrono::hours;
using testing::ElementsAre;
using testing::SizeIs;

class WheelPrizes : public PlayerTest {
protected:
    WheelPrizes() { Start(); }

    // The draw is a task, so the world is advanced before its result is read. A draw that fails
    // surfaces here as an exception.
    WheelConfigData Get(bool free, int32_t league = 0) {
        const Task<WheelConfigData> task = prizes.GetConfig(free, league, world.random);
        world.AdvanceFor(1);
        return task.Result();
    }
    // `wheel` is JSON that becomes a string inside a document, which is itself written out as
    // text; Write does the escaping that this nesting needs.
    void Publish(const std::string& wheel) {
        const std::string path = "OfflineContents/metadata.cloudCodeConstants";
        const JsonValue document = JsonValue::Object{{"Name", "WheelRewards"}, {"data", wheel}};
        System<Resources>().Put(path, std::make_shared<const TextResource>(
                                          path, JsonValue(JsonValue::Object{{"WheelRewards", document}}).Write()));
        backend->documents = {};
    }

    WheelRewardManager prizes;
};

// Five leagues, ten draws and two kinds of spin make 100 draws, since a bad entry in a pool shows
// only when chance picks it.
TEST_F(WheelPrizes, AreSixThatCanAllBeGiven) {
    for (int32_t league = 0; league < 5; ++league) {
        for (int draw = 0; draw < 10; ++draw) {
            for (const bool free : {true, false}) {
                prizes.ForgetConfig();
                const WheelConfigData config = Get(free, league);
                ASSERT_THAT(config.Entries, SizeIs(6));
                for (const WheelEntryData& entry : config.Entries) {
                    EXPECT_TRUE(RewardOf(entry.Reward)) << ToJson(entry).Write();
                    // An id such as RANDOMEPIC stands for a choice by chance, and must have become
                    // a particular prize before it lies on the wheel.
                    EXPECT_THAT(entry.Reward.BoosterId, testing::Not(testing::StartsWith("RANDOM")));
                }
            }
        }
    }
}

TEST_F(WheelPrizes, StayForTheDay) {
    const auto text = [this](bool free) { return ToJson(Get(free).Entries).Write(); };
    const std::string first = text(true);
    EXPECT_EQ(text(true), first);
    EXPECT_NE(text(false), first);
    const std::string next = text(true);
    EXPECT_NE(next, first) << "one kind at a time is kept";
    // A whole day on, the date differs whatever the hour was, so the kept prizes have run out.
    world.clock.SetUtcNow(world.clock.UtcNow() + hours{24});
    System<GameClock>().Start();
    EXPECT_NE(text(true), next);
}

TEST_F(WheelPrizes, FollowFromTheirChance) {
    const auto draw = [this](int32_t seed) {
        prizes.ForgetConfig();
        // Get hands this generator to the draw, so the seed alone decides the outcome: seed 1
        // gives the same six again, even after a draw with seed 2.
        world.random = Random(seed);
        return ToJson(Get(true).Entries).Write();
    };
    const std::string drawn = draw(1);
    EXPECT_NE(draw(2), drawn);
    EXPECT_EQ(draw(1), drawn);
}

// Two of the six slots are rare, which leaves 6 - 2 = 4 for the common pool. Just four of its
// seven entries are in CASH, and those are to be the ones taken: 1 + 2 + 3 + 4 = 10.
TEST_F(WheelPrizes, ComeFromTheirPools) {
    Publish(R"({"rareRewardSlots": 2,
        "FreeRewards": [[{"CurrencyId": "CASH", "Amount": 1}, {"CurrencyId": "CASH", "Amount": 2},
                         {"CurrencyId": "CASH", "Amount": 3}, {"CurrencyId": "CASH", "Amount": 4},
                         {"FreeLaps": 7}, {"CurrencyId": "LAPS", "Amount": 7}, {"CardId": 7}]],
        "FreeRareRewards": [[{"LiveryId": 101404}, {"JokerId": 102, "Amount": 2}, {"DiscountId": "Credits"}]],
        "PaidRewards": [[]], "PaidRareRewards": [[{"BoosterId": "RANDOMEPIC"}]]})");
    int32_t cash = 0;
    for (const WheelEntryData& entry : Get(true).Entries)
        cash += entry.Reward.CurrencyId == "CASH" ? entry.Reward.Amount : 0;
    EXPECT_EQ(cash, 10) << "each once, beside two rare ones, and none that nobody knows";
    // The paid pools hold a single entry between them, too few for six slots, so the draw fails
    // instead of giving a shorter wheel.
    EXPECT_THROW(Get(false), std::exception);
    // A setting that isn't whole JSON must not stop the draw.
    System<Settings>().SetString("WheelConfig", "{");
    EXPECT_THAT(Get(true).Entries, SizeIs(6));
}

TEST_F(WheelPrizes, SuitTheSpinAndThePlayersLeague) {
    // Five leagues of six equal prizes, with the amount rising by one for each league: pool(10)
    // gives 10 in the lowest and 14 in the highest. An amount thus tells both its pool and its
    // league.
    const auto pool = [](int32_t amount) {
        WheelReward::Table leagues;
        while (leagues.size() < 5) {
            leagues.emplace_back(WheelRewardManager::kSlots, CalendarReward{.CurrencyId = "CASH", .Amount = amount++});
        }
        return leagues;
    };
    Publish(ToJson(WheelReward{3, pool(10), pool(20), pool(30), pool(40)}).Write());
    struct Case {
        int32_t points;
        bool isGolden;
        int32_t common;
        int32_t rare;
    };
    // 5000 points stand for the highest of the five leagues, hence 10 + 4 = 14 and 20 + 4 = 24;
    // without points it is the lowest.
    for (const Case& spin :
         {Case{0, false, 10, 20}, Case{0, true, 30, 40}, Case{5000, false, 14, 24}, Case{5000, true, 34, 44}}) {
        user.SetLeaguePoints(spin.points);
        // This decides the kind of spin that PrizeWheel asks for: the amounts come from the pools
        // at 10 and 20 without it, and from those at 30 and 40 with it.
        player.Part<GiftMemory>().HasCollectedCalendarReward = spin.isGolden;
        prizes.ForgetConfig();
        const Task<WheelConfigData> task = System<PrizeWheel>().GetOrLoadConfig();
        world.AdvanceFor(1);
        // Sorted, so the common prizes come before the rare ones wherever they lie around the
        // wheel.
        std::multiset<int32_t> amounts;
        for (const WheelEntryData& entry : task.Result().Entries) amounts.insert(entry.Reward.Amount);
        EXPECT_THAT(amounts, ElementsAre(spin.common, spin.common, spin.common, spin.rare, spin.rare, spin.rare));
    }
}

// The field that is filled tells the kind. A blueprint becomes a card with an amount, and the
// joker with id 102 comes out as number 2.
TEST_F(WheelPrizes, AreOfEveryKind) {
    for (const auto& [gift, reward] : std::vector<std::pair<CalendarReward, Reward>>{
             {{.BoosterId = "GOLD"}, Reward::Booster("GOLD")},
             {{.BoosterId = "GOLD", .Amount = 2}, Reward::Booster("GOLD", 2)},
             {{.CurrencyId = "Cash", .Amount = 7}, Reward::Money(Currency::Cash(7))},
             {{.LiveryId = 101404}, Reward::Livery(101404)},
             {{.CardId = 4003}, Reward::Card(4003)},
             {{.Amount = 3, .BlueprintId = 1014}, Reward::Card(1014, 3)},
             {{.Amount = 2, .JokerId = 102}, Reward::Joker(2, 2)},
             {{.DiscountId = "Cash", .DiscountValue = 20}, Reward::Discount("Cash", 20)}}) {
        EXPECT_EQ(RewardOf(gift), reward) << ToJson(gift).Write();
    }
}

} // namespace
} // namespace torvane
