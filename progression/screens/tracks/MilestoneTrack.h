#pragma once
#include "progression/screens/tracks/LeagueProgressionCollection.h"
#include "progression/screens/tracks/MilestoneRow.h"
#include "progression/screens/tracks/NextGoal.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/lists/BaseList.h"

namespace torvane {

// The road through the levels or the leagues, on which the player collects what he has earned. It is open while it is
// active.
class MilestoneTrack : public BaseList<TrackRow> {
public:
    void Open();
    void Close() { Object().SetActive(false); }
    // Brings his car into view, or the reward that keeps him here.
    void GoToPlayer();
    // All that the row's division brings.
    void ShowCardsOf(const TrackRow& row);
    // Closes the track when the milestone's gift is his.
    Task<> Claim(std::string id);

    int32_t Points() const { return isLeague ? m_player.User.LeaguePoints() : m_player.User.XP; }
    // The one to which the player is on his way; at the end the last one.
    bool IsNext(const TrackRow& row) const { return row.id == m_next; }
    // What stands on the road: the level, or the points.
    std::string NumberOf(const TrackRow& row) const;

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

    bool isLeague = false;
    Ref<ScrollView> view;
    Ref<Label> title;
    // Only leagues have a badge and a season.
    Ref<Image> badge;
    Ref<TimerRefresher> season;
    Ref<Image> seasonHeader;
    // Over rows that have left the view.
    Ref<SceneObject> topFade;
    Ref<SceneObject> closeButton;
    Ref<SceneObject> toPlayerAbove;
    Ref<SceneObject> toPlayerBelow;
    Ref<NextGoal> goal;
    // Only leagues have one.
    Ref<LeagueProgressionCollection> collection;
    DERIVED_MEMBERS(BaseList<TrackRow>, isLeague, view, title, badge, season, seasonHeader, topFade, closeButton,
                    toPlayerAbove, toPlayerBelow, goal, collection)
    OPERATIONS(Close, GoToPlayer)

private:
    void Fill();
    void RecordVisit() const;
    void ShowHeader();
    static void ExplainLeagues();
    void ShowProgress();
    GiftLook LookOfGoal(const TrackRow& next) const;
    void ShowGoal(const TrackRow& next);
    void ShowWays();
    void DriveToPlace();
    bool MayLeave() const;
    // None for a milestone that isn't shown.
    MilestoneRow* RowOf(const std::string& id) const;
    // On the screen, as are the next two.
    std::optional<Rect> PlayersPlace() const;
    // Of all that waits, from the first one up, as far as it fits. None when nothing waits.
    std::optional<Rect> RewardsPlace() const;
    std::optional<Rect> PlaceToSee() const;
    Vector2 ScrollToPlace() const;

    UserService& m_player = System<UserService>();
    MilestoneClaims& m_claims = System<MilestoneClaims>();
    bool m_isOpen = false;
    std::string m_next;
    // No gift has come of the last claim: the player may leave without it.
    bool m_hasFailed = false;
};

} // namespace torvane
