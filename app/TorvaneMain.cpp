// torvane [--pictures FOLDER] [--seconds N] [--size SIZE] [--scene NAME] [--circuit ID] [--data FOLDER]
//         [--bench WORDS] [--staff PLAYER] [--open ADDRESS] [--language CODE]
//
// A size is WIDTHxHEIGHT or a device: phone, tall, tablet. What a bench's words say stands in BenchChoice.h.
// Plays in a window. Without a display, or with --pictures, it plays off-screen and writes a picture every second.
#include "app/Program.h"
#include "core/util/ScreenshotFolder.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/DesktopActions.h"
#include "engine/device/DeviceInfo.h"
#include "engine/platform/DataFolder.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Display.h"
#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"
#include "engine/ui/ScreenSizes.h"

#include <cstdlib>
#include <iostream>
#include <iterator>
#include <random>
#include <sstream>
#include <thread>

using namespace torvane;

namespace {

void SetSize(Program::Options& options, const std::string& text) {
    const auto device = std::ranges::find(kScreenSizes, text, &ScreenSize::name);
    if (device != std::end(kScreenSizes)) {
        options.size = device->pixels;
        options.safeMargins = device->margins;
    } else {
        options.size.x = std::strtof(text.c_str(), nullptr);
        options.size.y = std::strtof(text.c_str() + text.find('x') + 1, nullptr);
    }
}

BenchChoice BenchOf(const std::string& text) {
    std::istringstream words(text);
    return BenchChoice({std::istream_iterator<std::string>(words), {}});
}

void UseDesktop(World& world) {
    world.Provide<SystemActions>(std::make_shared<DesktopActions>());
    DeviceInfo& device = System<DeviceInfo>();
    device.utcOffset = UtcOffset();
    device.memoryMegabytes = MemoryMegabytes();
    // Each run has its own chance.
    world.random.Reseed(static_cast<int32_t>(std::random_device()()));
    world.clock.SetUtcSource(
        [] { return std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now()); });
}

void Sleep(double seconds) {
    if (seconds > 0) std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
}

void PlayInWindow(Program::Options options) {
    // Out of sight the game rests, once there was time for what it does then, such as saving.
    constexpr double kUntilRest = 3;
    options.hasSound = true;
    Window window("Torvane", options.size);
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
        if (now > lastInSight + kUntilRest) {
            Sleep(0.1);
            continue;
        }
        program.WatchContent();
        world.Advance(now - std::exchange(last, now));
        renderer.Draw(world);
        // Behind the first screen, once it's there.
        if (world.clock.FrameCount() == 3) renderer.PrepareShaders(world);
        Sleep(now + 1.0 / world.clock.FrameCap() - SecondsSinceBoot());
    }
    program.Close();
}

void PlayIntoPictures(const Program::Options& options, const std::filesystem::path& folder, int seconds) {
    std::filesystem::create_directories(folder);
    Program program(options);
    System<ScreenshotFolder>().path = folder / "screenshots";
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
    Program::Options options{.size = {563, 1218}, .language = DesktopLanguage()};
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
        if (name == "--staff") options.staff = value;
        if (name == "--open") options.launchAddress = value;
        if (name == "--language") options.language = value;
        if (name == "--bench") options.bench = BenchOf(value);
        if (name == "--size") SetSize(options, value);
    }
    const bool hasDisplay = std::getenv("DISPLAY") != nullptr;
    if (!hasDisplay && pictures.empty()) pictures = "pictures";
    try {
        if (pictures.empty()) {
            if (options.data.empty()) options.data = DataFolder::OfPlayer();
            PlayInWindow(options);
        } else {
            EnsureDisplay();
            PlayIntoPictures(options, pictures, seconds);
        }
    } catch (const std::exception& error) {
        Log::Error(error.what());
        if (pictures.empty()) ShowMessage("Torvane", error.what());
        return 1;
    }
}
