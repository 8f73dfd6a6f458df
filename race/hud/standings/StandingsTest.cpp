/*
 * Tests the standings and their neighbours on the race screen. Ranking checks the rows told from
 * the model alone, with no screen. RaceScreen builds on it: it loads the screen's prefab, puts the
 * race under way and then plays by taps, raised events and simulated time. As little happens
 * between two advances of the clock, several tests can tell what changes at once from what needs a
 * slide or a wait.
 */
#include "core/services/PlayerStatus.h"
#include "engine/platform/Settings.h"
#include "engine/ui/ScriptedPlayer.h"
#include "race/hud/standings/BestLapPanel.h"
#include "race/hud/standings/RaceRankingPanel.h"
#include "race/hud/top/RaceOptionsMenu.h"
#include "race/hud/top/RacingTopPanelController.h"
#include "race/model/RaceFixture.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cars/CarDisplay.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using Owner = RaceRankingEntry::Owner;

class Ranking : public testing::Test, protected RaceFixture {
protected:
    Ranking() {
        EnterRace();
        m_model.StartMultiRace();
    }
    std::vector<RaceRankingEntry> Tell() const { return TellStandings(m_model, m_ticket); }

    RaceTicket& m_ticket = System<RaceTicket>();
};

TEST_F(Ranking, ShowsPlacesPitsAndRetirements) {
    Race& race = m_model.race;
    // With car 0 out, car 3 moves up to the third row, so PIT stands where 03 would. Car 5 retires
    // before car 0, which puts car 0 in row 12 and car 5 in row 13.
    race.cars[3].pitstop = true;
    RetireCar(race, 5, RetirementType::BROKEN);
    RetireCar(race, 0, RetirementType::NOGAS);
    // The shown order is held apart from the race's own ranking and has to be renewed after the
    // retirements.
    m_model.shownOrder = ShownOrder(race.ranking.aiPosition);
    const auto rows = Tell();
    std::string places;
    for (const RaceRankingEntry& row : rows) places += row.Position + ' ';
    EXPECT_EQ(places, "01 02 PIT 04 05 06 07 08 09 10 11 12 RET RET ");
    EXPECT_EQ(rows[13].CarIndex, 5) << "the first to retire stands last";
    EXPECT_EQ(rows[12].RacePoints, 0);
    EXPECT_EQ(rows[0].owner, Owner::Player);
    EXPECT_EQ(rows[0].RacePoints, 20);
    EXPECT_EQ(rows[1].owner, Owner::Rival);
    EXPECT_EQ(rows[3].owner, Owner::Others);
    // The points are optional: the player's retired car has zero, an opponent's car has none at
    // all.
    EXPECT_FALSE(rows[3].RacePoints);
}

TEST_F(Ranking, ADailyRaceHasAnObjectiveAndNoRival) {
    m_ticket = {.mode = RaceMode::DailyNormal,
                .challenge = ChallengeRaceStruct{.winCon = ChallengeWinCon::PLACE_1, .winDetail = 3}};
    // Places count from one and rows from zero, so with a winDetail of 3 row 2 is the last to
    // reach the objective and row 3 the first to miss it.
    const auto rows = Tell();
    EXPECT_EQ(rows[2].owner, Owner::Others);
    EXPECT_TRUE(rows[2].ReachesObjective);
    EXPECT_FALSE(rows[3].ReachesObjective);
    // This ticket carries no challenge, so not even the leader reaches an objective.
    m_ticket = {.mode = RaceMode::RacingEvent};
    EXPECT_FALSE(Tell()[0].ReachesObjective);
}

// The race screen above the first metres, played by taps.
class RaceScreen : public Ranking {
protected:
    // The bus comes before the prefab, whose components register with it as they are created. The
    // phase is set and the events are raised by hand, which skips the start sequence.
    // OnTurnOffGridCam makes the list tell the tyres, and the second that follows is short enough
    // to leave their wear on show.
    RaceScreen() {
        m_world.screen.Resize({1126, 2436});
        System<PlayerStatus>().tutorialState = TutorialState::DONE;
        Copy(Template("Bus", "<EventService name='Bus'/>"));
        Copy(*System<Resources>().Load<Template>("Prefabs/Race/RaceScreen"));
        m_model.StartRace();
        m_model.phase = RacingState::RACE;
        EventService::Raise(OnRaceStarted{});
        EventService::Raise(OnTurnOffGridCam{});
        m_world.AdvanceFor(1);
    }
    const RaceRankingPanel& List() const { return *m_world.Find<RaceRankingPanel>(); }
    std::string Detail(int row) const {
        return static_cast<const RaceRankingEntryUIListElement*>(List().Widget(row))->tire->text;
    }
    // Swaps two places in the shown order only and raises the event that the panels listen to. The
    // race's own ranking stays as it was, and at() throws for a place outside the order.
    void Exchange(int place, int other) {
        RaceOrder order = m_model.shownOrder.Cars();
        std::swap(order.at(static_cast<size_t>(place)), order.at(static_cast<size_t>(other)));
        m_model.shownOrder = ShownOrder(order);
        EventService::Raise(OnShownOrderChanged{});
    }
    ScriptedPlayer m_taps;
};

TEST_F(RaceScreen, TheStandingsTellTyresOrPoints) {
    EXPECT_EQ(Detail(0), "S");
    EXPECT_TRUE(List().IsExtended());
    // With the second from the constructor this makes five since the tyres were first told, and
    // their wear is gone by then.
    m_world.AdvanceFor(4);
    EXPECT_FALSE(List().IsExtended());
    m_taps.Press("m_raceRankingParent");
    EXPECT_EQ(Detail(0), "S");
    EXPECT_TRUE(List().IsExtended()) << "their wear again";
    // This tap comes while the wear is still on show and so turns to the points. The one before
    // came after the wear had gone and only brought it back.
    m_taps.Press("m_raceRankingParent");
    EXPECT_THAT(Detail(0), testing::StartsWith("20<"));
    EXPECT_EQ(Detail(8), "") << "an opponent's points matter to nobody";
    m_taps.Press("m_raceRankingParent");
    EXPECT_EQ(Detail(0), "S");
}

TEST_F(RaceScreen, CarsSlideToTheirNewPlaces) {
    const auto height = [&](int row) {
        return static_cast<const RaceRankingEntryUIListElement*>(List().Widget(row))->Height();
    };
    const float first = height(0);
    const float second = height(1);
    Exchange(0, 1);
    EXPECT_EQ(List()[0].CarIndex, 1);
    // Row 0 holds car 1 at once but starts from where that car stood, so the two heights are
    // crossed until the slide is over.
    EXPECT_FLOAT_EQ(height(0), second);
    EXPECT_FLOAT_EQ(height(1), first);
    m_world.AdvanceFor(1);
    EXPECT_FLOAT_EQ(height(0), first);
    EXPECT_FLOAT_EQ(height(1), second);
}

TEST_F(RaceScreen, StandingsThatAreAwayAreFilledWhenTheyComeBack) {
    m_taps.Press("SlideStandings");
    m_world.AdvanceFor(1);
    EXPECT_FALSE(m_taps.CanPress("m_raceRankingParent"));
    // The order changes while the list is away, so car 0 still heads it below.
    Exchange(0, 3);
    EXPECT_EQ(List()[0].CarIndex, 0);
    // Coming back fills the list before it slides, so car 3 is on top without any advance of the
    // clock.
    m_taps.Press("SlideStandings");
    EXPECT_EQ(List()[0].CarIndex, 3);
}

TEST_F(RaceScreen, OnALyingScreenTheRadioTakesTheirRoomWhileTheyAreAway) {
    m_world.screen.Resize({1024, 768});
    const Rectangle& radio = *m_world.FindObject("RadioSide")->Get<Rectangle>();
    // The first round sees the standings open and the radio at 296; the tap at its end sends them
    // away, and the second round finds it at 100. The advance at the top of each round lets the
    // slide end.
    for (const float place : {296, 100}) {
        m_world.AdvanceFor(1);
        EXPECT_EQ(radio.position.x, place);
        m_taps.Press("SlideStandings");
    }
}

TEST_F(RaceScreen, AFasterLapWaitsUntilTheLastIsTold) {
    const BestLapPanel& toast = *m_world.Find<BestLapPanel>();
    // Each time has to beat the ones before it, as 83.456, 80 and 70 do, or CurrentBestLap would
    // give an older lap instead of the one just added.
    const auto drive = [&](int car, float time) {
        m_model.bestLaps.Add({.CarIndex = car, .Time = time, .DriverShortName = std::to_string(car)});
        m_model.OnFastestLap(*m_model.bestLaps.CurrentBestLap());
        m_world.AdvanceFor(1);
    };
    drive(4, 83.456f);
    // Hundredths are cut off, not rounded: 83.456 seconds would otherwise read 01:23.46.
    EXPECT_EQ(toast.lapTime->text, "01:23.45");
    drive(5, 80);
    EXPECT_EQ(toast.driverName->text, "4");
    m_world.AdvanceFor(9);
    EXPECT_EQ(toast.driverName->text, "5");
    // This closes the toast at once, and the faster lap that follows no longer opens it.
    EventService::Raise(OnFocusCarFinished{});
    EXPECT_FALSE(toast.toast->Object().IsActive());
    drive(6, 70);
    EXPECT_FALSE(toast.toast->Object().IsActive());
}

TEST_F(RaceScreen, TheDuelCountsTheFastestLapAtOnce) {
    const RacingTopPanelController& duel = *m_world.Find<RacingTopPanelController>();
    // The points of the whole team, of which the leading car brings 20. The fastest lap adds one,
    // and the panel answers the model's callback directly, so the clock need not advance.
    EXPECT_EQ(duel.playerPoints->text, "37");
    m_model.bestLaps.Add({.CarIndex = 0, .Time = 80});
    m_model.OnFastestLap(*m_model.bestLaps.CurrentBestLap());
    EXPECT_EQ(duel.playerPoints->text, "38");
}

TEST_F(RaceScreen, NoLapCoversThePlayersStopOrFinish) {
    Copy(Template("View", R"(
        <Object name="View">
            <CarDisplay name="Cars"/>
            <Camera name="Racing"><RacingCamera rig="Rig"/></Camera>
            <OrbitalCamera name="Rig"/>
            <SceneryCamera name="Shots"/>
        </Object>)"));
    System<CarDisplay>().Reset();
    // The toast gives way only to the player's car, so the camera has to follow car 0.
    System<RacingCamera>().SwitchCameraTarget(0);
    const SceneObject& toast = m_world.Find<BestLapPanel>()->toast->Object();
    m_model.race.cars[0].pitstop = true;
    m_model.bestLaps.Add({.CarIndex = 4, .Time = 80});
    m_model.OnFastestLap(*m_model.bestLaps.CurrentBestLap());
    m_world.AdvanceFor(1);
    EXPECT_FALSE(toast.IsActive());
    // The lap was held back, not dropped, and shows once the car has left the pits.
    m_model.race.cars[0].pitstop = false;
    m_world.AdvanceFor(1);
    EXPECT_TRUE(toast.IsActive());
    m_model.race.cars[0].pitstop = true;
    m_world.AdvanceFor(1);
    EXPECT_FALSE(toast.IsActive());
    m_model.race.cars[0].pitstop = false;
    EventService::Raise(OnRaceFinished{0});
    // After the finish the lap is still held back at one second and is on show by three.
    m_model.OnFastestLap(*m_model.bestLaps.CurrentBestLap());
    m_world.AdvanceFor(1);
    EXPECT_FALSE(toast.IsActive());
    m_world.AdvanceFor(2);
    EXPECT_TRUE(toast.IsActive());
}

TEST_F(RaceScreen, TheBackKeyClosesTheSettings) {
    m_taps.Press("Options");
    m_taps.Press("RaceOptions/Music");
    m_taps.Press("RaceOptions/BatteryEco");
    // Read before the menu closes, so the switch has to write its setting at the tap.
    EXPECT_EQ(System<Settings>().GetInt("BatteryEco"), 1);
    m_taps.PressBack();
    EXPECT_FALSE(m_taps.CanPress("RaceOptions/Music"));
    m_taps.Press("Options");
    EXPECT_TRUE(m_world.Find<RaceOptionsMenu>()->batteryEcoToggle->isOn);
}

} // namespace
} // namespace torvane
