/*
 * Trades blueprints with friends and changes cars in the garage through the game's own screens,
 * and checks tokens, credits, cards and the car on the podium. TradesTest stays in one running
 * game and lets the day change by moving its clock. TradesOverNight closes the program and starts
 * it a day later, when the friends have acted. In both, friends must be made before any trade, and
 * the helpers wait for an offer or popup before they use it.
 */
#include "app/HomeFixture.h"
#include "app/ReturningPlayer.h"
#include "app/preview/SampleFriends.h"
#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/BlueprintTradingController.h"
#include "garage/screens/GaragePodium.h"
#include "garage/screens/MiniInventoryController.h"
#include "player/progress/LevelUpService.h"
#include "player/social/BlueprintSales.h"
#include "player/social/TradingService.h"
#include "social/screens/FriendWish.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

// The player and his friends, by taps.
class TradesTest : public HomeTest {
protected:
    using Tile = BlueprintTradingController;

    TradesTest() {
        System<Settings>().SetInt("FirstOpenWorkshop", 0);
        BeginCollecting();
    }
    void OpenTrades() {
        Press("BottomPanel/Workshop");
        Press("ToTrades");
        world.AdvanceFor(1);
    }
    // FirstOpen gives null while nothing is open, so whoever uses its result waits here first.
    void WaitForOffers() {
        WaitUntil([this] { return FirstOpen() != nullptr; }, "an offer that is open");
    }
    const Tile* FirstOpen() {
        for (const Tile* tile : world.FindAll<Tile>()) {
            if (tile->blueprint->IsActive()) return tile;
        }
        return nullptr;
    }
    // The first that he may take. How many blueprints he has of that car now.
    int32_t Take() {
        WaitForOffers();
        // The tile is read before the confirmation and not touched afterwards, so it may vanish
        // with the trade. Only the car's number is kept.
        const Tile* tile = FirstOpen();
        const int32_t car = std::stoi(tile->Data().m_itemId);
        Tap(tile->Object().Get<Rectangle>()->ScreenRect().Center());
        Press("BuyTradeBlueprintPopup/Confirm");
        WaitUntil([] { return System<PopupController>().OpenedPanel().empty(); }, "the blueprint");
        return player.Inventory.GetItemById(car)->Count();
    }
    // With the game left open.
    void SleepUntilMidnight() {
        // At 15:00 the clock goes to 23:59:58, and two of the four seconds fall after midnight.
        // The game's clock is started after the change, so that it begins from the new time.
        const DateTime now = System<GameClock>().GetTime();
        world.clock.SetUtcNow(std::chrono::ceil<std::chrono::days>(now) - std::chrono::seconds{2});
        System<GameClock>().Start();
        world.AdvanceFor(4);
    }

    TradingService& trading = System<TradingService>();
};

TEST_F(TradesTest, AFriendGivesOneADay) {
    OpenTrades();
    Press("Trading/AddFriends");
    WaitUntil([this] { return world.FindObject("FriendActions") != nullptr; }, "the friends' board");
    MakeFriends(world, 4);
    // The way to the friends has led away from the trades, so they are opened again.
    OpenTrades();
    WaitForOffers();
    const int32_t car = std::stoi(FirstOpen()->Data().m_itemId);
    const int32_t before = player.Inventory.GetItemById(car)->Count();
    EXPECT_EQ(Take(), before + 1);
    world.AdvanceFor(1);
    EXPECT_EQ(FirstOpen(), nullptr) << "the rest is closed until tomorrow";
    // Closed tiles still stand there, so the null above doesn't come from an empty board.
    EXPECT_FALSE(world.FindAll<Tile>().empty());
    // The game stays open over midnight. The last blueprint of a car leads to it.
    SleepUntilMidnight();
    WaitForOffers();
    const auto next = player.Inventory.GetItemById(std::stoi(FirstOpen()->Data().m_itemId));
    // One short of the threshold: with a threshold of 10 he has 9, and the next trade completes
    // the car.
    next->SetCount(next->CardThreshold - 1);
    EXPECT_EQ(Take(), next->CardThreshold);
    // The podium exists only once its screen is there, so it is looked for before it is asked for
    // its car.
    WaitUntil([] { return FindSystem<GaragePodium>() && System<GaragePodium>().Car(); }, "the podium");
    EXPECT_EQ(System<GaragePodium>().Car()->Object().Name(), "Car" + std::to_string(next->Id()));
    Press("Unlock");
}

// By taps and by carrying. The tabs are away meanwhile.
TEST_F(TradesTest, TheStripDressesTheCarAndBringsOthersOntoThePodium) {
    const int32_t driven = player.Inventory.GetEquippedCar()->Id();
    // He may wear them all.
    player.User.hasPurchasedVipSubscriptionBool = true;
    // Set before the workshop opens, so the podium starts with the car whose livery is checked
    // below.
    System<GarageManager>().CarToShow = driven;
    Press("BottomPanel/Workshop");
    world.AdvanceFor(1);
    // Gives the first card that can be used. There must be one, and the reference holds only as
    // long as the strip stands.
    const auto openStrip = [this](const char* button) -> const StripCard& {
        Press(button);
        world.AdvanceFor(1);
        // Obstacle names what covers a control and is empty when it can be reached.
        EXPECT_NE(Obstacle("BottomPanel/HQ"), "") << "the strip lies there";
        const auto cards = world.FindAll<StripCard>();
        return **std::ranges::find_if(cards, [](const StripCard* card) { return card->Interactable; });
    };
    const auto place = [](const StripCard& card) { return card.Object().Get<Rectangle>()->ScreenRect().Center(); };

    const StripCard& livery = openStrip("ToLiveryStrip");
    // Kept before the drag, because the card may change once the livery is on.
    const int32_t chosen = livery.Data().livery;
    Drag(place(livery), {0, 1000});
    world.AdvanceFor(2);
    EXPECT_EQ(System<GaragePodium>().Car()->CurrentLivery(), chosen);
    // The podium shows the livery and the manager remembers it for the car. Either could go wrong
    // alone.
    EXPECT_EQ(System<GarageManager>().LiveryOf(driven), chosen);
    PressBack();
    world.AdvanceFor(1);
    EXPECT_EQ(Obstacle("BottomPanel/HQ"), "");

    const StripCard& car = openStrip("ToCarStrip");
    const std::string name = "Car" + std::to_string(car.Data().car->Id());
    Tap(place(car));
    world.AdvanceFor(2);
    EXPECT_EQ(System<GaragePodium>().Car()->Object().Name(), name);
    // Whatever takes him elsewhere gives the tabs back.
    System<BottomPanelController>().OnHqClicked(true);
    world.AdvanceFor(2);
    Press("BottomPanel/Workshop");
}

// The same player, whom the backend knows: his friends act while he is away.
class TradesOverNight : public ReturningPlayer {
protected:
    // Compared as a whole, so one check covers tokens, credits and blueprints together.
    struct Balance {
        int32_t tokens = 0;
        int32_t credits = 0;
        int32_t blueprints = 0;
        bool operator==(const Balance&) const = default;
    };

    TradesOverNight() {
        System<Settings>().SetInt("FirstTime_Leaderboard", 1);
        // The XP of level 12 comes on top of what he has, so he may stand somewhat higher, but not
        // lower.
        System<LevelUpService>().AddXP(System<LevelUpService>().PlayerLevelToXP(12));
        BeginCollecting();
        Player().User.SetCurrency(Currency::Tradetokens(4));
        MakeFriends(World::Current(), 4);
    }
    // Looked up each time, because BeginAnew replaces the program and a kept reference would
    // belong to the old one.
    static UserService& Player() { return System<UserService>(); }
    static TradeStore& Wish() { return Player().User.TradeStore; }
    static Balance Have() {
        const User& user = Player().User;
        Balance sum{user.GetCurrency(Currency::Type::Tradetoken), user.GetCurrency(Currency::Type::Credits)};
        // Summed over all cars, so giving one blueprint for another leaves the number as it was.
        for (const auto& card : Player().Inventory.Items) {
            if (card->ItemType() == InventoryItem::CAR) sum.blueprints += card->Count();
        }
        return sum;
    }
    static bool IsOpen(const char* popup) { return System<PopupController>().OpenedPanel() == popup; }
    // In the morning he hears that a spare of his was taken.
    void Sleep() {
        // A proper close, so the wish and the balance are saved before the 24 hours pass.
        BeginAnew(true, std::chrono::hours{24});
        // Asked again and again until the sale is on top. Any other popup is closed, and the panel
        // is read anew afterwards, so a sale right behind it is noticed in the same round.
        const auto isTold = [] {
            const bool isOffer =
                !System<PopupController>().OpenedPanel().empty() && !IsOpen("CollectTradedRewardPopup");
            if (isOffer) System<PopupController>().ClosePopup();
            return IsOpen("CollectTradedRewardPopup");
        };
        WaitUntil(isTold, "the sale, behind the day's offers");
        Press("CollectTradedRewardPopup/Confirm");
        World::Current().AdvanceFor(1);
    }
};

TEST_F(TradesOverNight, AWishIsMadeChangedTakenBackAndAnswered) {
    const Balance before = Have();
    Press("BottomPanel/Leaderboard");
    Press("FriendsTab");
    const auto ask = [this] {
        Press("RequestBlueprints");
        // The explanation may be missing the second time, so it is confirmed only if it shows.
        if (IsOpen("TradeInfoPopup")) Press("TradeInfoPopup/Confirm");
        Press("StoreButton");
        Press("TradeStorePopup/Confirm");
    };
    ask();
    const int32_t price = Wish().price;
    EXPECT_EQ(Wish().status, TradeStoreStatus::ForSale);
    // The price is due when he asks, not when a friend answers.
    EXPECT_EQ(Have().tokens, before.tokens - price);
    Press("RequestBlueprints");
    // With a wish already standing, the same button takes it back, and the full price returns:
    // with 4 tokens and a price of 1 he goes to 3 and back to 4.
    Press("TradeStorePopup/Confirm");
    EXPECT_EQ(Wish().status, TradeStoreStatus::Empty);
    EXPECT_EQ(Have(), before);
    ask();
    // Copied as a number, since the record behind Wish() goes with the program that Sleep ends.
    const int32_t wished = Wish().cardId;
    Sleep();
    // The rest makes sense only for an answered wish, so the test stops here otherwise.
    ASSERT_EQ(Wish().status, TradeStoreStatus::Sold);
    // The tab leads to his friends.
    Press("BottomPanel/Leaderboard");
    // Counted after the night but before the confirmation, which is what hands over the blueprint.
    const int32_t count = Player().Inventory.GetItemById(wished)->Count();
    const int32_t blueprints = Have().blueprints;
    Press("TradeRevenuePopup/Confirm");
    EXPECT_EQ(Player().Inventory.GetItemById(wished)->Count(), count + 1);
    EXPECT_EQ(Have().blueprints, blueprints) << "one came and one went";
    BeginAnew(true);
    EXPECT_EQ(Wish().status, TradeStoreStatus::Empty);
    // Another start neither loses the blueprint nor gives it a second time.
    EXPECT_EQ(Player().Inventory.GetItemById(wished)->Count(), count + 1);
}

// What comes at home by itself, and what waits in a friend's row.
TEST_F(TradesOverNight, FriendsTakeSparesForCreditsAndInExchange) {
    Balance before = Have();
    Sleep();
    EXPECT_EQ(Have().credits, before.credits + BlueprintSales::kReward);
    // One spare went for the reward, and nothing came for it.
    EXPECT_EQ(Have().blueprints, before.blueprints - 1);
    BeginAnew(true);
    EXPECT_TRUE(System<BlueprintSales>().Waiting().empty()) << "it is paid once";

    // Measured anew, since the sale has changed credits and blueprints.
    before = Have();
    Press("BottomPanel/Leaderboard");
    Press("FriendsTab");
    WaitUntil([] { return World::Current().Find<FriendWish>() != nullptr; }, "a friend's wish");
    // The wish hangs in the friend's row, so the parent's name leads to the button of that same
    // row.
    Press(World::Current().Find<FriendWish>()->Object().Parent()->Name() + "/Trade");
    Press("TradeInfoPopup/Confirm");
    Press("StoreButton");
    Press("TradeRequestPopup/Confirm");
    WaitUntil([] { return System<PopupController>().OpenedPanel().empty(); }, "the friend's answer");
    // One goes and one comes, so the sum stays, while the trade itself costs tokens.
    EXPECT_EQ(Have().blueprints, before.blueprints);
    EXPECT_LT(Have().tokens, before.tokens);
    EXPECT_EQ(World::Current().FindObject("TradeStore"), nullptr) << "it has closed";
}

} // namespace
} // namespace torvane
