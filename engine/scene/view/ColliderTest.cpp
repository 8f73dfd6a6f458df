/*
 * Checks ray casts, box overlaps and trigger volumes against shapes whose distances can be worked
 * out by hand. Rays and overlaps are asked directly, while the trigger volume needs the world to
 * advance before it reports anything.
 */
#include "engine/scene/view/TriggerVolume.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class Colliders : public testing::Test {
protected:
    template <class T>
    T& Make(const char* name, const Pose& pose = {}) {
        SceneObject& object = world.scenes.Active().Create(name);
        object.SetLocalPose(pose);
        return object.Add<T>();
    }

    World world;
};

TEST_F(Colliders, RaysHitTheNearest) {
    BoxCollider& box = Make<BoxCollider>("Box", {{0, 0, 10}, Quaternion::FromEuler({0, 45, 0}), {2, 2, 2}});
    SphereCollider& ball = Make<SphereCollider>("Ball", {.position = {0, 0, 20}});
    const Ray ahead{{0, 0, 0}, {0, 0, 1}};
    const auto hit = CastRay(ahead);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider, &box);
    // Scale 2 makes the half size 1, and the turn by 45 degrees points an edge at the ray, the
    // square root of 2 before the centre.
    EXPECT_NEAR(hit->distance, 10 - std::sqrt(2.0f), 1e-4f) << "the corner of the turned box";
    // The box begins at about 8.59, beyond a reach of 5.
    EXPECT_FALSE(CastRay(ahead, 5));
    EXPECT_FALSE(CastRay({{0, 0, 0}, {0, 0, -1}}));

    box.Object().SetLayer(4);
    EXPECT_EQ(CastRay(ahead, 100, ~(1u << 4))->collider, &ball);
    // The box's layer is masked out, so the ray goes on to the ball: 20 - 0.5.
    EXPECT_NEAR(CastRay(ahead, 100, ~(1u << 4))->distance, 19.5f, 1e-4f);
    box.SetEnabled(false);
    // Now 0.6 to the side, more than the ball's radius of 0.5.
    ball.Object().SetLocalPosition({0.6f, 0, 20});
    EXPECT_FALSE(CastRay(ahead));
}

TEST_F(Colliders, BoxesOverlapHoweverTheyAreTurned) {
    const Pose box{{}, {}, {1, 1, 1}};
    EXPECT_TRUE(Overlap(box, {{1.9f, 0, 0}, {}, {1, 1, 1}}));
    EXPECT_FALSE(Overlap(box, {{2.1f, 0, 0}, {}, {1, 1, 1}}));
    // The turned box reaches 1.414 along x instead of 1, and 1 + 1.414 is more than 2.3.
    EXPECT_TRUE(Overlap(box, {{2.3f, 0, 0}, Quaternion::FromEuler({0, 45, 0}), {1, 1, 1}}));
    // Along x alone they would meet; the gap shows along the turned box's side, where the centres
    // are 2.83 apart and the reaches add up to 2.414.
    EXPECT_FALSE(Overlap(box, {{2, 0, 2}, Quaternion::FromEuler({0, 45, 0}), {1, 1, 1}}));
}

TEST_F(Colliders, TriggerVolumesTellWhoComesAndGoes) {
    TriggerVolume& gate = Make<TriggerVolume>("Gate");
    gate.size = {10, 10, 2};
    gate.tag = "Car";
    BoxCollider& car = Make<BoxCollider>("Car", {.position = {0, 0, -5}});
    car.Object().SetTag("Car");
    // Stands in the gate all the time but lacks the tag, so it must not appear in the news.
    Make<BoxCollider>("Bird");

    std::vector<std::string> news;
    gate.entered.Add(gate, [&](SceneObject& object) { news.push_back("in " + object.Name()); });
    gate.left.Add(gate, [&](SceneObject& object) { news.push_back("out " + object.Name()); });
    for (int i = 0; i < 100; ++i) {
        // Goes from z = -5 to 4.9 in steps of 0.1, right through the gate, so that each event has
        // to come exactly once.
        car.Object().SetLocalPosition({0, 0, -5 + 0.1f * static_cast<float>(i)});
        world.Advance(0.02);
    }
    EXPECT_THAT(news, testing::ElementsAre("in Car", "out Car"));
}

} // namespace
} // namespace torvane
