/*
 * Puts a mark on a row of the road for each friend whose points fall within it. `Show` clears the
 * old marks, copies a template per friend and adds a `RoadMark` to the caller's list, which leaves
 * the position to be written later through a pointer. `OnFrame` fades the marks out while the
 * screen is touched.
 */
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

void FriendsOnRoad::HearFriends(const OnFriendsChanged&) { Object().Get<MilestoneRow>()->Refresh(); }

void FriendsOnRoad::Show(const TrackRow& row, std::vector<RoadMark>& marks) {
    // Goes through a copy of the children, since destroying one may change the list it came from.
    for (SceneObject* mark : std::vector<SceneObject*>(friends->Object().Children())) Destroy(*mark);
    const auto& milestones = System<LeagueMilestones>().GetMilestones();
    if (milestones.empty() || row.points <= row.previousPoints) return;
    // Whoever has reached the end of the road stands right before it.
    const int32_t last = milestones.back().pointsValue - 1;
    for (const Friend& one : System<FriendsService>().FriendsList()) {
        // With the last milestone at 159, a friend with 400 points counts as 158, as the test
        // below excludes the row's upper end.
        const int32_t points = std::min(static_cast<int32_t>(one.LeaguePoints), last);
        if (points < row.previousPoints || points >= row.points) continue;
        Rectangle& mark = Add(one);
        // The pointer leads into the copied object, so the mark has to live until `PlaceMarks` has
        // written through it.
        marks.push_back({row.Share(points), mark.size.y, &mark.position.y});
    }
}

Rectangle& FriendsOnRoad::Add(const Friend& shown) {
    SceneObject& mark = Copy(*friendTemplate, &friends->Object());
    mark.SetName("Player Name: " + shown.Username);
    auto& indicator = *mark.Get<FriendPositionIndicator>();
    indicator.Show(shown);
    indicator.button->AddListener(*this, [this] {
        Object().GetAbove<MilestoneTrack>()->Close();
        System<BottomPanelController>().OnLeaderBoardClicked(LeaderboardType::Friends);
    });
    return *mark.Get<Rectangle>();
}

void FriendsOnRoad::OnFrame() {
    constexpr float kFadeSeconds = 0.1f;
    const World& world = World::Current();
    const float step = world.clock.FrameTime() / kFadeSeconds;
    // A frame of 0.02 seconds moves alpha by 0.2, so a full fade takes five of them.
    friends->alpha = std::clamp(friends->alpha + (world.input.Touches().empty() ? step : -step), 0.0f, 1.0f);
}

} // namespace torvane
