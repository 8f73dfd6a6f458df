/*
 * Checks the rules of cards against a small catalogue of five: levels, bundles, saved cards, car
 * stats, driver slots, list orders, liveries and race rewards. The fixture fills the tables and
 * builds the catalogue, and the tests take fresh copies from it. A garage stands for what the
 * player owns, so that a test can tell his copy from the one in a list. The expected numbers
 * follow from the fixture's tables, so a change there shifts them in several tests.
 */
#include "cards/items/CarInventory.h"
#include "cards/items/DriverInventory.h"
#include "cards/items/InventorySort.h"
#include "core/content/RacingContent.h"
#include "engine/base/Format.h"
#include "engine/scene/World.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

AllItemsContent Card(int32_t id, const char* type, const char* role, CardRarity rarity,
                     std::vector<ItemStatStruct> stats, int32_t category = -1,
                     std::vector<std::string> bundles = {"L4D1"}) {
    return {.ID = id,
            .ItemType = type,
            .ItemSubCategory = role,
            .Gtcategory = category,
            .Name = "Card_" + std::to_string(id),
            .CardRarity = static_cast<int32_t>(rarity),
            .ItemStats = std::move(stats),
            .BundleId = std::move(bundles)};
}

class Garage : public OwnedCards {
public:
    // Hands out the same card that the list holds, so a test may change an owned card after adding
    // it.
    std::shared_ptr<Item> GetItemById(int32_t id) const override { return FindItem(items, id); }
    ItemList items;
};

class Cards : public testing::Test {
protected:
    Cards() {
        // Five categories with the same three numbers, by rarity: a common car needs 25
        // blueprints, a rare one 8.
        levels->BlueprintsPerCar.assign(5, {25, 8, 4});
        // Growth starts at place 2, for level 2, so the first two factors are never used.
        levels->upgradeStats = {{CardRarity::COMMON, {0, 1, 1.07f, 1.25f}}, {CardRarity::RARE, {0, 1, 1.1f, 1.25f}}};
        levels->marketingUpgradeStats = {{CardRarity::COMMON, {0, 1, 2, 2}}, {CardRarity::RARE, {0, 1, 2, 2}}};
        // For common cards the first list holds the prices and the second the copies. EPIC stays
        // empty, so card 2100 gets the threshold of a card that can't go further.
        catalogue.BuildCardSimulatorDictionary({{.COMMON = {{0, 100, 200, 300}, {10, 20, 50}, {0, 5, 6, 7}},
                                                 .RARE = {{0, 500}, {4}, {0, 9}},
                                                 .EPIC = {},
                                                 .BLUEPRINT = {}}});
        catalogue.BuildItemDataBase({
            Card(1, "Driver", "Driver", CardRarity::COMMON,
                 {{"Velocity", 100}, {"Overtaking", 0}, {"OBJECTIVE_POSITION", 3}, {"Capacity", 10}}),
            Card(2, "Driver", "Driver_Engineer", CardRarity::RARE, {{"Velocity", 100}}, -1, {"Start", "L2D1"}),
            Card(1014, "Car", "Blue_print", CardRarity::COMMON,
                 {{"Acceleration", 20}, {"Top_Speed", 30}, {"Reliability", 10}, {"Handling", 15}, {"PIMax", 80}}, 0,
                 {}),
            Card(1008, "Car", "Blue_print", CardRarity::RARE, {{"Acceleration", 54}, {"PIMax", 100}}, 1, {"LX"}),
            Card(2100, "Chassis", "Suspension", CardRarity::EPIC,
                 {{"Acceleration", 5}, {"Acceleration_multiplier", 10}}),
        });
    }

    std::shared_ptr<Item> Own(int32_t id, int32_t level = 1, int32_t count = 0) {
        // The catalogue takes the levels to add to level 1, hence one less than the level wanted.
        garage.items.push_back(catalogue.GetNewItemFromDB(id, level - 1, 0));
        // Set after the card was raised, since raising it takes copies away.
        garage.items.back()->SetCount(count);
        return garage.items.back();
    }
    std::vector<int32_t> Sorted(InventorySortOptions option, std::vector<int32_t> ids) {
        ItemList items;
        // Fresh copies at level 1, unlike the garage's, so an order by level or count comes out
        // right just when the owned card is asked.
        for (const int32_t id : ids) items.push_back(catalogue.GetItemFromDB(id));
        InventorySort(garage, catalogue, *bundles).SortItemsBy(items, option);
        return Ids(items);
    }
    static std::vector<int32_t> Ids(const ItemList& items) {
        std::vector<int32_t> ids;
        for (const auto& item : items) ids.push_back(item->Id());
        return ids;
    }

    World world;
    // These two have to stand before the catalogue: members are built in this order, and it takes
    // both.
    std::shared_ptr<ItemLevelingService> levels = std::make_shared<ItemLevelingService>();
    std::shared_ptr<BundleService> bundles = std::make_shared<BundleService>();
    DatabaseService catalogue{levels, bundles};
    Garage garage;
};

TEST_F(Cards, GrowFromTheCataloguesValuesAndTakeTheirCopies) {
    const auto driver = catalogue.GetItemFromDB(1);
    EXPECT_EQ(driver->MaxLevel, 4);
    EXPECT_EQ(driver->ItemStats.size(), 3u) << "a stat of 0 isn't shown";
    driver->SetCount(14);
    // Each row is the state before the level is raised at the end of the round. Velocity goes from
    // 100 to 108, because 1.07f lies a little above 1.07 and the result is rounded up, then to
    // 1.25 * 108 = 135. Level 4 has no factor and keeps 135. The last row repeats the one before,
    // since nothing happens at the highest level.
    for (const auto& [level, count, threshold, cost, velocity, capacity] :
         std::vector<std::array<int32_t, 6>>{{1, 14, 10, 100, 100, 10},
                                             {2, 4, 20, 200, 108, 20},
                                             {3, 0, 50, 300, 135, 40},
                                             {4, 0, 10000, -1, 135, 40},
                                             {4, 0, 10000, -1, 135, 40}}) {
        EXPECT_EQ(driver->Level, level);
        EXPECT_EQ(driver->Count(), count) << level;
        EXPECT_EQ(driver->CardThreshold, threshold) << level;
        EXPECT_EQ(levels->Cost(*driver).Value, cost) << level;
        EXPECT_EQ(driver->GetStat("Velocity"), velocity) << level;
        EXPECT_EQ(driver->GetStat("Capacity"), capacity) << "income grows by its own table";
        EXPECT_EQ(driver->GetStat("OBJECTIVE_POSITION"), 3) << "a target doesn't grow";
        levels->LevelUpItem(*driver, 1, {});
    }
}

TEST_F(Cards, CarsKeepTheirBlueprintsAndTheirValues) {
    const auto car = catalogue.GetItemFromDB(1014);
    EXPECT_EQ(car->CardThreshold, 25);
    car->SetCount(25);
    EXPECT_TRUE(car->IsUpgradable());
    levels->LevelUpItem(*car, 1, {});
    // A driver would have lost the 25 copies here.
    EXPECT_EQ(std::pair(car->Level, car->Count()), std::pair(2, 25));
    EXPECT_EQ(car->GetSpecialCarStat(CAR_STAT::TOP_SPEED), 30);
    // Asked for a driver's stat, a car gives 0.
    EXPECT_EQ(car->GetSpecialDriverStat(DRIVER_STAT::VELOCITY), 0);
    EXPECT_TRUE(car->IsMaxLevel());
}

TEST_F(Cards, BundlesGroupTheCatalogue) {
    // Card 2 names two bundles, Start and L2D1.
    const Bundle* start = bundles->GetBundle("Start");
    ASSERT_TRUE(start);
    EXPECT_THAT(start->AllItems(), ElementsAre(2));
    // The rare ends come first here, 2100 before 1, while the order by bundle lists the common
    // card first.
    EXPECT_THAT(bundles->GetBundle("L4D1")->AllItems(), ElementsAre(2100, 1));
    // Bundle names are matched with their case.
    EXPECT_EQ(bundles->GetBundle("l4d1"), nullptr);
    // The digit after the L runs against the category: L1D1 gives 3 and L4D1 gives 0. Start gives
    // 0 like an empty list, even with L2D1 behind it, and an L without a digit after it gives -1.
    for (const auto& [ids, category] : std::vector<std::pair<std::vector<std::string>, int32_t>>{
             {{}, 0}, {{"Start", "L2D1"}, 0}, {{"L1D1"}, 3}, {{"L4D1"}, 0}, {{"LX"}, -1}, {{"L"}, -1}}) {
        EXPECT_EQ(DatabaseService::GetFakeCategory(ids), category);
    }
    EXPECT_EQ(BundleService::GetGTCategoryFromBoosterId("BLUEPRINT_GR_750"), 3);
    EXPECT_EQ(BundleService::GetGTCategoryFromBoosterId("blueprint_gr_750"), 0);
}

TEST_F(Cards, SavedCardsComeBackWithinTodaysLimits) {
    const ItemStruct saved{
        .Id = 1, .Level = 12, .Count = 3, .Slot = 2, .AcquisitionDate = "12/22/2026 10:00:00", .IsUsed = true};
    // The order of the counts matters. The first conversion adds 1750 copies to the saved 3 for
    // the levels past 4, and the second adds none, because the catalogue remembers the card. The
    // cash stays at 650000 for the same reason instead of doubling.
    for (const int32_t count : {1753, 3}) {
        const auto card = catalogue.ConvertFromSavedItem(saved, true);
        EXPECT_EQ(card->Level, 4);
        EXPECT_EQ(card->Count(), count) << "what the levels cost is given back once";
        EXPECT_EQ(catalogue.MoneyToGiveBack, 650000);
        // The date has to survive the way there and back as the same text.
        EXPECT_EQ(DatabaseService::ConvertToSavedItem(*card).AcquisitionDate, saved.AcquisitionDate);
    }
    EXPECT_EQ(catalogue.ConvertFromSavedItem({.Id = 99}, true), nullptr);
    // A date that can't be read leaves the default time, and the card is still converted.
    EXPECT_EQ(catalogue.ConvertFromSavedItem({.Id = 1, .Level = 1, .AcquisitionDate = "?"}, true)->AcquisitionTime,
              DateTime{});
}

TEST_F(Cards, PartsRaiseACarUpToItsCeiling) {
    const auto car = catalogue.GetItemFromDB(1014);
    const auto part = catalogue.GetItemFromDB(2100);
    // The order is acceleration, top speed, reliability, handling, 75 together. The part below
    // makes 20 + 5 = 25 and 10 percent more, 27.5. With 55 in the other three and a PIMax of 80,
    // just 25 fit, and the 3 is what 83 has too much.
    EXPECT_EQ(CarInventory::BuildCarStats(*car, {}), (CarInventory::CarStats{20, 30, 10, 15}));
    // 27.5 would bring the sum to 83.
    EXPECT_EQ(CarInventory::BuildCarStats(*car, {part}), (CarInventory::CarStats{25, 30, 10, 15, 3, 0, 0, 0}));
    // The results have to add up to the 5 that is passed. Rounding every half up would give 6 in
    // both cases.
    EXPECT_THAT(CarInventory::SmartRound({2.5f, 2.5f, 0, 0}, 5), ElementsAre(3, 2, 0, 0));
    EXPECT_THAT(CarInventory::SmartRound({1.5f, 1.5f, 1, 1}, 5), ElementsAre(1, 2, 1, 1));
}

TEST_F(Cards, DriversHaveTheirOwnPlacesAndSharedOnes) {
    const auto at = [&](int32_t id, int32_t slot) { return catalogue.GetNewItemFromDB(id, 0, slot); };
    // Slot 2 belongs to the first driver, 6 to the second, and 10 to both. The chassis card at 10
    // has no Velocity and adds nothing.
    const ItemList staff{at(2, 2), at(2, 6), at(2, 10), at(2100, 10)};
    // Each driver gets his own card and the shared one, 200, and the crew gets all three, 300.
    // Slot 3 is no driver's number, so just the shared card counts.
    for (const auto& [slot, bonus] : std::vector<std::pair<int32_t, float>>{{-1, 200}, {-2, 200}, {0, 300}, {3, 100}}) {
        EXPECT_EQ(DriverInventory::GetTotalBonus(staff, "Velocity", slot), bonus) << slot;
    }
    EXPECT_EQ(DriverInventory::GetTotalBonus(staff, "velocity", 0), 0);
}

TEST_F(Cards, AreListedInTheOrderThatWasAskedFor) {
    // At level 3 this card needs 50 copies and has 2, so it misses 48. It is also the one card in
    // use, which puts it first in the order by ownership.
    Own(1, 3, 2)->IsUsed = true;
    // A rare car with all 8 blueprints misses none and leads the order by missing cards.
    Own(1008, 2, 8);
    // Mixed on purpose, as ties have to keep this order: 2100, 1014 and 2 are all at level 1 and
    // stay in that sequence when sorted by level.
    const std::vector<int32_t> all{2100, 1, 1014, 2, 1008};
    // By ownership, card 1 gets -150 and 1008 -51, ahead of the three he lacks, which go from rare
    // to common. By bundle, 1014 drops out because it belongs to none, and 2 appears once despite
    // its two bundles. Option 12 doesn't exist and changes nothing.
    for (const auto& [option, expected] : std::vector<std::pair<InventorySortOptions, std::vector<int32_t>>>{
             {InventorySortOptions::RARITY, {1008, 1014, 2100, 2, 1}},
             {InventorySortOptions::ID, {1, 2, 1008, 1014, 2100}},
             {InventorySortOptions::LEVEL, {1, 1008, 2100, 1014, 2}},
             {InventorySortOptions::OWNEDWITHRARITY, {1, 1008, 2100, 2, 1014}},
             {InventorySortOptions::MISSINGBP, {1008, 2, 1014, 1, 2100}},
             {InventorySortOptions::BUNDLE, {1, 2100, 2, 1008}},
             {static_cast<InventorySortOptions>(12), all}}) {
        EXPECT_EQ(Sorted(option, all), expected) << static_cast<int>(option);
    }
}

TEST_F(Cards, LiveriesHaveOnePriceEach) {
    const DateTime now = *ParseDate("2026-12-22");
    // A livery's id is the car's id with two more digits, so 100801 belongs to car 1008.
    const LiveryPrices prices({._liveryPricesByCategory = {100, 200, 300, 400, 500},
                               ._liveryDiscounts = {{100801, {200, 0.25f, 150, ""}}},
                               ._storeExclusiveLiveries = {{101403, {now, now + std::chrono::hours{1}, {"all"}}},
                                                           {101404, {now, now + std::chrono::hours{1}, {"Other"}}}}});
    EXPECT_EQ(prices.GetPriceDataOf(100801, catalogue).Price, 150);
    // Without a discount the price is that of the car's category: 1008 is in category 1, at place
    // 1 of the list.
    EXPECT_EQ(prices.GetPriceDataOf(100802, catalogue).Price, 200);
    EXPECT_TRUE(prices.IsSpecialLivery(101504, catalogue));

    CarModel cars;
    cars.Add({.Id = 1014, .Liveries = {101401, 101402, 101403, 101404, 101405}});
    // 101403 is open to all and 101404 to another group than ours. 101405 is refused although the
    // car lists it, 101499 isn't listed, and 999901 belongs to no known car.
    for (const auto& [livery, isAvailable] : std::vector<std::pair<int32_t, bool>>{{101401, true},
                                                                                   {101402, true},
                                                                                   {101403, true},
                                                                                   {101404, false},
                                                                                   {101405, false},
                                                                                   {101499, false},
                                                                                   {999901, false}}) {
        EXPECT_EQ(prices.IsLiveryAvailable(livery, cars, now, "Ours"), isAvailable) << livery;
    }
    // The end of the period no longer belongs to it: at exactly one hour the livery is gone.
    EXPECT_FALSE(prices.IsLiveryAvailable(101403, cars, now + std::chrono::hours{1}, "Ours"));
}

TEST_F(Cards, ARacesRewardsAddUp) {
    bundles->LeagueRewardMap = {{LeagueType::LEAGUE_4, {{1, {{}, 900, 20, 12}}, {2, {{}, 700, 14, 10}}}}};
    EXPECT_EQ(bundles->GetLeaguePositionPoints(2, LeagueType::LEAGUE_4), 14);
    // The third result repeats the first and adds nothing. Cash is 900 + 700, experience 12 + 10,
    // points 20 + 14 and time 10 + 20.
    const EndOfGameReward reward = bundles->GetEndRaceRewards(
        {{nullptr, 1, 20, 10}, {nullptr, 2, 14, 20}, {nullptr, 1, 20, 10}}, LeagueType::LEAGUE_4);
    EXPECT_EQ(std::tuple(reward.TotalCash, reward.TotalXP, reward.TotalPoints, reward.TotalTime),
              std::tuple(1600, 22, 34, 30.0f));

    EndOfGameReward cards;
    const auto rare = catalogue.GetItemFromDB(2);
    // The same card twice, with a more common one between, so that both the sorting and the
    // counting have work to do.
    cards.Items = {rare, catalogue.GetItemFromDB(1), rare};
    const auto sorted = cards.GetSortedItems();
    // Asking for the sorted cards has reordered the reward's own list as well, which keeps both
    // copies.
    EXPECT_THAT(Ids(cards.Items), ElementsAre(1, 2, 2));
    ASSERT_EQ(sorted.size(), 2u);
    EXPECT_EQ(sorted[1].second, 2);
}

} // namespace
} // namespace torvane
