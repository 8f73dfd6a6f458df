#pragma once
#include "backend/client/records/RankEntry.h"
#include "ui/common/lists/RowList.h"
#include "ui/common/ranking/RankingPage.h"

namespace torvane {

// Its tile has an ALeaderboardEntryUI.
class RankEntryList : public RowList<RankEntry> {
public:
    DERIVED_MEMBERS(CellGrid)
};

// The first hundred of any board of the backend, asked for at each showing.
class LeaderboardWidget : public RankingPage {
public:
    // For another board than that of the last showing.
    void SetBoard(std::string code);

    void OnEnabled() override { Ask(); }

    // The board's id. Nothing is asked for without one.
    std::string LeaderboardCode;
    Ref<RankEntryList> entries;
    DERIVED_MEMBERS(RankingPage, LeaderboardCode, entries)

private:
    void Ask() override { Forget(Load()); }
    Task<> Load();
};

} // namespace torvane
