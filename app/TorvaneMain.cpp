// torvane [--pictures FOLDER] [--seconds N] [--size WIDTHxHEIGHT] [--scene NAME] [--circuit ID] [--data FOLDER]
//
// Plays in a window. Without a display, or with --pictures, it plays off-screen and writes a picture every second.
#include "app/Program.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/platform/DataFolder.h"
#include "engine/platform/Display.h"
#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"

#include <cstdlib>
#include <iostream>
#include <thread>

using namespace torvane;

namespace {

using RealClock = std::chrono::steady_clock;

double SecondsSince(RealClock::time_point start) {
    return std::chrono::duration<double>(RealClock::now() - start).count();
}

void PlayInWindow(Program::Options options) {
    options.hasSound = true;
    Window window("Torvane", options.size);
    Program program(options);
    World& world = program.world;
    world.clock.SetUtcSource(
        [] { return std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now()); });
    Renderer renderer(window.NativeHandle(), options.size);
    auto last = RealClock::now();
    while (window.Poll(world.input, world.screen) && !world.IsQuitting()) {
        world.SetFocus(window.HasFocus());
        const double seconds = SecondsSince(last);
        last = RealClock::now();
        program.WatchContent();
        world.Advance(seconds);
        renderer.Draw(world);
        // Behind the first screen, once it's there.
        if (world.clock.FrameCount() == 3) renderer.PrepareShaders(world);
        const double left = 1.0 / world.clock.FrameCap() - SecondsSince(last);
        if (left > 0) std::this_thread::sleep_for(std::chrono::duration<double>(left));
    }
    world.Quit();
}

void PlayIntoPictures(const Program::Options& options, const std::filesystem::path& folder, int seconds) {
    std::filesystem::create_directories(folder);
    Program program(options);
    Renderer renderer(nullptr, options.size);
    for (int second = 1; second <= seconds && !program.world.IsQuitting(); ++second) {
        program.world.AdvanceFor(1);
        const std::filesystem::path picture = folder / Format("{0:000}.png", second);
        renderer.Capture(program.world, picture);
        std::cout << picture.string() << std::endl;
    }
}

} // namespace

int main(int count, char** arguments) {
    Program::Options options{.size = {563, 1218}};
    std::filesystem::path pictures;
    int seconds = 12;
    for (int i = 1; i + 1 < count; i += 2) {
        const std::string name = arguments[i];
        const std::string value = arguments[i + 1];
        if (name == "--pictures") pictures = value;
        if (name == "--seconds") seconds = std::atoi(value.c_str());
        if (name == "--scene") options.firstScene = value;
        if (name == "--circuit") options.circuit = std::atoi(value.c_str());
        if (name == "--data") options.data = value;
        if (name == "--size") {
            options.size.x = std::strtof(value.c_str(), nullptr);
            options.size.y = std::strtof(value.c_str() + value.find('x') + 1, nullptr);
        }
    }
    try {
        const bool hasDisplay = std::getenv("DISPLAY") != nullptr;
        if (!hasDisplay && pictures.empty()) pictures = "pictures";
        if (pictures.empty()) {
            if (options.data.empty()) options.data = DataFolder::OfPlayer();
            PlayInWindow(options);
        } else {
            EnsureDisplay();
            PlayIntoPictures(options, pictures, seconds);
        }
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return 1;
    }
}
