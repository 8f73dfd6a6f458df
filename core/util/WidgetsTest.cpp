/*
 * Checks the interface widgets by laying out small pieces of markup, pressing, tapping or dragging
 * on them and advancing the clock. The fixture puts an EventService into every world, because some
 * tests send or hear events through its shared instance. Animations and routines need time to
 * finish, so their results are read after the clock has moved far enough.
 */
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "core/util/ButtonAdvanced.h"
#include "core/util/Holdable.h"
#include "core/util/NumberIncreaseAnimation.h"
#include "core/util/PressAnswers.h"
#include "core/util/ScrollHelper.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"
#include "engine/ui/InterfaceFixture.h"
#include "engine/ui/Label.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

class Widgets : public InterfaceFixture {
protected:
    Widgets() { world.scenes.Active().Create("Events").Add<EventService>(); }
};

// The same press is tried three ways: on a button that isn't interactable, on one with a
// ButtonAdvanced, and on a plain one.
TEST_F(Widgets, PressedButtonsLightUpAndSound) {
    world.System<Settings>().SetInt("HapticFeedback", 1);
    auto& sound = world.scenes.Active().Create("Sounds").Add<SoundSource>();
    sound.Object().Add<SoundManager>();
    sound.Object().Add<PressAnswers>();
    Show(R"(<Button name="Play" size="400 200"><Image catchesTouches="true"/>
                <ButtonAdvanced playSound_OK="true" hapticFeedback="true"/></Button>
            <Button name="Plain" size="400 200" position="0 400"><Image catchesTouches="true"/></Button>)");
    const Image& overlay = The<Image>("OverlayImageClone");
    const Vector2 middle = Place("Play").Center();

    The<Button>("Play").isInteractable = false;
    world.input.Press(middle);
    world.AdvanceFor(0.3);
    EXPECT_EQ(overlay.color.a, 0);
    EXPECT_FALSE(sound.IsPlaying());
    world.input.Release(middle);
    world.AdvanceFor(0.3);

    The<Button>("Play").isInteractable = true;
    world.input.Press(middle);
    world.AdvanceFor(0.3);
    EXPECT_FLOAT_EQ(overlay.color.a, 0.18f);
    EXPECT_TRUE(sound.clip);
    world.input.Release(middle);
    world.AdvanceFor(0.3);
    EXPECT_EQ(overlay.color.a, 0);
    EXPECT_EQ(world.System<SystemActions>().vibrations, 1);

    world.AdvanceFor(2);
    // Emptied, so that a clip found afterwards can only come from the next tap.
    sound.clip = nullptr;
    Tap("Plain");
    EXPECT_TRUE(sound.clip) << "no button is without an answer";
    EXPECT_EQ(world.System<SystemActions>().vibrations, 2);
    // With the setting off both kinds of button stay still, and the count remains 2.
    world.System<Settings>().SetInt("HapticFeedback", 0);
    Tap("Plain");
    Tap("Play");
    EXPECT_EQ(world.System<SystemActions>().vibrations, 2);
}

// A pointer that has moved by 10 still clicks and one that has moved by 11 doesn't, so the count
// stays at 1.
TEST_F(Widgets, FixedButtonsIgnoreWhatMovedAway) {
    Show(R"(<FixedButton name="Row" size="400 200"><Image/></FixedButton>)");
    int clicks = 0;
    The<Button>("Row").AddListener(The<Button>("Row"), [&] { ++clicks; });
    Drag(Place("Row").Center(), {0, 10});
    EXPECT_EQ(clicks, 1);
    Drag(Place("Row").Center(), {0, 11});
    EXPECT_EQ(clicks, 1);
}

// A tap is to bring two events, first the control's m_step of 3 and then -1.
TEST_F(Widgets, HeldControlsTellTheirStep) {
    struct Race : Component {
        void Hear(const OnStepChanged& event) { steps.push_back(event.step); }
        std::vector<int> steps;
    };
    Show(R"(<Holdable name="Gaps" size="400 200" m_step="3"><Image/></Holdable>)");
    auto& race = Named("Gaps").Add<Race>();
    EventService::Instance().AddListener(race, &Race::Hear);
    Tap("Gaps");
    EXPECT_THAT(race.steps, ElementsAre(3, -1));
}

// The back is 40 wider than the text, so a text 50 wide gets a back of 90. Only the width follows
// the text; the height stays 60.
TEST_F(Widgets, BadgesAreAsWideAsTheirText) {
    Show(R"(<BadgeScript name="Badge" size="300 60">
                <Image name="Back" size="300 60"/><Label name="Text" text="12"/></BadgeScript>)");
    world.Advance(kFrame);
    const float narrow = Place("Back").width;
    EXPECT_NEAR(narrow, Place("Text").width + 40, 0.01f);
    The<Label>("Text").SetText("12 cars on the grid");
    world.AdvanceFor(0.1);
    EXPECT_GT(Place("Back").width, 3 * narrow);
    EXPECT_EQ(Place("Back").height, 60);
}

// Half of a colour channel is 127.5, written as 80 in hexadecimal, hence FF8000. With true the
// number gets a plus sign and the colour, with false neither; the extra string stands outside the
// colour tags. Half of the duration of 1 s isn't enough to reach the target, 1.2 s are.
TEST_F(Widgets, NumbersCountToTheirNewValue) {
    Show(R"(<Label name="Cash"><NumberIncreaseAnimation NumberToIncrease="Cash" Duration="1"/></Label>)");
    auto& animation = The<NumberIncreaseAnimation>("Cash");
    animation.ActualValue = 1000;
    animation.TargetValue = 123456789;
    animation.ExtraString = " CR";
    animation.StartRoutine(animation.StartNumberIncreaseAnim(true, Color{1, 0.5f, 0, 1}));
    EXPECT_THAT(The<Label>("Cash").text, testing::StartsWith("<color=#FF8000>+"));
    world.AdvanceFor(0.5, 0.1);
    EXPECT_NE(The<Label>("Cash").text, "<color=#FF8000>+123,456,789</color> CR");
    world.AdvanceFor(0.7, 0.1);
    EXPECT_EQ(The<Label>("Cash").text, "<color=#FF8000>+123,456,789</color> CR");

    animation.TargetValue = -5;
    animation.StartRoutine(animation.StartNumberIncreaseAnim(false));
    world.AdvanceFor(1.2, 0.1);
    EXPECT_EQ(The<Label>("Cash").text, "-5 CR");
}

TEST_F(Widgets, ListsScrollToTheirObjective) {
    Show(R"(<ScrollView name="View" anchors="fill" content="Rows">
                <Column name="Rows" anchors="fillTop"><Fitter/>
                    <Rectangle name="Above" size="100 3000"/><Rectangle name="Me" size="100 100"/>
                    <Rectangle name="Below" size="100 3000"/></Column></ScrollView>)");
    auto& view = The<ScrollView>("View");
    const auto scroll = [&] { return view.StartRoutine(ScrollHelper::ScrollTo(view, The<Rectangle>("Me"))); };
    // Stopped at once, to show that a scroll that was broken off doesn't block the next one.
    view.StopRoutine(scroll());
    const RoutineHandle running = scroll();
    EXPECT_TRUE(scroll().IsDone()) << "one at a time";
    EXPECT_FALSE(running.IsDone()) << "the one that was stopped keeps nobody waiting";
    world.AdvanceFor(10);
    EXPECT_TRUE(running.IsDone());
    EXPECT_NEAR(Place("Me").Center().y, 1000, 201);
    const Vector2 place = view.NormalizedPosition();
    // The row is in place already, so another scroll ends at once and moves nothing.
    EXPECT_TRUE(scroll().IsDone());
    EXPECT_EQ(view.NormalizedPosition(), place);
}

// No frame passes between an event and its check, so the turn has to be done while the event is
// handled.
TEST_F(Widgets, SomeThingsTurnWithTheScreen) {
    Show(R"(<Image name="Arrow"><LandscapeHandler landscapeRotation="0 0 90"/></Image>)");
    const auto angle = [&] { return Named("Arrow").LocalPose().rotation.ToEuler().z; };
    EventService::Instance().TriggerEvent(OnScreenOrientationChange{true});
    EXPECT_NEAR(angle(), 90, 0.01f);
    EventService::Instance().TriggerEvent(OnTopView{true});
    EXPECT_NEAR(angle(), 0, 0.01f) << "the screen stands upright";
}

} // namespace
} // namespace torvane
