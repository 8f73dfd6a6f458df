// Plays levels and leagues in the sample game and writes a picture of each moment:
//     progressshots <folder> [width height]
#include "app/preview/SampleGame.h"
#include "core/events/EventService.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/platform/Display.h"
#include "engine/platform/Settings.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Template.h"
#include "engine/ui/ScriptedPlayer.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "progression/screens/ProgressionManager.h"
#include "ui/common/HomeEvents.h"

#include <exception>
#include <iostream>

using namespace torvane;

namespace {

// Owns a sample game and a renderer of the same size, and brings the game into one state after
// another to photograph it. Both public methods work on the canvas made in the constructor and
// share one running number, so the files sort in the order they were taken: TakeTracks writes 18
// pictures, and the first celebration is number 19.
class Photographs {
public:
    Photographs(std::filesystem::path folder, Vector2 size) : m_folder(std::move(folder)) {
        std::filesystem::create_directories(m_folder);
        m_game.world.screen.Resize(size);
        m_renderer = std::make_unique<Renderer>(nullptr, size);
        Copy(Template("Home",
                      "<Canvas name='Home'><Copy name='Tracks' of='Prefabs/HQ/Tracks'/>"
                      "<Copy name='Celebrations' of='Prefabs/HQ/Celebrations'/></Canvas>"));
        // Gives the new copies a frame before the first event is raised or a celebration shown.
        m_game.world.Advance(ScriptedPlayer::kFrame);
    }

    // At the start, in the middle and at the top, with something to collect and without.
    void TakeTracks() {
        User& user = System<UserService>().User;
        System<Settings>().SetInt("MaxLeaguePointsReach", 1150);
        user.PrevSeasonInfo.LeaguePoints = 700;
        // From nothing to the last milestone, whose points are read from the list so that the top
        // stays the top when the levels change.
        for (const int32_t xp : {0, 250, 15550, System<LevelMilestones>().GetMilestones().back().pointsValue}) {
            user.XP = xp;
            // XP and level are separate fields, so the level is worked out again for each XP.
            user.Level = System<LevelUpService>().LevelFromXP(xp);
            TakeTrack(EResourcesType::XP, System<LevelMilestones>().GetMilestones(), xp);
        }
        for (const int32_t points : {0, 490, 760, 2900, 6400}) {
            user.SetLeaguePoints(points);
            // Comes after the change of points and before the track opens, so that league and
            // points agree in the picture.
            System<LeagueUpService>().RefreshLeague();
            TakeTrack(EResourcesType::Cups, System<LeagueMilestones>().GetMilestones(), points);
        }
    }

    void TakeCelebrations() {
        auto& manager = *m_game.world.FindAll<ProgressionManager>().front();
        // Level 14 takes entry 13, since levels count from one and the list from zero.
        manager.levelUp->Show(14, LookOf(System<LevelMilestones>().GetMilestones()[13]));
        // These are steps from one picture to the next, not moments: the celebration is seen after
        // 0.1, 0.3 and 1.3 seconds.
        for (const double time : {0.1, 0.2, 1.0}) Take("level up", time);
        // Switched off before the next one is shown, or it would stay in the later pictures.
        manager.levelUp->Object().SetActive(false);
        for (const NewLeagueMilestonesContent& division : System<LeagueMilestones>().GetMilestones()) {
            if (division.id == "L1D2" || division.id == "L4D3") {
                manager.divisionUp->Show(division);
                for (const double time : {0.4, 1.2}) Take(division.id, time);
                manager.divisionUp->Object().SetActive(false);
            }
            if (division.id == "L3D5") {
                manager.leagueUp->Show(division);
                // Added up, the pictures show 0.2, 0.5, 1.1, 1.8, 2.5 and 3.5 seconds after Show.
                for (const double time : {0.2, 0.3, 0.6, 0.7, 0.7, 1.0}) Take("league up", time);
                manager.leagueUp->Object().SetActive(false);
            }
        }
    }

private:
    // Photographs a track twice for the same points: first with nothing claimed, then with
    // everything claimed that the points reach. It writes into the list it is given, not into a
    // copy, so the claims reach the service's own milestones. Levels and leagues have different
    // types, hence the template.
    template <class Milestones>
    void TakeTrack(EResourcesType type, Milestones& milestones, int32_t points) {
        const char* name = type == EResourcesType::XP ? "LevelTrack" : "LeagueTrack";
        for (const bool isCollected : {false, true}) {
            // With 490 points the second pass claims a milestone at 490 and leaves one at 491.
            // Writing false as well as true clears what an earlier call has claimed.
            for (auto& milestone : milestones) milestone.isClaimed = isCollected && milestone.pointsValue <= points;
            EventService::Raise(OnTrackWanted{type});
            Take(Format("{0} {1}{2}", name, points, isCollected ? "" : " to collect"), 0.6);
            // Closed, so that the next event opens it afresh with the changed claims.
            m_game.world.FindObject(name)->SetActive(false);
        }
    }

    void Take(const std::string& name, double seconds) {
        m_game.world.AdvanceFor(seconds, ScriptedPlayer::kFrame);
        // Counted up before use, so the first file is 01. The second is "02 LevelTrack 0.png". Two
        // digits keep the names in order up to 99.
        const auto path = m_folder / Format("{0:00} {1}.png", ++m_count, name);
        m_renderer->Capture(m_game.world, path);
        std::cout << path.string() << std::endl;
    }

    SampleGame m_game;
    std::unique_ptr<Renderer> m_renderer;
    std::filesystem::path m_folder;
    int m_count = 0;
};

} // namespace

int main(int count, char** arguments) {
    const std::vector<std::string> given(arguments + 1, arguments + count);
    if (given.empty()) {
        std::cerr << "usage: progressshots <folder> [width height]\n";
        return 2;
    }
    try {
        EnsureDisplay();
        // Width and height count only as a pair: with a width alone the size stays 540 by 960.
        // Text that is no number makes stof throw, which ends in the handler below with status 1.
        const Vector2 size = given.size() > 2 ? Vector2{std::stof(given[1]), std::stof(given[2])} : Vector2{540, 960};
        Photographs photographs(given[0], size);
        photographs.TakeTracks();
        photographs.TakeCelebrations();
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return 1;
    }
}
