#include "progression/screens/FriendsOnRoad.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "player/progress/LeagueMilestones.h"
#include "progression/screens/FriendPositionIndicator.h"
#include "progression/screens/MilestoneTrack.h"
#include "ui/common/home/BottomPanelController.h"

namespace torvane {

COMPONENT(FriendsOnRoad)

void FriendsOnRoad::OnCreated() { System<EventService>().AddListener(*this, &FriendsOnRoad::HearFriends); }

void FriendsOnRoad::Show(const TrackRow& row) {
    m_row = row;
    for (SceneObject* mark : std::vector<SceneObject*>(friends->Object().Children())) Destroy(*mark);
    const auto& milestones = System<LeagueMilestones>().GetMilestones();
    if (milestones.empty() || row.points <= row.previousPoints) return;
    // Whoever has reached the end of the road stands right before it.
    const int32_t last = milestones.back().pointsValue - 1;
    for (const Friend& one : System<FriendsService>().FriendsList()) {
        const int32_t points = std::min(static_cast<int32_t>(one.LeaguePoints), last);
        if (points >= row.previousPoints && points < row.points) Add(one, row.Share(points));
    }
}

void FriendsOnRoad::Add(const Friend& shown, float share) {
    SceneObject& mark = Copy(*friendTemplate, &friends->Object());
    mark.SetName("Player Name: " + shown.Username);
    mark.Get<Rectangle>()->anchors = {{0.5f, share}, {0.5f, share}};
    auto& indicator = *mark.Get<FriendPositionIndicator>();
    indicator.Show(shown);
    indicator.button->AddListener(*this, [this] {
        Object().GetAbove<MilestoneTrack>()->Close();
        System<BottomPanelController>().OnLeaderBoardClicked(LeaderboardType::Friends);
    });
}

void FriendsOnRoad::OnFrame() {
    constexpr float kFadeSeconds = 0.1f;
    const World& world = World::Current();
    const float step = world.clock.FrameTime() / kFadeSeconds;
    friends->alpha = std::clamp(friends->alpha + (world.input.Touches().empty() ? step : -step), 0.0f, 1.0f);
}

} // namespace torvane
