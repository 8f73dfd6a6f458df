#pragma once
#include "player/progress/LevelMilestones.h"

namespace torvane {

// The steps of the tutorial that wait for the first levels and their buildings.
class LevelTutorial : public WorldSystem {
public:
    // The level track stands open before the player.
    void LeadToLevels();
    // He has claimed a milestone that brings a building.
    void GoOnWithBuilding();

    void BeginFrame() override;

private:
    bool IsClaimed(int32_t level) const;

    UserService& m_player = System<UserService>();
    LevelMilestones& m_levels = System<LevelMilestones>();
};

} // namespace torvane
