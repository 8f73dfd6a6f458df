// Plays in a window. Without a display it plays a new team's first hour by itself, and takes pictures of it.
#include "app/CommandLine.h"
#include "app/shots/Shots.h"
#include "core/util/ScreenshotFolder.h"
#include "engine/base/Contains.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/DesktopActions.h"
#include "engine/device/DeviceInfo.h"
#include "engine/platform/DataFolder.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Display.h"
#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"

#include <cstdlib>
#include <iostream>
#include <random>
#include <thread>

using namespace torvane;

namespace {

// Ties the world to this computer. PlayInWindow calls it before the first frame, so no frame runs
// on another clock.
void UseDesktop(World& world) {
    world.Provide<SystemActions>(std::make_shared<DesktopActions>());
    DeviceInfo& device = System<DeviceInfo>();
    device.utcOffset = UtcOffset();
    device.memoryMegabytes = MemoryMegabytes();
    // Each run has its own chance.
    world.random.Reseed(static_cast<int32_t>(std::random_device()()));
    // Called whenever the world wants the time, so a change of the system's clock is noticed.
    // Finer parts are cut off: 12.3456 seconds become 12.345.
    world.clock.SetUtcSource(
        [] { return std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now()); });
}

// A frame that took longer than its share gives a negative number, and the next one begins at
// once.
void Sleep(double seconds) {
    if (seconds > 0) std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
}

std::unique_ptr<Window> OpenWindow(Vector2 size) {
    try {
        return std::make_unique<Window>("Torvane", size);
    } catch (const std::exception& error) {
        // Only a run with DISPLAY set comes here, so the name in the message isn't null.
        throw std::runtime_error(
            Format("No window opens on the display {0}: {1}. Without it the game takes pictures: env -u DISPLAY "
                   "./torvane play",
                   std::getenv("DISPLAY"), error.what()));
    }
}

void PlayInWindow(Program::Options options) {
    // Out of sight the game rests, once there was time for what it does then, such as saving.
    constexpr double kUntilRest = 3;
    options.hasSound = true;
    if (options.data.empty()) options.data = DataFolder::OfPlayer();
    // Declared before the program and the renderer, and so destroyed after them: the renderer
    // draws on its handle.
    const auto opened = OpenWindow(options.size);
    Window& window = *opened;
    // The margins belong to the size that was asked for, but the window may open with another.
    // With 1600 asked and 800 given, a margin of 60 becomes 30. The program gets the options
    // afterwards.
    options.safeMargins = options.safeMargins * (window.Size().y / options.size.y);
    Program program(options);
    World& world = program.world;
    UseDesktop(world);
    Renderer renderer(window.NativeHandle(), window.Size());
    double last = SecondsSinceBoot();
    double lastInSight = last;
    while (window.Poll(world.input, world.screen) && !world.IsQuitting()) {
        const double now = SecondsSinceBoot();
        world.SetFocus(window.HasFocus());
        if (window.HasFocus()) lastInSight = now;
        // The world has already heard that the focus is gone. While it rests, the loop still polls
        // ten times a second, so closing the window works. The variable last stands still, so the
        // first step afterwards spans the whole pause.
        if (now > lastInSight + kUntilRest) {
            Sleep(0.1);
            continue;
        }
        program.WatchContent();
        // The exchange hands back the old time and keeps the new one, so each step begins where
        // the one before ended.
        world.Advance(now - std::exchange(last, now));
        if (window.Fits(world.screen)) {
            renderer.Draw(world);
        } else {
            // What is seen stays in its place until there is a picture for the whole of the new one.
            renderer.Finish();
        }
        // Behind the first screen, once it's there.
        if (world.clock.FrameCount() == 3) renderer.PrepareShaders(world);
        // Sleeps for the rest of the frame: a cap of 60 allows 16.7 milliseconds, and after 5 of
        // work 11.7 remain. The cap is read each time, so a change counts from the next frame.
        Sleep(now + 1.0 / world.clock.FrameCap() - SecondsSinceBoot());
    }
    program.Close();
}

// Those who only want to see what it is read no log.
void PlayFirstHour(const Program::Options& options) {
    const std::filesystem::path folder = "pictures";
    std::cout << "There is no display here, so Torvane plays a new team's first hour by itself." << std::endl;
    {
        // Ends with the block, even when an exception leaves it, so main can still log the error.
        const LogCapture quiet;
        EnsureDisplay();
        PhotographFirstHour({.folder = folder, .size = options.size, .language = options.language});
    }
    std::cout << "The last one shows them all. On a desktop, ./torvane play opens a window, and you play." << std::endl;
}

void PlayIntoPictures(const CommandLine& line) {
    const std::filesystem::path folder = line.pictures.empty() ? "pictures" : line.pictures;
    std::filesystem::create_directories(folder);
    EnsureDisplay();
    Program program(line.options);
    System<ScreenshotFolder>().path = folder / "screenshots";
    Renderer renderer(nullptr, line.options.size);
    // Seconds of the game, which pass as fast as the machine can draw them.
    for (int second = 1; second <= line.seconds && !program.world.IsQuitting(); ++second) {
        program.world.AdvanceFor(1);
        // Three digits, as in 007.png, keep the pictures in order when sorted by name.
        const std::filesystem::path picture = folder / Format("{0:000}.png", second);
        renderer.Capture(program.world, picture);
        std::cout << picture.string() << std::endl;
    }
}

} // namespace

int main(int count, char** arguments) {
    const std::span<char* const> words(arguments + 1, arguments + count);
    // Asked before the line is parsed, so help appears even beside words that would be refused.
    if (Contains(words, std::string_view("--help"))) {
        std::cout << CommandLine::Help();
        return 0;
    }
    // Built inside the try but needed after it, hence optional.
    std::optional<CommandLine> line;
    try {
        line.emplace(words);
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n\n" << CommandLine::Help();
        return 2;
    }
    // Asking for pictures rules out the window, even where there is a display.
    const bool hasWindow = std::getenv("DISPLAY") && line->pictures.empty();
    try {
        if (hasWindow) {
            PlayInWindow(line->options);
        } else if (line->isOpen) {
            PlayFirstHour(line->options);
        } else {
            PlayIntoPictures(*line);
        }
    } catch (const std::exception& error) {
        Log::Error(error.what());
        if (hasWindow) ShowMessage("Torvane", error.what());
        return 1;
    }
}
