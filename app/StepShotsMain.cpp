// Plays a new player's first steps, from the terms on, and writes a picture of each:
//     stepshots [folder] [width height]
#include "app/Program.h"
#include "app/preview/NewPlayer.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"
#include "engine/ui/UserInterface.h"
#include "player/progress/LevelUpService.h"
#include "player/time/TimedJobs.h"
#include "ui/common/popups/PopupController.h"

#include <iostream>

using namespace torvane;

int main(int count, char** arguments) {
    const std::vector<std::string> given(arguments + 1, arguments + count);
    try {
        EnsureDisplay();
        const Vector2 size = given.size() > 2 ? Vector2{std::stof(given[1]), std::stof(given[2])} : Vector2{720, 1280};
        const std::filesystem::path folder = given.empty() ? "pictures" : given[0];
        std::filesystem::create_directories(folder);
        Program program({.size = size});
        World& world = program.world;
        Renderer renderer(nullptr, size);
        UserService& player = System<UserService>();
        NewPlayer taps;
        const Tracked listener;
        taps.looking.Add(listener, [&](TutorialState step) {
            world.AdvanceFor(3);
            const std::string name = std::to_string(static_cast<int>(step)) + "-" + std::string(EnumName(step));
            renderer.Capture(world, folder / (name + ".png"));
            std::cout << name << std::endl;
        });

        taps.FollowTo(TutorialState::DONE);
        world.AdvanceFor(2);
        System<PopupController>().ClosePopup();
        for (const auto& [construction, xp] : {std::pair(TutorialState::HQ_FINISH_DRIVER_CONSTRUCTION, 200),
                                               std::pair(TutorialState::HQ_FINISH_MARKETING, 300)}) {
            System<LevelUpService>().AddXP(xp - player.User.XP);
            taps.FollowTo(construction);
            world.AdvanceFor(1900, 0.2);
        }
        taps.FollowTo(TutorialState::DONE_MARKETING);
        player.SetBuildingLevel(BuildingType::RACING_CREW, 1);
        taps.Press("HQ");
        taps.Press("Facilities");
        taps.looking(TutorialState::DONE_MARKETING);
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return 1;
    }
}
