#pragma once
#include "app/preview/Album.h"
#include "app/preview/PlayerAtHome.h"
#include "engine/ui/ScriptedPlayer.h"

namespace torvane {

// What most features are photographed with: a player at home who goes on by taps, and an album for his pictures.
class ShotsAtHome {
public:
    explicit ShotsAtHome(const Album::Order& order, bool celebrates = true)
        : m_home({.celebrates = celebrates, .size = order.size, .language = order.language}), m_album(m_world, order) {}

protected:
    PlayerAtHome m_home;
    World& m_world = m_home.world;
    Album m_album;
    ScriptedPlayer m_player;
};

} // namespace torvane
