#pragma once
#include "engine/render/Renderer.h"
#include "engine/scene/World.h"

#include <filesystem>
#include <functional>

namespace torvane {

// Pictures of a game that is played, numbered in the order in which they were taken.
class Album {
public:
    // Where they go, and how large the screen is.
    struct Order {
        std::filesystem::path folder = "pictures";
        Vector2 size{720, 1280};
    };
    // The program around one: `<program> [folder] [width height]`. It answers what main answers.
    static int Make(int count, char** arguments, const std::function<void(const Order&)>& take);

    Album(World& world, const Order& order);

    void Take(const std::string& name, double seconds = 0);

private:
    World& m_world;
    Renderer m_renderer;
    std::filesystem::path m_folder;
    int m_count = 0;
};

} // namespace torvane
