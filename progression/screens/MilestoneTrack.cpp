/*
 * Runs the scrolling track of milestones, for the player's levels or, with isLeague, for his
 * leagues. OnFrame drives it: it opens the track when m_camerasOff is empty, redraws progress when
 * the points, the number of reached milestones or the claiming state differ from m_shown, and then
 * updates scrolling, the close button and the arrows to the player. Open has to fill in the rows
 * before ShowProgress can pick the next goal among them. Claim closes the track on success, while
 * a failure is kept in m_hasFailed, which lets the player leave the levels with rewards unclaimed.
 */
#include "progression/screens/MilestoneTrack.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "core/content/Season.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"
#include "engine/ui/UserInterface.h"
#include "player/time/TimeService.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/widgets/ScrollUtils.h"

namespace torvane {

COMPONENT(MilestoneTrack)

using LocalizationHelpers::GetNumberFormated;

void MilestoneTrack::OnFrame() {
    if (!m_camerasOff) Open();
    if (m_shown != std::tuple(Points(), m_player.User.reachedMilestones.size(), m_claims.IsClaiming())) ShowProgress();
    // He can't scroll during the main tutorial, nor while a claim is under way.
    view->isVertical = m_player.User.IsMainTutorialDone() && !m_claims.IsClaiming();
    closeButton->SetActive(MayLeave());
    ShowWays();
}

void MilestoneTrack::Open() {
    constexpr double kLook = 0.25;
    // Set first, as OnFrame takes an empty m_camerasOff to mean that the track still has to be
    // opened.
    m_camerasOff = std::make_unique<SceneCamerasOff>();
    m_hasFailed = false;
    RecordVisit();
    if (auto* bar = FindSystem<TopPanelController>()) bar->ShowProgressionPanel(true);
    Fill();
    ShowHeader();
    ShowProgress();
    // The new rows need their places before the scroll target below is measured from them.
    System<UserInterface>().ArrangeAll();
    // The wish to open at a reward holds for one opening: exchange resets it even if no reward can
    // be claimed, and then the player's place is used.
    const Rectangle* reward = std::exchange(opensAtReward, false) ? RewardsPlace() : nullptr;
    view->SetNormalizedPosition(ScrollUtils::GetScrollToTarget(reward ? reward : PlayersPlace(), *view));
    if (!isLeague) CallLater("tutorial", kLook, [] { System<LevelTutorial>().LeadToLevels(); });
}

void MilestoneTrack::RecordVisit() const {
    AnalyticsService& analytics = System<AnalyticsService>();
    if (isLeague) {
        analytics.RecordFirstTime("FirstTime_Leagueprog", "tuto_first_time_leagueprog");
    } else {
        analytics.RecordFirstTime("FirstTime_Levelprog", "tuto_first_time_levelprog");
    }
    analytics.RecordEvent(GameEventFactory::VisitTab(isLeague ? "League_Progression" : "Level_Progression"));
}

void MilestoneTrack::Fill() {
    Clear();
    const std::vector<TrackRow> rows =
        isLeague ? MakeLeagueRows(System<LeagueMilestones>().GetMilestones(), System<LeagueUpService>().PlayerLeague())
                 : MakeLevelRows(System<LevelMilestones>().GetMilestones());
    for (const TrackRow& row : rows) Add(row);
}

void MilestoneTrack::ShowHeader() {
    if (!isLeague) return title->SetKey("LevelProgression.Level", m_player.User.Level);
    const LeagueType league = System<LeagueUpService>().PlayerLeague();
    title->SetText(LookOfLeague(league).name);
    badge->picture = LookOfLeague(league).picture;
    season->SetEndDate(System<TimeService>().NextSeasonReset);
    seasonHeader->picture = System<Resources>().Find<Picture>(System<Season>().headerPicture);
    ExplainLeagues();
}

// Once on each device.
void MilestoneTrack::ExplainLeagues() {
    // The flag is stored under this key, so changing it would show the popup once more to those
    // who have seen it.
    constexpr const char* kIsExplained = "LeagueProgressionAlreadyOpenned";
    auto* popups = FindSystem<PopupController>();
    // Without a PopupController the flag stays unset, so the next opening tries again.
    if (!popups || System<Settings>().GetInt(kIsExplained) != 0) return;
    System<Settings>().SetInt(kIsExplained, 1);
    popups->AddPopupFirst("RankedLeaguePopup");
    popups->OpenPopupQueue();
}

std::string MilestoneTrack::NumberOf(const TrackRow& row) const {
    if (isLeague) return GetNumberFormated(int64_t{row.points});
    return std::to_string(System<LevelUpService>().LevelFromXP(row.points));
}

void MilestoneTrack::ShowProgress() {
    // Stored before the early return, so that an empty track isn't redrawn on each frame.
    m_shown = {Points(), m_player.User.reachedMilestones.size(), m_claims.IsClaiming()};
    if (Count() == 0) return;
    // The first row strictly above his points, which counts on rows in rising order. With rows at
    // 0, 100 and 250 and exactly 100 points it is the one at 250.
    const auto next = std::ranges::find_if(*this, [this](const TrackRow& row) { return row.points > Points(); });
    const bool isAtTop = next == end();
    // Past the last row there is no goal to show, but m_next still gets that row's id.
    const TrackRow& row = isAtTop ? (*this)[Count() - 1] : *next;
    m_next = row.id;
    for (int i = 0; i < Count(); ++i) RefreshElement(i);
    goal->Object().SetActive(!isAtTop);
    if (!isAtTop) ShowGoal(row);
}

GiftLook MilestoneTrack::LookOfGoal(const TrackRow& next) const {
    const NewMilestoneContent& milestone = *m_claims.Find(next.id);
    if (next.look == TrackRow::Look::Top) return LookOfTop();
    if (next.look == TrackRow::Look::Reward || next.look == TrackRow::Look::Start) return LookOf(milestone);
    // The cast holds only for league milestones: the looks that levels share with leagues must
    // have returned above.
    const auto& division = static_cast<const NewLeagueMilestonesContent&>(milestone);
    if (next.look == TrackRow::Look::ClosedLeague) return LookOfLeague(division.leagueType);
    GiftLook look = LookOfDivision(division);
    look.name = Format(System<Texts>().Get("Progression.DivisionNumber"), look.name);
    return look;
}

void MilestoneTrack::ShowGoal(const TrackRow& next) {
    goal->Show(LookOfGoal(next), next.Share(Points()), isLeague ? "Progression.CupsToGo" : "Progression.XPToGo",
               next.points - Points());
}

// Null if no row is next or that row has no widget, so callers have to check.
const Rectangle* MilestoneTrack::PlayersPlace() const {
    for (int i = 0; i < Count(); ++i) {
        if (IsNext((*this)[i]) && Widget(i)) return Widget(i)->Object().Get<MilestoneRow>()->player.Get();
    }
    return nullptr;
}

// The first reward in track order that can be claimed and whose row has a widget.
const Rectangle* MilestoneTrack::RewardsPlace() const {
    for (int i = 0; i < Count(); ++i) {
        if (m_claims.CanClaim((*this)[i].id) && Widget(i)) return Widget(i)->Object().Get<Rectangle>();
    }
    return nullptr;
}

void MilestoneTrack::ShowWays() {
    const Rectangle* player = PlayersPlace();
    const Rect window = view->Object().Get<Rectangle>()->ScreenRect();
    // Without a place for the player the window's own centre stands in, which is neither above nor
    // below, so both arrows stay hidden. With a window from 200 to 1800, a player at 2000 shows
    // the upper one.
    const float height = player ? player->ScreenRect().Center().y : window.Center().y;
    const bool canScroll = m_player.User.IsMainTutorialDone();
    toPlayerAbove->SetActive(canScroll && height > window.High().y);
    toPlayerBelow->SetActive(canScroll && height < window.y);
}

void MilestoneTrack::GoToPlayer() {
    constexpr float kWay = 0.4f;
    const Rectangle* player = PlayersPlace();
    if (!player) return;
    // The target is worked out once, at the tap; the start is read from the view.
    TweenTo<float>(
        *this, [this] { return view->NormalizedPosition().y; },
        [this](const float& position) { view->SetVerticalPosition(position); },
        ScrollUtils::GetScrollToTarget(player, *view).y, kWay)
        .SetEase(Ease::OutQuad);
}

// What he has earned in the levels he collects before he goes on.
bool MilestoneTrack::MayLeave() const {
    if (isLeague) return true;
    return m_player.User.IsMainTutorialDone() && (m_hasFailed || System<LevelMilestones>().AreAllMilestonesClaimed());
}

void MilestoneTrack::Close() {
    if (auto* bar = FindSystem<TopPanelController>()) bar->ShowProgressionPanel(false);
    Object().SetActive(false);
}

// The id is taken by value, since the caller's string may be gone when the coroutine goes on after
// its wait.
Task<> MilestoneTrack::Claim(std::string id) {
    if (!m_claims.CanClaim(id)) co_return;
    const bool isClaimed = co_await m_claims.Claim(id);
    // During the wait the track may have been destroyed or closed, so no member is touched before
    // this check.
    if (!Exists() || !IsActive()) co_return;
    m_hasFailed = !isClaimed;
    if (!isClaimed) co_return;
    Close();
    const NewMilestoneContent* milestone = m_claims.Find(id);
    const bool hasBuilding = milestone && !milestone->unlocks.buildings.empty();
    // There he sees it rise.
    if (auto* tabs = FindSystem<BottomPanelController>(); tabs && hasBuilding) tabs->OnFacilitiesClicked();
}

} // namespace torvane
