#pragma once
#include "player/record/UserService.h"
#include "progression/rules/QuestMemory.h"

#include <map>

namespace torvane {

struct WeekPack {
    std::string booster;
    // Quest points that it takes.
    int32_t need = 0;
    int32_t points = 0;
    bool isCollected = false;

    bool CanCollect() const { return points >= need && !isCollected; }
};

// The packs to which the points of a week's quests lead: each week the next one of a cycle.
class WeekPacks {
public:
    // Behind the player.
    Task<> Load();
    void BeginWeek();
    // None when the content has none for this week.
    std::optional<WeekPack> Current() const;

private:
    // The cycle begins again, also when it has become shorter.
    void StayInCycle();

    QuestMemory& m_memory = System<UserService>().Part<QuestMemory>();
    std::vector<std::string> m_cycle;
    std::map<std::string, int32_t> m_needs;
};

} // namespace torvane
