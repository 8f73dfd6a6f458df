/*
 * Tests FriendsService against answers that the backend gives by method name. Answer lays them
 * down, ArriveAnew starts the game and lets the first load finish, and the tests then use delay
 * and failures to make later answers late or missing. Answer has to come before ArriveAnew, or the
 * load finds nothing to read.
 */
#include "player/PlayerFixture.h"
#include "player/social/FriendMemory.h"
#include "player/social/FriendsService.h"

namespace torvane {
namespace {

using testing::ElementsAre;

std::string FriendsJson(std::initializer_list<const char*> ids) {
    std::vector<Friend> friends;
    for (const char* id : ids) friends.push_back({.Username = "Comet", .PlayerID = id});
    return ToJson(friends).Write();
}

class FriendsTest : public PlayerTest {
protected:
    // Replaces the whole table, so a later call also takes back what a test has removed. The four
    // changes are all granted.
    void Answer(std::initializer_list<const char*> ids, const FriendInvites& invites = {}) {
        backend->answers = {{"GetFriendsData", FriendsJson(ids)},
                            {"GetInvites", ToJson(invites).Write()},
                            {"SendInvite", "true"},
                            {"RemoveFriend", "true"},
                            {"AcceptInvite", "true"},
                            {"DeclineInvite", "true"}};
    }
    std::vector<std::string> Ids() const {
        std::vector<std::string> ids;
        for (const Friend& one : friends.FriendsList()) ids.push_back(one.PlayerID);
        return ids;
    }
    void ArriveAnew() {
        Start();
        Arrive();
        world.AdvanceFor(1);
    }

    FriendsService& friends = System<FriendsService>();
};

TEST_F(FriendsTest, BelongToThePlayerWhoHasArrived) {
    Answer({"21", "22"}, {.received = {"31"}, .sent = {"41"}});
    ArriveAnew();
    EXPECT_THAT(Ids(), ElementsAre("21", "22"));
    EXPECT_TRUE(friends.IsFriend("22"));
    EXPECT_TRUE(friends.HasAlreadyAskedFriend("41"));
    EXPECT_FALSE(friends.HasAlreadyAskedFriend("31"));

    // One load makes two requests, so it takes two failures to lose it entirely.
    backend->failures = 2;
    Forget(friends.UpdateFriends());
    world.AdvanceFor(2);
    EXPECT_THAT(Ids(), ElementsAre("21", "22")) << "nobody has told of others";

    backend->delay = 5;
    Forget(friends.UpdateFriends());
    world.AdvanceFor(1);
    // The load is one second into its five. Forgetting the record must empty the list at once, and
    // the answer that comes later must not fill it again.
    player.ForgetRecord();
    EXPECT_TRUE(friends.FriendsList().empty());
    world.AdvanceFor(6);
    EXPECT_TRUE(friends.FriendsList().empty()) << "the answer was for somebody else";
}

TEST_F(FriendsTest, ChangesShowAtOnceAndLateAnswersDontTakeThemBack) {
    Answer({"21", "22"}, {.received = {"31", "32"}, .sent = {}});
    ArriveAnew();
    // This load is half a second into its one when 21 is removed and 41 asked. Its answer falls
    // into the two seconds of the loop and must not bring 21 back for a single frame. The first
    // two frames are left out, as the changes need them to be answered.
    backend->delay = 1;
    Forget(friends.UpdateFriends());
    world.AdvanceFor(0.5);
    backend->delay = 0;
    Forget(friends.Remove("21"));
    Forget(friends.Ask("41"));
    Answer({"22"}, {.received = {"31", "32"}, .sent = {"41"}});
    for (int i = 0; i < 100; ++i) {
        world.Advance(0.02);
        if (i < 2) continue;
        EXPECT_THAT(Ids(), ElementsAre("22"));
        EXPECT_TRUE(friends.HasAlreadyAskedFriend("41"));
    }
}

TEST_F(FriendsTest, AsksATeamOnce) {
    Answer({"21"}, {.received = {}, .sent = {"41"}});
    ArriveAnew();
    // With no answer for SendInvite, a true that is there at once can only come from what is
    // already known: 21 is a friend and 41 has been asked.
    backend->answers.erase("SendInvite");
    for (const char* known : {"21", "41"}) EXPECT_EQ(friends.Ask(known).Result(), true) << "without a call";
}

TEST_F(FriendsTest, BlocksWhomHeDeclines) {
    Answer({}, {.received = {"31", "32", "33"}, .sent = {}});
    backend->document.Part<FriendMemory>().BlockList = {31};
    ArriveAnew();
    EXPECT_EQ(friends.NextInvite(), "32");
    // The one failure is meant for the decline. The invite from 32 then stays in the list, and
    // only the block hides it; so once 33 is accepted, nobody is left to show.
    backend->failures = 1;
    Forget(friends.Decline("32"));
    EXPECT_EQ(friends.NextInvite(), "33") << "whatever the backend says";
    world.AdvanceFor(3);
    EXPECT_THAT(backend->document.Part<FriendMemory>().BlockList, ElementsAre(31, 32));
    Forget(friends.Accept("33"));
    world.AdvanceFor(1);
    EXPECT_EQ(friends.NextInvite(), "");
}

} // namespace
} // namespace torvane
