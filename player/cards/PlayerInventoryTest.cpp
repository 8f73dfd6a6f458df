/*
 * Checks the inventory's rules on a running test player whose cards are cleared first, so that
 * each test hands out just what it needs. Most tests set count, level and use through Give and
 * then compare ids, which also fixes the order of the lists. Swaps, removals and the slot check
 * that empties a slot go through the player and not the inventory. The last test needs no player
 * and tries slot filters on a card built by hand.
 */
#include "core/content/RacingContent.h"
#include "player/PlayerEvents.h"
#include "player/PlayerFixture.h"
#include "player/cards/GarageMemory.h"
#include "player/money/CarLiveries.h"

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Hears which cards take and leave their places.
struct Placements : Tracked {
    Placements() { System<EventService>().AddListener(*this, &Placements::Hear); }
    void Hear(const OnCardPlacementDone& news) { heard.push_back({news.item->Id(), news.slot}); }
    std::vector<std::pair<int32_t, int32_t>> heard;
};

class InventoryTest : public PlayerTest {
protected:
    // Start comes first and the inventory is emptied after it, so that cards present from the
    // start don't show up in the expected lists.
    InventoryTest() {
        Start();
        player.Inventory = {};
    }
    // Sets IsUsed and IsUsable together, so a card given as used counts as equipped at once. Level
    // 1 is the default, at which a car isn't owned yet.
    std::shared_ptr<Item> Give(int32_t id, int32_t count, int32_t level = 1, bool isUsed = false) {
        const auto item = player.GiveCard(id, count);
        item->Level = level;
        item->IsUsed = isUsed;
        item->IsUsable = isUsed;
        return item;
    }
    static std::vector<int32_t> Ids(const ItemList& items) {
        std::vector<int32_t> ids;
        for (const auto& item : items) ids.push_back(item->Id());
        return ids;
    }

    // Stays good when the constructor assigns an empty inventory, because the object itself
    // remains the same.
    PlayerInventory& cards = player.Inventory;
};

// The driver 4003 is in use throughout and must never pass for a car.
TEST_F(InventoryTest, AlwaysHasOneCarInUse) {
    EXPECT_THAT(cards.GetEquipedCar(), IsEmpty());
    Give(4003, 1, 1, true);
    Give(1014, 6, 2);
    Give(1016, 6, 2);
    EXPECT_THAT(Ids(cards.GetEquipedCar()), ElementsAre(1014, 1016));
    EXPECT_EQ(cards.GetEquippedCar()->Id(), 1014);
    // The first call made both cars usable, so this flag alone puts 1016 in use beside 1014. The
    // next call still lists both but clears 1016, and the one after it finds only 1014.
    cards.GetItemById(1016)->IsUsed = true;
    EXPECT_EQ(cards.GetEquipedCar().size(), 2u);
    EXPECT_THAT(Ids(cards.GetEquipedCar()), ElementsAre(1014));
    user.TutoState = TutorialState::WELCOME_PACK;
    world.Advance(0.02);
    EXPECT_THAT(cards.GetEquipedCar(), IsEmpty());
}

TEST_F(InventoryTest, CardsChangePlaces) {
    const auto seated = Give(4003, 1);
    const auto reserve = Give(4007, 1);
    const auto car = Give(1014, 6, 2, true);
    Placements placements;
    player.SwapItemFromSlot(nullptr, seated, 3);
    player.SwapItemFromSlot(seated, reserve, 3);
    EXPECT_EQ(std::tuple(seated->Slot, seated->IsUsed, seated->IsUsable), std::tuple(0, false, false));
    player.SwapItemFromSlot(nullptr, seated, 5);
    player.SwapItemFromSlot(reserve, seated, 3);
    EXPECT_EQ(std::tuple(reserve->Slot, reserve->IsUsed), std::tuple(5, true));
    // Four swaps give five reports. A card that ends up without a slot, as 4003 does in the second
    // swap, isn't reported; in the last swap both cards move, and the displaced one is heard
    // first.
    EXPECT_THAT(placements.heard, ElementsAre(std::pair(4003, 3), std::pair(4007, 3), std::pair(4003, 5),
                                              std::pair(4007, 5), std::pair(4003, 3)));
    player.RemoveItemFromSlot(car);
    EXPECT_TRUE(car->IsUsable) << "a car can always be taken";

    // Card 4003 in slot 3 has the type asked for but another subcategory, which is the case that
    // PlayerInventory reports through `misfit`.
    const FilterList engines{
        {{.itemCategory = InventoryItem::DRIVER, .itemSubcategories = {Subcategory::SPORT_COACH}}}};
    EXPECT_EQ(player.GetItemWithSlotFilters(engines, 3), nullptr);
    EXPECT_EQ(seated->Slot, 0) << "what no longer fits leaves the slot";
}

TEST_F(InventoryTest, BlueprintsAboveTheNeedCanBeTraded) {
    const DatabaseService& catalogue = System<DatabaseService>();
    const auto car = Give(1014, 1);
    // Exactly the threshold unlocks the car but leaves no surplus, so there is nothing to offer
    // and the list is empty. Two more copies open it.
    car->SetCount(car->CardThreshold);
    EXPECT_THAT(cards.GetTradableBlueprints(0, catalogue), IsEmpty());
    car->SetCount(car->CardThreshold + 2);
    EXPECT_TRUE(cards.HasSurplusOf(1014));
    EXPECT_THAT(cards.SurplusByCar(), testing::ElementsAre(std::pair("1014", 2)));
    const std::vector<int32_t> wanted = Ids(cards.GetTradableBlueprints(0, catalogue));
    EXPECT_THAT(wanted, testing::Contains(1016));
    EXPECT_THAT(wanted, testing::Not(testing::Contains(1014)));
    EXPECT_FALSE(cards.HasAllCars(0, catalogue));
    // 100 copies take each wanted car to its threshold, and 1014 is past its own, so no car of
    // category 0 lacks blueprints any more. Level 1 is enough for that.
    for (const int32_t id : wanted) Give(id, 100);
    EXPECT_TRUE(cards.HasAllCars(0, catalogue));
}

TEST_F(InventoryTest, EachCategoryHasItsCar) {
    std::vector<int32_t> chosen;
    EXPECT_EQ(cards.GetPayToPlayCarForCategory(0, chosen), nullptr);
    Give(1014, 100, 1);
    EXPECT_EQ(cards.GetEquippedCarGTCategory(4), nullptr) << "its blueprints are there, the car isn't";
    Give(1016, 100, 2);
    // 1014 comes first in Items but is at level 1, so 1016 is taken and noted under index 0. The
    // earlier call found no car and left `chosen` empty.
    EXPECT_EQ(cards.GetPayToPlayCarForCategory(0, chosen)->Id(), 1016);
    EXPECT_THAT(chosen, ElementsAre(1016));
    EXPECT_EQ(cards.GetEquippedCarGTCategory(4)->Id(), 1016);
}

// 4003 is in use as well but missing from the preset, which leaves out cards with GTcategory -1.
// The car appears both as key and as entry.
TEST_F(InventoryTest, APresetHoldsWhatRacesTogether) {
    Give(1014, 6, 2, true);
    Give(4003, 1, 1, true);
    cards.SaveCurrentItemsAsPreset();
    EXPECT_THAT(cards.ToDocument().ItemPresets, ElementsAre(std::pair(1014, std::vector{1014})));
}

TEST_F(InventoryTest, ALiveryIsOwnedOrOfferedSomewhere) {
    System<RacingContent>().cars.Add({.Id = 1014, .Liveries = {101401, 101402, 101403}});
    player.Part<GarageMemory>().OwnedLiveries = {101402};
    CarLiveries& liveries = System<CarLiveries>();
    for (const int32_t id : {101401, 101402, 101403}) {
        liveries.SetAvailableCarLivery(id, CarLiveryUnlockStatus::AVAILABLE_SHOP);
    }
    // 101401 counts as owned although only 101402 is in OwnedLiveries, and an offer in the shop
    // doesn't override ownership of either.
    EXPECT_EQ(liveries.GetAvailableCarLivery(101401), CarLiveryUnlockStatus::OWNED);
    EXPECT_EQ(liveries.GetAvailableCarLivery(101402), CarLiveryUnlockStatus::OWNED);
    EXPECT_EQ(liveries.GetAvailableCarLivery(101403), CarLiveryUnlockStatus::AVAILABLE_SHOP);
    EXPECT_EQ(liveries.GetAvailableCarLivery(999901), CarLiveryUnlockStatus::UNAVAILABLE);
}

TEST(SlotFilter, TakesWhatItNames) {
    const auto card = std::make_shared<DatabaseItem>();
    card->itemType = InventoryItem::DRIVER;
    card->subCategory = Subcategory::SPORT_COACH;
    card->gTcategory = 2;
    const Item item(card);
    using enum InventoryItem;
    // Each row has a filter, whether it takes the card itself, and whether it takes the card's
    // type, subcategory and category. The two answers differ for an empty subcategory list and a
    // DEFAULT type, which only the card's match accepts, and for a rarity of 1, which only the
    // card's match looks at.
    const std::vector<std::tuple<SlotFilter, bool, bool>> cases{
        {{DRIVER, {Subcategory::SPORT_COACH}, 2}, true, true},
        {{DRIVER, {}, 2}, true, false},
        {{DRIVER, {Subcategory::DEFAULT}, 2}, true, true},
        {{DEFAULT, {Subcategory::DEFAULT}, 2}, true, false},
        {{DRIVER, {Subcategory::DEFAULT}, -1}, false, false},
        {{DRIVER, {Subcategory::DEFAULT}, 2, 1}, false, true},
        {{AERO, {}, 2}, false, false},
    };
    for (const auto& [filter, takesItem, takesKind] : cases) {
        const FilterList list{{filter}};
        EXPECT_EQ(list.MatchesFilters(item), takesItem);
        EXPECT_EQ(list.MatchesFilters(DRIVER, Subcategory::SPORT_COACH, 2), takesKind);
    }
    // These two differ only in GTcategory, 2 against -1. They are equal as filters, yet only the
    // first takes the card.
    EXPECT_EQ(std::get<0>(cases[2]), std::get<0>(cases[4])) << "-1 equals any";
}

} // namespace
} // namespace torvane
