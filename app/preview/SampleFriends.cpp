/*
 * Brings the sample player into a chosen state through the game's own services: either with
 * friends who have accepted, or at the very start of his car collection.
 */
#include "app/preview/SampleFriends.h"

#include "garage/rules/GarageManager.h"
#include "player/cards/GarageMemory.h"
#include "player/social/FriendsService.h"
#include "social/rules/FriendAnswers.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

void MakeFriends(World& world, int count) {
    constexpr int kFirstTeam = 700001;
    // The ids run on from the first: a count of 3 asks 700001, 700002 and 700003.
    for (int i = 0; i < count; ++i) Forget(System<FriendsService>().Ask(std::to_string(kFirstTeam + i)));
    world.AdvanceFor(2);
    world.clock.SetUtcNow(world.clock.UtcNow() + std::chrono::minutes{11});
    world.AdvanceFor(12);
    // He has read it.
    for (const Friend& team : System<FriendsService>().FriendsList()) System<FriendAnswers>().NoteRead(team.PlayerID);
    System<PopupController>().RemoveFromQueue(AcceptedFriendRequest::kLayout);
    System<PopupController>().ClosePopup();
    world.AdvanceFor(1);
}

void BeginCollecting() {
    auto& player = System<UserService>();
    const auto driven = System<GarageManager>().ObtainCar(1014);
    for (const auto& car : System<DatabaseService>().GetAllActiveItemsByType(InventoryItem::CAR)) {
        const auto owned = player.GiveCard(car->Id());
        // The loop gives a card of the driven car too; skipping it here keeps its level and its
        // use.
        if (owned == driven) continue;
        owned->SetCount(1);
        owned->Level = 1;
        owned->IsUsed = owned->IsUsable = false;
    }
    // Set after the loop, which may have added to it: a threshold of 10 gives 15.
    driven->SetCount(driven->CardThreshold + 5);
    player.Part<GarageMemory>().PurchasedCars = {driven->Id()};
    player.RequestSaveUser();
    player.RequestSaveInventory();
}

} // namespace torvane
