/*
 * Drives the developers' two card screens as a user would, by filling fields and pressing buttons
 * and keys, and compares the labels with what the player or the catalogue holds.
 */
#include "devtools/CardTestingUI.h"
#include "devtools/CollectionManager.h"
#include "ui/common/ScreenFixture.h"

namespace torvane {
namespace {

class CardTesting : public ScreenTest {
protected:
    std::string Status() const { return The<Label>("Status").text; }
};

TEST_F(CardTesting, GivesCashAndCards) {
    CardTestingUI::Open();
    world.Advance(kFrame);
    const int32_t before = user.GetCurrency(Currency::Type::Cash);
    The<TextInput>("CashInput").SetText("250");
    Press("AcceptCash");
    EXPECT_EQ(Status(), "ADDED 250 $");
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), before + 250);
    Press("AcceptCash");
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), before + 250) << "the field is empty again";

    // One row for each outcome: a card that the player has, one he lacks, a number that no card
    // has and a word that isn't a number.
    for (const auto& [id, start] : std::vector<std::pair<std::string, std::string>>{
             {"1014", "Added existing card to"}, {"2100", "Added new card"}, {"5", "Wrong ID"}, {"two", "Wrong ID"}}) {
        The<TextInput>("CardInput").SetText(id);
        Press("AcceptID");
        EXPECT_THAT(Status(), testing::StartsWith(start)) << id;
    }
    EXPECT_TRUE(player.Inventory.HasItem(2100));

    Press("GrantAll");
    EXPECT_EQ(Status(), "This will take some time");
    // The gifts come a frame after the press, so the first message is seen before them.
    world.Advance(kFrame);
    EXPECT_EQ(Status(), "Done");
    EXPECT_THAT(System<DatabaseService>().GetUnobtainedItems(player.Inventory), testing::IsEmpty());
}

TEST_F(CardTesting, ShowsEveryCardInItsLooks) {
    CollectionManager::Open();
    world.Advance(kFrame);
    ItemList cards = System<DatabaseService>().GetAllItems();
    std::ranges::stable_sort(cards, {}, &Item::Id);
    The<DropDown>("SortOption").Set(static_cast<int>(InventorySortOptions::ID));
    // Holds the key for one frame and lets go for another, so that the next press counts as a new
    // one.
    const auto press = [this](Key key) {
        world.input.PressKey(key);
        world.Advance(kFrame);
        world.input.ReleaseKey(key);
        world.Advance(kFrame);
        return The<Label>("CardId").text;
    };
    // Left from the first card goes round to the last, and Right comes back.
    EXPECT_EQ(press(Key::Left), std::to_string(cards.back()->Id()));
    EXPECT_EQ(press(Key::Right), std::to_string(cards.front()->Id()));
    EXPECT_EQ(press(Key::Right), std::to_string(cards[1]->Id()));
    Press("Close");
    CollectionManager::Open();
    EXPECT_EQ(press(Key::Right), std::to_string(cards[2]->Id())) << "all is as he left it";
}

} // namespace
} // namespace torvane
