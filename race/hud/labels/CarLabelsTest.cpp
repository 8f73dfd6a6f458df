/*
 * Checks which cars have labels, and that labels and signs stay readable at the screen's edges,
 * beside each other and in the view from above. The fixture puts a camera behind car 0 and a
 * CarLabels on a tall, narrow screen. Tests drive it as the race does, by telling events, and then
 * advance the world so that a late frame can act on them. The expectations are about what is
 * visible after that, so an event without an advance shows nothing yet.
 */
#include "race/hud/labels/CarInfoBoxes.h"
#include "race/hud/labels/CarLabels.h"
#include "race/model/RaceTicket.h"
#include "race/view/RaceViewFixture.h"
#include "race/view/cameras/RacingCamera.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

class Labels : public RaceViewFixture {
protected:
    // The camera comes first, as a late frame without one leaves the labels alone; the closing
    // Look then runs the first frame.
    Labels() {
        m_world.screen.Resize({1126, 2436});
        m_eye = Copy(Template("Eye", "<Camera name='Eye'><RacingCamera/></Camera>"));
        Copy(Template("Screen", R"(<Canvas name='Screen'><CarLabels name='Labels' anchors='fill'
            gridLabel='Prefabs/UI/Racing/GridLabel' raceLabel='Prefabs/UI/Racing/CarUI'/></Canvas>)"));
        Look(0);
    }
    // Along the first car, from behind it or away from it.
    void Look(float turn) {
        const Pose& car = m_cars->CarObject(0)->WorldPose();
        // Twelve units behind the car and three above it, in the car's own axes, so it works
        // whichever way the car faces.
        m_eye->SetWorldPosition(car.ToOuter({0, 3, -12}));
        m_eye->SetWorldRotation(car.rotation * Quaternion::FromEuler({0, turn, 0}));
        // One short frame places the labels. Tests that depend on a slide or a delay have to
        // advance further themselves.
        m_world.Advance(0.02);
    }
    // The cars whose labels can be seen.
    std::vector<int> Seen() const {
        std::vector<int> cars;
        // The labels of all four cars may exist; the expectations count on hidden ones being left
        // out here.
        for (const CarSelectionUI* label : m_world.FindAll<CarSelectionUI>()) cars.push_back(label->Car());
        return cars;
    }
    Ref<SceneObject> m_eye;
};

TEST_F(Labels, FollowTheCarsThatMatter) {
    // The shot is chosen before the labels exist. Making them keeps that choice, so only car 1
    // shows.
    Tell(OnCarGridCamSelected{1});
    Tell(OnStartGrid{});
    m_world.Advance(0.02);
    EXPECT_THAT(Seen(), ElementsAre(1)) << "a shot of one car";
    Tell(OnRacingLightTurningOn{0});
    Tell(OnRaceCountdownFinished{});
    // Replaces the grid's labels with those of the race, which are again four: two of the player's
    // and two of the rival's.
    Tell(OnTurnOffGridCam{});
    m_world.Advance(0.02);
    EXPECT_THAT(Seen(), UnorderedElementsAre(0, 1, 2, 3));

    const CarSelectionUI& label = *m_world.Find<CarSelectionUI>();
    const Camera& camera = *m_eye->Get<Camera>();
    const Vector3 car = camera.WorldToScreen(label.Marker()->Object().WorldPose().position);
    // The foot has to meet the car's marker to within one pixel.
    const Vector2 foot = label.foot->ScreenRect().Center();
    EXPECT_NEAR(foot.x, car.x, 1);
    EXPECT_NEAR(foot.y, car.y, 1);

    Look(180);
    EXPECT_THAT(Seen(), ElementsAre()) << "behind the camera";
    Look(0);
    // Anything below one half counts as taken away.
    m_cars->CarObject(1)->Get<ModelView>()->opacity = 0;
    m_world.Advance(0.02);
    EXPECT_THAT(Seen(), UnorderedElementsAre(0, 2, 3)) << "that car was in the way";
    m_cars->CarObject(1)->Get<ModelView>()->opacity = 1;
    // A car that has finished loses its label, although it is still in view.
    m_model.race.progress[2].finish = true;
    Tell(OnTopView{false});
    m_world.Advance(0.02);
    EXPECT_THAT(Seen(), UnorderedElementsAre(0, 1, 3));
    Tell(OnTopView{true});
    m_world.Advance(0.02);
    const CarSelectionUI& first = *m_world.Find<CarSelectionUI>();
    EXPECT_FALSE(first.positionBg->Object().IsActive()) << "the car's mark tells its place";
    Tell(OnTopView{false});
    System<RaceTicket>().mode = RaceMode::DailyNormal;
    // Labels are chosen when they are made, so the new mode shows only after this event. Car 2 is
    // still marked as finished; it is the absence of car 3 that proves the rule.
    Tell(OnTurnOffGridCam{});
    m_world.Advance(0.02);
    EXPECT_THAT(Seen(), UnorderedElementsAre(0, 1)) << "a daily race has no rival";
}

TEST_F(Labels, DontFlickerAtTheEdge) {
    Tell(OnTurnOffGridCam{});
    m_world.Advance(0.02);
    const auto all = Seen();
    Look(28);
    EXPECT_LT(Seen().size(), all.size()) << "cut off by the screen's edge";
    Look(0);
    // One frame after turning back, the labels that gave way are still hidden. This delay is what
    // prevents flicker.
    EXPECT_LT(Seen().size(), all.size());
    m_world.AdvanceFor(0.6);
    // Compares the order too, so each label must be back in its old place among the others.
    EXPECT_EQ(Seen(), all);
}

TEST_F(Labels, SlideIntoViewWhereTheEdgeWouldCutThem) {
    Tell(OnTurnOffGridCam{});
    m_world.Advance(0.02);
    Look(12);
    // The label that matters most is drawn last and is therefore found at the back.
    const CarSelectionUI& label = *m_world.FindAll<CarSelectionUI>().back();
    ASSERT_EQ(label.Car(), 0) << "whose label stands to the left";
    // The label moves in from the left edge while its foot stays on the car, which the last check
    // confirms.
    EXPECT_GT(label.Object().Get<Rectangle>()->ScreenRect().x, 0);
    const Vector3 car = m_eye->Get<Camera>()->WorldToScreen(label.Marker()->Object().WorldPose().position);
    EXPECT_NEAR(label.foot->ScreenRect().Center().x, car.x, 1);
}

TEST_F(Labels, ChangeSidesWhereTheEdgeIsInTheWayFromAbove) {
    Tell(OnTurnOffGridCam{});
    Tell(OnTopView{true});
    const auto side = [this] {
        // Leaves time for a change of side to finish before it is measured.
        m_world.AdvanceFor(1);
        const CarSelectionUI* label = m_world.FindAll<CarSelectionUI>().back();
        const Vector3 car = m_eye->Get<Camera>()->WorldToScreen(label->Marker()->Object().WorldPose().position);
        // It stands to the left if even its right edge lies left of the car.
        return label->Object().Get<Rectangle>()->ScreenRect().High().x < car.x ? "left" : "right";
    };
    EXPECT_STREQ(side(), "left");
    Look(12);
    EXPECT_STREQ(side(), "right");
}

TEST_F(Labels, HaveTheirSignsWhereTheEdgeDoesntCutThem) {
    // The speed sign's template is left out, which works as long as the speeds stay switched off.
    Copy(Template("Signs", R"(<Canvas name='SignScreen'>
        <CarInfoBoxes name='Signs' anchors='fill' labels='Labels' details='Details' marks='Marks' controls='Controls'
            gapsButton='Gaps' tiresButton='Tires' carPositionInfo='Prefabs/UI/Racing/carPositionInfo'
            carGapInfo='Prefabs/UI/Racing/carGapInfo' carTireInfo='Prefabs/UI/Racing/carTireInfo'>
            <Rectangle name='Details' anchors='fill'/><Rectangle name='Marks' anchors='fill'/>
            <Object name='Controls'/><Image name='Gaps'/><Image name='Tires'/>
        </CarInfoBoxes></Canvas>)"));
    Tell(OnTurnOffGridCam{});
    m_world.Find<CarInfoBoxes>()->ToggleTires();
    const auto signs = [&] {
        std::vector<Rect> areas;
        for (const SceneObject* sign : m_world.FindObject("Details")->Children()) {
            // Gap and tyre signs share this parent. Only those of the chosen kind can be active.
            if (sign->IsActive()) areas.push_back(sign->Get<Rectangle>()->ScreenRect());
        }
        return areas;
    };
    // Turns to both sides bring the cars near either edge, where signs have to change sides or go.
    for (const float turn : {0.0f, -6.0f, -12.0f, 12.0f}) {
        Look(turn);
        m_world.AdvanceFor(1);
        // Without this, the loop below would pass with no sign at all.
        EXPECT_FALSE(signs().empty()) << turn;
        for (const Rect& sign : signs()) {
            EXPECT_GE(sign.x, 0) << turn;
            EXPECT_LE(sign.High().x, m_world.screen.Size().x) << turn;
        }
    }
}

TEST_F(Labels, CanAllBeReadWhereCarsAreClose) {
    Tell(OnStartGrid{});
    Tell(OnRacingLightTurningOn{0});
    Tell(OnRaceCountdownFinished{});
    const Pose first = m_cars->CarObject(0)->WorldPose();
    for (int car = 1; car < 4; ++car) {
        // One, two and three units ahead of the first car, so close that the labels would cover
        // each other if none were raised.
        m_cars->CarObject(car)->SetWorldPosition(first.ToOuter({0, 0, static_cast<float>(car)}));
    }
    // The first round has the grid's labels after the start, when they may be raised, and the
    // second has those of the race.
    for (const bool isStarting : {true, false}) {
        if (!isStarting) Tell(OnTurnOffGridCam{});
        // Raised labels slide into place over time, so they are measured once they have settled.
        m_world.AdvanceFor(2);
        const std::vector<CarSelectionUI*> labels = m_world.FindAll<CarSelectionUI>();
        ASSERT_EQ(labels.size(), 4u);
        EXPECT_EQ(labels.back()->Car(), 0) << "the player's own lies before the others";
        for (const CarSelectionUI* label : labels) {
            const Rect area = label->Object().Get<Rectangle>()->ScreenRect();
            for (const CarSelectionUI* other : labels) {
                if (other == label) continue;
                const Rect shared = Intersection(area, other->Object().Get<Rectangle>()->ScreenRect());
                // The product is 0 as soon as the shared area lacks width or height, so labels may
                // touch.
                EXPECT_EQ(shared.width * shared.height, 0) << label->Car() << " and " << other->Car();
            }
            const Vector3 car = m_eye->Get<Camera>()->WorldToScreen(label->Marker()->Object().WorldPose().position);
            // However high a label has been raised, its foot still reaches down to its car.
            EXPECT_NEAR(label->foot->ScreenRect().Center().y, car.y, 1) << label->Car();
        }
    }
    // With the foremost car in the pits nothing is raised: the first label keeps its place and the
    // three that overlap it give way.
    m_model.race.cars[0].pitstop = true;
    m_world.AdvanceFor(1);
    EXPECT_THAT(Seen(), ElementsAre(0)) << "in the box it hides the others";
    m_model.race.cars[0].pitstop = false;
    // From above, only the place counts and not whose car it is. Car 1 now leads, so it takes the
    // room first and the others go.
    m_model.shownOrder = ShownOrder({1, 0, 2, 3});
    Tell(OnTopView{true});
    m_world.AdvanceFor(1);
    EXPECT_THAT(Seen(), ElementsAre(1)) << "the mark of the better place lies on top";
}

} // namespace
} // namespace torvane
