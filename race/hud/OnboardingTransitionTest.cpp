#include "core/services/PlayerStatus.h"
#include "race/hud/OnboardingTransition.h"
#include "race/model/RaceFixture.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

TEST(OnboardingCard, IntroducesTheTutorialsRaces) {
    RaceFixture race;
    Copy(Template("Bus", "<EventService name='Bus'/>"));
    Copy(Template("Test.xml", "<Canvas name='Screen'><Copy name='Card' of='Prefabs/Race/OnboardingCard'/></Canvas>"));
    race.m_model.CircuitId = 17;
    const auto& card = *race.m_world.FindObject("Card")->Get<OnboardingTransition>();
    const auto show = [&](int tutorialState) {
        race.m_world.System<PlayerStatus>().tutorialState = tutorialState;
        EventService::Instance().TriggerEvent(OnQualifStartDisplay{});
        race.m_world.Advance(0.02);
    };
    show(62);
    EXPECT_EQ(card.Onboarding_TextRace->text, "") << "the tutorial is over";
    show(1);
    EXPECT_EQ(card.Onboarding_TextRace->text, "Race 1/3");
    EXPECT_EQ(card.Onboarding_TextRace->color.a, 0);
    show(41);
    EXPECT_EQ(card.Onboarding_TextRace->text, "Race 3/3");
    EXPECT_EQ(card.Onboarding_RaceName->key, "RaceName.Silverstone");
    EXPECT_TRUE(card.Onboarding_Flag->picture);
    EXPECT_EQ(card.Onboarding_RaceName->color.a, 1);
    race.m_world.AdvanceFor(8);
    EXPECT_EQ(card.Onboarding_RaceName->color.a, 0);
    EXPECT_EQ(card.Onboarding_FadeTransition->color.a, 0);
}

} // namespace
} // namespace torvane
