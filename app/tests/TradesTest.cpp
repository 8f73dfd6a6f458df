/*
 * Plays the trade in car blueprints between the player and his friends through the screens
 * themselves: controls are pressed, the world's clock is moved on, and the outcome is read from
 * his inventory, purse and memory. The first fixture covers the daily present, taken from the
 * trades page or at the podium. The second lets days pass and the game begin anew, so that wishes,
 * sales and presents can be checked for being kept, paid once and never doubled. Its tests mostly
 * take a snapshot of what he owns, act, and compare a fresh snapshot with it.
 */
#include "app/preview/SampleFriends.h"
#include "app/tests/HomeFixture.h"
#include "backend/local/LocalBackend.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/GarageRequests.h"
#include "garage/screens/GaragePodium.h"
#include "garage/screens/trading/BlueprintTradingController.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LevelMilestones.h"
#include "player/progress/LevelUpService.h"
#include "player/social/BlueprintSales.h"
#include "player/social/TradeMemory.h"
#include "player/social/TradeWish.h"
#include "player/social/TradingService.h"
#include "shop/rules/ShopCatalogue.h"
#include "social/screens/FriendWish.h"
#include "social/screens/TradeStorePanel.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/trade/TradeRevenuePopup.h"

#include <set>

namespace torvane {
namespace {

using Tile = BlueprintTradingController;

// Of what friends offer, the first that he may take.
const Tile* FirstOpen() {
    // An active blueprint is the mark of an offer that can be taken. Closed tiles stay in the
    // world, so finding tiles alone proves nothing, and null means that none is open, not that the
    // page is empty.
    for (const Tile* tile : World::Current().FindAll<Tile>()) {
        if (tile->blueprint->IsActive()) return tile;
    }
    return nullptr;
}

// The player and his friends, by taps.
class TradesTest : public HomeTest {
protected:
    TradesTest() { BeginCollecting(); }

    void OpenTrades() {
        Press("BottomPanel/Workshop");
        Press("ToTrades");
        world.AdvanceFor(1);
    }
    void WaitForOffers() {
        WaitUntil([] { return FirstOpen() != nullptr; }, "an offer that is open");
    }
    // How many blueprints he has of that car now.
    int32_t Take() {
        WaitForOffers();
        const Tile* tile = FirstOpen();
        // The id is copied out before the tap, so nothing after the purchase depends on a tile
        // that may have gone by then.
        const int32_t car = std::stoi(tile->Data().m_itemId);
        Tap(PlaceOf(*tile));
        Press("BuyTradeBlueprintPopup/Confirm");
        WaitUntil([] { return Popup().empty(); }, "the blueprint");
        OpenPacks();
        return Player().Inventory.GetItemById(car)->Count();
    }
    // With the game left open.
    void SleepUntilMidnight() {
        const DateTime now = Now();
        // Rounding up to whole days gives the next midnight. From 15:20 the clock jumps to
        // 23:59:58, and the four seconds that follow carry the running game to about 00:00:02, so
        // the date changes while it plays rather than during the jump.
        world.clock.SetUtcNow(std::chrono::ceil<std::chrono::days>(now) - std::chrono::seconds{2});
        System<GameClock>().Start();
        world.AdvanceFor(4);
    }

    // Bound once, when the fixture is built. That suits tests that stay within one run of the
    // game; the fixture below begins anew and therefore asks for its systems at each use.
    TradingService& trading = System<TradingService>();
};

TEST_F(TradesTest, AFriendGivesOneADay) {
    // The level that opens trades leads there.
    auto& levels = System<LevelMilestones>().GetMilestones();
    // The level is found by what it unlocks and not by its number, so the ladder can be rearranged
    // without touching this test.
    const auto opening = std::ranges::find_if(levels, [](const auto& level) { return level.unlocks.tradingFeature; });
    // A claim is recorded twice, on the milestone and by its id in the career memory. Both have to
    // go before the reward can be collected again.
    opening->isClaimed = false;
    std::erase(Player().Part<CareerMemory>().ReachedMilestones, opening->id);
    Press("LevelUp/Anywhere");
    Press(opening->id + "/Collect");
    Press("BlueprintTradingPopup/Confirm");
    Press("Trading/AddFriends");
    WaitUntil([this] { return world.FindObject("FriendActions") != nullptr; }, "the friends' board");
    MakeFriends(world, 4);
    OpenTrades();
    WaitForOffers();
    const int32_t car = std::stoi(FirstOpen()->Data().m_itemId);
    const int32_t before = Player().Inventory.GetItemById(car)->Count();
    EXPECT_EQ(Take(), before + 1);
    world.AdvanceFor(1);
    EXPECT_EQ(FirstOpen(), nullptr) << "the rest is closed until tomorrow";
    // An empty page would also have no open offer, so this makes sure that the tiles are still
    // shown and merely closed.
    EXPECT_FALSE(world.FindAll<Tile>().empty());
    // The game stays open over midnight. The last blueprint of a car leads to it.
    SleepUntilMidnight();
    WaitForOffers();
    const auto next = Player().Inventory.GetItemById(std::stoi(FirstOpen()->Data().m_itemId));
    // One short of the threshold: if a car needs 10, he now has 9, and the friend's present brings
    // exactly the tenth.
    next->SetCount(next->CardThreshold - 1);
    EXPECT_EQ(Take(), next->CardThreshold);
    // The podium may not exist yet while the screens change, so its presence is tested before it
    // is asked for its car.
    WaitUntil([] { return FindSystem<GaragePodium>() && System<GaragePodium>().Car(); }, "the podium");
    EXPECT_EQ(System<GaragePodium>().Car()->Object().Name(), "Car" + std::to_string(next->Id()));
    Press("Unlock");
}

// The podium still turns to the car when its blueprint comes.
TEST_F(TradesTest, ACarOnThePodiumCountsWhatAFriendGives) {
    MakeFriends(world, 4);
    const auto& offers = trading.KnownOffers();
    // The offer must be one that he may take today and whose blueprint the shop doesn't have. The
    // search runs before any tap, and the offer is last read where the car is looked up, so a
    // later change to the list can't matter.
    const auto offer = std::ranges::find_if(offers, [this](const BlueprintTradingInfos& one) {
        const int32_t car = std::stoi(one.m_itemId);
        return trading.CanTake(car) && !System<ShopCatalogue>().BlueprintIsAvailableInShop(car);
    });
    ASSERT_NE(offer, offers.end());
    const auto car = Player().Inventory.GetItemById(std::stoi(offer->m_itemId));
    const int32_t before = car->Count();
    System<GarageManager>().CarToShow = car->Id();
    Press("BottomPanel/Workshop");
    // One step to the right and one back: the podium has to bring up the chosen car again, with
    // its trade button, after showing another.
    Press("RightButton");
    world.AdvanceFor(1);
    Press("LeftButton");
    Press("Trade");
    Press("BuyTradeBlueprintPopup/Confirm");
    WaitUntil([] { return Popup().empty(); }, "the blueprint");
    EXPECT_EQ(car->Count(), before + 1);
    // The inventory and the label are checked separately, since the right count could still be
    // shown wrongly.
    EXPECT_EQ(The<Label>("RatioValue").text, std::to_string(before + 1));
    EXPECT_EQ(world.FindObject("Trade"), nullptr) << "one a day";
}

// The same player, whom the backend knows: his friends act while he is away.
class TradesOverNight : public HomeTest {
protected:
    // The three sums that a trade can move. The defaulted comparison covers them together, so one
    // check shows that a wish taken back has cost nothing.
    struct Balance {
        int32_t tokens = 0;
        int32_t credits = 0;
        int32_t blueprints = 0;
        bool operator==(const Balance&) const = default;
    };

    TradesOverNight() : HomeTest({.isBeginner = true, .celebrates = false}) {
        System<Settings>().SetInt("HasSeenTradeStore", 0);
        // The points for level 12 are added to what he has, whereas the tokens below are set, so
        // he starts from exactly four whatever the profile held.
        System<LevelUpService>().AddXP(System<LevelUpService>().PlayerLevelToXP(12));
        BeginCollecting();
        Player().User.SetCurrency(Currency::Tradetokens(4));
        MakeFriends(world, 4);
    }
    static TradeStore& Wish() { return Player().Part<TradeMemory>().TradeStore; }
    static Balance Have() {
        const User& user = Player().User;
        Balance sum{user.GetCurrency(Currency::Type::Tradetoken), user.GetCurrency(Currency::Type::Credits)};
        // Blueprints are added up over all cars. A swap that takes one car from 5 to 4 and another
        // from 2 to 3 leaves the sum at 7, while a present raises it and a sale lowers it by one.
        for (const auto& card : Player().Inventory.Items) {
            if (card->ItemType() == InventoryItem::CAR) sum.blueprints += card->Count();
        }
        return sum;
    }
    static bool IsOpen(const char* popup) { return Popup() == popup; }
    // What is still there takes the second tap.
    void PressTwice(const char* control) {
        Press(control);
        // This tap aims at a place and not at a control. If the first one has closed a popup, the
        // second lands on whatever lies behind it.
        Tap(world.input.PointerPosition());
    }
    // Makes a wish or takes it back, wherever the second taps lead him.
    void TurnWish() {
        const TradeStoreStatus before = Wish().status;
        const auto hasTurned = [&] {
            // The nearest step to the goal comes first: confirming an open popup, then the button
            // that leads to it, and last the ways back to the friends' list. Just one is pressed
            // per check, because each press can change what is on the screen.
            for (const char* way : {"TradeInfoPopup/Confirm", "TradeStorePopup/Confirm", "StoreButton",
                                    "RequestBlueprints", "TeamCompare/Back", "FriendsTab"}) {
                if (!CanPress(way)) continue;
                PressTwice(way);
                break;
            }
            // The status is compared right after the press, so the wait ends before a further
            // round could turn the wish back.
            return Wish().status != before;
        };
        WaitUntil(hasTurned, "another wish");
    }
    // The day's present, if anybody has one. False without.
    bool AskForPresent() {
        // The event leads to the trades page from wherever he is, which spares the callers any
        // navigation.
        EventService::Raise(OnWorkshopWanted{OnWorkshopWanted::View::Trades});
        world.AdvanceFor(2);
        const Tile* tile = FirstOpen();
        if (!tile) return false;
        Tap(PlaceOf(*tile));
        PressTwice("BuyTradeBlueprintPopup/Confirm");
        // True means that the present has been asked for, not that it has come. TakePresent waits
        // for the answer, while the last test breaks off in the middle of it.
        return true;
    }
    void TakePresent() {
        if (!AskForPresent()) return;
        WaitUntil([] { return Popup().empty(); }, "the blueprint");
        OpenPacks();
    }
    // A friend goes, and is one again ten minutes later.
    void PartAndMakeUp() {
        Press("BottomPanel/Leaderboard");
        Press("FriendsTab");
        world.AdvanceFor(1);
        // The first row may be one that can't be compared with, in which case the second is used.
        Press(CanPress("entry_0/Compare") ? "entry_0/Compare" : "entry_1/Compare");
        Press("RemoveFriend");
        PressTwice("DeleteFriendRequestPopup/Confirm");
        Press("AddFriend");
        PressTwice("SendFriendRequestPopup/Confirm");
        Press("TeamCompare/Back");
        world.clock.SetUtcNow(world.clock.UtcNow() + std::chrono::minutes{11});
        Press("AcceptedFriendRequestPopup/Confirm", 20);
    }
    // Until nothing is told any more.
    void HearNews() {
        // Four quiet seconds in a row end the loop. A popup sets the count back to 0 and the
        // loop's own step makes it 1, so after the last one three quiet seconds are enough.
        for (int quiet = 0; quiet < 4; ++quiet) {
            world.AdvanceFor(1);
            if (Popup().empty()) continue;
            quiet = 0;
            IsOpen("CollectTradedRewardPopup") ? PressTwice("CollectTradedRewardPopup/Confirm")
                                               : System<PopupController>().ClosePopup();
        }
    }
    // In the morning he hears that a spare of his was taken.
    void Sleep() {
        BeginAnew(true, std::chrono::hours{24});
        const auto isTold = [] {
            // The condition acts as well as looks: each check closes one popup that stands in
            // front, until the sale's own is open.
            const bool isOffer = !Popup().empty() && !IsOpen("CollectTradedRewardPopup");
            if (isOffer) System<PopupController>().ClosePopup();
            return IsOpen("CollectTradedRewardPopup");
        };
        WaitUntil(isTold, "the sale, behind the day's offers");
        Press("CollectTradedRewardPopup/Confirm");
        world.AdvanceFor(1);
    }
};

TEST_F(TradesOverNight, AWishIsMadeChangedTakenBackAndAnswered) {
    const Balance before = Have();
    Press("BottomPanel/Leaderboard");
    Press("FriendsTab");
    const auto ask = [this] {
        Press("RequestBlueprints");
        // This runs twice in the test, and the explanation is confirmed only if it appears.
        if (IsOpen("TradeInfoPopup")) Press("TradeInfoPopup/Confirm");
        Press("StoreButton");
        Press("TradeStorePopup/Confirm");
    };
    ask();
    const int32_t price = Wish().price;
    EXPECT_EQ(Wish().status, TradeStoreStatus::ForSale);
    EXPECT_EQ(Have().tokens, before.tokens - price);
    // On the podium he prefers another car, which costs nothing more.
    const ItemList cars = System<TradeWish>().GetTradableBlueprints();
    // Whichever end of the list isn't the present wish. This needs at least two tradable cars, or
    // the wish would not change.
    const int32_t other = cars.front()->Id() == Wish().cardId ? cars.back()->Id() : cars.front()->Id();
    System<GarageManager>().CarToShow = other;
    Press("BottomPanel/Workshop");
    Press("AskFriends");
    Press("TradeStorePopup/Confirm");
    EXPECT_EQ(Wish().cardId, other);
    EXPECT_EQ(Have().tokens, before.tokens - price);
    Press("RequestBlueprints");
    // Confirming with the wished car unchanged withdraws the wish, and the tokens come back in
    // full.
    Press("TradeStorePopup/Confirm");
    EXPECT_EQ(Wish().status, TradeStoreStatus::Empty);
    EXPECT_EQ(Have(), before);
    Press("RequestBlueprints");
    world.AdvanceFor(1);
    PressBack();
    EXPECT_EQ(world.FindObject("TradeStore"), nullptr);
    ask();
    const int32_t wished = Wish().cardId;
    Sleep();
    ASSERT_EQ(Wish().status, TradeStoreStatus::Sold);
    // The tab leads to his friends.
    Press("BottomPanel/Leaderboard");
    const int32_t count = Player().Inventory.GetItemById(wished)->Count();
    const int32_t blueprints = Have().blueprints;
    EXPECT_NE(world.FindObject("TradeRevenuePopup")->Get<TradeRevenuePopup>()->other->teamName->text, "");
    Press("TradeRevenuePopup/Confirm");
    EXPECT_EQ(Player().Inventory.GetItemById(wished)->Count(), count + 1);
    EXPECT_EQ(Have().blueprints, blueprints) << "one came and one went";
    // Beginning anew shows that the reward was stored and the wish cleared with it, so the
    // blueprint isn't handed out a second time.
    BeginAnew(true);
    EXPECT_EQ(Wish().status, TradeStoreStatus::Empty);
    EXPECT_EQ(Player().Inventory.GetItemById(wished)->Count(), count + 1);
}

// What comes at home by itself, and what waits in a friend's row.
TEST_F(TradesOverNight, FriendsTakeSparesForCreditsAndInExchange) {
    Balance before = Have();
    Sleep();
    EXPECT_EQ(Have().credits, before.credits + BlueprintSales::kReward);
    EXPECT_EQ(Have().blueprints, before.blueprints - 1);
    BeginAnew(true);
    EXPECT_TRUE(System<BlueprintSales>().Waiting().empty()) << "it is paid once";
    HearNews();

    before = Have();
    Press("BottomPanel/Leaderboard");
    Press("FriendsTab");
    WaitUntil([this] { return world.Find<FriendWish>() != nullptr; }, "a friend's wish");
    // The row is named after the parent of the wish that was found, so it doesn't matter which
    // friend is wishing.
    Press(world.Find<FriendWish>()->Object().Parent()->Name() + "/Trade");
    Press("TradeInfoPopup/Confirm");
    Press("StoreButton");
    Press("TradeRequestPopup/Confirm");
    WaitUntil([] { return Popup().empty(); }, "the friend's answer");
    // He gives one and gets one, so the sum stays. The tokens pay for it.
    EXPECT_EQ(Have().blueprints, before.blueprints);
    EXPECT_LT(Have().tokens, before.tokens);
    EXPECT_EQ(world.FindObject("TradeStore"), nullptr) << "it has closed";
}

TEST_F(TradesOverNight, ThePodiumTellsOfAFriendWhoNeedsASpare) {
    Sleep();
    Press("BottomPanel/Workshop");
    // Searched afresh on every call, because the friends' data can change during the wait. The end
    // of the list means that nobody is wishing.
    const auto wishing = [] {
        const auto& friends = System<TradingService>().FriendsData();
        return std::ranges::find(friends, TradeStoreStatus::ForSale,
                                 [](const FriendData& other) { return other.TradeStore.status; });
    };
    WaitUntil([&] { return wishing() != System<TradingService>().FriendsData().end(); }, "a friend's wish");
    System<GarageManager>().CarToShow = wishing()->TradeStore.cardId;
    // Leaving and returning makes the workshop open with the car that was just set.
    Press("BottomPanel/HQ");
    Press("BottomPanel/Workshop");
    HearNews();
    Press("SideFlag/Flag");
    Press("TradeInfoPopup/Confirm");
    const auto* store = world.Find<TradeStorePanel>();
    ASSERT_NE(store, nullptr);
    EXPECT_EQ(store->title->key, "Trade.ChooseInReturn");
}

// Each date gives one present and takes one spare, however often it comes, and whatever greedy fingers do.
TEST_F(TradesOverNight, NoDateGivesMoreThanItHas) {
    std::set<int> dates;
    int today = 0;
    int presents = 0;
    int sales = 0;
    for (const int date : {1, 2, 1, 3, 2}) {
        const bool isNew = dates.insert(date).second;
        Balance before = Have();
        // The exchange returns the previous date and stores the new one, so the dates 1, 2, 1, 3,
        // 2 become steps of +24, +24, -24, +48 and -24 hours. The clock thus also runs backwards.
        BeginAnew(true, std::chrono::hours{24 * (date - std::exchange(today, date))});
        HearNews();
        const int sold = before.blueprints - Have().blueprints;
        EXPECT_EQ(Have().credits, before.credits + sold * BlueprintSales::kReward);
        before = Have();
        TakePresent();
        PartAndMakeUp();
        TakePresent();
        const int taken = Have().blueprints - before.blueprints;
        // A new date allows one sale and one present, a repeated one neither: 1, 1, 0, 1, 0 for
        // the five dates. Parting from a friend and making up in between must not bring a second
        // present.
        EXPECT_LE(std::max(sold, taken), isNew ? 1 : 0) << date;
        sales += sold;
        presents += taken;

        before = Have();
        Press("BottomPanel/Leaderboard");
        Press("FriendsTab");
        for (int i = 0; i < 10; ++i) {
            TurnWish();
            // One formula serves both states, so a wish that was taken back must have a price of
            // 0.
            EXPECT_EQ(Have().tokens, before.tokens - Wish().price);
        }
        if (Wish().status != TradeStoreStatus::Empty) TurnWish();
        EXPECT_EQ(Have(), before);
    }
    // The limits above would hold even if nothing ever happened, so some trades must really have
    // taken place.
    EXPECT_GE(sales, 2);
    EXPECT_GE(presents, 1);
}

// The game ends while the friend thinks, or just behind his yes, which may get lost.
TEST_F(TradesOverNight, APresentIsThereWholeOrNotAtAll) {
    constexpr int kRounds = 10;
    int taken = 0;
    for (int i = 0; i < kRounds; ++i) {
        const int32_t before = Have().blueprints;
        Faults() = {.lostAnswers = i % 2, .delay = 0.3};
        ASSERT_TRUE(AskForPresent());
        // The break comes between 0 and 0.9 seconds after the request, with answers delayed by
        // 0.3, so it falls before the answer in some rounds and after it in others. Odd rounds
        // lose an answer too.
        world.AdvanceFor(0.1 * i, kFrame);
        i % 3 == 0 ? ComeBack() : BeginAnew();
        const bool isTaken = !System<TradingService>().IsDailyTradeAvailable();
        // The day's trade and the blueprint must agree: used up with one more, or still available
        // with none.
        EXPECT_EQ(Have().blueprints - before, isTaken ? 1 : 0) << i;
        taken += isTaken;
        System<TradingService>().ResetDailyTrade();
        OpenPacks();
    }
    // Both outcomes have to occur among the ten rounds, or only half of the rule would have been
    // tested.
    EXPECT_THAT(taken, testing::AllOf(testing::Gt(0), testing::Lt(kRounds)));
}

} // namespace
} // namespace torvane
