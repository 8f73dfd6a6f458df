/*
 * Plays a new team's first hour as its player would and photographs the way: the tutorial, the
 * team's name, the day's gift and a fight in the next race. Program runs the game, NewPlayer acts
 * in it and Album takes the pictures. The steps can't be reordered, since each waits for screens
 * that open only once the one before is through. The sheet comes last, when all pictures are
 * taken.
 */
#include "app/Program.h"
#include "app/preview/NewPlayer.h"
#include "app/preview/PlayedRace.h"
#include "app/shots/Shots.h"
#include "engine/ui/TextInput.h"
#include "onboarding/rules/PostTutorialManager.h"
#include "race/model/RaceModel.h"
#include "ui/common/OnboardingGuide.h"

#include <ranges>

namespace torvane {
namespace {

using enum TutorialState;

class Shots {
public:
    explicit Shots(const Album::Order& order)
        : m_program({.size = order.size, .language = order.language}), m_album(m_program.world, order) {}

    // Up to a car of his own.
    void FirstSteps() {
        // What stands there so many seconds after a step has begun.
        struct Moment {
            const char* name;
            double seconds;
        };
        // Only these steps get a picture; all others pass unseen. FIRSTRACE_PITSTOP_1, for
        // example, is taken 1.8 seconds after it begins.
        const std::map<TutorialState, Moment> moments{
            {LOAD_FIRSTRACE, {"The start", 3}},
            {FIRSTRACE_PLAYERCAR_PRESENTATION_2, {"On the grid", 3}},
            {FIRSTRACE_WAIT_PROMPT_TOPVIEW_CARUI, {"The first race", 1.5}},
            {FIRSTRACE_PITSTOP_1, {"The pit stop", 1.8}},
            {FIRSTRACE_END, {"Victory", 3}},
            {WELCOME_PACK_DRIVERS, {"The first pack", 3}},
            {HQ_PRESENTATION, {"The headquarters", 3}},
            {FIRST_CAR_CHOICE, {"The first car", 3}},
        };
        const Tracked listener;
        // The callback holds the map by reference, so it must not be called once this method has
        // returned. FollowTo below plays the whole tutorial while both are still alive.
        m_player.looking.Add(listener, [&](TutorialState step) {
            const auto moment = moments.find(step);
            if (moment != moments.end()) m_album.Take(moment->second.name, moment->second.seconds);
        });
        m_player.FollowTo(DONE);
    }
    void NameTeam() {
        m_player.Press("SignInPopup/Decline", 30);
        m_player.Press("TeamNamePopup/Input", 30);
        // The text is set on the field itself rather than typed, after the press on the input and
        // before the confirmation that reads it.
        m_world.FindObject("Input")->Get<TextInput>()->SetText("Rust & Glory");
        m_player.Press("TeamNamePopup/Confirm");
    }
    void Wheel() {
        m_player.Await("Pedal", 60);
        m_album.Take("The day's gift", 1);
        m_player.Press("WheelScreen/Quit");
        // Quitting doesn't unload the wheel at once. Without this wait the picture could still
        // show it instead of the home.
        m_player.WaitUntil([this] { return !m_world.scenes.IsLoaded("WheelScene"); }, "the home");
        m_album.Take("At home", 3);
    }
    void NextRace() {
        for (const char* control : {"PlayButton", "Highest/Race"}) m_player.Reach(control);
        m_player.Await("Circuit/Map", 30);
        m_album.Take("The next rival", 1.8);
        // Tips would lie over the fight.
        using enum PostTutorialManager::PostTutoStep;
        // Done before the race starts, so that it finds the four tips already settled.
        for (const auto tip : {FAST_TRACK, ZOOM, SECOND_DRIVER, FAST_TRACK_HOLD}) {
            PostTutorialManager::SetStep(tip, PostTutorialManager::PostTutoState::DONE);
        }
        StartPlayedRace(m_player);
        // Cars close together in the opening seconds don't count as a fight.
        m_world.AdvanceFor(20);
        m_player.WaitUntil([] { return IsBesideAnother() && !System<OnboardingGuide>().IsLifting(); }, "a fight", 120);
        m_album.Take("Side by side");
    }
    static bool IsBesideAnother() {
        const Race& race = System<RaceModel>().race;
        const auto metresOf = [&race](int car) { return race.progress[car].carProgressDistance; };
        return std::ranges::any_of(std::views::iota(0, race.CarCount), [&](int car) {
            // Measured from the first of the player's cars, with both bounds excluded. If he is at
            // 100 metres, a rival at 105 counts, but one at 102, 108 or 95 doesn't. His own second
            // car is ruled out even at the right distance.
            const float lead = metresOf(car) - metresOf(race.playerCars[0]);
            return !race.IsPlayers(car) && lead > 2 && lead < 8;
        });
    }
    void Sheet() { m_album.WriteSheet("First hour", "A new team's first hour"); }

private:
    // Members are built in this order: the world reference and the album both need the program to
    // exist first.
    Program m_program;
    World& m_world = m_program.world;
    Album m_album;
    NewPlayer m_player;
};

} // namespace

void PhotographFirstHour(const Album::Order& order) {
    Shots shots(order);
    shots.FirstSteps();
    shots.NameTeam();
    shots.Wheel();
    shots.NextRace();
    shots.Sheet();
}

} // namespace torvane
