// Writes what a scene or layout shows after some time: snapshot <resource path> <picture.png> [width height] [seconds]
#include "engine/base/Log.h"
#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/Template.h"
#include "engine/ui/UserInterface.h"

#include <exception>
#include <iostream>

using namespace torvane;

// Returns 2 when arguments are missing, 1 when something fails on the way and 0 once the picture
// is written.
int main(int count, char** arguments) {
    const std::vector<std::string> given(arguments + 1, arguments + count);
    if (given.size() < 2) {
        std::cerr << "usage: snapshot <resource path> <picture.png> [width height] [seconds]\n";
        return 2;
    }
    // Arguments go by position, counted after the program's name, so seconds can only be given
    // together with width and height. Text that doesn't start with a number makes stof throw,
    // which ends in the handler below.
    const auto number = [&](size_t index, float missing) {
        return index < given.size() ? std::stof(given[index]) : missing;
    };
    try {
        EnsureDisplay(arguments);
        World world;
        UseContent(OpenContent());
        world.System<UserInterface>();
        world.screen.Resize({number(2, 540), number(3, 1170)});
        const std::string_view path = given[0];
        if (path.starts_with("Scenes/")) {
            // Drops the seven characters of the prefix: "Scenes/Harbour" loads the scene
            // "Harbour".
            world.scenes.Load(path.substr(7), LoadMode::Single);
        } else if (const auto layout = world.System<Resources>().Load<Template>(path)) {
            Copy(*layout);
        } else {
            throw std::runtime_error("there is no layout " + given[0]);
        }
        Renderer renderer(nullptr, world.screen.Size());
        // The world runs on undrawn; only its last state is captured.
        world.AdvanceFor(number(4, 0.5f));
        renderer.Capture(world, given[1]);
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return 1;
    }
}
