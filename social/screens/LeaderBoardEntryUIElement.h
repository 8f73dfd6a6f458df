#pragma once
#include "social/rules/LeaderBoardEntry.h"
#include "social/screens/FriendWish.h"
#include "ui/common/lists/RowList.h"
#include "ui/common/ranking/RankRow.h"

namespace torvane {

// A place on one of the season's boards.
class LeaderBoardEntryUIElement : public BaseListElement<LeaderBoardEntry> {
public:
    void UpdateElement() override;

    Ref<Label> position;
    Ref<Label> races;
    Ref<SceneObject> racesMark;
    Ref<Label> points;
    // Only among friends.
    Ref<FriendWish> trade;
    MEMBERS(position, races, racesMark, points, trade)
};

class SeasonRows : public RowList<LeaderBoardEntry> {
public:
    DERIVED_MEMBERS(CellGrid)
};

} // namespace torvane
