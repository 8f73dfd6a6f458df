/*
 * Gathers the figures by which teams are compared. The player's come from his inventory and race
 * memory, another team's from its public data, and both end in the same struct. TeamIndex shifts
 * another team's index to the player's ceiling, and FavouriteCar picks from the race counts.
 */
#include "social/rules/TeamFacts.h"

#include "hq/rules/DepartmentStats.h"
#include "player/cards/GarageMemory.h"
#include "player/races/RaceMemory.h"

namespace torvane {
namespace {

// Cuts off instead of rounding: 1999 metres give 1.
int32_t Kilometres(double metres) { return static_cast<int32_t>(metres / 1000); }

} // namespace

TeamFacts TeamFacts::Of(const UserService& player) {
    const RaceMemory& memory = player.Part<RaceMemory>();
    const PlayerInventory& inventory = player.Inventory;
    const ItemList cards = inventory.Where([](const Item& item) { return item.ItemType() != InventoryItem::CAR; });
    return {.races = memory.TotalRaceCompeted,
            .wins = memory.TotalRaceWon,
            .cardsOwned = static_cast<int32_t>(cards.size()),
            .cardsEquipped = static_cast<int32_t>(inventory.GetEquippedItemsWithoutAnyCar().size()),
            .carsOwned = static_cast<int32_t>(player.Part<GarageMemory>().PurchasedCars.size()),
            .kilometres = Kilometres(memory.TotalMetersTraveled)};
}

TeamFacts TeamFacts::Of(const PublicData& team) {
    return {.races = team.TotalRaceCompleted,
            .wins = team.TotalRaceWon,
            .cardsOwned = team.CardsOwned,
            .cardsEquipped = team.CardsEquipped,
            .carsOwned = team.CarsOwned,
            .kilometres = Kilometres(team.DistanceDriven)};
}

TeamIndex TeamIndex::OfPlayer() {
    const DepartmentStats car = DepartmentStats::Of(BuildingType::FACTORY);
    // A missing ceiling becomes 0, which Beside takes as having no scale.
    return {car.Total(), car.ceiling.value_or(0)};
}

TeamIndex TeamIndex::Beside(const TeamIndex& player, const PublicData& team) {
    if (player.ceiling == 0) return {team.Pi, team.MaxPi};
    // Keeps the distance to the ceiling: 500 of 600 beside a ceiling of 450 becomes 350 of 450.
    return {team.Pi + player.ceiling - team.MaxPi, player.ceiling};
}

std::shared_ptr<Item> FavouriteCar(const UserService& player) {
    std::shared_ptr<Item> favourite = player.Inventory.GetEquippedCar();
    int32_t most = 0;
    for (const auto& [id, races] : player.Part<RaceMemory>().RacesPerCar) {
        // Only a higher count wins, so the first of equals stays and a car with 0 races never
        // replaces the equipped one.
        if (races <= most) continue;
        if (auto car = player.Inventory.GetItemById(id)) {
            favourite = std::move(car);
            // Raised only for a car that was found, so one he no longer has can't shut out the
            // rest.
            most = races;
        }
    }
    return favourite;
}

} // namespace torvane
