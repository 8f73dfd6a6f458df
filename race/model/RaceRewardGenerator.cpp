/*
 * Works out end-of-race rewards from two given places alone, with the player's equipped drivers
 * and league, without any race being run.
 */
#include "race/model/RaceRewardGenerator.h"

#include "cards/items/BundleService.h"
#include "player/record/UserService.h"

namespace torvane {

EndOfGameReward GenerateRewards(int positionCar1, int positionCar2) {
    const UserService& player = System<UserService>();
    const BundleService& tables = System<BundleService>();
    const ItemList drivers = player.Inventory.GetEquipedItemsByType(InventoryItem::DRIVER, Subcategory::DRIVER);
    const LeagueType league = player.User.LeagueType;
    std::vector<RacePosition> positions;
    for (const int position : {positionCar1, positionCar2}) {
        // A 0 ends the list, so a first place of 0 gives no positions at all.
        if (position == 0) break;
        const size_t car = positions.size();
        // A car without an equipped driver gets null. Times are made up: 10 for the first car, 20
        // for the second.
        positions.push_back({.driver = car < drivers.size() ? drivers[car] : nullptr,
                             .position = position,
                             .points = tables.GetLeaguePositionPoints(position, league),
                             .time = 10 * static_cast<float>(car + 1)});
    }
    return tables.GetEndRaceRewards(positions, league);
}

} // namespace torvane
