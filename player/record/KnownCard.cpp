/*
 * Looks a card up in the player's inventory first and in the card database after.
 */
#include "player/record/KnownCard.h"

#include "player/record/UserService.h"

namespace torvane {

std::shared_ptr<Item> FindKnownCard(int32_t id) {
    const auto owned = System<UserService>().Inventory.GetItemById(id);
    return owned ? owned : System<DatabaseService>().GetItemFromDB(id);
}

} // namespace torvane
