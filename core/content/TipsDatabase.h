#pragma once
#include "engine/base/Json.h"

#include <memory>
#include <string>
#include <vector>

namespace torvane {

// The tips that the loading screens show, by the player's level.
struct TipsDatabase {
    static constexpr const char* kEndings[] = {".json"};
    static std::shared_ptr<const TipsDatabase> Read(const std::string&, const std::string& bytes) {
        return std::make_shared<const TipsDatabase>(ParseJson<TipsDatabase>(bytes));
    }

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
