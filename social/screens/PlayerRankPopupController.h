#pragma once
#include "engine/scene/Task.h"
#include "engine/ui/Label.h"

namespace torvane {

// The player's place in the world; a tap leads to the ranking.
class PlayerRankPopupController : public Component {
public:
    void DisplayRankInLeaderboard();
    OPERATIONS(DisplayRankInLeaderboard)

    void OnEnabled() override { Forget(LoadRank()); }

    Ref<Label> fullRank;
    MEMBERS(fullRank)

private:
    Task<> LoadRank();
};

} // namespace torvane
