#pragma once
#include "backend/client/records/RankEntry.h"
#include "ui/common/lists/BaseListElement.h"

namespace torvane {

// Base of the rows that a LeaderboardWidget shows: each kind of board derives its own.
class ALeaderboardEntryUI : public BaseListElement<RankEntry> {
public:
    virtual void SetEntryData(const RankEntry& entry) = 0;

    void UpdateElement() final { SetEntryData(Data()); }
};

} // namespace torvane
