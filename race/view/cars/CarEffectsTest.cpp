/*
 * Tells the race's events to a complete scene and checks what the cars' effects, lamps and pit
 * crew show afterwards. Most checks go through CarEffects, which passes an event on to the CarFX
 * of the car it names; the tests then read the emitters, trails and objects directly. Some events
 * are told without changing the model first, so a test sets the model itself where a handler reads
 * it, as with boosts. Movements that take time need the world to advance before they can be
 * checked.
 */
#include "core/events/ScreenEvents.h"
#include "engine/scene/motion/Animator.h"
#include "race/view/RaceViewFixture.h"

namespace torvane {
namespace {

class CarEffectsTest : public RaceViewFixture {
protected:
    CarFX& Effects(int car) { return *m_cars->Effects(car); }
};

TEST_F(CarEffectsTest, TrailsTellWhoseCarItIs) {
    m_cars->ShowQualifying(true);
    EXPECT_TRUE(Effects(0).carTrail->emits);
    // Cars 0 and 1 are the player's, 2 is an opponent's, and 4 belongs to neither.
    EXPECT_EQ(Effects(1).carTrail->gradient.colors, Effects(1).playerGradient.colors);
    EXPECT_EQ(Effects(2).carTrail->gradient.colors, Effects(2).opponentGradient.colors);
    EXPECT_EQ(Effects(4).carTrail->gradient.colors, Effects(4).regularGradient.colors);
    m_cars->ShowQualifying(false);
    EXPECT_FALSE(Effects(0).carTrail->emits);
}

TEST_F(CarEffectsTest, BoostsAreShownWhileTheyRun) {
    Tell(OnBoost{0});
    EXPECT_FALSE(Effects(0).pushToPassFX->IsPlaying()) << "the charge was refused";
    // The event alone isn't enough: the handler looks in the race to see whether the boost really
    // runs.
    m_model.race.boosts[0].IsBoosting = true;
    Tell(OnBoost{0});
    EXPECT_TRUE(Effects(0).pushToPassFX->IsPlaying());
    Tell(OnTopView{true});
    EXPECT_FALSE(Effects(0).pushToPassFX->IsPlaying());
    Tell(OnTopView{false});
    // The boost still runs in the model, so leaving the view from above brings the effect back.
    EXPECT_TRUE(Effects(0).pushToPassFX->IsPlaying());
    Tell(OnEndBoost{0});
    EXPECT_FALSE(Effects(0).pushToPassFX->IsPlaying());
}

TEST_F(CarEffectsTest, RainSpraysAndLightsTheLamps) {
    Tell(OnWeatherSwitched{0, static_cast<int>(Weather::HeavyRain)});
    EXPECT_TRUE(Effects(5).rainParticles[0]->IsPlaying());
    EXPECT_TRUE(Effects(5).lightCars->IsActive());
    const float heavy = Effects(5).rainParticles[0]->rate;
    Tell(OnWeatherSwitched{2, static_cast<int>(Weather::LittleRain)});
    // The rate falls from 48 to 24 while the emitter keeps playing.
    EXPECT_EQ(Effects(5).rainParticles[0]->rate, heavy / 2);

    // A broken car stands.
    Tell(OnCarBroken{5, RetirementType::BROKEN});
    EXPECT_TRUE(Effects(5).smokeDamagedMotor->IsPlaying());
    Tell(OnCarRetired{5, RetirementType::BROKEN});
    EXPECT_TRUE(Effects(5).smokeBroken->IsPlaying());
    // The smoke of the damaged motor gives way to that of the broken car, so the two don't play
    // together.
    EXPECT_FALSE(Effects(5).smokeDamagedMotor->IsPlaying());
    EXPECT_FALSE(Effects(5).rainParticles[0]->IsPlaying());

    Tell(OnWeatherSwitched{1, static_cast<int>(Weather::AfterRain)});
    // Car 6 is asked because car 5 has retired and its spray had stopped before this change of
    // weather.
    EXPECT_FALSE(Effects(6).rainParticles[0]->IsPlaying());
    EXPECT_FALSE(Effects(6).lightCars->IsActive());
}

TEST_F(CarEffectsTest, TheGlowOfLampsLiesOnThem) {
    const auto& car = *m_cars->CarObject(0)->Get<CarLiverySwapper>();
    ASSERT_EQ(Effects(0).lampGlows.size(), 4);
    for (const auto& glow : Effects(0).lampGlows) {
        const Vector3 place = glow->LocalPose().position;
        // A glow is set 0.08 metres out from its lamps, so 0.1 allows for that and little more. If
        // no lamps were found, value() would throw and the test would fail.
        EXPECT_LT(Distance(place, car.LampsTowards(place).value()), 0.1f) << glow->Name();
    }
}

TEST_F(CarEffectsTest, TheCrewWorksAtThePlayersCars) {
    SceneObject& crew = Copy(*System<Resources>().Load<Template>("Prefabs/Race/PitCrew"));
    SceneObject& mechanic = *crew.Child("FrontLeft");
    // The crew stays hidden until one of the player's cars enters the pit lane.
    EXPECT_FALSE(mechanic.IsActive());
    Tell(OnPitLaneEnterTrigger{5});
    EXPECT_FALSE(mechanic.IsActive()) << "another team's";
    Tell(OnPitLaneEnterTrigger{1});
    EXPECT_TRUE(mechanic.IsActive());

    const SceneObject& wheel = m_cars->CarObject(1)->GetAllBelow<CarWheel>()[0]->Object();
    const Vector3 hub = wheel.LocalPose().position;
    m_model.race.orders[1].timeBeforeAnim = 2;
    // Car 1 stops at garage 0, its own team's; with another number it wouldn't be lifted.
    Tell(OnPitstopPointTrigger{1, 0});
    m_world.AdvanceFor(1);
    EXPECT_GT(Distance(wheel.LocalPose().position, hub), 0.4f) << "the old one is off";
    EXPECT_TRUE(mechanic.Get<Animator>()->IsIn("Work"));
    // The jacks need 0.35 seconds, so after one second the car has reached its full 0.32 metres.
    EXPECT_NEAR(m_cars->CarObject(1)->LocalPose().position.y, 0.32, 0.001) << "on its jacks";
    // Measured in the car's own axes, so the check holds wherever the car stands and whichever way
    // it faces.
    const Vector3 place = m_cars->CarObject(1)->WorldPose().ToInner(mechanic.WorldPose().position);
    EXPECT_LT(place.x, -1);
    EXPECT_GT(place.z, 1);

    Tell(OnPitstopPointPreviousExit{1});
    m_world.AdvanceFor(1);
    // The wheel must be back exactly at its hub, with no remainder of the movement.
    EXPECT_EQ(wheel.LocalPose().position, hub);
    EXPECT_TRUE(mechanic.Get<Animator>()->IsIn("Wait"));
    EXPECT_NEAR(m_cars->CarObject(1)->LocalPose().position.y, 0, 0.001);
    Tell(OnPitLaneExitTrigger{1});
    EXPECT_FALSE(mechanic.IsActive());
}

} // namespace
} // namespace torvane
