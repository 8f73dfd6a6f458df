#pragma once
#include "player/record/UserService.h"
#include "progression/rules/QuestMemory.h"

namespace torvane {

// When the player gets new quests. Each date counts once, in whatever order the clock shows them, and one that has lost
// its time counts for nothing.
class QuestCalendar {
public:
    bool IsNewDay() const;
    // None of its days has brought quests before.
    bool IsNewWeek() const;
    // When others come for those of the day, and for those of the week: now, where they only wait until the player has
    // collected what he has done.
    DateTime NextDay() const;
    DateTime NextWeek() const;

private:
    const QuestMemory& m_memory = System<UserService>().Part<QuestMemory>();
};

} // namespace torvane
