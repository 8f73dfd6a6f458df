/*
 * Opens a closed slot by setting its lock to 0 once the price is paid, then tells the listeners.
 */
#include "player/money/SlotPurchase.h"

#include "core/events/EventService.h"
#include "engine/base/Log.h"
#include "player/PlayerEvents.h"
#include "player/money/EconomyService.h"

namespace torvane {

bool BuySlot(BuildingType building, size_t slot) {
    UserService& player = System<UserService>();
    EconomyService& economy = System<EconomyService>();
    if (!player.User.IsMainTutorialDone()) return false;
    // A positive lock means closed. A building or slot that isn't there makes at() throw before
    // any money moves.
    int32_t& lock = player.BuildingSlots.at(building).at(slot);
    if (lock <= 0) {
        Log::Error("This slot has already been purchased, this shouldn't happen");
        return false;
    }
    if (!economy.Pay(player.BuildingSlotPrices.at(building).at(slot))) return false;
    lock = 0;
    EventService::Raise(OnSlotPurchased{building, static_cast<int32_t>(slot)});
    return true;
}

} // namespace torvane
