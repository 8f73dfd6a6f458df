/*
 * Drives the developers' page through its controls and checks what reaches the rest of the game.
 * Tests that use the page open it and let 0.1 seconds pass before they look controls up by the
 * names that the page gives its rows. Changes made through a control are expected at once, whereas
 * changes made behind the page's back need one more frame to show.
 */
#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "devtools/DebugPage.h"
#include "engine/base/Log.h"
#include "engine/scene/view/ViewSettings.h"
#include "engine/ui/Button.h"
#include "engine/ui/InterfaceFixture.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "player/record/UserService.h"
#include "race/hud/radio/HudEvents.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class DeveloperPage : public InterfaceFixture {
protected:
    // A reference to the shared options, so the tests see what the page writes and can change a
    // value as the game would.
    DebugOptions& options = DebugOptions::Current();
};

TEST_F(DeveloperPage, ShowsAndChangesTheOptions) {
    DebugPage::Open();
    // A second call must find the first page; the count below expects one.
    DebugPage::Open();
    world.AdvanceFor(0.1);
    EXPECT_EQ(world.FindAll<DebugPage>().size(), 1u);
    auto& degradation = *Named("EnableDegradation").GetBelow<Toggle>();
    EXPECT_TRUE(degradation.isOn);
    Tap(Place("EnableDegradation").High() - Vector2{40, 40});
    EXPECT_FALSE(options.EnableDegradation);

    Named("LapNb").GetBelow<Slider>()->Set(4);
    EXPECT_EQ(options.LapNb, 4);
    options.NoDetection = true;
    // The page copies options to its toggles in OnFrame, so a frame has to pass.
    world.Advance(kFrame);
    EXPECT_TRUE(Named("NoDetection").GetBelow<Toggle>()->isOn) << "the race flow sets it too";

    Named("Weather2").Child("HeavyRain")->Get<Button>()->Click();
    // HeavyRain is the fourth button, index 3, stored as 2; Weather2 is slot 1, and the others
    // keep -1.
    EXPECT_EQ(options.weatherId, (std::array{-1, 2, -1}));
    Named("DecreaseQualitySettings").Get<Button>()->Click();
    EXPECT_EQ(System<ViewSettings>().quality, ViewSettings::kQualityLevels - 2);

    world.FindAll<DebugPage>().front()->Close();
    world.Advance(kFrame);
    EXPECT_TRUE(world.FindAll<DebugPage>().empty());
}

TEST_F(DeveloperPage, RaisesWhatTheRaceScreenSays) {
    struct Screen : Tracked {
        void Hear(const OnCrewNews& event) { news = event.condition; }
        RaceMessageCondition news = RaceMessageCondition::NONE;
    } screen;
    System<EventService>().AddListener(screen, &Screen::Hear);
    DebugPage::Open();
    world.AdvanceFor(0.1);
    Named("TIRE_FORECAST").Get<Button>()->Click();
    EXPECT_EQ(screen.news, RaceMessageCondition::TIRE_FORECAST);
}

TEST_F(DeveloperPage, RankedRacesKeepToTheChosenPlaces) {
    RacingContent& content = System<RacingContent>();
    const CircuitDetailVO place{.Id = 3, .Name = "Bay", .Turns = 9};
    content.circuits.Add({.Id = 15, .CircuitDetailId = 3, .Detail = place});
    content.circuits.Add({.Id = 29, .Type = 1, .CircuitDetailId = 3, .Detail = place});
    // Four turns are too few, since a place needs more than five; hence no control for Oval below.
    content.circuits.Add({.Id = 16, .CircuitDetailId = 4, .Detail = {.Id = 4, .Name = "Oval", .Turns = 4}});
    DebugPage::Open();
    world.AdvanceFor(0.1);
    EXPECT_EQ(world.FindObject("Oval"), nullptr);
    auto& bay = *Named("Bay").GetBelow<Toggle>();
    bay.Set(true);
    EXPECT_EQ(options.ChosenTracks, (std::vector{15, 29})) << "sprint and endurance race";
    Named("AllPlaces").Get<Button>()->Click();
    world.Advance(kFrame);
    EXPECT_TRUE(options.ChosenTracks.empty());
    EXPECT_FALSE(bay.isOn);
}

TEST_F(DeveloperPage, TriesTheRewardsOfTheLeague) {
    System<UserService>().User.LeagueType = LeagueType::LEAGUE_3;
    DebugPage::Open();
    world.AdvanceFor(0.1);
    const LogCapture log;
    Named("LogRaceReward").Get<Button>()->Click();
    EXPECT_THAT(log.Texts(), testing::Contains("The race brings 7500 cash and 264 XP"));
}

TEST_F(DeveloperPage, TheDayCanBeChanged) {
    auto& clock = System<GameClock>();
    const auto today = clock.CurrentDayOfWeek();
    clock.SetCurrentDayOfWeek(today + std::chrono::days(2));
    EXPECT_EQ(clock.CurrentDayOfWeek(), today + std::chrono::days(2));
    clock.SetCurrentDayOfWeek(today);
    // 24 steps of an hour make one day. Had setting today's day pinned the clock to it, the day
    // wouldn't move on here.
    world.AdvanceFor(86400, 3600);
    EXPECT_EQ(clock.CurrentDayOfWeek(), today + std::chrono::days(1)) << "today's day is no change";
}

} // namespace
} // namespace torvane
