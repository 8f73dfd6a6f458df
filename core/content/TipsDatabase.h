#pragma once
#include "engine/base/Members.h"

#include <string>
#include <vector>

namespace torvane {

// The tips that the loading screens show, by the player's level.
struct TipsDatabase {
    struct Category {
        int minLevel = 0;
        int maxLevel = 0;
        std::vector<std::string> tipsID;
        MEMBERS(minLevel, maxLevel, tipsID)
    };
    // While the first race is driven.
    std::string firstTutorialTip;
    std::string secondTutorialTip;
    std::vector<Category> categories;
    MEMBERS(firstTutorialTip, secondTutorialTip, categories)
};

} // namespace torvane
