/*
 * Writes pictures of trading blueprints with friends, from a backend that fails to an exchange
 * that is done, and then of the garage's strips and the staff pages. PhotographTrades prepares the
 * player and runs the helpers on one album and one world, so they hand on the state of screen,
 * services and backend. Their order tells the story: the pictures without friends come before
 * MakeFriends, and Sleep lets a day go by before the sale is awaited.
 */
#include "app/preview/PlayerAtHome.h"
#include "app/preview/QuickStart.h"
#include "app/preview/SampleFriends.h"
#include "app/shots/Shots.h"
#include "backend/local/LocalBackend.h"
#include "core/events/EventService.h"
#include "core/services/ILoadingService.h"
#include "devtools/lobby/CardRequests.h"
#include "devtools/lobby/LobbyPage.h"
#include "devtools/lobby/ProfileMenu.h"
#include "engine/platform/Settings.h"
#include "engine/ui/ScriptedPlayer.h"
#include "garage/rules/GarageManager.h"
#include "player/races/RaceMemory.h"
#include "player/social/TradeMemory.h"
#include "player/social/TradingService.h"
#include "social/rules/FriendPopups.h"
#include "social/rules/SocialRequests.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

namespace {

// The next day. Friends have been at his spares over night.
void Sleep(PlayerAtHome& home) {
    home.world.AdvanceFor(3);
    // The clock moves before the load begins, so what is loaded belongs to the new day. Load()
    // gives back a task, and the world has to run until it is done before the gifts can be
    // skipped.
    home.world.clock.SetUtcNow(home.world.clock.UtcNow() + std::chrono::days{1});
    const Task<bool> load = System<ILoadingService>().Load();
    ScriptedPlayer().WaitUntil([&] { return load.IsDone(); }, "the next day", 30);
    SkipGifts();
    // The day's discount is seen.
    System<Settings>().SetString("DiscountShown", ToText(home.world.clock.UtcNow()));
    home.ComeHome();
}

// Opens one popup, takes its picture and closes it again. The last second lets it leave the screen
// before the caller opens another.
void PhotographPopup(Album& album, const char* name, const PopupRequest& popup) {
    System<PopupController>().Open(popup);
    album.Take(name, 1);
    System<PopupController>().ClosePopup();
    World::Current().AdvanceFor(1);
}

void PhotographAlone(Album& album) {
    LocalBackend::Faults& faults = System<LocalBackend>().faults;
    // The faults belong to the shared backend and outlast this step, so they are cleared below
    // before the friends' page is opened. The helpers after this one need answers.
    faults.failures = 100;
    album.TakeAfter("BottomPanel/Workshop", "workshop", 2);
    // The long wait gives the failing request time to be given up before the picture.
    album.TakeAfter("ToTrades", "not reached", 20);
    faults.failures = 0;
    album.TakeAfter("Trading/AddFriends", "no friends", 2);
}

void PhotographSale(Album& album) {
    ScriptedPlayer player;
    // Nothing here opens this popup: it comes by itself after the night, so it is awaited.
    // Confirming it frees the bottom panel for the next helper.
    player.WaitUntil([] { return System<PopupController>().OpenedPanel() == "CollectTradedRewardPopup"; }, "a sale");
    album.Take("sold", 1);
    player.Press("CollectTradedRewardPopup/Confirm");
}

void PhotographFriendRequests(Album& album) {
    const Friend team{.Username = "Bent Spoon Motorsports",
                      .PlayerID = "700004",
                      .HasPurchasedVipSubsciption = true,
                      .SelectedFlag = "AU"};
    // The popups are closed without a tap on their buttons, so none of these requests is answered.
    const std::vector<std::pair<const char*, PopupRequest>> popups{{"he asks", SendFriendRequest{team}},
                                                                   {"he is asked", ReceiveFriendRequest{team}},
                                                                   {"they part", DeleteFriendRequest{team}},
                                                                   {"a new friend", AcceptedFriendRequest{team}}};
    for (const auto& [name, popup] : popups) PhotographPopup(album, name, popup);
}

// What friends offer, and the day's present.
void PhotographPresents(Album& album) {
    ScriptedPlayer player;
    player.Press("BottomPanel/Workshop");
    album.TakeAfter("ToTrades", "offers", 2);
    const Vector2 middle = World::Current().screen.Size() / 2;
    // Half a screen's height down, and the same way back below. On a screen 1080 high that is 540
    // each time, which leaves the offers where they were before one is tapped.
    player.Drag(middle, {0, middle.y});
    album.Take("locked class");
    player.Drag(middle, {0, -middle.y});
    album.TakeAfter("Documentation", "how it works", 1);
    player.Press("BlueprintTradingPopup/Confirm");
    album.TakeAfter("TradeOffer(Clone)", "a friend's blueprint", 1);
    album.TakeAfter("BuyTradeBlueprintPopup/Confirm", "taken", 2);
    player.Tap(middle);
}

void PhotographWishes(Album& album) {
    ScriptedPlayer player;
    player.Press("BottomPanel/Leaderboard");
    album.TakeAfter("FriendsTab", "friends", 2);
    // The same button is pressed twice here. Before a wish stands it leads through the explanation
    // to the choice of a car, and afterwards it takes the wish back.
    album.TakeAfter("RequestBlueprints", "what a wish is", 1);
    player.Press("TradeInfoPopup/Confirm");
    album.Take("which car", 1);
    album.TakeAfter("StoreButton", "a wish", 1);
    player.Press("TradeStorePopup/Confirm");
    album.TakeAfter("RequestBlueprints", "taken back", 1);
    player.Press("TradeStorePopup/Confirm");
    // The codes go straight into the popup, so the backend doesn't have to fail for these
    // pictures. The first pair gives the list its type, on which the bare braces rely.
    for (const auto& [name, code] :
         {std::pair("gone", "GONE"), {"silence", "UNREACHABLE"}, {"no spares", "NOT_ENOUGH_BLUEPRINTS"}}) {
        PhotographPopup(album, name, TradeError{code});
    }
    PhotographPopup(album, "spares", "TradeExplanationPopup");
}

void PhotographExchanges(Album& album) {
    ScriptedPlayer player;
    const auto& friends = System<TradingService>().FriendsData();
    // At least one friend must have something for sale, as the result is used without a comparison
    // with the end of the list.
    const auto wishing = std::ranges::find(friends, TradeStoreStatus::ForSale,
                                           [](const FriendData& other) { return other.TradeStore.status; });
    // Raised directly instead of by a tap, so the picture doesn't depend on where the friend
    // stands in the list.
    EventService::Raise(OnTradeStoreWanted{.friendId = wishing->Id});
    album.Take("in return", 1);
    album.TakeAfter("StoreButton", "trade", 1);
    System<PopupController>().ClosePopup();
    player.Press("TradeStore/Close");
    // The finished trade, card 1004 for card 1014, is written into the player's memory, so the
    // answer can be shown without waiting for a buyer.
    System<UserService>().Part<TradeMemory>().TradeStore = {
        .status = TradeStoreStatus::Sold, .cardId = 1004, .buyerId = "700004", .buyerCardId = 1014};
    PhotographPopup(album, "answered", "TradeRevenuePopup");
}

void PhotographStrip(Album& album) {
    ScriptedPlayer player;
    // Chosen before the workshop opens, so the podium doesn't depend on the car that was looked at
    // last. The player must have a car equipped.
    System<GarageManager>().CarToShow = System<UserService>().Inventory.GetEquippedCar()->Id();
    album.TakeAfter("BottomPanel/Workshop", "podium", 2);
    album.TakeAfter("ToLiveryStrip", "liveries", 1);
    player.Press("CloseStrip");
    album.TakeAfter("ToCarStrip", "cars", 1);
    player.Press("CloseStrip");
}

// The lobby and the requests are closed before the next page opens. The profile comes last, as
// nothing here closes it.
void PhotographStaffPages(Album& album) {
    ScriptedPlayer player;
    LobbyPage::Open();
    album.Take("lobby", 3);
    player.Press("Lobby(Clone)/Close");
    CardRequestsController::Open();
    album.Take("requests", 3);
    player.Press("CardRequests(Clone)/Close");
    ProfileMenu::Open();
    album.Take("profile", 1);
    album.TakeAfter("Later", "name", 1);
}

} // namespace

// Names are as long as they may be.
void PhotographTrades(const Album::Order& order) {
    PlayerAtHome home({.size = order.size, .language = order.language});
    System<Settings>().SetInt("HasSeenTradeStore", 0);
    UserService& player = System<UserService>();
    player.ChangeUsername("Northern Lights Racing");
    // Friends also have cars of the class to come.
    player.Part<RaceMemory>().LpPerCategory = {100, 100};
    BeginCollecting();
    Album album(home.world, order);
    PhotographAlone(album);
    PhotographFriendRequests(album);
    MakeFriends(home.world, 8);
    Sleep(home);
    PhotographSale(album);
    PhotographPresents(album);
    PhotographWishes(album);
    PhotographExchanges(album);
    PhotographStrip(album);
    PhotographStaffPages(album);
}

} // namespace torvane
