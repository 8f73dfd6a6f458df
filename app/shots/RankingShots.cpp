/*
 * Photographs the leaderboards, the search for friends, the friendship and the player's profile,
 * walking through them as one visit. The functions hand nothing to each other but the album; they
 * share the current world and whatever screen is open in it. So their order is part of the route.
 * The race record is filled in before the first screen opens.
 */
#include "app/preview/PlayerAtHome.h"
#include "app/shots/Shots.h"
#include "engine/ui/ScriptedPlayer.h"
#include "engine/ui/TextInput.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

void PhotographBoards(Album& album) {
    album.TakeAfter("BottomPanel/Leaderboard", "world", 2);
    album.TakeAfter("ToTop", "top", 2);
    album.TakeAfter("LocalTab", "country", 2);
    album.TakeAfter("FriendsTab", "no friends", 2);
}

void PhotographSearch(Album& album) {
    World& world = World::Current();
    const auto search = [&](const char* name) {
        // Takes the text field the world finds, without naming it, so the search has to be open
        // when this is called.
        world.Find<TextInput>()->SetText(name);
        ScriptedPlayer().Press("SearchButton");
        world.AdvanceFor(1);
    };
    album.TakeAfter("FindFriends", "search", 1);
    search("nobody is called so");
    album.Take("nobody found");
    search("racing");
    album.Take("found");
    // One whom he has just overtaken.
    search("tanuki");
    // Entry 0 is the first result, so the team searched for has to come out on top.
    album.TakeAfter("Results/entry_0", "question", 1);
    album.TakeAfter("SendFriendRequestPopup/Confirm", "asked", 1);
    ScriptedPlayer().Press("SearchFriends/Close");
}

void PhotographFriends(Album& album) {
    World& world = World::Current();
    // The clock jumps eleven minutes at once; the twelve seconds after it give the game frames in
    // which to bring the answer.
    world.clock.SetUtcNow(world.clock.UtcNow() + std::chrono::minutes{11});
    world.AdvanceFor(12);
    album.Take("yes", 1);
    album.TakeAfter("AcceptedFriendRequestPopup/Confirm", "friends", 1);
    album.TakeAfter("entry_1/Compare", "two teams", 1);
    ScriptedPlayer().Press("TeamCompare/Back");
    // Opened directly with a made-up team, as no one in this world would ask by himself.
    System<PopupController>().Open(ReceiveFriendRequest{
        {.Username = "Tucano Turbo", .PlayerID = "700050", .HasPurchasedVipSubsciption = true, .SelectedFlag = "BR"}});
    album.Take("a team asks", 1);
    ScriptedPlayer().Press("ReceiveFriendRequestPopup/Decline");
}

void PhotographProfile(Album& album) {
    ScriptedPlayer player;
    player.Press("BottomPanel/HQ");
    player.Press("Plate", 30);
    album.Take("profile", 1);
    album.TakeAfter("OpenFlags", "flags", 2);
    player.Press("CancelFlag");
    // The profile is already open here, so it is left and opened again to be drawn with the
    // membership.
    System<UserService>().User.hasPurchasedVipSubscriptionBool = true;
    player.Press("Profile/Back");
    album.TakeAfter("Plate", "profile of the club", 1);
    player.Press("Profile/Back");
    album.TakeAfter("League", "friends on the road", 2);
}

} // namespace

void PhotographRanking(const Album::Order& order) {
    PlayerAtHome home({.size = order.size, .language = order.language});
    RaceMemory& races = System<UserService>().Part<RaceMemory>();
    races.TotalRaceCompeted = 128;
    races.TotalRaceWon = 51;
    races.TotalMetersTraveled = 6'420'000;
    // One car has driven all 128 races, which keeps this in step with the total above. 51 wins of
    // 128 come to about 40 percent, and 6'420'000 metres to 6420 kilometres.
    races.RacesPerCar = {{1014, 128}};
    Album album(home.world, order);
    PhotographBoards(album);
    PhotographSearch(album);
    PhotographFriends(album);
    PhotographProfile(album);
}

} // namespace torvane
