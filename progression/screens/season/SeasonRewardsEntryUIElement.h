#pragma once
#include "engine/scene/Task.h"
#include "ui/common/ranking/RankRow.h"

namespace torvane {

// A place in a ranking that has ended.
struct SeasonRewardsLeaderboardEntry {
    // 0 for none.
    int32_t Rank = 0;
    // The flag's code.
    std::string FlagID;
    std::string UserName;
    std::string UserID;
    int32_t Points = 0;
    bool HasPurchasedVipSubsciption = false;
    // Shown large, with his car.
    bool IsTopPlayer = false;
};

// Shows one of them, on "Prefabs/Progression/SeasonRow" or, with a medal, "Prefabs/Progression/RankTop".
class SeasonRewardsEntryUIElement : public Component {
public:
    void BuildLeaderBoardEntryUIElement(const SeasonRewardsLeaderboardEntry& entry, bool showCompareButton);

    Ref<Label> position;
    Ref<Label> points;
    // Only where the top player is shown.
    Ref<Image> playerCar;
    MEMBERS(position, points, playerCar)

private:
    Task<> ShowCar(std::string teamId);
};

} // namespace torvane
