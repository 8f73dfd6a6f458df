/*
 * Checks the shared widgets in small scenes, made from layout text or from prefabs, by taps, drags
 * and passing time. What is shown is read back from the scene: an inactive object can't be found
 * by its name, which is how hidden pages and dots are noticed. Expected places follow from the
 * sizes in the layouts, and expected moments from the widgets' durations.
 */
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "core/services/PlayerStatus.h"
#include "engine/ui/InterfaceFixture.h"
#include "ui/common/widgets/NumberIncreaseAnimation.h"
#include "ui/common/widgets/ScrollUtils.h"
#include "ui/common/widgets/SlideShow.h"
#include "ui/common/widgets/SliderWithMilestones.h"
#include "ui/common/widgets/TabGroup.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class CommonWidgets : public InterfaceFixture {};

TEST_F(CommonWidgets, TabsShowOnePageAtATime) {
    Show(R"(
        <Object name="Cars"/><Object name="Parts" active="false"/>
        <Rectangle name="Tabs"><TabGroup tabButtons="ToCars, ToParts"/>
            <Image name="ToCars" anchors="topLeft" size="200 100"><TabButton tabPage="Cars"/></Image>
            <Image name="ToParts" anchors="topRight" size="200 100"><TabButton tabPage="Parts"/></Image>
        </Rectangle>)");
    const auto pages = [&] {
        return std::pair(world.FindObject("Cars") != nullptr, world.FindObject("Parts") != nullptr);
    };
    EXPECT_EQ(pages(), std::pair(true, false));
    // The group has taken its active tab from the layout, where only the page of ToCars is active.
    EXPECT_EQ(The<TabGroup>("Tabs").ActiveTab()->Object().Name(), "ToCars");
    Tap("ToParts");
    EXPECT_EQ(pages(), std::pair(false, true));
    // In this state the group ignores taps, so Parts must stay although the other tab is hit.
    System<PlayerStatus>().tutorialState = TutorialState::FIRSTRACE_END;
    Tap("ToCars");
    EXPECT_EQ(pages(), std::pair(false, true));
}

TEST_F(CommonWidgets, AViewScrollsToItsTarget) {
    Show(R"(
        <Image name="List" size="400 500"><ScrollView content="Rows"/>
            <Column name="Rows" anchors="fillTop"><Fitter/>
                <Image name="One" size="400 300"/><Image name="Two" size="400 300"/><Image name="Three" size="400 300"/>
                <Image name="Four" size="400 300"/>
            </Column>
        </Image>)");
    auto& list = The<ScrollView>("List");
    // Four rows of 300 make 1200 in a view of 500, which leaves 700 to scroll. The middle of Three
    // is at 750, so scrolling by 500 centres it. The middle of One is at 150 and the view can't go
    // above its start, so it stays 250 - 150 = 100 above the centre.
    for (const auto& [row, middle] : std::vector<std::pair<const char*, float>>{{"Three", 0}, {"One", 100}}) {
        list.SetNormalizedPosition(ScrollUtils::GetScrollToTarget(&The<Rectangle>(row), list));
        world.AdvanceFor(0.1);
        // The rows are measured on the screen, while the expected distance is in layout units.
        const float scale = Canvas::UnitScale();
        EXPECT_NEAR(Place(row).Center().y - Place("List").Center().y, middle * scale, 1) << row;
    }
    EXPECT_EQ(ScrollUtils::GetScrollToTarget(nullptr, list), Vector2());
}

TEST_F(CommonWidgets, ACarouselGoesOnByItselfAndBySwipes) {
    Show("<Copy name='Carousel' of='Prefabs/UI/Carousel'/>");
    auto& slides = The<SlideShow>("View");
    std::vector<int> shown;
    slides.OnSlideChanged.Add(slides, [&](int index) { shown.push_back(index); });
    // With 3 seconds for each slide the changes come at 3, 6 and 9, and the third leads round to
    // the first.
    world.AdvanceFor(9.5);
    EXPECT_EQ(shown, (std::vector{1, 2, 0}));
    EXPECT_EQ(Named("Dots").Children().size(), 3u);
    const Vector2 middle = Place("View").Center();
    // To the left by 0.3 of the width, more than minDrag, so one slide further from index 0.
    Drag(middle, {-0.3f * Place("View").width, 0});
    EXPECT_EQ(slides.CurrentIndex(), 1);
    // Time for the view to settle; the index has changed at once.
    world.AdvanceFor(1);
    EXPECT_NEAR(Place("Second").Center().x, middle.x, 3);
    // About 6 seconds since the drag: more than cycleTime, but less than the wakeUpTime of 7.
    world.AdvanceFor(5);
    EXPECT_EQ(slides.CurrentIndex(), 1) << "it sleeps after a touch";
    // Half of the default minDrag, so the slide stays the same.
    Drag(middle, {0.05f * Place("View").width, 0});
    EXPECT_EQ(slides.CurrentIndex(), 1);

    for (const char* gone : {"First", "Third"}) Destroy(Named(gone));
    // Lets the two slides leave the scene before Initialize reads the children.
    world.Advance(kFrame);
    // Second is found again by its name, now at index 0 instead of 1.
    slides.Initialize();
    world.AdvanceFor(1);
    EXPECT_NEAR(Place("Second").Center().x, middle.x, 3) << "a single one stays in view";
    // A single slide needs no dots, so their parent is inactive.
    EXPECT_EQ(world.FindObject("Dots"), nullptr);
}

TEST_F(CommonWidgets, RewardsStandWhereTheyAreReached) {
    Show("<Copy name='Way' of='Prefabs/UI/MilestoneSlider'/>");
    std::vector<std::pair<float, bool>> markers;
    for (const SceneObject* marker : Named("Way").Children()) {
        // The slider has other children besides its markers.
        if (!marker->Get<SliderMilestone>()) continue;
        // A marker that isn't reached has 0.4 here.
        const bool isReached = marker->Child("Fill")->Get<Image>()->color.r == 1;
        markers.emplace_back(marker->Get<Rectangle>()->anchors.min.x, isReached);
    }
    // The anchors are shares of the maximum, so the value lies at half of it or above, but below
    // the whole.
    EXPECT_EQ(markers, (std::vector<std::pair<float, bool>>{{0.25f, true}, {0.5f, true}, {1.0f, false}}));
}

TEST_F(CommonWidgets, NumbersCountToTheirNewValue) {
    Show(R"(<Label name="Cash"><NumberIncreaseAnimation numberToIncrease="Cash" duration="1"/></Label>)");
    auto& animation = The<NumberIncreaseAnimation>("Cash");
    animation.ActualValue = 1000;
    animation.TargetValue = 123456789;
    animation.ExtraString = " CR";
    animation.StartRoutine(animation.StartNumberIncreaseAnim(true, Color{1, 0.5f, 0, 1}));
    EXPECT_THAT(The<Label>("Cash").text, testing::StartsWith("<color=#FF8000>+"));
    // Steps of 0.1 seconds give the routine several frames to count in, rather than one jump.
    world.AdvanceFor(0.5, 0.1);
    EXPECT_NE(The<Label>("Cash").text, "<color=#FF8000>+123,456,789</color> CR");
    world.AdvanceFor(0.7, 0.1);
    EXPECT_EQ(The<Label>("Cash").text, "<color=#FF8000>+123,456,789</color> CR");

    animation.TargetValue = -5;
    // Without a colour the text must have no tag around the number.
    animation.StartRoutine(animation.StartNumberIncreaseAnim(false));
    world.AdvanceFor(1.2, 0.1);
    EXPECT_EQ(The<Label>("Cash").text, "-5 CR");
}

TEST_F(CommonWidgets, TitlesStayAboveTheirColumnOnTablets) {
    Show(R"(<Rectangle name="Title" anchors="fillTop" size="0 100">
            <MaxSizedRectTransform leftPadding="48" rightPadding="48"/></Rectangle>)");
    // A width just wide enough for the column, then one of more than twice that, where the title
    // must not grow.
    for (const float width : {1126.0f, 2400.0f}) {
        world.screen.Resize({width, 2000});
        world.AdvanceFor(0.1);
        const Rect title = Place("Title");
        EXPECT_NEAR(title.width / Canvas::UnitScale(), 1030, 1) << width;
        EXPECT_NEAR(title.Center().x, width / 2, 1) << width;
    }
}

TEST_F(CommonWidgets, APopupThatIsHigherThanTheScreenIsShownSmaller) {
    Show(R"(
        <Rectangle name="Room" anchors="fill" pivot="0.5 0"><ShrinkToHeight content="Popup"/>
            <Image name="Popup" anchors="bottom" size="1000 1300" position="0 100"/>
        </Rectangle>)");
    // The popup needs 1300 and its offset of 100. On a height of 1126 that gives 1300 * 1126 /
    // 1400 = 1045.6; on 2000 it fits as it is.
    for (const auto& [screen, height] : {std::pair{Vector2{2000, 1126}, 1045.6f}, {{1126, 2000}, 1300}}) {
        world.screen.Resize(screen);
        world.AdvanceFor(0.1);
        EXPECT_NEAR(Place("Popup").height, height, 1);
        // The pivot at the lower edge keeps the bottom in place and shrinks the offset too, so the
        // top comes to 1400 * 0.804, the screen's height.
        EXPECT_LE(Place("Popup").High().y, screen.y + 1);
    }
}

TEST_F(CommonWidgets, ThePictureGoesDarkForAMoment) {
    Show(R"(<Image name="Dark" anchors="fill"><FadeToBlack/></Image>)");
    const auto darkness = [&](double seconds) {
        world.AdvanceFor(seconds);
        return The<CanvasGroup>("Dark").alpha;
    };
    // No time passes here; it reads the state before the event.
    EXPECT_EQ(darkness(0), 0);
    EventService::Raise(OnFadeToBlack{.fadeInTime = 1});
    EXPECT_LT(darkness(0.5), 1);
    // 1.1 seconds after the event, just past the fade of 1 second.
    EXPECT_EQ(darkness(0.6), 1);
    EXPECT_EQ(darkness(0.5), 0);
}

} // namespace
} // namespace torvane
