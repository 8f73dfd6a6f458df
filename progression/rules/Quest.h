#pragma once
#include "core/kinds/LeagueType.h"
#include "core/kinds/QuestObjective.h"

#include <cstdint>
#include <optional>
#include <string>

namespace torvane {

enum class QuestReward { CARD = 0, BOOSTER = 1, CASH = 2, CREDITS = 3, TRADETOKEN = 4, EPICDAILYOFFER = 5 };
// What must hold for a quest to be given out.
enum class QuestCondition {
    NONE = 0,
    LEVEL_MAJOR = 1,
    HAS_CONSTRUCTED = 2,
    LAUNCHED_CONSTRUCTION = 3,
    REACH_TOP = 4,
    MISSING_BLUEPRINT = 5
};

// A quest as the content has it, with what the player has done for it.
struct Quest {
    std::string ID;
    QuestObjective Objective{};
    // What they mean depends on the objective.
    std::optional<int32_t> ObjectiveParameterOne;
    std::optional<int32_t> ObjectiveParameterTwo;
    int32_t ObjectiveCount = 0;
    QuestCondition Condition{};
    // A level or a building.
    std::string ConditionParameter;
    int32_t Level = 0;
    QuestReward Reward{};
    // A card's id or a booster's name; "DEFAULT" is the booster of the day.
    std::string RewardID;
    int32_t RewardCount = 0;
    // Towards the pack of the week.
    int32_t Points = 0;
    // Of being drawn, beside the others.
    int32_t Weight = 0;
    LeagueType LeagueRequired{};
    bool IsDailyQuest = false;
    std::string Name;
    std::string Description;
    std::string Thematic;
    // The one that follows in the story.
    std::string NextQuestId;

    // May be more than was asked for.
    int32_t Progress = 0;
    bool IsRewardClaimed = false;

    bool IsStory() const { return Thematic == "STORY"; }
    bool IsDone() const { return Progress >= ObjectiveCount; }
    bool CanClaim() const { return IsDone() && !IsRewardClaimed; }
    // Only the day's quests can be exchanged, and the story goes on as it is.
    bool CanReroll() const { return IsDailyQuest && !IsStory() && !IsRewardClaimed; }
    // Writes it into the log, for staff.
    void Dump() const;
};

} // namespace torvane
