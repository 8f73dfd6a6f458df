// Writes what a scene or layout shows after some time:
//     snapshot [--language de] <resource path>[@<scene behind it>] <picture.png> [width height] [seconds] [controls]
// Without a size it writes one picture for each of a small phone, a tall one and a tablet: picture-phone.png and so on.
// Controls are pressed before that time, one after the other.
#include "app/preview/Languages.h"
#include "app/preview/LayoutPreview.h"
#include "app/preview/SampleGame.h"
#include "engine/base/Log.h"
#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"
#include "engine/ui/ScreenSizes.h"
#include "engine/ui/ScriptedPlayer.h"

#include <exception>
#include <iostream>

using namespace torvane;

namespace {

void Take(const std::string& language, const std::string& path, const std::filesystem::path& picture,
          const ScreenSize& size, float seconds, std::span<const std::string> controls = {}) {
    SampleGame game(language);
    World& world = game.world;
    world.screen.Resize(size.pixels);
    world.screen.SetSafeMargins(size.margins);
    ShowLayout(path);
    ScriptedPlayer player;
    for (const std::string& control : controls) player.Press(control);
    Renderer renderer(nullptr, size.pixels);
    world.AdvanceFor(seconds);
    renderer.Capture(world, picture);
    std::cout << picture.string() << std::endl;
}

} // namespace

int main(int count, char** arguments) {
    std::vector<std::string> given(arguments + 1, arguments + count);
    const std::string language = TakeLanguage(given);
    if (given.size() < 2) {
        std::cerr << "usage: snapshot [--language de] <resource path>[@<scene behind it>] <picture.png> "
                     "[width height] [seconds] [controls]\n";
        return 2;
    }
    try {
        EnsureDisplay();
        const std::filesystem::path picture = given[1];
        const float seconds = given.size() > 4 ? std::stof(given[4]) : 1;
        if (given.size() > 3) {
            const auto controls = std::span(given).subspan(std::min<size_t>(5, given.size()));
            Take(language, given[0], picture, {"", {std::stof(given[2]), std::stof(given[3])}, {}}, seconds, controls);
        } else {
            for (const ScreenSize& size : kScreenSizes) {
                std::filesystem::path own = picture;
                own.replace_filename(picture.stem().string() + "-" + size.name + ".png");
                Take(language, given[0], own, size, seconds);
            }
        }
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return 1;
    }
}
