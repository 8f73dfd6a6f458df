#pragma once
#include <functional>
#include <string>
#include <vector>

namespace torvane {

// What the game's makers can do at home, for their page.
struct HomeControl {
    const char* category;
    std::string text;
    std::function<void()> action;
};
std::vector<HomeControl> GetHomeControls();

} // namespace torvane
