/*
 * Checks the timing and limits of emitters, trails and skid marks without drawing anything. Each
 * test makes its object in a World of its own. The fixture provides no EffectsMotion, so particles
 * and trails move only where a test calls Simulate itself, while AdvanceFor runs the world's
 * clock.
 */
#include "engine/scene/effects/ParticleEmitter.h"
#include "engine/scene/effects/SkidMarks.h"
#include "engine/scene/effects/Trail.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class Effects : public testing::Test {
protected:
    template <class T>
    T& Make(const char* name) {
        return world.scenes.Active().Create(name).Add<T>();
    }

    World world;
};

TEST_F(Effects, ParticlesPlayForTheirTimeWithoutBeingDrawn) {
    ParticleEmitter& smoke = Make<ParticleEmitter>("Smoke");
    EXPECT_TRUE(smoke.IsPlaying()) << "it loops from the start";
    smoke.Stop();
    EXPECT_FALSE(smoke.IsPlaying());

    smoke.loops = false;
    smoke.duration = 0.5f;
    smoke.Play();
    // 0.4 seconds lie within the duration of 0.5; the 0.6 reached below are past it.
    world.AdvanceFor(0.4);
    EXPECT_TRUE(smoke.IsPlaying());
    world.AdvanceFor(0.2);
    EXPECT_FALSE(smoke.IsPlaying());
}

TEST_F(Effects, ParticlesComeAtTheirRateAndGoWithAge) {
    ParticleEmitter& smoke = Make<ParticleEmitter>("Smoke");
    smoke.rate = 100;
    smoke.maxParticles = 60;
    smoke.gravity = 10;
    for (int i = 0; i < 5; ++i) smoke.Simulate(0.1f);
    EXPECT_EQ(smoke.Particles().size(), 50u);
    EXPECT_LT(smoke.Particles().front().velocity.y, -2);
    // At 100 a second, five steps of 0.1 gave 50 particles; this step would add 20, but
    // maxParticles holds them at 60.
    smoke.Simulate(0.2f);
    EXPECT_EQ(smoke.Particles().size(), 60u);
    smoke.Stop();
    smoke.Simulate(1);
    EXPECT_TRUE(smoke.Particles().empty());
}

TEST_F(Effects, TrailsFollowAndFade) {
    Trail& trail = Make<Trail>("Trail");
    float place = 0;
    for (int i = 0; i < 30; ++i) {
        // Uneven steps put the places 0.7 or 1.5 units apart. The tail must still lie 10 units
        // behind to within 0.01, which dropping whole points alone wouldn't give.
        const float seconds = i % 3 == 0 ? 0.15f : 0.07f;
        trail.Object().SetLocalPosition({0, 0, place += 10 * seconds});
        trail.Simulate(seconds);
        if (place > 12) EXPECT_NEAR(place - trail.Points().front().position.z, 10, 0.01) << "what he does in a second";
    }
    trail.emits = false;
    trail.Simulate(0.1f);
    trail.emits = true;
    trail.Simulate(0.1f);
    EXPECT_FALSE(trail.Points().back().isConnected) << "a gap stays a gap";
}

TEST_F(Effects, SkidMarksContinueStripsUntilTheyMakeRoom) {
    SkidMarks& marks = Make<SkidMarks>("Marks");
    marks.maxMarks = 4;
    int last = -1;
    for (int i = 0; i < 3; ++i) last = marks.AddMark({0, 0, static_cast<float>(i)}, {0, 1, 0}, 0.5f, last);
    EXPECT_EQ(last, 2);
    EXPECT_EQ(marks.Find(2)->previous, 1);
    EXPECT_EQ(marks.AddMark({0, 0, 2.1f}, {0, 1, 0}, 0.5f, last), last) << "too close";
    EXPECT_EQ(marks.AddMark({0, 0, 3}, {0, 1, 0}, 0, last), -1) << "too faint";
    // Marks 3 to 5 join 0 to 2, and the latest four stay: 2 to 5. Numbers aren't reused, so 2
    // still finds the mark at z = 2.
    for (int i = 3; i < 6; ++i) last = marks.AddMark({0, 0, static_cast<float>(i)}, {0, 1, 0}, 0.5f, last);
    EXPECT_EQ(marks.Find(1), nullptr);
    EXPECT_EQ(marks.Find(2)->position.z, 2);
    EXPECT_EQ(marks.Find(marks.AddMark({9, 0, 9}, {0, 1, 0}, 1, 0))->previous, -1) << "what it came from is gone";
}

} // namespace
} // namespace torvane
