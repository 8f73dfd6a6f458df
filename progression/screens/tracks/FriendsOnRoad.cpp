/*
 * Keeps one mark for each friend whose points fall on this row's piece of the road. MilestoneRow
 * calls Show on each refresh, and Show hands back the marks for the row to place; a change of the
 * friends' list asks the row for such a refresh. Each frame also fades all marks out or in with
 * the player's touch.
 */
#include "progression/screens/tracks/FriendsOnRoad.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "player/progress/LeagueMilestones.h"
#include "progression/screens/tracks/FriendPositionIndicator.h"
#include "progression/screens/tracks/MilestoneTrack.h"
#include "ui/common/home/BottomPanelController.h"

namespace torvane {

COMPONENT(FriendsOnRoad)

namespace {

// Whoever has reached the end of the road stands right before it.
int32_t PointsOnRoad(const Friend& one) {
    const auto& milestones = System<LeagueMilestones>().GetMilestones();
    const auto points = static_cast<int32_t>(one.LeaguePoints);
    // With the last milestone at 5000, a friend with 5200 counts as 4999. Show leaves out a row's
    // upper end, so at 5000 he would stand on no row.
    return milestones.empty() ? points : std::min(points, milestones.back().pointsValue - 1);
}

} // namespace

void FriendsOnRoad::OnCreated() { System<EventService>().AddListener(*this, &FriendsOnRoad::HearFriends); }

// The whole row refreshes, as its height depends on how many marks stand on it.
void FriendsOnRoad::HearFriends(const OnFriendsChanged&) { Object().Get<MilestoneRow>()->Refresh(); }

void FriendsOnRoad::Show(const TrackRow& row, std::vector<RoadMark>& marks) {
    std::vector<Friend> standing = System<FriendsService>().FriendsList();
    std::erase_if(standing, [&row](const Friend& one) {
        const int32_t points = PointsOnRoad(one);
        return points < row.previousPoints || points >= row.points;
    });
    // Marks are made anew only if a friend came, left or changed; otherwise the old ones stay and
    // are just placed again.
    if (standing != m_standing) Replace(std::move(standing));
    for (size_t i = 0; i < m_standing.size(); ++i) {
        Rectangle& mark = *m_marks[i];
        // The pointer leads into the mark itself, so it holds only until the next Replace.
        marks.push_back({row.Share(PointsOnRoad(m_standing[i])), mark.size.y, &mark.position.y});
    }
}

void FriendsOnRoad::Replace(std::vector<Friend> standing) {
    for (const Ref<Rectangle>& mark : std::exchange(m_marks, {})) Destroy(mark->Object());
    m_standing = std::move(standing);
    for (const Friend& one : m_standing) m_marks.emplace_back(Add(one));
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
    // At 60 frames a second a step is about 0.17, so a full fade takes six frames.
    friends->alpha = std::clamp(friends->alpha + (world.input.Touches().empty() ? step : -step), 0.0f, 1.0f);
}

} // namespace torvane
