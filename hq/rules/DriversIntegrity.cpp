/*
 * Fills both drivers' seats once the main tutorial is done, by sorting the drivers into seated,
 * resting and misplaced and then moving them. A player with fewer than two drivers is first given
 * the standard pair.
 */
#include "hq/rules/DriversIntegrity.h"

#include "cards/items/DriverInventory.h"
#include "player/record/UserService.h"

namespace torvane {
namespace {

void GiveFirstDrivers(UserService& player) {
    for (const int32_t id : {4003, 4004}) {
        if (!player.Inventory.HasItem(id)) player.GiveCard(id);
    }
}

} // namespace

void CheckDriversIntegrity() {
    constexpr std::array kSeats{DriverInventory::kFirstDriver, DriverInventory::kSecondDriver};
    UserService& player = System<UserService>();
    if (!player.User.IsMainTutorialDone()) return;
    if (player.Inventory.Drivers().size() <= 1) GiveFirstDrivers(player);

    std::array<std::shared_ptr<Item>, kSeats.size()> seated;
    ItemList free;
    ItemList misplaced;
    for (const auto& driver : player.Inventory.Drivers()) {
        // An unknown slot gives the index 2, past both seats, so its driver counts as misplaced,
        // as does a second one in a taken seat.
        const auto seat = static_cast<size_t>(std::ranges::find(kSeats, driver->Slot) - kSeats.begin());
        if (!driver->IsUsed) {
            free.push_back(driver);
        } else if (seat < seated.size() && !seated[seat]) {
            seated[seat] = driver;
        } else {
            misplaced.push_back(driver);
        }
    }
    for (const auto& driver : misplaced) player.RemoveItemFromSlot(driver);
    // Resting drivers come first; those just unseated wait behind them.
    free.insert(free.end(), misplaced.begin(), misplaced.end());
    auto next = free.begin();
    for (size_t seat = 0; seat < seated.size() && next != free.end(); ++seat) {
        if (!seated[seat]) player.SwapItemFromSlot(nullptr, *next++, kSeats[seat]);
    }
}

} // namespace torvane
