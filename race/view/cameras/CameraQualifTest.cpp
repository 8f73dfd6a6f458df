/*
 * Checks the qualifying lap's camera, its timeline and the message that explains the lap to a
 * beginner. The tests start the display with an event, set the first car's progression in the
 * model by hand and let frames pass. They then read the camera's aim, the timeline's time and the
 * events or messages that came out.
 */
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "race/view/RaceViewFixture.h"
#include "race/view/cameras/CameraQualif.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {
namespace {

class QualifyingCamera : public RaceViewFixture {};

TEST_F(QualifyingCamera, GoesWithTheSecondHalfOfTheLap) {
    // The camera, its timeline and CameraQualif share one object, so both references name that
    // object itself.
    const Template layout("Camera", R"(
        <VirtualCamera name="Camera"><Timeline clip="Prefabs/Race/Qualifying"/>
            <CameraQualif qualificationDirector="Camera" virtualCameraQualif="Camera"/></VirtualCamera>)");
    SceneObject& object = Copy(layout);
    const VirtualCamera& camera = *object.Get<VirtualCamera>();
    const Timeline& timeline = *object.Get<Timeline>();
    EXPECT_FALSE(camera.IsEnabled());
    Tell(OnQualifStartDisplay{});
    EXPECT_TRUE(camera.lookAt == m_cars->CarObject(0));
    struct Screen : Tracked {
        void HearResults(const OnQualifResults&) { ++results; }
        int results = 0;
    } screen;
    System<EventService>().AddListener(screen, &Screen::HearResults);
    // The timeline's share is (progress - 0.5) * 2, held between 0 and 1: 0.4 gives -0.2 and so 0,
    // 0.75 gives 0.5, and 1.2 gives 1.4 and so 1. The step to 1.3 shows that the results aren't
    // announced a second time.
    for (const auto& [progress, share] : {std::pair{0.4f, 0.0f}, {0.75f, 0.5f}, {1.2f, 1.0f}, {1.3f, 1.0f}}) {
        m_model.race.progress[0].progression = progress;
        m_world.Advance(0.02);
        EXPECT_EQ(screen.results, progress > 1) << progress;
        EXPECT_FLOAT_EQ(timeline.Time(), share * timeline.Duration()) << progress;
    }
    Tell(OnTurnOffSceneryCam{});
    EXPECT_FALSE(camera.IsEnabled());
}

TEST_F(QualifyingCamera, LeavesTheCarsBesideTheResults) {
    SceneObject& object = Copy(Template("Camera", R"(
        <VirtualCamera name="Camera" lookAtOffset="0 1 0"><Timeline clip="Prefabs/Race/Qualifying"/>
            <CameraQualif qualificationDirector="Camera" virtualCameraQualif="Camera"/></VirtualCamera>)"));
    // A reference, so it shows each later change of the offset.
    const Vector3& aim = object.Get<VirtualCamera>()->lookAtOffset;
    Tell(OnQualifStartDisplay{});
    m_world.AdvanceFor(1);
    EXPECT_EQ(aim, Vector3(0, 1, 0));
    m_model.race.progress[0].progression = 1;
    // Upright, the aim's height goes from 1 towards 1 - 2.5 = -1.5; on the wide screen its x goes
    // towards 4.4.
    m_world.screen.Resize({768, 1024});
    m_world.AdvanceFor(3);
    EXPECT_LT(aim.y, -1) << "they lie below";
    m_world.screen.Resize({1024, 768});
    m_world.AdvanceFor(3);
    EXPECT_GT(aim.x, 4) << "they lie at the right";
    m_model.race.progress[0].progression = 0.2f;
    m_world.AdvanceFor(3);
    EXPECT_NEAR(aim.x, 0, 0.1) << "a practice's next run has none yet";
}

TEST_F(QualifyingCamera, IsExplainedToABeginnerWhoWatches) {
    struct Guide : OnboardingGuide {
        bool ShowMessage(std::string_view name, std::string, std::function<void()>) override {
            message = name;
            return true;
        }
        std::string message;
    };
    auto& guide = static_cast<Guide&>(m_world.Provide<OnboardingGuide>(std::make_shared<Guide>()));
    // CameraQualifUI gives the introduction only at a count of exactly 1, and 2 seconds after the
    // start.
    System<UserService>().Part<RaceMemory>().TotalRaceCompeted = 1;
    Copy(Template("Test.xml",
                  "<Canvas name='Screen'><Copy name='CircuitTitle' of='Prefabs/Race/CircuitTitle'/></Canvas>"));
    Tell(OnQualifStartDisplay{});
    m_world.AdvanceFor(3);
    // The exchange empties the message, so the check below can only see a new one.
    EXPECT_EQ(std::exchange(guide.message, ""), "QUALIFYING_INTRO");
    Tell(OnQualifStartDisplay{});
    Tell(OnQualifResults{});
    m_world.AdvanceFor(3);
    EXPECT_EQ(guide.message, "") << "he has skipped the lap";
}

} // namespace
} // namespace torvane
