/*
 * Checks how screens over the home affect its taps, the free stage and the cameras. The home is
 * one button that fills its canvas, with two closed screens above it, of which one shows a scene.
 */
#include "engine/ui/Button.h"
#include "engine/ui/FirstLook.h"
#include "engine/ui/InterfaceFixture.h"
#include "ui/common/CoversHome.h"
#include "ui/common/HomeStage.h"

namespace torvane {
namespace {

class CoveredHome : public InterfaceFixture {
protected:
    CoveredHome() {
        // IsFree needs a home that is active and has an alpha above 0.
        System<HomeStage>().home = The<CanvasGroup>("Home");
        The<Button>("Tab").AddListener(system, [this] { ++taps; });
    }
    // Whether a tap reaches the home.
    bool TakesTap() {
        // Lets FirstLook's time pass, so that a tap that fails to arrive is due to what covers the
        // button.
        world.AdvanceFor(FirstLook::kSeconds);
        const int before = taps;
        Tap("Tab");
        return taps > before;
    }

    // As a member it is built before the constructor's body, which looks up Home and Tab in it.
    SceneObject& system = Copy(Template("Home.xml", R"(
        <Object name="System">
            <Canvas name="Home"><CanvasGroup/><Button name="Tab" anchors="fill"><TouchArea/></Button></Canvas>
            <Canvas name="Quests" order="1" active="false"><CoversHome/></Canvas>
            <Canvas name="Garage" order="1" active="false"><CoversHome showsScene="true"/></Canvas>
        </Object>)"));
    int taps = 0;
};

TEST_F(CoveredHome, IsFreeAgainOnceHeGoesElsewhere) {
    EXPECT_TRUE(System<HomeStage>().IsFree() && TakesTap());
    system.Child("Quests")->SetActive(true);
    EXPECT_TRUE(SceneCamerasOff::IsHeld());
    EXPECT_FALSE(System<HomeStage>().IsFree() || TakesTap());
    CoversHome::CloseAll();
    EXPECT_FALSE(SceneCamerasOff::IsHeld());
    EXPECT_TRUE(System<HomeStage>().IsFree() && TakesTap());
}

TEST_F(CoveredHome, IsLeftToTheSceneThatShowsBehindAScreen) {
    system.Child("Garage")->SetActive(true);
    // Garage has showsScene, so CloseAll passes it by. It stays listed, which keeps the stage from
    // being free, but it holds no cameras off and its TouchArea lets the tap through.
    CoversHome::CloseAll();
    EXPECT_FALSE(System<HomeStage>().IsFree() || SceneCamerasOff::IsHeld());
    EXPECT_TRUE(TakesTap());
}

} // namespace
} // namespace torvane
