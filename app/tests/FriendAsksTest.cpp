/*
 * Checks that a friend's invite holds back while the player enters a race, asks him later, and
 * counts once although the answer to his yes is lost. Days are skipped until an invite is waiting,
 * and friendsChanged is raised by hand to make the program look again. Other popups are closed
 * along the way so that they can't hide the question.
 */
#include "app/tests/RankedRacesFixture.h"
#include "backend/client/BackendClient.h"
#include "core/time/GameClock.h"
#include "player/social/FriendsService.h"

namespace torvane {
namespace {

class FriendAsks : public RankedRaces {
protected:
    static constexpr const char* kQuestion = "ReceiveFriendRequestPopup";

    static bool IsAsked() { return Popup() == kQuestion; }
    // Closes at most one popup a call and leaves the question open, so it is called again on each
    // turn of a wait.
    static void LeaveAllOthers() {
        PopupController& popups = System<PopupController>();
        if (!popups.OpenedPanel().empty() && !IsAsked()) popups.ClosePopup();
    }
};

// His invite comes while the player chooses a race, and again when he has looked elsewhere for some minutes.
TEST_F(FriendAsks, OnceAndAYesWhoseAnswerGotLostCounts) {
    FriendsService& friends = System<FriendsService>();
    Race(true);
    Collect();
    AwaitHome();
    LookAtTheDay();
    Press("PlayButton");
    // Each turn moves the clock a day and restarts the game clock, for at most eight days. The
    // assertion below catches the case that no invite came.
    for (int day = 0; day < 8 && friends.NextInvite().empty(); ++day) {
        world.clock.SetUtcNow(world.clock.UtcNow() + std::chrono::hours{24});
        System<GameClock>().Start();
        System<BackendClient>().friendsChanged();
        world.AdvanceFor(5);
    }
    ASSERT_NE(friends.NextInvite(), "");
    EXPECT_FALSE(IsAsked()) << "he is on his way into a race";
    ComeBack(std::chrono::hours{1});
    const auto awaitQuestion = [&] {
        LeaveAllOthers();
        TryPress("WheelScreen/Quit");
        return IsAsked();
    };
    WaitUntil(awaitQuestion, "the question", 60);
    Faults().lostAnswers = 18;
    Press("ReceiveFriendRequestPopup/Confirm");
    world.AdvanceFor(5);
    Faults() = {};
    // With the answers lost the question may still stand there, and then he confirms it again.
    if (IsAsked()) Press("ReceiveFriendRequestPopup/Confirm");
    System<BackendClient>().friendsChanged();
    // The list is announced anew and twenty seconds pass, enough for a second question to show
    // itself. One friend at the end means that a repeated yes added no second one.
    for (int i = 0; i < 20; ++i) {
        world.AdvanceFor(1);
        LeaveAllOthers();
        EXPECT_FALSE(IsAsked());
    }
    EXPECT_EQ(friends.FriendsList().size(), 1u);
}

} // namespace
} // namespace torvane
