/*
 * Checks how rewards look as light cards, gift tiles, large reward cards and performance badges.
 * Each screen test copies a prefab into the scene, feeds it through its component and then reads
 * labels, poses or raised events. Cards come straight from the database, so nothing here depends
 * on what the player owns.
 */
#include "cards/screens/CardEvents.h"
#include "cards/screens/GiftLook.h"
#include "cards/screens/GiftTile.h"
#include "cards/screens/ItemRewardController.h"
#include "cards/screens/PI.h"
#include "cards/screens/ProgressionItemController.h"
#include "engine/base/Log.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

struct Wishes : Tracked {
    Wishes() { System<EventService>().AddListener(*this, &Wishes::Hear); }
    void Hear(const OnBigCardWanted& wish) {
        ++count;
        // Keeps the whole event, so that a test can check the canvas order along with the item.
        last = wish;
    }
    int count = 0;
    OnBigCardWanted last;
};

class RewardCards : public ScreenTest {
protected:
    std::shared_ptr<Item> Card(int32_t id) const { return System<DatabaseService>().GetItemFromDB(id); }
};

TEST_F(RewardCards, OpenTheBigCardWhereTheyMay) {
    const Wishes wishes;
    // An unusual order, so that finding 12 in the event proves that it was taken from this canvas
    // and isn't the fallback of 0.
    Show("<Copy name='Card' of='Prefabs/Progression/Card' anchors='center'/>").Get<Canvas>()->order = 12;
    auto& card = The<ProgressionItemController>("Card");
    for (const auto& [id, title] :
         std::vector<std::pair<int32_t, std::string>>{{4001, "ItemSubCat.DRIVER"}, {101, "GT3"}, {1016, "(hidden)"}}) {
        card.SetItem(Card(id));
        const SceneObject* label = world.FindObject("Role");
        const Label* role = label ? label->Get<Label>() : nullptr;
        // A driver's title is a key and a joker's is plain text, so the key is read first and the
        // text only if there is none. A car's title object is switched off and isn't found at all.
        EXPECT_EQ(role ? role->key.empty() ? role->text : role->key : "(hidden)", title);
    }
    Press("Card");
    EXPECT_EQ(wishes.count, 0);
    // Only the second argument differs from the calls above, where the same press raised nothing.
    card.SetItem(Card(4001), true);
    Press("Card");
    EXPECT_EQ(wishes.count, 1);
    EXPECT_EQ(wishes.last.item->Id(), 4001);
    EXPECT_EQ(wishes.last.order, 12) << "the big card has to lie above this";
}

TEST_F(RewardCards, FillTheRoomThatTheirTileHas) {
    Show(
        "<Copy name='Gift' of='Prefabs/UI/Gift' size='400 160' count='Amount' countsOne='false'>"
        "<Label name='Amount'/></Copy>");
    auto& tile = The<GiftTile>("Gift");
    // How many cards lie there, in place of a picture, and what stands below.
    for (const auto& [gift, cards, amount] : std::vector<std::tuple<Reward, size_t, std::string>>{
             {Reward::Money(Currency::Cash(500)), 0, "500\u00A0<sprite name=CASH>"},
             {Reward::Card(4001), 1, ""},
             {Reward::Card(4001, 2), 2, "×2"},
             {Reward::Card(4003, 9), 3, "×9"},
             {Reward::Joker(1, 2), 0, "GT3 ×2"},
             {Reward::Booster("GOLD"), 0, ""},
             {Reward::Livery(101403), 0, "Livery"}}) {
        tile.Show(gift);
        world.AdvanceFor(0.1);
        const auto shown = tile.Object().GetAllBelow<ProgressionItemController>();
        EXPECT_EQ(shown.size(), cards) << amount;
        EXPECT_EQ(tile.picture->Object().IsActive(), cards == 0) << amount;
        // A card is 320 high before scaling, so filling the tile's height of 160 takes a scale of
        // 0.5.
        for (const auto* card : shown) EXPECT_NEAR(card->Object().LocalPose().scale.y * 320, 160, 1);
        EXPECT_EQ(tile.count->Object().IsActive() ? tile.count->text : "", amount);
    }
}

TEST_F(RewardCards, ADiscountOnUnknownGoodsHasNoPictureAndIsLogged) {
    const LogCapture log;
    EXPECT_TRUE(LookOf(Reward::Discount("Cash", 20)).picture);
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
    // The known discount above has to leave the log empty, so that the one error can only come
    // from this call.
    EXPECT_FALSE(LookOf(Reward::Discount("Fuel", 20)).picture);
    EXPECT_THAT(log.Texts(Log::Level::Error),
                testing::ElementsAre("Calendar error: Unknown discount \"Fuel\". Can't select a sprite to display."));
}

TEST_F(RewardCards, ReadADriversValuesAcross) {
    Show("<Copy name='Card' of='Prefabs/Cards/RewardCard' anchors='center'/>");
    The<ItemRewardController>("Card").SetItem(Card(4001));
    // A frame has to pass before the labels' places on the screen are read.
    world.Advance(kFrame);
    std::map<std::pair<float, float>, std::string> names;
    for (const char* name : {"StatName1", "StatName2", "StatName3", "StatName4"}) {
        const Vector2 place = The<Rectangle>(name).ScreenRect().Center();
        // The map sorts by its key, so negating y puts the upper row first and x then orders each
        // row from left to right. Rounding y keeps tiny differences in height from splitting a
        // row.
        names[{-std::round(place.y), place.x}] = The<Label>(name).key;
    }
    std::vector<std::string> read;
    for (const auto& [place, name] : names) read.push_back(name);
    EXPECT_EQ(read, (std::vector<std::string>{"ItemStat.TIRE_MANAGEMENT", "ItemStat.DEFENDING", "ItemStat.OVERTAKING",
                                              "ItemStat.VELOCITY"}))
        << "as on his large card";
}

TEST_F(RewardCards, CompareAPerformanceWithItsLimit) {
    Show("<Copy name='Badge' of='Prefabs/Cards/PI'/>");
    // The label shows value and limit together, while GetPi gives back the value alone.
    The<PI>("Badge").Init(310, 400);
    EXPECT_EQ(The<Label>("Value").text, "310/400");
    EXPECT_EQ(The<PI>("Badge").GetPi(), 310);
}

} // namespace
} // namespace torvane
