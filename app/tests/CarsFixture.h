#pragma once
#include "app/tests/HomeFixture.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/GaragePodium.h"
#include "garage/screens/MainViewCarManager.h"
#include "garage/screens/workshop/WorkshopUI.h"
#include "player/cards/GarageMemory.h"

#include <set>

namespace torvane {

// The player at home among his cars, of which some wait in the reserve.
class CarsAtHome : public HomeTest {
protected:
    int32_t Driven() const { return Player().Inventory.GetEquippedCar()->Id(); }
    int32_t LiveryOnPodium() const { return System<GaragePodium>().Car()->CurrentLivery(); }
    // The first of the lowest category that isn't the player's.
    std::shared_ptr<Item> Missing() const {
        for (const auto& car : System<DatabaseService>().GetAllCars()) {
            if (!car->Inactive() && !garage.IsPurchased(car->Id())) return car;
        }
        return nullptr;
    }
    // Among all cars, in its first livery.
    static std::string CardOf(int32_t car) { return Format("Card{0}01", car); }
    // The list goes on behind the tabs.
    void PressCard(int32_t livery) {
        const std::string card = Format("Card{0}", livery);
        world.AdvanceFor(1);
        for (int i = 0; i < 20 && !CanPress(card); ++i)
            Drag(world.screen.Size() / 2, {0, world.screen.Size().y * 0.1f});
        Press(card);
    }
    void ExpectOrder(size_t count) const {
        const std::vector<int32_t>& cars = Player().Part<GarageMemory>().PurchasedCars;
        EXPECT_EQ(std::set(cars.begin(), cars.end()).size(), count);
        EXPECT_EQ(cars.size(), count);
        EXPECT_EQ(cars.front(), Driven());
        EXPECT_EQ(System<MainViewCarManager>().CarAt(0), Driven());
        EXPECT_EQ(Player().Inventory.GetEquipedItemsByType(InventoryItem::CAR).size(), 1u);
    }

    void BuildPartIn() const {
        const auto isPart = [](const auto& card) { return card->ItemType() == InventoryItem::CHASSIS; };
        const auto part = std::ranges::find_if(Player().Inventory.Items, isPart);
        (*part)->IsUsed = (*part)->IsUsable = true;
    }
    // The car's values make up its performance, with the parts that he has built in.
    void ExpectSum() const {
        const CarStatsUpdater& shown = *world.Find<WorkshopUI>()->header;
        int32_t sum = 0;
        for (const auto& stat : shown.stats) sum += std::stoi(stat->statValue->text);
        EXPECT_EQ(sum, std::stoi(shown.carPI->text));
    }

    GarageManager& garage = System<GarageManager>();
};

} // namespace torvane
