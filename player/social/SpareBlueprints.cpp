/*
 * Works out how many of a car's blueprints can leave the player's hands, and takes one of them
 * away. Count leaves out what an answered wish and waiting sales have claimed, while GiveAway asks
 * for the plain surplus only, since the claimed ones must be able to go.
 */
#include "player/social/SpareBlueprints.h"

#include "player/record/UserService.h"
#include "player/social/BlueprintSales.h"
#include "player/social/TradeMemory.h"

namespace torvane {

int32_t SpareBlueprints::Count(int32_t car) {
    const UserService& player = System<UserService>();
    // Friends may wish for anything.
    const auto card = FindItem(player.Inventory.GetSurplusBlueprints(), car);
    if (!card) return 0;
    int32_t spare = card->Count() - card->CardThreshold;
    const TradeStore& wish = player.Part<TradeMemory>().TradeStore;
    // The condition counts as 1 or 0: two beyond the threshold and one promised leave 1.
    spare -= wish.status == TradeStoreStatus::Sold && wish.buyerCardId == car;
    for (const ClientTransaction& sale : System<BlueprintSales>().Waiting()) {
        if (sale.TradedItemId == car) spare -= sale.AmountTraded;
    }
    return std::max(0, spare);
}

void SpareBlueprints::GiveAway(int32_t car) {
    UserService& player = System<UserService>();
    if (!player.Inventory.HasSurplusOf(car)) return;
    const auto card = player.Inventory.GetItemById(car);
    card->SetCount(card->Count() - 1);
    player.RequestSaveInventory();
}

} // namespace torvane
