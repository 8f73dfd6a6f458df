/*
 * Turns typed entries into gifts through the game's own services and returns the words to show.
 */
#include "devtools/CardGrants.h"

#include "cards/items/DatabaseService.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/ParseNumber.h"
#include "player/money/EconomyService.h"

namespace torvane {

std::string GrantCash(std::string_view entry) {
    const std::optional<int32_t> amount = ParseNumber(entry);
    // Zero, negative numbers and entries without a number give no cash and an empty answer.
    if (!amount || *amount <= 0) return {};
    System<EconomyService>().AddCash(Currency::Cash(*amount));
    return Format("ADDED {0} $", entry);
}

std::string GrantCardByID(std::string_view entry) {
    UserService& player = System<UserService>();
    const std::optional<int32_t> id = ParseNumber(entry);
    const auto& catalogue = System<DatabaseService>();
    // The number is checked first, since the lookup needs one.
    if (!id || !catalogue.GetItemFromInternalDB(*id)) return "Wrong ID entered, try again";
    // Asked before the gift, because afterwards the player has the card in either case.
    const bool isNew = !player.Inventory.HasItem(*id);
    const auto card = player.GiveCard(*id);
    return Format(isNew ? "Added new card {0} of type {1}" : "Added existing card to {0} of type {1}", card->Name(),
                  EnumName(card->ItemType()));
}

void GrantAllInventory() {
    UserService& player = System<UserService>();
    for (const auto& card : System<DatabaseService>().GetUnobtainedItems(player.Inventory)) {
        Log::Information("Adding : " + card->Name());
        player.GiveCard(card->Id(), 1, true);
    }
    // Asked for once, after all the cards are in.
    player.RequestSaveInventory();
}

} // namespace torvane
