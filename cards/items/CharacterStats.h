#pragma once
#include <string>

namespace torvane {

// One of a card's values, by the name that content gives it.
struct CharacterStats {
    std::string name;
    float value = 0;
};

} // namespace torvane
