// Plays a new player's first steps, from the terms on, and writes a picture of each:
//     stepshots [folder] [width height]
#include "app/Program.h"
#include "app/preview/Album.h"
#include "app/preview/NewPlayer.h"
#include "engine/base/EnumNames.h"
#include "player/progress/LevelUpService.h"
#include "player/time/TimedJobs.h"
#include "ui/common/popups/PopupController.h"

using namespace torvane;

int main(int count, char** arguments) {
    return Album::Make(count, arguments, [](const Album::Order& order) {
        Program program({.size = order.size});
        World& world = program.world;
        Album album(world, order);
        UserService& player = System<UserService>();
        NewPlayer taps;
        const Tracked listener;
        // Each step that is announced becomes a picture named after it.
        taps.looking.Add(listener, [&](TutorialState step) { album.Take(std::string(EnumName(step)), 3); });

        taps.FollowTo(TutorialState::DONE);
        world.AdvanceFor(2);
        System<PopupController>().ClosePopup();
        for (const auto& [construction, xp] : {std::pair(TutorialState::HQ_FINISH_DRIVER_CONSTRUCTION, 200),
                                               std::pair(TutorialState::HQ_FINISH_MARKETING, 300)}) {
            // AddXP takes a difference, so what the steps have earned is deducted: with 120 so
            // far, 80 are added to reach 200.
            System<LevelUpService>().AddXP(xp - player.User.XP);
            taps.FollowTo(construction);
            // Game time, not waiting: 1900 seconds in steps of 0.2 make 9500 steps.
            world.AdvanceFor(1900, 0.2);
        }
        taps.FollowTo(TutorialState::DONE_MARKETING);
        player.SetBuildingLevel(BuildingType::RACING_CREW, 1);
        taps.Press("HQ");
        taps.Press("Facilities");
        // Announced by hand, because the buildings were opened after the last step. The listener
        // above then takes this picture like the others.
        taps.looking(TutorialState::DONE_MARKETING);
    });
}
