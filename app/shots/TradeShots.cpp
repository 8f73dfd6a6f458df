#include "app/preview/SampleFriends.h"
#include "app/preview/SampleHome.h"
#include "app/shots/Shots.h"
#include "devtools/lobby/CardRequests.h"
#include "devtools/lobby/LobbyPage.h"
#include "devtools/lobby/ProfileMenu.h"
#include "engine/platform/Settings.h"
#include "engine/ui/ScriptedPlayer.h"
#include "garage/rules/GarageManager.h"
#include "ui/common/popups/FriendRequests.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

void PhotographTrades(const Album::Order& order) {
    SampleHome home(order.size, order.language);
    System<Settings>().SetInt("FirstOpenWorkshop", 0);
    BeginCollecting();
    Album album(home.world, order);
    ScriptedPlayer player;
    album.TakeAfter("BottomPanel/Workshop", "workshop", 2);
    album.TakeAfter("ToTrades", "no friends", 2);
    MakeFriends(home.world, 4);
    album.Take("offers", 2);
    album.TakeAfter("Documentation", "how it works", 1);
    player.Press("BlueprintTradingPopup/Confirm");
    album.TakeAfter("TradeOffer(Clone)", "a friend's blueprint", 1);
    album.TakeAfter("BuyTradeBlueprintPopup/Confirm", "taken", 2);
    player.Press("BottomPanel/Leaderboard");
    album.TakeAfter("FriendsTab", "friends", 2);
    album.TakeAfter("RequestBlueprints", "what a wish is", 1);
    player.Press("TradeInfoPopup/Confirm");
    album.Take("which car", 1);
    album.TakeAfter("StoreButton", "a wish", 1);
    player.Press("TradeStorePopup/Confirm");
    album.TakeAfter("RequestBlueprints", "taken back", 1);
    player.Press("TradeStorePopup/Confirm");
    System<UserService>().User.TradeStore = {
        .status = TradeStoreStatus::Sold, .cardId = 1005, .buyerId = "700001", .buyerCardId = 1014};
    const std::vector<std::pair<const char*, PopupRequest>> popups{
        {"answered", "TradeRevenuePopup"}, {"gone", TradeError{"GONE"}}, {"spares", "TradeExplanationPopup"}};
    for (const auto& [name, popup] : popups) {
        System<PopupController>().Open(popup);
        album.Take(name, 1);
        System<PopupController>().ClosePopup();
        home.world.AdvanceFor(1);
    }
    System<GarageManager>().CarToShow = System<UserService>().Inventory.GetEquippedCar()->Id();
    album.TakeAfter("BottomPanel/Workshop", "podium", 2);
    album.TakeAfter("ToLiveryStrip", "liveries", 1);
    player.Press("CloseStrip");
    album.TakeAfter("ToCarStrip", "cars", 1);
    player.Press("CloseStrip");
    for (const auto& [name, open] :
         {std::pair("lobby", &LobbyPage::Open), std::pair("requests", &CardRequestsController::Open)}) {
        open();
        album.Take(name, 3);
        player.Press(open == &LobbyPage::Open ? "Lobby(Clone)/Close" : "CardRequests(Clone)/Close");
    }
    ProfileMenu::Open();
    album.Take("profile", 1);
    album.TakeAfter("Later", "name", 1);
}

} // namespace torvane
