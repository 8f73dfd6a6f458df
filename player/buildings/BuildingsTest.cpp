/*
 * Checks the rules of the headquarters: which parts stand together, how older levels are read,
 * which cards belong where, and what buying a slot or building a racing crew does to the player.
 * The first three tests call the building code directly and need no player. The last two use the
 * fixture and call Start first, so that prices and record are loaded.
 */
#include "player/PlayerFixture.h"
#include "player/buildings/ItemToBuildingMapper.h"
#include "player/money/SlotPurchase.h"

namespace torvane {
namespace {

using enum BuildingType;

TEST(Buildings, StandTogetherWithTheirFirstDepartments) {
    // Sets the given levels in a list of zeros and returns what stands. The expected lists follow
    // kAll, which is why DRIVER comes after its two departments.
    const auto levels = [](std::vector<std::pair<BuildingType, int32_t>> built) {
        std::vector<int32_t> stored(BuildingHelper::kTypeCount);
        for (const auto& [type, level] : built) stored[static_cast<size_t>(type)] = level;
        return BuildingLevels(stored).GetOwnedBuildings();
    };
    const LogCapture log;
    EXPECT_EQ(levels({{CHASSIS, 1}}), (std::vector{FACTORY, CHASSIS}));
    EXPECT_EQ(levels({{FACTORY, 1}, {ENGINE, 1}}), (std::vector{FACTORY, CHASSIS, ENGINE}));
    // The 3 is lowered to 1, and both driver departments are first ones; TRAINING isn't and stays
    // unbuilt.
    EXPECT_EQ(levels({{DRIVER, 3}}), (std::vector{FIRST_DRIVER, SECOND_DRIVER, DRIVER}));
    EXPECT_EQ(levels({{RECYCLING, 1}}), (std::vector{RESEARCH, RESEARCH_TEAM, RECYCLING}));
    // Only the 3 above logs an error; the other lists hold nothing over 1.
    EXPECT_EQ(log.Texts(Log::Level::Error).size(), 1u);

    BuildingLevels buildings;
    EXPECT_TRUE(buildings.SetBuildingLevel(MARKETING, 1));
    EXPECT_EQ(buildings.GetBuildingLevel(SPONSOR), 1);
    // A building brings only its first departments with it.
    EXPECT_EQ(buildings.GetBuildingLevel(MERCHANDISING), 0);
    EXPECT_FALSE(buildings.SetBuildingLevel(MARKETING, 0));
    EXPECT_EQ(buildings.GetBuildingLevel(MARKETING), 1);
}

TEST(Buildings, OlderLevelsAreConverted) {
    // The ones stand at places 1, 2, 7 and 10: FACTORY, DRIVER, CHASSIS and RESEARCH. The two
    // driver departments and RESEARCH_TEAM are expected too, since they take their building's
    // level.
    const std::vector<int32_t> old{0, 1, 1, 0, 0, 0, 0, 1, 0, 0, 1, 0};
    EXPECT_EQ(BuildingLevels(BuildingHelper::ConvertBuildingLevels(old)).GetOwnedBuildings(),
              (std::vector{FACTORY, CHASSIS, FIRST_DRIVER, SECOND_DRIVER, RESEARCH, RESEARCH_TEAM, DRIVER}));
    const LogCapture log;
    EXPECT_EQ(BuildingHelper::GetParentBuilding(EMPTY), EMPTY);
    EXPECT_TRUE(BuildingHelper::GetDepartments(HUMAN_RESOURCES).empty());
    // One error from each of the two calls above.
    EXPECT_EQ(log.Texts(Log::Level::Error).size(), 2u);
}

TEST(Buildings, KnowTheirCards) {
    using namespace ItemToBuildingMapper;
    for (const auto& [card, group, departments] :
         std::vector<std::tuple<Subcategory, InventoryGroup, std::vector<BuildingType>>>{
             {Subcategory::PHYSIOTHERAPIST, InventoryGroup::DRIVER_COACH, {FIRST_DRIVER, SECOND_DRIVER}},
             {Subcategory::PUBLIC_RELATION, InventoryGroup::PUBLIC_RELATION, {SPONSOR, MERCHANDISING}},
             {Subcategory::HEAD_OF_ENGINE, InventoryGroup::FACTORY_HEAD, {ENGINE}},
             {Subcategory::HEAD_OF_AERO, InventoryGroup::FACTORY_HEAD, {AERODYNAMICS}},
             {Subcategory::BLUE_PRINT, InventoryGroup::OTHER, {}}}) {
        EXPECT_EQ(ItemToInventoryMapped(card), group);
        EXPECT_EQ(ItemToDepartmentsMapped(card), departments);
    }
    EXPECT_TRUE(GetFilterList(FACTORY)->MatchesFilters(InventoryItem::CAR));
    EXPECT_EQ(GetFilterList(TRAINING), std::nullopt);
}

TEST_F(PlayerTest, BuysEachSlotOnce) {
    Start();
    const int32_t price = player.BuildingSlotPrices.at(FACTORY).at(1).Value;
    // At a price of 0 the next step would set the cash to -1 and prove nothing about being one
    // short.
    ASSERT_GT(price, 0);
    user.SetCurrency(Currency::Cash(price - 1));
    EXPECT_FALSE(BuySlot(FACTORY, 1));
    // Five more than the price: the first purchase leaves 5, and the refused second one must take
    // nothing.
    user.SetCurrency(Currency::Cash(price + 5));
    EXPECT_TRUE(BuySlot(FACTORY, 1));
    EXPECT_FALSE(BuySlot(FACTORY, 1));
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 5);
    // Slot 1 of the factory is the second of CHASSIS, whose slots begin at 0, and reads 0 once
    // bought. AERODYNAMICS begins at slot 8 and must not change.
    EXPECT_EQ(player.GetDepartmentSlots(CHASSIS), (std::vector{0, 0, 1, 1}));
    EXPECT_EQ(player.GetDepartmentSlots(AERODYNAMICS), (std::vector{0, 1, 1, 1}));
}

TEST_F(PlayerTest, TheFirstRacingCrewBringsItsWeatherExpert) {
    Start();
    player.SetBuildingLevel(RACING_CREW, 1);
    // The second call builds nothing new, so the count below must still be 1.
    player.SetBuildingLevel(RACING_CREW, 1);
    EXPECT_EQ(player.Inventory.GetItemById(3004)->Count(), 1);
}

} // namespace
} // namespace torvane
