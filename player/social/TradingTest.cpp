/*
 * Plays trades between friends, wishes and sales against a backend with prepared answers and a
 * clock that the tests move by hand. The fixture arrives with one friend who offers the first car
 * and wishes for the second, and with one token to spend. Requests finish only when the world
 * advances, so a test can change the date, the record or the wish while an answer is on its way.
 * Cards, tokens and credits are then compared with what they were before.
 */
#include "core/time/GameClock.h"
#include "player/PlayerFixture.h"
#include "player/money/MoneyMemory.h"
#include "player/social/BlueprintSales.h"
#include "player/social/SpareBlueprints.h"
#include "player/social/TradeMemory.h"
#include "player/social/TradeWish.h"
#include "player/social/TradingService.h"

namespace torvane {
namespace {

using testing::ElementsAre;

// The id goes into both halves, the sales history and the offered items, as they would come for
// one friend.
UserTradeInfos Seller(const char* id, OrderedMap<std::string, int32_t> items,
                      std::vector<TransactionInfos> sales = {}) {
    return {{id, std::move(sales)}, {.PlayerId = id, .TradedItems = std::move(items)}};
}
// A sale of the second car to buyer 9. It has no date of its own; tests for which that matters set
// one.
TransactionInfos Sale(int32_t amount, DateTime claimed) {
    return {.BuyerId = "9", .TradedItems = {{"1014", amount}}, .DateClaimed = {{"1014", claimed}}};
}

// As a claim date this means that the sale is still unclaimed.
const DateTime kNever = *ParseDate("0001-01-01");

// Goes through FindBestOffers alone, without a backend: the larger count wins, the first friend
// wins a tie, and unclaimed sales are taken off while claimed ones aren't.
TEST(Trading, ShowsTheFriendWhoOffersMost) {
    const auto best = [](std::vector<UserTradeInfos> friends) {
        std::vector<std::pair<std::string, int32_t>> offers;
        for (const BlueprintTradingInfos& offer : TradingService::FindBestOffers(friends)) {
            offers.emplace_back(offer.m_playerID, offer.m_numberOfBP);
        }
        return offers;
    };
    EXPECT_THAT(best({Seller("1", {{"1014", 3}}), Seller("2", {{"1014", 5}})}), ElementsAre(std::pair("2", 5)));
    EXPECT_THAT(best({Seller("1", {{"1014", 4}}), Seller("2", {{"1014", 4}})}), ElementsAre(std::pair("1", 4)));
    EXPECT_TRUE(best({Seller("1", {{"1014", 2}}, {Sale(2, kNever)})}).empty()) << "all of them are sold";
    // The same sale as before, but claimed, so the surplus of 2 no longer contains it.
    EXPECT_THAT(best({Seller("1", {{"1014", 2}}, {Sale(2, *ParseDate("2027-01-01"))})}),
                ElementsAre(std::pair("1", 2)));
    EXPECT_THAT(best({Seller("1", {{"1016", 1}, {"1014", 2}})}), ElementsAre(std::pair("1", 1), std::pair("1", 2)))
        << "in his order";
}

// A player whose level allows trades. The first car lacks blueprints, of the second he has two too many.
class Trades : public PlayerTest {
protected:
    static constexpr int32_t kMissing = 1005;
    static constexpr int32_t kSpare = 1014;
    static constexpr int32_t kDriver = 4003;

    Trades() {
        // Enough for the level at which trades unlock; without it the fixture would get no offers.
        backend->player.XP = 1000000;
        backend->inventory.Data.push_back({.Id = kMissing, .Level = 1, .Count = 1});
        UserTradeInfos other = Seller("1", {{std::to_string(kMissing), 3}});
        // The friend wishes for the car of which the player has two too many, so MeetWish can
        // succeed from the start.
        other.TradeStore = {.status = TradeStoreStatus::ForSale, .cardId = kSpare};
        backend->answers = {{"GetFriendsData", R"([{"PlayerID": "1"}])"},
                            {"GetInvites", "{}"},
                            {"GetFriendsUserTradeITems", ToJson(std::vector{other}).Write()},
                            {"BuyTradedItem", "true"},
                            {"MeetTradeWish", "true"},
                            {"ClaimTradedItemRewards", "true"},
                            {"FindSmallPlayerData", R"({"Name": "Comet"})"}};
        Start();
        Arrive();
        const auto spare = player.Inventory.GetItemById(kSpare);
        // Set from the card's own threshold, so the tests don't depend on how many blueprints the
        // car needs.
        spare->SetCount(spare->CardThreshold + 2);
        (void)RunTask([this] { return trading.GetTradableInfosAsync(); });
        world.AdvanceFor(2);
        // One token pays for just one wish or one trade, so a second payment would show.
        user.SetCurrency(Currency::Tradetokens(1));
        // The next one comes in an hour.
        player.Part<MoneyMemory>().LastToken = world.clock.UtcNow();
    }
    int32_t CountOf(int32_t car) const { return player.Inventory.GetItemById(car)->Count(); }
    int32_t Tokens() const { return user.GetCurrency(Currency::Type::Tradetoken); }
    // Lets the answer arrive before it is read. No and None both come out as false here; tests
    // that must tell them apart look at the result itself.
    bool Ask(Task<TradeAnswer> task) {
        world.AdvanceFor(5);
        return task.Result() == TradeAnswer::Yes;
    }
    // Days count from the start of the test and not from the present date, so a smaller number
    // sets the clock back.
    void SetDay(int day) {
        world.clock.SetUtcNow(today + std::chrono::days{day});
        System<GameClock>().Start();
    }

    TradingService& trading = System<TradingService>();
    const DateTime today = world.clock.UtcNow();
};

TEST_F(Trades, AFriendGivesOneBlueprintADay) {
    ASSERT_TRUE(trading.CanTake(kMissing));
    EXPECT_FALSE(trading.CanTake(kSpare)) << "nobody offers it";
    EXPECT_FALSE(trading.IsCollected(kDriver)) << "whatever friends offer, cars alone have blueprints";
    // Two taps at once.
    const Task<TradeAnswer> first = trading.TakeBlueprint("1", kMissing);
    // Started before the first is answered, so both find the day's trade free. Only the date that
    // the first one adds turns the second into a No.
    const Task<TradeAnswer> second = trading.TakeBlueprint("1", kMissing);
    world.AdvanceFor(2);
    EXPECT_EQ(std::pair(first.Result(), second.Result()), std::pair(TradeAnswer::Yes, TradeAnswer::No));
    EXPECT_EQ(CountOf(kMissing), 2);
    EXPECT_FALSE(trading.CanTake(kMissing));
    // The clock goes forward and back.
    int taken = 0;
    // Day 0 was used above. Days 1 and 2 are new and bring a card each; 1, 0 and 2 come again and
    // bring none. That makes 2 taken, and the count goes from 2 to 4.
    for (const int day : {1, 2, 1, 0, 2}) {
        SetDay(day);
        taken += Ask(trading.TakeBlueprint("1", kMissing));
    }
    EXPECT_EQ(taken, 2);
    EXPECT_EQ(CountOf(kMissing), 4);
    // The clock stands on day 2, so that date is free again, which the refusal below needs in
    // order to show that it leaves it free.
    trading.ResetDailyTrade();
    EXPECT_TRUE(trading.IsDailyTradeAvailable());

    backend->answers["BuyTradedItem"] = "false";
    EXPECT_FALSE(Ask(trading.TakeBlueprint("1", kMissing)));
    EXPECT_TRUE(trading.IsDailyTradeAvailable()) << "the friend had none any more";
}

TEST_F(Trades, AnAnswerBehindMidnightLeavesTheNewDaysTrade) {
    // The delay leaves room to move the date while the answer is under way.
    backend->delay = 3;
    const Task<TradeAnswer> trade = trading.TakeBlueprint("1", kMissing);
    world.AdvanceFor(1);
    SetDay(1);
    world.AdvanceFor(5);
    EXPECT_EQ(trade.Result(), TradeAnswer::Yes);
    // The trade was booked on the date of the question, so the new one is still free.
    EXPECT_TRUE(trading.IsDailyTradeAvailable());
}

TEST_F(Trades, OffersThatComeBehindMidnightAreYesterdays) {
    backend->delay = 3;
    Forget(trading.GetTradableInfosAsync(true));
    world.AdvanceFor(1);
    SetDay(1);
    world.AdvanceFor(5);
    // The answer has arrived, but it carries the date on which it was asked for.
    EXPECT_FALSE(trading.FindOffer(kMissing));
    // Taking works without a known offer, as the friend decides. It also asks for the market
    // again, which is where the offer below comes from.
    EXPECT_TRUE(Ask(trading.TakeBlueprint("1", kMissing)));
    world.AdvanceFor(5);
    EXPECT_TRUE(trading.FindOffer(kMissing)) << "asked for today";
}

TEST_F(Trades, AWishCostsItsPriceOnce) {
    TradeMemory& memory = player.Part<TradeMemory>();
    TradeWish& wish = System<TradeWish>();
    const Item& car = *player.Inventory.GetItemById(kMissing);
    const auto other = System<DatabaseService>().GetItemFromDB(1016);
    ASSERT_TRUE(wish.CanTradeBlueprint());
    EXPECT_FALSE(wish.Make(*player.Inventory.GetItemById(kSpare))) << "he has them all";
    // Many rounds, so that even one token gained or lost in an exchange would show. Both cars cost
    // the same here, so replacing one with the other is free.
    for (int i = 0; i < 100; ++i) {
        EXPECT_TRUE(wish.Make(car));
        EXPECT_TRUE(wish.Make(*other));
        EXPECT_EQ(Tokens(), 0);
        // The price changes while the wish stands. TakeBack must return the 1 that was paid,
        // whether the price is now 0 or 99.
        trading.Prices = {i};
        wish.TakeBack();
        // The second call finds no wish and must not pay again.
        wish.TakeBack();
        EXPECT_EQ(Tokens(), 1);
        trading.Prices = {1};
    }
    EXPECT_TRUE(wish.Make(car));
    // Nobody has answered yet, so there is nothing to collect and the wish stays.
    EXPECT_FALSE(wish.Collect());
    // Plays the friend's answer by hand: he has given the wished blueprint and wants one of the
    // second car for it.
    memory.TradeStore.status = TradeStoreStatus::Sold;
    memory.TradeStore.buyerCardId = kSpare;
    EXPECT_EQ(SpareBlueprints::Count(kSpare), 1) << "one of two is promised";
    const int32_t spare = CountOf(kSpare);
    EXPECT_TRUE(wish.Collect());
    EXPECT_FALSE(wish.Collect());
    // The first car goes from 1 to 2 and the second loses the promised one. The token stays spent.
    EXPECT_EQ(std::pair(CountOf(kMissing), CountOf(kSpare)), std::pair(2, spare - 1));
    EXPECT_EQ(Tokens(), 0);
    // The emptied wish has to reach the backend's document too, or it could be collected again
    // after the next start.
    world.AdvanceFor(2);
    EXPECT_EQ(backend->document.Part<TradeMemory>().TradeStore.status, TradeStoreStatus::Empty);
}

TEST_F(Trades, NobodyPaysForAWishThatNoFriendSees) {
    backend->answers["GetFriendsData"] = "[]";
    // The fixture has already loaded a friend, so the empty list must be fetched before it counts.
    Forget(System<FriendsService>().UpdateFriends());
    world.AdvanceFor(1);
    const Item& car = *player.Inventory.GetItemById(kMissing);
    EXPECT_FALSE(System<TradeWish>().MayWishFor(car));
    EXPECT_FALSE(System<TradeWish>().Make(car));
    EXPECT_EQ(Tokens(), 1);
}

// Nobody asks for a cheap car and changes that to a dear one.
TEST_F(Trades, ADearerCarInPlaceOfTheWishedOneCostsTheDifference) {
    TradeWish& wish = System<TradeWish>();
    const Item& cheap = *player.Inventory.GetItemById(kMissing);
    const auto dear = System<DatabaseService>().GetItemFromDB(1003);
    // The cheap car costs 1 and the dear one 3.
    trading.Prices = {1, 3};
    ASSERT_TRUE(wish.Make(cheap));
    // The difference is 2, and the only token went into the first wish. A refusal must leave that
    // wish as it was.
    EXPECT_FALSE(wish.Make(*dear));
    EXPECT_EQ(player.Part<TradeMemory>().TradeStore.cardId, kMissing);
    user.SetCurrency(Currency::Tradetokens(2));
    EXPECT_TRUE(wish.Make(*dear));
    EXPECT_EQ(Tokens(), 0);
    // Going back to the cheap car returns 2 at once, and TakeBack returns the last 1, which makes
    // the 3 that were paid in all.
    EXPECT_TRUE(wish.Make(cheap));
    EXPECT_EQ(Tokens(), 2);
    wish.TakeBack();
    EXPECT_EQ(Tokens(), 3);
}

TEST_F(Trades, AFriendsWishIsMetWithASpare) {
    ASSERT_EQ(trading.GetOneFriendWithBlueprint(kSpare).Id, "1");
    const int32_t spare = CountOf(kSpare);
    // The friend refuses first: neither cards nor the token may change, although the player could
    // have paid.
    backend->answers["MeetTradeWish"] = "false";
    EXPECT_FALSE(Ask(trading.MeetWish("1", kMissing)));
    EXPECT_EQ(std::tuple(CountOf(kMissing), CountOf(kSpare), Tokens()), std::tuple(1, spare, 1));
    backend->answers["MeetTradeWish"] = "true";
    EXPECT_TRUE(Ask(trading.MeetWish("1", kMissing)));
    EXPECT_EQ(std::tuple(CountOf(kMissing), CountOf(kSpare), Tokens()), std::tuple(2, spare - 1, 0));
    // A spare is still there, so it is the price alone that stops this one.
    EXPECT_FALSE(Ask(trading.MeetWish("1", kMissing))) << "there are no tokens left";
}

// Only what can be given away is spare: the rest would be paid for and kept.
TEST_F(Trades, DriversAndSeasonCarsAreNoSpares) {
    constexpr int32_t kSeasonCar = 1035;
    for (const int32_t card : {kDriver, kSeasonCar}) {
        // First makes sure that the cards are above their threshold. Otherwise a count of 0 would
        // prove nothing.
        ASSERT_GT(player.GiveCard(card, 100)->Count(), player.Inventory.GetItemById(card)->CardThreshold);
        EXPECT_EQ(SpareBlueprints::Count(card), 0) << card;
    }
}

// A sale is paid by the record, whatever the backend hears of it.
TEST_F(Trades, ASaleIsPaidOnce) {
    BlueprintSales& sales = System<BlueprintSales>();
    TransactionInfos sale = Sale(1, kNever);
    sale.Date = today;
    // The second sale was claimed today, so only the first is waiting.
    const std::string waiting = ToJson(std::vector{sale, Sale(3, today)}).Write();
    backend->answers["GetUserUnclaimedTradedItemRewards"] = waiting;
    const int32_t spare = CountOf(kSpare);
    const int32_t credits = user.GetCurrency(Currency::Type::Credits);
    for (int arrival = 0; arrival < 3; ++arrival) {
        Forget(sales.Load());
        world.AdvanceFor(2);
        // The backend sends the same list each time. After the first arrival the record knows the
        // sale as paid and leaves it out.
        EXPECT_EQ(sales.Waiting().size(), arrival == 0 ? 1u : 0u);
        if (arrival > 0) continue;
        const ClientTransaction found = sales.Waiting().front();
        EXPECT_EQ(found.Name, "Comet");
        EXPECT_TRUE(sales.Collect(found));
        // The same sale, still held by the caller, brings neither a second reward nor a second
        // loss of a card.
        EXPECT_FALSE(sales.Collect(found));
    }
    EXPECT_EQ(CountOf(kSpare), spare - 1);
    EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), credits + BlueprintSales::kReward);
}

// Several friends may buy on one day, and a backend may send no dates: then it alone knows what is paid.
TEST_F(Trades, EachSaleIsPaid) {
    BlueprintSales& sales = System<BlueprintSales>();
    // Marks yesterday as a date whose sales have been paid, as older records do.
    player.Part<TradeMemory>().SaleDays.Add(today - std::chrono::days{1});
    std::vector<TransactionInfos> sold(6, Sale(1, kNever));
    // Of the six, 0 and 1 are from today with different buyers, 2 is from yesterday, 3 and 4 have
    // no date but different buyers, and 5 is claimed. Yesterday's and the claimed one fall away,
    // which leaves 4.
    sold[0].Date = sold[1].Date = today;
    sold[2].Date = today - std::chrono::days{1};
    sold[1].BuyerId = sold[4].BuyerId = "8";
    sold[5].DateClaimed["1014"] = today;
    backend->answers["GetUserUnclaimedTradedItemRewards"] = ToJson(sold).Write();
    Forget(sales.Load());
    world.AdvanceFor(2);
    EXPECT_EQ(sales.Waiting().size(), 4u) << "an earlier version has paid yesterday's";
    const int32_t credits = user.GetCurrency(Currency::Type::Credits);
    while (!sales.Waiting().empty()) EXPECT_TRUE(sales.Collect(sales.Waiting().front()));
    // Each of the four pays its reward, although the fixture has only two spares.
    EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), credits + 4 * BlueprintSales::kReward);
}

// He may come home again just before he collects it, or just after that.
TEST_F(Trades, ASaleIsPaidOnceThoughItWasAskedForAgain) {
    BlueprintSales& sales = System<BlueprintSales>();
    TransactionInfos sale = Sale(1, kNever);
    sale.Date = {};
    backend->answers["GetUserUnclaimedTradedItemRewards"] = ToJson(std::vector{sale}).Write();
    // In the first round the sale is collected while the second question is under way, in the
    // other one before it is asked. In both, the late answer still lists it and must not bring it
    // back.
    for (const bool isCollectedFirst : {false, true}) {
        Forget(sales.Load());
        world.AdvanceFor(2);
        // This holds in the second round too: a sale without a date that was collected earlier is
        // waiting again once a fresh list names it.
        ASSERT_EQ(sales.Waiting().size(), 1u);
        const ClientTransaction found = sales.Waiting().front();
        if (isCollectedFirst) EXPECT_TRUE(sales.Collect(found));
        backend->delay = 10;
        Forget(sales.Load());
        // Back to 0 at once, so only the second list is late.
        backend->delay = 0;
        if (!isCollectedFirst) EXPECT_TRUE(sales.Collect(found));
        world.AdvanceFor(20);
        EXPECT_TRUE(sales.Waiting().empty()) << isCollectedFirst;
    }
}

// Answers that come after a restart belong to nobody.
TEST_F(Trades, BelongToTheRecordForWhichTheyWereAskedFor) {
    backend->delay = 1;
    const int32_t count = CountOf(kMissing);
    const Task<TradeAnswer> trade = trading.TakeBlueprint("1", kMissing);
    // The record goes while the answer is on its way. It must then end as None and not as No, and
    // give no card.
    player.ForgetRecord();
    world.AdvanceFor(5);
    EXPECT_EQ(trade.Result(), TradeAnswer::None);
    EXPECT_EQ(CountOf(kMissing), count);
    // The market was stamped with the old record, so it isn't shown to the new one either.
    EXPECT_FALSE(trading.FindOffer(kMissing));
    EXPECT_TRUE(System<BlueprintSales>().Waiting().empty());
}

} // namespace
} // namespace torvane
