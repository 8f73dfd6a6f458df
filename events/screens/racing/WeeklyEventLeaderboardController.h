#pragma once
#include "engine/scene/Task.h"
#include "engine/scene/Template.h"
#include "engine/ui/ScrollView.h"
#include "events/screens/racing/RacingEventResultEntryUIElement.h"

namespace torvane {

// The ranking of the weekly event. When the player's own line is out of sight, a button leads there.
class WeeklyEventLeaderboardController : public Component {
public:
    void Init();
    void BuildLeaderBoard(const std::vector<RankEntry>& entries);
    void ScrollToMyPosition();
    OPERATIONS(ScrollToMyPosition)

    void OnFrame() override;

    Ref<ScrollView> view;
    Ref<SceneObject> rows;
    std::shared_ptr<const Template> row;
    Ref<SceneObject> goToPlayerBelow;
    Ref<SceneObject> goToPlayerAbove;
    MEMBERS(view, rows, row, goToPlayerBelow, goToPlayerAbove)

private:
    Task<> QueryLeaderboard();

    Ref<Rectangle> m_ownRow;
};

} // namespace torvane
