/*
 * Photographs a season from its pass to its end: the steps and their rewards, the offer, the bank,
 * the change of season and the last day. Points and claims are given through RacePass, and the
 * screen is then reopened from the home to show them. The parts build on each other: Bank adds to
 * the points of Pass and finds the pass already activated, and Change moves the clock, so it comes
 * last.
 */
#include "app/shots/Shots.h"
#include "app/shots/ShotsAtHome.h"
#include "core/content/Season.h"
#include "core/time/GameClock.h"
#include "player/progress/RacePass.h"
#include "player/time/SeasonMemory.h"
#include "player/time/TodaysGift.h"
#include "progression/rules/PassClaims.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

class Shots : public ShotsAtHome {
public:
    using ShotsAtHome::ShotsAtHome;

    void Pass() {
        m_album.Take("home", 1);
        m_album.TakeAfter("PassButton", "pass at its start", 2);
        // Thirteen full steps and a bit. At 200 points a step this adds 2720, leaving 120 towards
        // the next.
        m_pass.AddRacePoints(13 * m_pass.Ladder().pointsToStep + 120);
        // The first twelve are claimed without the screen, so that the thirteenth is left to be
        // collected on it.
        for (int32_t step = 0; step < 12; ++step) m_pass.Claim(m_pass.FreeSteps()[static_cast<size_t>(step)].id);
        Open();
        m_album.Take("pass", 2);
        m_album.TakeAfter("Step13/Free/Collect", "collected", 0.4);
        m_album.Take("collected and flown", 2);
        m_album.TakeAfter("Next/Skip", "skip", 1);
        m_album.TakeAfter("RacePassTierSkip/Confirm", "on the way", 0.6);
        m_album.Take("skipped", 2);
        m_album.TakeAfter("GetPass", "offer", 1);
        // The offer is left without buying, so both popups below still appear to a player without
        // the pass.
        m_player.Press("RacePassPopupFullScreen/Exit");
        Show("RacePassPopup");
        Show("RacePassReminderPopup");
        // Activated directly while the pass screen is open beneath, so the falling locks can be
        // caught.
        m_pass.Activate();
        m_album.Take("locks fall", 0.6);
        m_album.Take("with the pass", 1);
    }
    void Bank() {
        m_pass.AddRacePoints(20 * m_pass.Ladder().pointsToStep);
        Open();
        m_album.Take("bank", 2);
        m_album.TakeAfter("RacePassScreen/Close", "home with the bank", 1);
    }

    void Change() {
        User& user = System<UserService>().User;
        System<UserService>().Part<SeasonMemory>().NewSeason = true;
        // The season just over is the one before the current: if that is 12, this is 11. His
        // present league points are carried in as the old ones.
        System<UserService>().Part<SeasonMemory>().PrevSeasonInfo = {.SeasonId = System<Season>().id - 1,
                                                                     .LeaguePoints = user.LeaguePoints(),
                                                                     .RacePoints = 7900,
                                                                     .Rank = 27,
                                                                     .Booster = "GOLD",
                                                                     .PointsToStep = 200};
        const Task<> load = RunTask([this]() -> Task<> { co_await m_pass.Load(System<Season>().id); });
        // The load gets this second of the world's time before the popup opens.
        m_world.AdvanceFor(1);
        System<PopupController>().Open("SeasonRewardsPopup");
        m_album.Take("season over", 1.2);
        m_album.Take("season's sums", 5);
        m_album.TakeAfter("SeasonRewardsPopup/Continue", "season's best", 1);
        m_player.TryPress("SeasonRewardsPopup/Continue");
        m_album.Take("season's pack", 2);
        System<PopupController>().ClosePopup();
        Show("NewSeasonPopup");
        Show("SeasonComingSoonPopup");
        Show("SeasonCarPopup");
        Show("PreSeasonRacesPopup");
        System<UserService>().Part<SeasonMemory>().NewSeason = false;
        m_world.clock.SetUtcNow(System<Season>().endDate);
        System<GameClock>().Start();
        // Now() is read after the clock has moved, so the gift taken is that of the last day and
        // doesn't greet him at home.
        System<TodaysGift>().Take(Now());
        m_home.ComeHome();
        m_album.Take("season ended at home", 1);
        m_album.TakeAfter("SeasonEnding", "the ten best", 2);
    }

private:
    // Afresh, so that the list runs to the player.
    void Open() {
        m_home.ComeHome();
        m_player.Press("PassButton");
    }
    void Show(const char* popup) {
        System<PopupController>().Open(popup);
        m_album.Take(popup, 1);
        // Closed again, so that the next popup doesn't open over this one.
        System<PopupController>().ClosePopup();
    }

    RacePass& m_pass = System<RacePass>();
};

} // namespace

void PhotographSeasons(const Album::Order& order) {
    Shots shots(order);
    shots.Pass();
    shots.Bank();
    shots.Change();
}

} // namespace torvane
