/*
 * Checks when the back key brings up the question and what its two buttons do. The first case
 * starts with an open workshop that has a back button of its own, then takes away one hindrance
 * after another until the question appears. The second opens it directly and taps before and after
 * its first moments are over.
 */
#include "engine/ui/FirstLook.h"
#include "ui/common/ScreenFixture.h"
#include "ui/shell/QuitGameConfirmationPopup.h"

namespace torvane {
namespace {

class QuitGame : public ScreenTest {
protected:
    PopupController& popups = System<PopupController>();
};

TEST_F(QuitGame, IsAskedByTheBackKeyOnAMainScreenOnly) {
    SceneObject& garage =
        Copy(Template("Test.xml",
                      "<Canvas name='Garage'><CanvasGroup/><BackKeyQuits/>"
                      "<Button name='Workshop' anchors='fill'><BackButton/><TouchArea/></Button></Canvas>"));
    System<HomeStage>().home = garage.Get<CanvasGroup>();
    world.Advance(kFrame);
    const auto answer = [&] {
        PressBack();
        return popups.OpenedPanel();
    };
    EXPECT_EQ(answer(), "") << "the workshop is open";
    world.FindObject("Workshop")->SetActive(false);
    world.Advance(kFrame);
    user.TutoState = TutorialState::HQ_FINAL_POPUP;
    EXPECT_EQ(answer(), "");
    user.TutoState = TutorialState::DONE;
    EXPECT_EQ(answer(), "QuitGameConfirmationPopup");
    // The key takes turns: it closes an open question, and the press after that asks again.
    EXPECT_EQ(answer(), "") << "the same key closes the question and doesn't ask again";
    EXPECT_EQ(answer(), "QuitGameConfirmationPopup");
}

TEST_F(QuitGame, HappensOnlyToWhoHasReadTheQuestion) {
    popups.Open(QuitGameConfirmation{});
    EXPECT_FALSE(popups.QuitButton().Object().IsActive());
    world.AdvanceFor(0.3);
    Tap("Stay");
    EXPECT_EQ(popups.OpenedPanel(), "QuitGameConfirmationPopup") << "he can't have read it yet";
    // The tap at 0.3 seconds did nothing; the same tap counts after this wait.
    world.AdvanceFor(FirstLook::kSeconds);
    Tap("Stay");
    EXPECT_EQ(popups.OpenedPanel(), "");
    EXPECT_FALSE(world.IsQuitting());
    popups.Open(QuitGameConfirmation{});
    world.AdvanceFor(1);
    Tap("Quit");
    EXPECT_TRUE(world.IsQuitting());
}

} // namespace
} // namespace torvane
