#pragma once
#include "backend/client/content/UpgradableReward.h"
#include "events/screens/racing/ALeaderboardEntryUI.h"
#include "ui/common/ranking/RankRow.h"

namespace torvane {

// A team in an event's ranking, among the others or one of the first three.
class RacingEventResultEntryUIElement : public ALeaderboardEntryUI {
public:
    void SetEntryData(const RankEntry& entry) override;
    // What its points have brought, in place of its time.
    void SetReward(const UpgradableReward& steps);
    bool IsOwn() const { return Object().Get<RankRow>()->IsOwn(); }

    // One of the two.
    Ref<Label> rank;
    Ref<Label> ordinalRank;
    Ref<Label> points;
    Ref<Label> totalTime;
    Ref<Label> reward;
    MEMBERS(rank, ordinalRank, points, totalTime, reward)

private:
    int32_t m_points = 0;
};

} // namespace torvane
