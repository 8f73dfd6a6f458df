/*
 * Raises the same event in three states of the tutorial and checks what the card writes and
 * whether it can be seen.
 */
#include "core/services/PlayerStatus.h"
#include "race/hud/OnboardingTransition.h"
#include "race/model/RaceFixture.h"
#include "ui/common/CircuitPlate.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

TEST(OnboardingCard, IntroducesTheTutorialsRaces) {
    RaceFixture race;
    Copy(Template("Bus", "<EventService name='Bus'/>"));
    Copy(Template("Test.xml", "<Canvas name='Screen'><Copy name='Card' of='Prefabs/Race/OnboardingCard'/></Canvas>"));
    race.m_model.CircuitId = 17;
    const auto& card = *race.m_world.FindObject("Card")->Get<OnboardingTransition>();
    const auto& plate = *card.Object().Get<CircuitPlate>();
    // The state is set before the event, because the card reads it while hearing it. The short
    // step afterwards stays far within the 5.5 seconds before the fade.
    const auto show = [&](TutorialState tutorialState) {
        System<PlayerStatus>().tutorialState = tutorialState;
        EventService::Raise(OnQualifStartDisplay{});
        race.m_world.Advance(0.02);
    };
    // This case has to come first: the card never clears its text, so after another one a race
    // number would still be there.
    show(TutorialState::DONE);
    EXPECT_EQ(card.textRace->text, "") << "the tutorial is over";
    show(TutorialState::FIRSTRACE_WELCOME);
    EXPECT_EQ(card.textRace->text, "RACE 1/3");
    // The text is set in the first race too, but without the animation nothing raises its alpha.
    EXPECT_EQ(card.textRace->color.a, 0);
    show(TutorialState::COLLECT_WELCOME_PACK);
    EXPECT_EQ(card.textRace->text, "RACE 3/3");
    EXPECT_EQ(plate.place->key, "RaceName.Silverstone");
    EXPECT_TRUE(plate.flag->picture);
    EXPECT_EQ(plate.place->color.a, 1);
    // Eight seconds reach past the end of the longest fade, at 7.5.
    race.m_world.AdvanceFor(8);
    EXPECT_EQ(plate.place->color.a, 0);
    EXPECT_EQ(card.fadeTransition->color.a, 0);
}

} // namespace
} // namespace torvane
