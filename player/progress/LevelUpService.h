#pragma once
#include "engine/scene/System.h"
#include "player/record/UserService.h"

namespace torvane {

// Experience and the levels that it brings.
class LevelUpService {
public:
    // The experience at which each level begins, from level 1. The last entry is the most that one can have.
    void SetLevels(std::vector<int32_t> costs);

    int32_t LevelFromXP(int32_t xp) const;
    // Where the level after this one begins; 0 for the last level.
    int32_t PlayerLevelToXP(int32_t level) const;
    void AddXP(int32_t xp);

private:
    UserService& m_player = System<UserService>();
    std::vector<int32_t> m_costs;
};

} // namespace torvane
