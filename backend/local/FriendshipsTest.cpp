/*
 * Tests friendships and the trade between friends through the client's calls, with the world clock
 * moved by hand. Each test is one long story: later steps rely on the days, friends and spare cars
 * left by earlier ones, so their order can't be changed freely. Where the backend chooses at
 * random, the test reads the choice from an answer and goes on with it.
 */
#include "backend/client/FriendsClient.h"
#include "backend/local/LocalBackendFixture.h"

namespace torvane {
namespace {

using testing::AnyOf;
using testing::ElementsAre;
using testing::SizeIs;

class FriendshipsTest : public LocalBackendTest {};

TEST_F(FriendshipsTest, FriendsAnswerAfterMinutesAndAskOnEveryThirdDay) {
    StoredPlayer player = Load();
    Save(player);
    Ask(FriendsClient::SendInvite("700001"));
    EXPECT_THAT(Ask(FriendsClient::GetInvites()).sent, testing::ElementsAre("700001"));
    EXPECT_THAT(Ask(Records::GetFriendsData()), SizeIs(0));
    // Eleven minutes are more than the longest wait of ten, so the answer is due whatever was
    // drawn.
    DateTime now = world->clock.UtcNow() + std::chrono::minutes{11};
    world->clock.SetUtcNow(now);
    EXPECT_EQ(Ask(Records::GetFriendsData()).at(0).PlayerID, "700001");

    // Requests come only from PreviousOpponents, so he needs opponents before anybody can ask him.
    Ask(Match::GetMatchMakingOpponents(6, false));
    // The countdown starts at 3 and the day of the invitation has made it 2. The first turn makes
    // it 1; the second makes it 0, but requests are blocked; the third makes it -1 and the delayed
    // request arrives.
    for (const auto& [isBlocked, expected] : {std::pair(false, 0U), std::pair(true, 0U), std::pair(false, 1U)}) {
        player = Load();
        player.BlockFriendRequest = isBlocked;
        Save(player);
        now += std::chrono::days{1};
        world->clock.SetUtcNow(now);
        EXPECT_THAT(Ask(FriendsClient::GetInvites()).received, SizeIs(expected));
    }
    const std::string asking = Ask(FriendsClient::GetInvites()).received.at(0);
    Ask(FriendsClient::DeclineInvite(asking));
    // Thirty days are many times the countdown of three, so somebody declined would have had ample
    // chance to come back.
    for (int day = 0; day < 30; ++day) {
        now += std::chrono::days{1};
        world->clock.SetUtcNow(now);
        for (const std::string& other : Ask(FriendsClient::GetInvites()).received) EXPECT_NE(other, asking);
    }
    // Team 700001 was still a friend up to here, so the empty list shows that a reset ends
    // friendships too.
    Ask(Records::ResetPlayerCurrent());
    EXPECT_THAT(Ask(Records::GetFriendsData()), SizeIs(0));
}

// He has spares of two cars and wishes for a third. Whatever he leaves lying, nothing is taken twice.
TEST_F(FriendshipsTest, FriendsTradeWhenADayBegins) {
    StoredPlayer player = Load();
    player.TradeStore = {.status = TradeStoreStatus::ForSale, .cardId = 1005};
    player.LpPerCategory = {100, 0, 0, 0, 0};
    Save(player);
    const auto keep = [&](OrderedMap<std::string, int32_t> spares) {
        Ask(Records::ReplaceOrInsertUserTradeItemsFromJsonCurrent(
            ToJson(UserTradeItems{.TradedItems = std::move(spares)}).Write()));
    };
    keep({{"1014", 4}, {"1016", 2}});
    // Reading the player after the clock has moved is part of the step: the trade store returned
    // is the one this load finds on the new day.
    const auto sleep = [&](int days = 1) {
        world->clock.SetUtcNow(world->clock.UtcNow() + std::chrono::days{days});
        return Load().TradeStore;
    };
    const auto sales = [&] { return Ask(Records::GetUserUnclaimedTradedItemRewards()); };
    EXPECT_EQ(sleep().status, TradeStoreStatus::ForSale) << "without a friend it waits on";
    EXPECT_THAT(sales(), SizeIs(0));
    Ask(FriendsClient::SendInvite("700001"));
    // Team 700001 has had a whole day to answer by the next check, so a missing friend can no
    // longer be the reason that nothing is sold.
    keep({{"1005", 3}, {"1035", 9}});
    EXPECT_EQ(sleep().status, TradeStoreStatus::ForSale) << "neither for itself nor for a season's car";
    EXPECT_THAT(sales(), SizeIs(0));
    keep({{"1014", 4}, {"1016", 2}});

    const TradeStore answered = sleep();
    EXPECT_EQ(std::tuple(answered.status, answered.cardId, answered.buyerId),
              std::tuple(TradeStoreStatus::Sold, 1005, "700001"));
    EXPECT_THAT(answered.buyerCardId, AnyOf(1014, 1016));
    ASSERT_THAT(sales(), SizeIs(1));
    const TransactionInfos sale = sales().front();
    // Which of the two cars was taken is open, so the claim below uses the one named in the sale.
    const std::string sold = sale.TradedItems.begin()->first;
    EXPECT_TRUE(sale.IsUnclaimed(sold));
    // Another day passes with the first sale unclaimed; the unchanged date shows that no newer
    // sale has taken its place.
    sleep();
    EXPECT_EQ(sales().front().Date, sale.Date) << "none while one waits";
    // The same claim is sent twice: the first succeeds, the second finds nothing left to claim.
    EXPECT_TRUE(Ask(Records::ClaimTradedItemRewards("700001", sold)));
    EXPECT_FALSE(Ask(Records::ClaimTradedItemRewards("700001", sold)));
    // The clock goes back to a day that has had its trade, which mustn't bring a second one.
    sleep(-1);
    EXPECT_THAT(sales(), SizeIs(0)) << "that date has counted";
    keep({{"1014", 3}, {"1016", 1}});
    sleep(2);
    EXPECT_THAT(sales(), SizeIs(0)) << "one is promised, and the last three stay his";

    const auto offers = Ask(Records::GetFriendsUserTradeITems("")).at(0);
    // Both names refer into offers, a copy from before the purchases, so count stays what was on
    // offer then.
    const auto& [car, count] = *offers.UserTradeItems.TradedItems.begin();
    EXPECT_THAT(offers.UserTradeItems.TradedItems, SizeIs(2));
    EXPECT_EQ(offers.TradeStore.status, TradeStoreStatus::ForSale);
    EXPECT_THAT(offers.TradeStore.cardId, AnyOf(1014, 1016));
    player = Load();
    player.LpPerCategory = {100, 100, 100, 0, 0};
    Save(player);
    // Running from 0 to count makes one purchase more than was on offer, and all of them are to
    // succeed.
    for (int i = 0; i <= count; ++i)
        EXPECT_TRUE(Ask(Records::BuyTradedItem("700001", car))) << "as long as none has reached him";
    player.TradeDays.Add(world->clock.UtcNow());
    Save(player);
    // With a count of 3 this expects true, true, false. The history below must then show 3, so one
    // of the purchases from the loop above counts along with these two.
    for (int i = 1; i <= count; ++i)
        EXPECT_EQ(Ask(Records::BuyTradedItem("700001", car)), i < count) << "whatever he reaches today";
    EXPECT_FALSE(Ask(Records::BuyTradedItem("700002", car))) << "no friend";
    const auto given = Ask(Records::GetFriendsUserTradeITems("")).at(0).UserTradeHistory.Transactions;
    EXPECT_THAT(given.at(0).TradedItems, ElementsAre(std::pair(car, count)));
    const std::string wished = std::to_string(offers.TradeStore.cardId);
    // The same wish is met twice; only the first attempt may be accepted.
    for (const bool agrees : {true, false}) EXPECT_EQ(Ask(Records::MeetTradeWish("700001", wished, car)), agrees);

    world->clock.SetUtcNow(world->clock.UtcNow() + std::chrono::days{1});
    const auto spares = [&] { return Ask(Records::GetFriendsUserTradeITems("")).at(0).UserTradeItems.TradedItems; };
    // Read on the new day with the old league points. Raising them afterwards mustn't change what
    // the friend offers on that day.
    const auto before = spares();
    player.LpPerCategory = {100, 100, 100, 100, 100};
    Save(player);
    EXPECT_EQ(spares(), before) << "also when he has played past midnight";
}

} // namespace
} // namespace torvane
