/*
 * Plain record of one quest: its goal, the level and league it belongs to, its texts and its
 * reward. Quests refer to each other by id through nextQuestId, so they can form a chain that the
 * reader has to follow by lookup.
 */
#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// Pairs stand in a list and not a map, so finding a name means a search, and a name may occur
// twice.
struct KeyParametersStruct {
    std::string Name;
    int32_t Value = 0;
    MEMBERS(Name, Value)
};

// One quest.
struct QuestsContent {
    std::string id;
    bool Daily = false;
    std::string thematic;
    std::string text;
    std::string objective;
    int32_t ObjectiveCount = 0;
    std::string condition;
    std::string keyCondition;
    int32_t Level = 0;
    int32_t League = 0;
    std::string reward;
    std::string rewardId;
    int32_t RewardCount = 0;
    // Counted apart from the reward; PointsToBoosterContent holds the points at which boosters are
    // given.
    int32_t QuestPoints = 0;
    int32_t Weight = 0;
    std::string title;
    std::string nextQuestId;
    std::vector<KeyParametersStruct> KeyParameters;
    MEMBERS(id, Daily, thematic, text, objective, ObjectiveCount, condition, keyCondition, Level, League, reward,
            rewardId, RewardCount, QuestPoints, Weight, title, nextQuestId, KeyParameters)

    static constexpr const char* kContentType = "metadata.quests";
};

} // namespace torvane
