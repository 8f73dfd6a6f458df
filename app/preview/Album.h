#pragma once
#include "engine/render/Renderer.h"
#include "engine/scene/World.h"

#include <filesystem>

namespace torvane {

// Pictures of a game that is played, numbered in the order in which they were taken.
class Album {
public:
    // Where they go, what device shows them, and what else was asked for.
    struct Order {
        std::filesystem::path folder = "pictures";
        Vector2 size{720, 1280};
        std::string language = "en";
        // Also a picture each fifth of a second: what jerks, blinks or covers something shows only from one to the
        // next.
        bool isFilm = false;
        std::vector<std::string> wishes;

        int Wish(size_t place, int missing) const;
    };

    Album(World& world, const Order& order);
    ~Album();

    void Take(const std::string& name, double seconds = 0);
    // Of what a press of that control leads to.
    void TakeAfter(std::string_view control, const std::string& name, double seconds = 0);
    // All of them in one picture of that name, below a line of words. Lies over the game from then on.
    void WriteSheet(const std::string& name, const std::string& words);

private:
    class Frames;

    std::filesystem::path Write(const std::string& name);

    World& m_world;
    Renderer m_renderer;
    std::filesystem::path m_folder;
    std::vector<std::filesystem::path> m_taken;
    std::shared_ptr<Frames> m_frames;
};

} // namespace torvane
