/*
 * Photographs the level and league tracks and the celebrations without playing up to them. The
 * screens are copied from prefabs onto a bare canvas in a sample game, and the user's points are
 * written straight into his record. Tracks open through an event, celebrations through their
 * manager, and each is switched off by hand before the next. The milestone lists are the game's
 * own, so the claims written here stay in them.
 */
#include "app/preview/SampleFriends.h"
#include "app/preview/SampleGame.h"
#include "app/shots/Shots.h"
#include "core/events/EventService.h"
#include "engine/base/Format.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Template.h"
#include "engine/ui/ScriptedPlayer.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "player/social/FriendsService.h"
#include "player/time/SeasonMemory.h"
#include "progression/rules/ProgressionRequests.h"
#include "progression/screens/celebrations/ProgressionManager.h"
#include "progression/screens/tracks/LeagueProgressionCollection.h"

namespace torvane {
namespace {

class Photographs {
public:
    explicit Photographs(const Album::Order& order) : m_game(order.language), m_album(m_game.world, order) {
        Copy(Template("Home",
                      "<Canvas name='Home'><Copy name='Tracks' of='Prefabs/HQ/Tracks'/>"
                      "<Copy name='Celebrations' of='Prefabs/HQ/Celebrations'/></Canvas>"));
        // One frame for the copies to come to life before the first event is raised.
        m_game.world.Advance(ScriptedPlayer::kFrame);
    }

    // At the start, in the middle and at the top, with something to collect and without.
    void TakeTracks() {
        User& user = System<UserService>().User;
        // The best reach and last season's points are set once and hold for all league pictures
        // below.
        System<Settings>().SetInt("MaxLeaguePointsReach", 1150);
        System<UserService>().Part<SeasonMemory>().PrevSeasonInfo.LeaguePoints = 700;
        // The top is read from the milestones and follows their content; the list must not be
        // empty.
        for (const int32_t xp : {0, 250, 15550, System<LevelMilestones>().GetMilestones().back().pointsValue}) {
            user.XP = xp;
            // Points and level are separate fields, so the level is worked out again for each
            // picture, or the two would disagree.
            user.Level = System<LevelUpService>().LevelFromXP(xp);
            TakeTrack(EResourcesType::XP, System<LevelMilestones>().GetMilestones(), xp);
        }
        for (const int32_t points : {0, 490, 760, 2900, 6400}) {
            user.SetLeaguePoints(points);
            System<LeagueUpService>().RefreshLeague();
            TakeTrack(EResourcesType::Cups, System<LeagueMilestones>().GetMilestones(), points);
        }
        // Between friends.
        MakeFriends(m_game.world, 3);
        for (const Friend& one : System<FriendsService>().FriendsList()) {
            // One point ahead of each friend in turn: a friend with 490 puts the player at 491.
            user.SetLeaguePoints(static_cast<int32_t>(one.LeaguePoints) + 1);
            System<LeagueUpService>().RefreshLeague();
            TakeTrack(EResourcesType::Cups, System<LeagueMilestones>().GetMilestones(), user.LeaguePoints());
        }
        EventService::Raise(OnTrackWanted{EResourcesType::Cups});
        // The collection is still switched off at this point, so a search among active objects
        // alone would miss it.
        m_game.world.FindAll<LeagueProgressionCollection>(SceneObject::Including::Inactive).front()->Open();
        m_album.Take("Collection", 2);
        m_game.world.FindObject("Collection")->SetActive(false);
        ScriptedPlayer().Press("AllCards");
        m_album.Take("Division", 1);
        m_game.world.FindObject("LeagueTrack")->SetActive(false);
    }

    void TakeCelebrations() {
        auto& manager = *m_game.world.FindAll<ProgressionManager>().front();
        // Indices start at 0, so level 14 goes with entry 13 and the list needs at least fourteen.
        manager.levelUp->Show(14, LookOf(System<LevelMilestones>().GetMilestones()[13]));
        // The times add up: pictures fall 0.1, 0.3 and 1.3 seconds after the celebration has
        // begun.
        for (const double time : {0.1, 0.2, 1.0}) m_album.Take("level up", time);
        manager.levelUp->Object().SetActive(false);
        for (const NewLeagueMilestonesContent& division : System<LeagueMilestones>().GetMilestones()) {
            // An id that is not among the milestones simply yields no picture.
            if (division.id == "L1D2" || division.id == "L4D3") {
                manager.divisionUp->Show(division);
                for (const double time : {0.4, 1.2}) m_album.Take(division.id, time);
                manager.divisionUp->Object().SetActive(false);
            }
            if (division.id == "L3D5") {
                manager.leagueUp->Show(division);
                // Six pictures of one run, at 0.2, 0.5, 1.1, 1.8, 2.5 and 3.5 seconds.
                for (const double time : {0.2, 0.3, 0.6, 0.7, 0.7, 1.0}) m_album.Take("league up", time);
                manager.leagueUp->Object().SetActive(false);
            }
        }
    }

private:
    // Serves both lists, which only need pointsValue and isClaimed in their entries.
    template <class Milestones>
    void TakeTrack(EResourcesType type, Milestones& milestones, int32_t points) {
        const char* name = type == EResourcesType::XP ? "LevelTrack" : "LeagueTrack";
        for (const bool isCollected : {false, true}) {
            // With 760 points, the first round leaves all unclaimed and is named "LeagueTrack 760
            // to collect". The second claims everything up to and including 760 and is named
            // "LeagueTrack 760". The flags are set before the event so that the track opens with
            // them.
            for (auto& milestone : milestones) milestone.isClaimed = isCollected && milestone.pointsValue <= points;
            EventService::Raise(OnTrackWanted{type});
            m_album.Take(Format("{0} {1}{2}", name, points, isCollected ? "" : " to collect"), 1);
            m_game.world.FindObject(name)->SetActive(false);
        }
    }

    // Declared before the album, which is built on its world.
    SampleGame m_game;
    Album m_album;
};

} // namespace

void PhotographProgress(const Album::Order& order) {
    Photographs photographs(order);
    photographs.TakeTracks();
    photographs.TakeCelebrations();
}

} // namespace torvane
