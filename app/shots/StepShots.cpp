/*
 * Follows a new player through the lessons with a picture of their steps, then plays one race for
 * the tips that come up in it. The pictures of the lessons come from a listener on the player's
 * progress, so FollowTo fills the album by itself. Before TakeTips the buildings, the number of
 * races and the league points are set anew, because the tips depend on them.
 */
#include "app/Program.h"
#include "app/boot/FirstScene.h"
#include "app/preview/NewPlayer.h"
#include "app/shots/Shots.h"
#include "core/scenes/ChangeScene.h"
#include "engine/base/EnumNames.h"
#include "onboarding/rules/PostTutorialManager.h"
#include "player/progress/LevelUpService.h"
#include "player/races/RaceMemory.h"
#include "player/time/TimedJobs.h"
#include "race/model/RaceModel.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using namespace PostTutorialManager;
using enum PostTutoStep;

// A race of his own, in which everything wears out early.
void TakeTips(Album& album) {
    ScriptedPlayer taps;
    System<ChangeScene>().NextScene(PrepareRace(GameMode::RACE), LoadMode::Single);
    for (const char* button : {"SkipPractice", "ChooseTyres"}) taps.Press(button, 60);
    // Mags explains the tyres.
    while (!taps.CanPress("StartRace")) taps.Tap(World::Current().screen.Size() / 2);
    taps.Press("StartRace");
    const auto take = [&](PostTutoStep tip, const char* deed) {
        taps.WaitUntil([tip] { return IsOpen(tip); }, EnumName(tip), 120);
        album.Take("Tip " + std::string(EnumName(tip)), 1.3);
        // A null deed leaves the answer to the caller: ZOOM gets the drag below, and FAST_TRACK
        // ends the pictures without one.
        if (deed) taps.Press(deed);
    };
    Race& race = System<RaceModel>().race;
    take(ZOOM, nullptr);
    taps.Drag(World::Current().screen.Size() / 2, {-150, 0});
    // Wear is written into the model instead of being waited for, and only after ZOOM has been
    // dealt with, so that the tips come one after the other.
    race.tires[race.playerCars[0]].tireDegradation = 0.2f;
    take(TIRE, "Tutorial_PitStop");
    album.Take("Tip TIRE Choice", 0.5);
    taps.Press("Tutorial_MediumTire");
    // This is the second car, so the button that answers the tip is the one in Slot2.
    race.reliability[race.playerCars[1]].currentValue = 20;
    take(RELIABILITY1, "Slot2/Mode1");
    take(SECOND_DRIVER, "Tutorial_SecondDriver");
    take(FAST_TRACK, nullptr);
}

} // namespace

void PhotographFirstSteps(const Album::Order& order) {
    Program program({.size = order.size, .language = order.language, .circuit = order.Wish(0, -1)});
    World& world = program.world;
    Album album(world, order);
    UserService& player = System<UserService>();
    NewPlayer taps;
    // Declared after the album and the taps, so it goes before them at the end. The callback below
    // holds the album by reference.
    const Tracked listener;
    taps.looking.Add(listener, [&](TutorialState step) { album.Take(std::string(EnumName(step)), 3); });

    taps.FollowTo(TutorialState::DONE);
    world.AdvanceFor(2);
    System<PopupController>().ClosePopup();
    for (const auto& [construction, xp] : {std::pair(TutorialState::HQ_FINISH_DRIVER_CONSTRUCTION, 200),
                                           std::pair(TutorialState::HQ_FINISH_MARKETING, 300)}) {
        // AddXP takes a difference: a player with 120 is given 80 to reach 200.
        System<LevelUpService>().AddXP(xp - player.User.XP);
        taps.FollowTo(construction);
        world.AdvanceFor(1900, 0.2);
    }
    taps.FollowTo(TutorialState::DONE_MARKETING);
    player.SetBuildingLevel(BuildingType::RACING_CREW, 1);
    taps.Press("HQ");
    taps.Press("Facilities");
    // Raises the event by hand, so the listener takes one more picture under this step's name, now
    // with the facilities open.
    taps.looking(TutorialState::DONE_MARKETING);
    // The tips are for those without a racing crew, and beginners are reminded of other things first.
    player.Buildings = {};
    player.Part<RaceMemory>().TotalRaceCompeted = 2;
    player.User.SetLeaguePoints(900);
    TakeTips(album);
}

} // namespace torvane
