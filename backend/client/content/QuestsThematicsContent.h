/*
 * Sorts quest themes into daily and weekly groups, with a flat list of fallback themes and the id
 * of the first story quest beside them.
 */
#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// Gives each group a record of its own, so the first theme of the second daily group is
// daily[1].array[0].
struct StringArray {
    std::vector<std::string> array;
    MEMBERS(array)
};

struct DataThematicsStruct {
    std::vector<StringArray> daily;
    std::vector<StringArray> weekly;
    std::vector<std::string> storyFallbackThemes;
    std::string firstStoryId;
    MEMBERS(daily, weekly, storyFallbackThemes, firstStoryId)
};

// Which themes quests come from.
struct QuestsThematicsContent {
    std::string Name;
    DataThematicsStruct data;
    MEMBERS(Name, data)

    static constexpr const char* kContentType = "questsConstants.questsThematics";
};

} // namespace torvane
