#include "app/preview/Album.h"

#include "engine/base/Format.h"
#include "engine/ui/ScriptedPlayer.h"

#include <iostream>

namespace torvane {

int Album::Order::Wish(size_t place, int missing) const {
    return wishes.size() > place ? std::stoi(wishes[place]) : missing;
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

void Album::TakeAfter(std::string_view control, const std::string& name, double seconds) {
    ScriptedPlayer().Press(control);
    Take(name, seconds);
}

} // namespace torvane
