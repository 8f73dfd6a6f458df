/*
 * Keeps the sign above a building up to date and in its place. Two rhythms run side by side: twice
 * a second Refresh redraws the jobs or badges that were marked stale, and on each frame
 * OnLateFrame fades, unfolds and moves the sign. They meet in a few fields: the badges decide
 * whether a gain holds the sign unfolded, and the job found for a department is the one its button
 * opens.
 */
#include "hq/screens/place/BuildingBillboard.h"

#include "core/events/EventService.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "hq/rules/DailyIncome.h"
#include "hq/screens/BuildingLook.h"
#include "hq/screens/place/ConstructionFastTrack.h"
#include "ui/common/HomeStage.h"
#include "ui/common/home/HomeEvents.h"
#include "ui/common/widgets/BillboardFX.h"

namespace torvane {

COMPONENT(BuildingBillboard, "BillboardFX")

void BuildingBillboard::OnCreated() {
    constructionButton->AddListener(*this, [this] { OpenDepartmentFastTrack(); });
    incomeButton->AddListener(*this, [this] { CollectDailyIncome(); });
    // Changes are just marked here, so several in a row cost one redraw at the next refresh.
    System<TimedJobs>().changed.Add(*this, [this] { m_areJobsStale = m_areBadgesStale = true; });
    EventService& news = System<EventService>();
    news.AddListener(*this, &BuildingBillboard::Hear<OnCardPlacementDone>);
    news.AddListener(*this, &BuildingBillboard::Hear<OnCardUpgraded>);
    news.AddListener(*this, &BuildingBillboard::Hear<OnCardAcquired>);
    news.AddListener(*this, &BuildingBillboard::Hear<OnCardAdded>);
    news.AddListener(*this, &BuildingBillboard::Hear<OnCurrencyChanged>);
    news.AddListener(*this, &BuildingBillboard::Hear<OnSlotPurchased>);
    news.AddListener(*this, &BuildingBillboard::Hear<OnDailyIncomeWaiting>);
    news.AddListener(*this, &BuildingBillboard::Hear<OnDailyIncomeCollected>);
    news.AddListener(*this, &BuildingBillboard::Hear<UpdateBuildingBillboards>);
}

void BuildingBillboard::OnEnabled() {
    constexpr double kRefresh = 0.5;
    // It has neither its words nor its place yet.
    cg->alpha = 0;
    // Both are marked anew, since the sign may have missed changes while it was off.
    m_areJobsStale = m_areBadgesStale = true;
    CallRepeatedly("Refresh", 0, kRefresh, [this] { Refresh(); });
}

void BuildingBillboard::Refresh() {
    if (std::exchange(m_areJobsStale, false)) RefreshJobs();
    if (std::exchange(m_areBadgesStale, false)) RefreshBadges();
}

void BuildingBillboard::RefreshJobs() {
    const std::optional<TimedEvent> own = m_creation.FindConstruction(buildingType);
    // Kept beyond this pass, because the button's tap reads it.
    m_departmentJob = m_creation.FindNextDepartment(buildingType);
    const int32_t builtLevel = System<UserService>().GetBuildingLevel(buildingType);
    // A bare plot has its sign on the ground.
    cg->Object().SetActive(own || builtLevel > 0);
    clock->SetActive(own.has_value());
    if (own) timerText->SetEndDate(own->EndTime);
    const Texts& texts = System<Texts>();
    title->SetText(BuildingLook::Name(buildingType));
    level->SetText(builtLevel > 0 ? texts.Get("Generic.LevelShort", builtLevel) : "");
    department->SetActive(m_departmentJob.has_value());
    if (!m_departmentJob) return;
    const auto type = static_cast<BuildingType>(m_departmentJob->ItemID);
    constructionDepartment->SetKey("BuildingNameFull." + std::string(EnumName(type)));
    constructionTimer->SetEndDate(m_departmentJob->EndTime);
}

void BuildingBillboard::RefreshBadges() {
    using enum BuildingBadges::Badge;
    // One badge is chosen out of all that apply, so at most one of these icons is lit.
    const BuildingBadges::Badge badge = BuildingBadges::Of(buildingType).Shown();
    income->SetActive(badge == Income);
    find->SetActive(badge == Find);
    recycled->SetActive(badge == Recycled);
    m_hasGain = badge == Income || badge == Find || badge == Recycled;
    newCard->SetActive(badge == New);
    replace->SetActive(badge == Replace);
    upgrade->SetActive(badge == Upgrade);
}

void BuildingBillboard::OpenDepartmentFastTrack() {
    if (m_departmentJob) OpenFastTrack(*m_departmentJob);
}

void BuildingBillboard::CollectDailyIncome() {
    DailyIncome& merchandise = System<DailyIncome>();
    if (const auto day = merchandise.Waiting()) merchandise.Collect(*day);
    // Redraws at once whatever has been marked stale by now, without waiting for the next half
    // second.
    Refresh();
}

void BuildingBillboard::OnLateFrame() {
    constexpr float kStaysUnfolded = 2;
    constexpr float kFadeSeconds = 0.2f;
    World& world = World::Current();
    const bool isInTutorial = !System<UserService>().User.IsMainTutorialDone();
    // A touch, a gain or the tutorial winds the two seconds up again on each frame, so they begin
    // to run out when the last of these ends.
    if (isInTutorial || m_hasGain || !world.input.Touches().empty()) m_unfoldedSeconds = kStaysUnfolded;
    // The part of a full fade that fits in this frame: a frame of 0.02 seconds moves the alpha by
    // 0.1.
    const float fade = world.clock.FrameTime() / kFadeSeconds;
    const bool isHidden = System<HomeStage>().IsTaken() || IsBehindTopPanel();
    cg->alpha = std::clamp(cg->alpha + (isHidden ? -fade : fade), 0.0f, 1.0f);
    Unfold(world.clock.FrameTime());
    FollowBuilding();
}

float BuildingBillboard::PixelsPerUnit() const {
    // The least size of 1 keeps a display that has no width yet from dividing by 0.
    return display->ScreenRect().width / std::max(display->ActualSize().x, 1.0f);
}

// Where the camera comes close.
bool BuildingBillboard::IsBehindTopPanel() const {
    constexpr float kPanel = 354;
    // The panel's height is in units of the layout and the screen's edge in pixels. With 2 pixels
    // to a unit and a safe top at 2000, the edge lies at 2000 - 708 = 1292.
    const float edge = World::Current().screen.SafeArea().High().y - kPanel * PixelsPerUnit();
    return display->ScreenRect().High().y > edge;
}

void BuildingBillboard::Unfold(float seconds) {
    constexpr float kUnfolding = 0.15f;
    constexpr float kFolding = 0.2f;
    m_unfoldedSeconds -= seconds;
    // Folding begins 0.2 seconds before the time runs out, so the sign is closed just as it does.
    // A running construction clock keeps it folded whatever time is left.
    const bool opens = m_unfoldedSeconds > kFolding && !clock->IsSelfActive();
    const float fold = std::clamp(m_fold + (opens ? seconds / kUnfolding : -seconds / kFolding), 0.0f, 1.0f);
    if (fold == m_fold) return;
    m_fold = fold;
    right->Object().SetActive(fold > 0);
    // 0 lets it take the width of its content.
    right->width = 0;
    // Measured after the reset, so that the last frame's width doesn't count. Half unfolded, a
    // content of 200 gets 100; the least width is 1, because 0 would mean the full width.
    if (fold < 1) right->width = std::max(right->Object().Get<Rectangle>()->PreferredSize(0).x * fold, 1.0f);
}

void BuildingBillboard::FollowBuilding() {
    // Nothing hangs above what lies behind the camera.
    if (building && !Object().Get<BillboardFX>()->HangOver(building->BillboardPlace())) cg->alpha = 0;
    StayOnScreen();
}

// A long name moves away from the screen's edge, as far as its stem allows.
void BuildingBillboard::StayOnScreen() {
    constexpr float kEdge = 24;
    constexpr float kStem = 60;
    const float unit = PixelsPerUnit();
    if (unit <= 0) return;
    // The present shift is taken out first, to find where the sign would stand without it.
    // Otherwise each frame would build on the last correction, and the sign would jump to and fro
    // at the edge.
    const float left = display->ScreenRect().x / unit - display->position.x;
    const float overRight = left + display->ActualSize().x + kEdge - World::Current().screen.Size().x / unit;
    const float most = std::max(display->ActualSize().x / 2 - kStem, 0.0f);
    // The left edge goes first. A sign 300 wide at 900 on a screen of 1100 is 124 over on the
    // right, margin included, but its stem allows just 150 - 60 = 90, so it moves by -90. One that
    // fits gets 0 and returns to its place.
    display->position.x = std::clamp(left < kEdge ? kEdge - left : -std::max(overRight, 0.0f), -most, most);
}

} // namespace torvane
