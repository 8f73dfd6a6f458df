/*
 * Sends race events to an enabler with two looks and compares the names of those that are active.
 */
#include "engine/scene/view/PictureLook.h"
#include "engine/scene/view/ViewSettings.h"
#include "race/model/RaceFlowEvents.h"
#include "race/sim/RaceEvents.h"
#include "race/view/RaceViewFixture.h"

namespace torvane {
namespace {

class RaceLooks : public RaceViewFixture {
protected:
    // Not done in the constructor, so that a test can set the quality before the enabler reads it.
    void Open() {
        Copy(Template("Look",
                      "<Object name='Look'><PostProcessEnabler postProcess='Road' "
                      "alternativePostProcess='Show'/><PictureLook name='Road'/>"
                      "<PictureLook name='Show' active='false'/></Object>"));
    }
    static std::string Shown() {
        // Two active looks would give a joined name and none an empty one, so one comparison
        // covers both objects.
        std::string shown;
        for (const PictureLook* look : ActiveList<PictureLook>::Current()) shown += look->Object().Name();
        return shown;
    }
};

TEST_F(RaceLooks, FollowThePlayersRace) {
    const int own = m_model.race.playerCars[0];
    // A car other than the player's first; the fixture gives him 0 and 1, so this is 5.
    const int rival = own == 5 ? 6 : 5;
    Open();
    EXPECT_EQ(Shown(), "Road");
    Tell(OnStartGrid{});
    EXPECT_EQ(Shown(), "Show");
    Tell(OnTurnOffGridCam{});
    Tell(OnPitStopGarageEnter{rival});
    EXPECT_EQ(Shown(), "Road") << "others stop without it";
    Tell(OnPitStopGarageEnter{own});
    EXPECT_EQ(Shown(), "Show");
    Tell(OnPitLaneCamExitTrigger{own});
    EXPECT_EQ(Shown(), "Road");
    Tell(OnRaceFinished{own});
    EXPECT_EQ(Shown(), "Show");
}

TEST_F(RaceLooks, AreLeftOutWhereTheyCostTooMuch) {
    System<ViewSettings>().quality = 1;
    Open();
    EXPECT_EQ(Shown(), "");
}

} // namespace
} // namespace torvane
