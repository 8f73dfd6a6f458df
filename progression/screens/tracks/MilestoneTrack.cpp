/*
 * Runs the track of the leagues or of the levels, as isLeague says. The first frame after it is
 * shown calls Open, which fills the list, shows progress, scrolls to the right place and lets the
 * car drive there; later frames only keep scrolling, the close button and the arrows up to date.
 * ShowProgress finds the row the player is heading for, and m_next keeps its id for scrolling and
 * driving. A successful claim closes the track and leads on to what was won.
 */
#include "progression/screens/tracks/MilestoneTrack.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "core/content/Season.h"
#include "core/events/EventService.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"
#include "engine/ui/UserInterface.h"
#include "events/rules/DailyPopups.h"
#include "events/rules/EventPopups.h"
#include "garage/rules/GarageRequests.h"
#include "player/time/TimeService.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/ShownResources.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/widgets/ScrollUtils.h"

namespace torvane {

COMPONENT(MilestoneTrack)

using LocalizationHelpers::GetNumberFormated;

namespace {

bool PaysMoney(const NewMilestoneContent& milestone) {
    return milestone.isConsumable && !AmountsOf(milestone.consumable).empty();
}

void ExplainNews(const NewProgressionUnlockContent& unlocks) {
    // Without any of these there is nothing to explain, and the queue of popups is left alone.
    if (!unlocks.dailyRaces && !unlocks.fourtyEightHoursRace && !unlocks.tradingFeature) return;
    // He has just asked for it: offers that wait come later.
    PopupController& popups = System<PopupController>();
    if (unlocks.dailyRaces) popups.AddPopupFirst(DailyRaceExplanation{.leadsThere = true});
    if (unlocks.fourtyEightHoursRace) popups.AddPopupFirst(EnduranceSeries{});
    if (unlocks.tradingFeature) {
        EventService::Raise(OnWorkshopWanted{OnWorkshopWanted::View::Trades});
        popups.AddPopupFirst("BlueprintTradingPopup");
    }
    popups.OpenPopupQueue();
}

} // namespace

void MilestoneTrack::OnCreated() {
    BaseList::OnCreated();
    System<RewardClaims>().changed.Add(*this, [this] {
        // While closed it needs no update, since Open shows the progress anew.
        if (m_isOpen) ShowProgress();
    });
}

void MilestoneTrack::OnFrame() {
    // The flag is set before Open runs, and OnDisabled takes it back, so each showing opens
    // exactly once.
    if (!std::exchange(m_isOpen, true)) Open();
    // Held still in the main tutorial and while a claim is under way.
    view->isVertical = m_player.User.IsMainTutorialDone() && !m_claims.IsClaiming();
    closeButton->SetActive(MayLeave());
    topFade->SetActive(view->NormalizedPosition().y < 0.999f);
    ShowWays();
}

void MilestoneTrack::Open() {
    constexpr double kLook = 0.25;
    // A failure lets the player leave only for this visit; the next one asks for his rewards
    // again.
    m_hasFailed = false;
    RecordVisit();
    if (auto* bar = FindSystem<TopPanelController>()) bar->ShowProgressionPanel(true);
    Fill();
    ShowHeader();
    ShowProgress();
    // ScrollToPlace reads where the rows stand on the screen, so those just added must be arranged
    // first.
    System<UserInterface>().ArrangeAll();
    // A claim or the tutorial may have held it; OnFrame does so again.
    view->isVertical = true;
    view->SetNormalizedPosition(ScrollToPlace());
    // Else the way to the player would flash up, as from the list's end.
    RebuildLayout(Object());
    // Last, because the refresh in ShowProgress sets the way to fully driven and would undo the
    // start of the drive.
    DriveToPlace();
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

// Builds all rows from nothing, so opening again doesn't double them.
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
    season->ShowEnd(System<TimeService>().SeasonEnd());
    seasonHeader->picture = System<Resources>().Find<Picture>(System<Season>().headerPicture);
    ExplainLeagues();
}

// Once on each device.
void MilestoneTrack::ExplainLeagues() {
    auto* popups = FindSystem<PopupController>();
    // Without popups FirstTime isn't even asked, so the explanation isn't used up and can come at
    // a later visit.
    if (!popups || !System<Settings>().FirstTime("LeagueProgressionAlreadyOpenned")) return;
    popups->AddPopupFirst("RankedLeaguePopup");
    popups->OpenPopupQueue();
}

std::string MilestoneTrack::NumberOf(const TrackRow& row) const {
    if (isLeague) return GetNumberFormated(int64_t{row.points});
    // Level rows also count in points, here XP, so the level has to be worked out from them.
    return std::to_string(System<LevelUpService>().LevelFromXP(row.points));
}

// Rows have to rise in points, since the search takes the first one above the player's.
void MilestoneTrack::ShowProgress() {
    if (Count() == 0) return;
    const auto next = std::ranges::find_if(*this, [this](const TrackRow& row) { return row.points > Points(); });
    // With rows at 0, 100 and 200 and 100 points, the next is 200. Past the last row that one
    // stays chosen, so there is always a place to scroll to; the test for an empty list makes
    // stepping back valid.
    m_next = (next == end() ? next - 1 : next)->id;
    for (int i = 0; i < Count(); ++i) RefreshElement(i);
    // Who has lost cups passes rewards again that he has collected.
    const auto toEarn = std::find_if(next, end(), [this](const TrackRow& each) {
        // Only rewards are looked up in the claims. Other looks count as goals at once, as they
        // need no milestone here.
        return each.look != TrackRow::Look::Reward || !m_claims.Find(each.id)->isClaimed;
    });
    goal->Object().SetActive(toEarn != end());
    if (toEarn != end()) ShowGoal(*toEarn);
}

// Takes the row of the goal, which may lie beyond m_next if rewards there are already collected.
GiftLook MilestoneTrack::LookOfGoal(const TrackRow& next) const {
    const NewMilestoneContent& milestone = *m_claims.Find(next.id);
    if (next.look == TrackRow::Look::Top) return LookOfTop();
    if (next.look == TrackRow::Look::Reward || next.look == TrackRow::Look::Start) return LookOf(milestone);
    const auto& division = static_cast<const NewLeagueMilestonesContent&>(milestone);
    if (next.look == TrackRow::Look::ClosedLeague) return LookOfLeague(division.leagueType);
    GiftLook look = LookOfDivision(division);
    // The look holds only a number such as "7"; beside the goal it needs the words around it.
    look.name = Format(System<Texts>().Get("Progression.DivisionNumber"), look.name);
    return look;
}

void MilestoneTrack::ShowGoal(const TrackRow& next) {
    goal->Show(LookOfGoal(next), next.Share(Points()), isLeague ? "Progression.CupsToGo" : "Progression.XPToGo",
               next.points - Points());
}

// Up its last piece of the road.
void MilestoneTrack::DriveToPlace() {
    constexpr float kSeconds = 0.8f;
    const Ref<MilestoneRow> row = RowOf(m_next);
    if (!row) return;
    Tween(*this, kSeconds, [row](float way) {
        // The list may be filled again during the drive, so the row is tested at each step.
        if (row) row->ShowWay(way);
    }).SetEase(Ease::OutCubic);
}

// Gives null for an unknown id, an empty one, or a row that has no widget; callers have to test
// for it.
MilestoneRow* MilestoneTrack::RowOf(const std::string& id) const {
    const auto row = std::ranges::find(*this, id, &TrackRow::id);
    const Element* widget = row == end() ? nullptr : Widget(static_cast<int>(row - begin()));
    return widget ? widget->Object().Get<MilestoneRow>() : nullptr;
}

std::optional<Rect> MilestoneTrack::PlayersPlace() const {
    const MilestoneRow* row = RowOf(m_next);
    return row ? std::optional(row->player->ScreenRect()) : std::nullopt;
}

// The stretch from the first waiting reward up to the last that still fits in the view with it;
// nothing if none waits.
std::optional<Rect> MilestoneTrack::RewardsPlace() const {
    // Title and goal lie over the rest.
    const float covered = view->content->Object().Get<Group>()->padding.Total().y * Canvas::UnitScale();
    const float room = view->Object().Get<Rectangle>()->ScreenRect().height - covered;
    std::optional<Rect> place;
    for (const TrackRow& each : *this) {
        const MilestoneRow* row = m_claims.IsWaiting(each.id) ? RowOf(each.id) : nullptr;
        if (!row) continue;
        const Rect reward = row->Object().Get<Rectangle>()->ScreenRect();
        const Rect all = place ? Rect::FromCorners(place->Low(), reward.High()) : reward;
        // In a room of 900 with neighbouring rewards 366 high, two make 732 and fit, while a third
        // would make 1098 and ends the search. The first is taken even if it is too high alone.
        if (place && all.height > room) break;
        place = all;
    }
    return place;
}

// Whoever can't leave without his rewards has them before him, or a way back to them.
std::optional<Rect> MilestoneTrack::PlaceToSee() const {
    // Opening, the arrows and GoToPlayer all use this place, so they agree on where to lead him.
    const std::optional<Rect> rewards = MayLeave() ? std::nullopt : RewardsPlace();
    return rewards ? rewards : PlayersPlace();
}

Vector2 MilestoneTrack::ScrollToPlace() const {
    const std::optional<Rect> place = PlaceToSee();
    return place ? ScrollUtils::GetScrollToPlace(*place, *view) : Vector2();
}

void MilestoneTrack::ShowWays() {
    const Rect window = view->Object().Get<Rectangle>()->ScreenRect();
    // With no place to see, the window stands in for it; nothing sticks out of it then, and both
    // arrows stay hidden.
    const Rect place = PlaceToSee().value_or(window);
    const bool canScroll = m_player.User.IsMainTutorialDone();
    toPlayerAbove->SetActive(canScroll && place.High().y > window.High().y);
    toPlayerBelow->SetActive(canScroll && place.y < window.y);
}

// The goal of the motion is worked out once, at the start, while the present position is read from
// the view.
void MilestoneTrack::GoToPlayer() {
    constexpr float kWay = 0.4f;
    TweenTo<float>(
        *this, [this] { return view->NormalizedPosition().y; },
        [this](const float& position) { view->SetVerticalPosition(position); }, ScrollToPlace().y, kWay)
        .SetEase(Ease::OutQuad);
}

void MilestoneTrack::ShowCardsOf(const TrackRow& row) {
    // The cast holds for league milestones only, so this may be called just for rows of the league
    // track.
    collection->OpenDivision(static_cast<const NewLeagueMilestonesContent&>(*m_claims.Find(row.id)));
}

// What he has earned in the levels he collects before he goes on.
bool MilestoneTrack::MayLeave() const {
    if (isLeague) return true;
    // In the levels he must have finished the tutorial and collected everything. A failed claim
    // lifts the second condition, or he would be locked in while claiming doesn't work.
    return m_player.User.IsMainTutorialDone() && (m_hasFailed || System<LevelMilestones>().AreAllMilestonesClaimed());
}

void MilestoneTrack::OnDisabled() {
    // It may be turned off before its first frame has opened it; then the top bar was never
    // changed and stays as it is.
    if (!std::exchange(m_isOpen, false)) return;
    if (auto* bar = FindSystem<TopPanelController>()) bar->ShowProgressionPanel(false);
}

// The id is taken by value, since the task outlives the call and would otherwise hold a reference
// to a row that may be gone.
Task<> MilestoneTrack::Claim(std::string id) {
    // The button only knows the state of the last refresh, so the claim is checked again here.
    if (!m_claims.CanClaim(id)) co_return;
    const bool isClaimed = co_await m_claims.Claim(id);
    // During the wait the track may have been destroyed or closed. Then none of its members may be
    // touched, nor should anything open over what he does now.
    if (!Exists() || !IsActive()) co_return;
    m_hasFailed = !isClaimed;
    if (!isClaimed) co_return;
    const NewMilestoneContent* milestone = m_claims.Find(id);
    const MilestoneRow* row = RowOf(id);
    // Read before Close, while the row still stands in its place on the screen. Only money gets a
    // starting point for its flight.
    if (row && milestone && PaysMoney(*milestone)) System<ShownResources>().nextGainFrom = row->GiftPlace();
    Close();
    const bool hasBuilding = milestone && !milestone->unlocks.buildings.empty();
    // There he sees it rise.
    if (auto* tabs = FindSystem<BottomPanelController>(); tabs && hasBuilding) tabs->OnFacilitiesClicked();
    if (milestone) ExplainNews(milestone->unlocks);
}

} // namespace torvane
