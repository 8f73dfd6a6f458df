#include "app/preview/SampleHome.h"
#include "app/shots/Shots.h"
#include "engine/ui/ScriptedPlayer.h"
#include "engine/ui/TextInput.h"
#include "player/record/UserService.h"

namespace torvane {

void PhotographRanking(const Album::Order& order) {
    SampleHome home(order.size);
    Album album(home.world, order);
    ScriptedPlayer player;
    const auto sleep = [&] {
        home.world.clock.SetUtcNow(home.world.clock.UtcNow() + std::chrono::minutes{11});
        home.world.AdvanceFor(12);
    };
    User& user = System<UserService>().User;
    user.totalRaceCompeted = 128;
    user.totalRaceWon = 51;
    user.totalMetersTraveled = 6'420'000;
    user.racesPerCar = {{1014, 128}};

    player.Press("BottomPanel/Leaderboard");
    album.Take("world", 2);
    player.Press("ToTop");
    album.Take("top", 2);
    player.Press("LocalTab");
    album.Take("country", 2);
    player.Press("FriendsTab");
    album.Take("no friends", 2);
    player.Press("AddFriends");
    album.Take("search", 1);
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
    player.Press("Results/entry_0");
    album.Take("question", 1);
    player.Press("SendFriendRequestPopup/Confirm");
    album.Take("asked", 1);
    player.Press("SearchFriends/Close");
    sleep();
    album.Take("yes", 1);
    player.Press("AcceptedFriendRequestPopup/Confirm");
    album.Take("friends", 1);
    player.Press("entry_1/Compare");
    album.Take("two teams", 1);
    player.Press("TeamCompare/Back");
    player.Press("BottomPanel/HQ");
    player.Press("Plate", 30);
    album.Take("profile", 1);
    player.Press("OpenFlags");
    album.Take("flags", 2);
    player.Press("CancelFlag");
    user.hasPurchasedVipSubscriptionBool = true;
    player.Press("Profile/Back");
    player.Press("Plate");
    album.Take("profile of the club", 1);
    player.Press("Profile/Back");
    player.Press("League");
    album.Take("friends on the road", 2);
}

} // namespace torvane
