/*
 * Puts controls on a canvas or into a scene and lets the scripted player press them, with
 * obstacles set in his way on purpose. The tests record presses through listeners and compare
 * obstacle messages word for word, so a new wording in the player has to be repeated here.
 */
#include "engine/ui/Button.h"
#include "engine/ui/InterfaceFixture.h"
#include "engine/ui/SceneTouches.h"
#include "engine/ui/ScriptedPlayer.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class Script : public InterfaceFixture {
protected:
    int& Presses(const std::string& name) {
        // A std::map keeps its elements in place, so the listener and the caller can hold this
        // reference while other names are added.
        int& presses = m_presses[name];
        The<Button>(name).SetListener(The<Button>(name), [&presses] { ++presses; });
        return presses;
    }
    std::map<std::string, int> m_presses;
};

TEST_F(Script, PressesAsSoonAsItCan) {
    SceneObject& canvas = Show(R"(<Image name="Wanted" size="200 100"><Button/></Image>
            <Rectangle name="Curtain" anchors="fill" active="false"><Image name="Cloth" anchors="fill"/></Rectangle>)");
    const int& presses = Presses("Wanted");
    Button& button = The<Button>("Wanted");
    SceneObject& curtain = *canvas.Child("Curtain");
    CanvasGroup& group = canvas.Add<CanvasGroup>();
    EXPECT_EQ(Obstacle("Canvas(Clone)/Wanted"), "");

    // put(true) sets one thing in the way and put(false) takes it away again, so each row starts
    // from a button that can be pressed.
    struct Case {
        std::function<void(bool isInTheWay)> put;
        const char* obstacle;
    };
    for (const Case& row :
         std::vector<Case>{{[&](bool is) { button.isInteractable = !is; }, "it is disabled"},
                           {[&](bool is) { curtain.SetActive(is); }, "\"Cloth\" of \"Canvas(Clone)\" covers it"},
                           {[&](bool is) { button.Object().SetActive(!is); }, "it isn't shown"},
                           {[&](bool is) { group.alpha = is ? 0.0f : 1.0f; }, "\"Canvas(Clone)\" is invisible"},
                           {[&](bool is) { group.isInteractable = !is; }, "\"Canvas(Clone)\" takes no touches"},
                           {[&](bool is) { button.Object().Get<Rectangle>()->position.x = is ? 2000 : 0; },
                            "it lies outside of the screen"}}) {
        const int before = presses;
        row.put(true);
        world.Advance(kFrame);
        EXPECT_EQ(Obstacle("Wanted"), row.obstacle);
        // Cleared after 2 s while Press waits up to 3, so Press has to outlast the obstacle. The
        // timer hangs on the canvas's group, since one row deactivates the button itself.
        group.CallLater("Clear", 2, [&] { row.put(false); });
        Press("Wanted", 3);
        EXPECT_EQ(presses, before + 1) << row.obstacle;
    }
    EXPECT_THAT([&] { Press("Nobody", 0.5); },
                testing::ThrowsMessage<std::runtime_error>("\"Nobody\" can't be pressed for 0.5 s: it isn't there"));
}

TEST_F(Script, TellsEqualNamesApartAndPressesBesideWhatCovers) {
    Show(
        R"(<Column name="First" anchors="top" size="200 300"><Image name="Buy" size="200 100"><Button/></Image></Column>
            <Column name="Second" anchors="bottom" size="200 300"><Image name="Buy" size="200 100"><Button/></Image></Column>
            <Image name="Badge" anchors="bottom" size="90 400"/>)");
    int presses = 0;
    Button& second = *Named("Second").Child("Buy")->Get<Button>();
    second.AddListener(second, [&] { ++presses; });
    Press("Buy");
    EXPECT_EQ(presses, 0);
    // The badge is 90 wide and hides the middle of a button 200 wide. The point at a quarter of
    // the width lies 50 from the middle, past the badge's edge at 45.
    Press("Second/Buy");
    EXPECT_EQ(presses, 1);
}

TEST_F(Script, ScrollsToWhatAListHides) {
    std::string rows;
    for (int i = 0; i < 30; ++i) rows += "<Image name='Row" + std::to_string(i) + "' size='300 100'><Button/></Image>";
    Show("<ScrollView name='List' size='300 400' content='Rows'><Column name='Rows' anchors='fillTop'><Fitter/>" +
         rows + "</Column></ScrollView>");
    // Down to the end, back to the start, then in between. To bring Row29's centre into view the
    // content has to move 2550 units at up to 160 a push, so it takes some 16 pushes of about 0.54
    // s each, close to the 10 s that the player waits.
    for (const char* name : {"Row29", "Row0", "Row12"}) {
        const int& presses = Presses(name);
        Press(name);
        EXPECT_EQ(presses, 1) << name;
    }
}

TEST_F(Script, TapsWhatStandsInTheScene) {
    Copy(Template("Town.xml", R"(<Object name="World">
        <Camera name="Camera"/>
        <Object name="Factory" position="2 1 10"><BoxCollider name="Walls" size="2 2 2"/></Object>
        <BoxCollider name="Hidden" position="2 1 14"/></Object>)"));
    SceneObject& canvas = Show("<Image name='Panel' anchors='fill' active='false'/>");
    std::string tapped;
    System<SceneTouches>().tapped.Add(
        canvas, [&](const SceneTouch& touch) { tapped = touch.hit ? touch.hit->Object().Name() : "nothing"; });
    Press("Factory");
    EXPECT_EQ(tapped, "Walls");
    // The line from the camera to (2, 1, 14) enters the walls at about (1.3, 0.6, 9), so they are
    // hit first.
    EXPECT_EQ(Obstacle("Hidden"), "\"Walls\" of \"World(Clone)\" covers it");
    canvas.Child("Panel")->SetActive(true);
    world.Advance(kFrame);
    EXPECT_EQ(Obstacle("Factory"), "\"Panel\" of \"Canvas(Clone)\" covers it");
}

TEST_F(Script, ChanceFindsEveryButtonAndRepeatsItself) {
    const auto play = [&](int32_t seed) {
        SceneObject& canvas = Show(R"(<Image name="A" anchors="top" size="200 100"><Button/></Image>
                                      <Image name="B" anchors="bottom" size="200 100"><Button/></Image>)");
        std::string pressed;
        for (Button* button : canvas.GetAllBelow<Button>()) {
            button->AddListener(*button, [&pressed, button] { pressed += button->Object().Name(); });
        }
        PlayAtRandom(seed, 30);
        // Destroyed before the next run adds its own buttons, and while `pressed`, which the
        // listeners refer to, still exists.
        DestroyNow(canvas);
        return pressed;
    };
    const std::string first = play(1);
    EXPECT_THAT(first, testing::AllOf(testing::HasSubstr("A"), testing::HasSubstr("B")));
    EXPECT_EQ(play(1), first);
    EXPECT_NE(play(2), first);
}

} // namespace
} // namespace torvane
