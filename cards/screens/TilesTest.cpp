/*
 * Checks the card tile: what it says about a card, how it follows changes, and how it reacts to
 * taps and placements. The fixture puts a single tile on the screen, and the tests change the
 * player's cards or raise events, then look for the tile's named parts. A part that is switched
 * off isn't found, which is how hidden ones are told.
 */
#include "cards/screens/ItemController.h"
#include "engine/platform/Settings.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

struct Taps : Tracked {
    Taps() {
        System<EventService>().AddListener(*this, &Taps::HearTap);
        System<EventService>().AddListener(*this, &Taps::HearWish);
    }
    void HearTap(const OnCardClicked& news) { tapped.push_back(news.tile->GetItem()->Id()); }
    void HearWish(const OnBigCardWanted& news) { wanted.push_back(news.item->Id()); }
    std::vector<int32_t> tapped;
    std::vector<int32_t> wanted;
};

class Tiles : public ScreenTest {
protected:
    Tiles() { Show("<Copy name='Card' of='Prefabs/Cards/Tile' anchors='center'/>"); }

    std::shared_ptr<Item> Owned(int32_t id, int32_t copies, int32_t level = 1) {
        const auto card = player.GiveCard(id, copies);
        while (card->Level < level) {
            // Pays for the next level and keeps the wanted copies on top, so that after the last
            // round exactly those are left. Owned(2100, 4, highest) therefore ends at "MAX (+4)".
            card->SetCount(card->CardThreshold + copies);
            player.LevelUpItem(card);
        }
        return card;
    }
    // Straight from the database, without giving it to the player.
    std::shared_ptr<Item> Unknown(int32_t id) { return System<DatabaseService>().GetItemFromDB(id); }
    std::string Text(std::string_view name) {
        // Lets the tile take up the latest change before its label is read.
        world.Advance(kFrame);
        const SceneObject* object = world.FindObject(name);
        if (!object) return "(hidden)";
        const Label& label = *object->Get<Label>();
        return label.key.empty() ? label.text : label.key;
    }
    ItemController& Tile() { return The<ItemController>("Card"); }
};

TEST_F(Tiles, SayWhatThePlayerHasOfACard) {
    struct Case {
        std::shared_ptr<Item> card;
        std::string level;
        std::string count;
        bool canBeRaised;
    };
    // Taken from the card itself, so that the row for the highest level holds whatever that level
    // is.
    const int32_t highest = Unknown(2100)->MaxLevel;
    for (const auto& [card, level, count, canBeRaised] : std::vector<Case>{
             {Owned(4001, 1), "1", "1/2", false},
             {Owned(4002, 3), "1", "3/2", true},
             {Owned(2100, 4, highest), std::to_string(highest), "MAX (+4)", false},
             {Owned(1016, 2), "(hidden)", "2/6", false},
             {Unknown(4005), "-", "Inventory.NOTOWNED", false},
             {Unknown(1030), "(hidden)", "0/3", false},
             {Unknown(101), "(hidden)", "(hidden)", false},
         }) {
        Tile().SetItem(card, true);
        EXPECT_EQ(Text("Level"), level) << card->Name();
        EXPECT_EQ(Text("Count"), count) << card->Name();
        EXPECT_EQ(world.FindObject("Up") != nullptr, canBeRaised) << card->Name();
    }
}

TEST_F(Tiles, FollowTheirCard) {
    const auto card = Owned(4001, 1);
    Tile().SetItem(card);
    // The tile isn't set again from here on: 1 copy and 2 more have to appear as "3/2" by
    // themselves.
    player.GiveCard(4001, 2);
    EXPECT_EQ(Text("Count"), "3/2");
    player.LevelUpItem(card);
    world.AdvanceFor(0.6);
    EXPECT_EQ(Text("Level"), "2");
    EXPECT_EQ(world.FindObject("Used"), nullptr);
    player.SwapItemFromSlot(nullptr, card, 7);
    // Tells the tile that its card's state has changed, after which the mark for a card in use
    // must be there.
    EventService::Raise(OnItemStateChanged{card});
    EXPECT_NE(world.FindObject("Used"), nullptr);
}

TEST_F(Tiles, TellOfTapsAndForgetThatACardIsNew) {
    const Taps taps;
    // In this state a press must neither be reported nor take away the mark of a new card; the
    // same press counts once the state has moved on.
    user.TutoState = TutorialState::HQ_ENTER_FACTORY;
    Tile().SetItem(Owned(4001, 1));
    EXPECT_NE(world.FindObject("New"), nullptr);
    Press("Card");
    EXPECT_TRUE(taps.tapped.empty()) << "the tutorial has him look at something else";
    user.TutoState = TutorialState::HQ_OPEN_MARKETER;
    Press("Card");
    EXPECT_EQ(taps.tapped, std::vector{4001});
    EXPECT_EQ(world.FindObject("New"), nullptr);
    EXPECT_EQ(System<Settings>().GetInt("cardSee4001"), 2);
    world.AdvanceFor(0.1);
    EXPECT_EQ(user.TutoState, TutorialState::HQ_EQUIP_MARKETER);
    // Asks for the large card directly, a separate event from the one that a tap raises.
    Tile().OpenBigCard();
    EXPECT_EQ(taps.wanted, std::vector{4001});
}

TEST_F(Tiles, WaitInTheirSlotForACard) {
    const auto card = Owned(4001, 1);
    Tile().SlotID = 3;
    Tile().SetNoCardYet();
    // The tile waits in slot 3. A placement in slot 2 must not call back, yet it ends the waiting
    // too, so the border goes in both rounds.
    for (const int32_t slot : {2, 3}) {
        int32_t placed = 0;
        Tile().ToggleReplaceable([&](Item& item) { placed = item.Id(); });
        EXPECT_NE(world.FindObject("Border"), nullptr);
        EXPECT_EQ(world.FindObject("Vacant"), nullptr);
        EventService::Raise(OnCardPlacementDone{card, slot});
        EXPECT_EQ(placed, slot == 3 ? 4001 : 0);
        EXPECT_EQ(world.FindObject("Border"), nullptr);
        // Still empty even after its own slot was named: the callback is handed the card, and the
        // tile doesn't take it in by itself.
        EXPECT_TRUE(Tile().GetIsEmptySlot());
    }
}

} // namespace
} // namespace torvane
