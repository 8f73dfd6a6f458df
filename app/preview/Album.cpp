#include "app/preview/Album.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/platform/Display.h"
#include "engine/ui/ScriptedPlayer.h"

#include <exception>
#include <iostream>

namespace torvane {

int Album::Make(int count, char** arguments, const std::function<void(const Order&)>& take) {
    const std::vector<std::string> given(arguments + 1, arguments + count);
    try {
        EnsureDisplay();
        Order order;
        if (!given.empty()) order.folder = given[0];
        if (given.size() > 2) order.size = {std::stof(given[1]), std::stof(given[2])};
        take(order);
        return 0;
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return 1;
    }
}

Album::Album(World& world, const Order& order)
    : m_world(world), m_renderer(nullptr, order.size), m_folder(order.folder) {
    std::filesystem::create_directories(m_folder);
    world.screen.Resize(order.size);
}

void Album::Take(const std::string& name, double seconds) {
    m_world.AdvanceFor(seconds, ScriptedPlayer::kFrame);
    const auto path = m_folder / Format("{0:00} {1}.png", ++m_count, name);
    m_renderer.Capture(m_world, path);
    std::cout << path.string() << std::endl;
}

} // namespace torvane
