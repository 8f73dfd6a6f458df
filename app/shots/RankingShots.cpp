#include "app/preview/PlayerAtHome.h"
#include "app/shots/Shots.h"
#include "engine/ui/ScriptedPlayer.h"
#include "engine/ui/TextInput.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

void PhotographRanking(const Album::Order& order) {
    PlayerAtHome home({.size = order.size, .language = order.language});
    Album album(home.world, order);
    ScriptedPlayer player;
    const auto sleep = [&] {
        home.world.clock.SetUtcNow(home.world.clock.UtcNow() + std::chrono::minutes{11});
        home.world.AdvanceFor(12);
    };
    User& user = System<UserService>().User;
    System<UserService>().Part<RaceMemory>().TotalRaceCompeted = 128;
    System<UserService>().Part<RaceMemory>().TotalRaceWon = 51;
    System<UserService>().Part<RaceMemory>().TotalMetersTraveled = 6'420'000;
    System<UserService>().Part<RaceMemory>().RacesPerCar = {{1014, 128}};

    album.TakeAfter("BottomPanel/Leaderboard", "world", 2);
    album.TakeAfter("ToTop", "top", 2);
    album.TakeAfter("LocalTab", "country", 2);
    album.TakeAfter("FriendsTab", "no friends", 2);
    album.TakeAfter("FindFriends", "search", 1);
    const auto search = [&](const char* name) {
        home.world.Find<TextInput>()->SetText(name);
        player.Press("SearchButton");
    };
    search("nobody is called so");
    album.Take("nobody found", 1);
    search("racing");
    home.world.AdvanceFor(1);
    album.Take("found");
    // One whom he has just overtaken.
    search("tanuki");
    home.world.AdvanceFor(1);
    album.TakeAfter("Results/entry_0", "question", 1);
    album.TakeAfter("SendFriendRequestPopup/Confirm", "asked", 1);
    player.Press("SearchFriends/Close");
    sleep();
    album.Take("yes", 1);
    album.TakeAfter("AcceptedFriendRequestPopup/Confirm", "friends", 1);
    album.TakeAfter("entry_1/Compare", "two teams", 1);
    player.Press("TeamCompare/Back");
    System<PopupController>().Open(ReceiveFriendRequest{
        {.Username = "Tucano Turbo", .PlayerID = "700050", .HasPurchasedVipSubsciption = true, .SelectedFlag = "BR"}});
    album.Take("a team asks", 1);
    player.Press("Frame/Exit");
    player.Press("BottomPanel/HQ");
    player.Press("Plate", 30);
    album.Take("profile", 1);
    album.TakeAfter("OpenFlags", "flags", 2);
    player.Press("CancelFlag");
    user.hasPurchasedVipSubscriptionBool = true;
    player.Press("Profile/Back");
    album.TakeAfter("Plate", "profile of the club", 1);
    player.Press("Profile/Back");
    album.TakeAfter("League", "friends on the road", 2);
}

} // namespace torvane
