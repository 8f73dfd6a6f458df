/*
 * Keeps the list of standings up to date and shows either tyres or points in its last column. Show
 * compares new entries with the rows, rewrites those that differ and lets cars glide from their
 * old heights. A row asks its panel for the display mode, which isn't part of the entry, so a
 * change of mode has to redraw the rows.
 */
#include "race/hud/standings/RaceRankingPanel.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "race/hud/RaceLessons.h"
#include "race/model/TireLook.h"

namespace torvane {

COMPONENT(RaceRankingEntryUIListElement, "Rectangle")
COMPONENT(RaceRankingPanel, "Rectangle")

namespace {

// For which the tyres' wear is told.
constexpr double kExtendedTime = 4;
// Of a car's way to its new place.
constexpr float kMoveTime = 0.4f;
// Of the light on a row of the player's that moves.
constexpr float kLightTime = 0.9f;
// Behind points.
constexpr const char* kFlag = "<size=80%><sprite name=FLAG></size>";

} // namespace

// A row must be a direct child of the object that holds the panel.
const RaceRankingPanel& RaceRankingEntryUIListElement::List() const {
    return *Object().Parent()->Get<RaceRankingPanel>();
}

void RaceRankingEntryUIListElement::UpdateElement() {
    const RaceRankingEntry& entry = Data();
    const bool isPlayers = entry.owner == RaceRankingEntry::Owner::Player;
    const bool isRivals = entry.owner == RaceRankingEntry::Owner::Rival;
    const TireLook look = TireLook::Of(entry.Tire);
    place->SetText(entry.Position);
    const bool isTeams = isPlayers || isRivals;
    place->color = isTeams ? teamTextColor : placeColor;
    driver->SetText(entry.DriverName);
    driver->color = isTeams ? teamTextColor : textColor;
    team->Object().SetActive(isTeams);
    // The player's own may have lit up here.
    if (!isPlayers) KillTweens(*team);
    // The rival's colour goes before the objective's, so only the player's own mark tells of a
    // place that is reached.
    team->color = isRivals ? rivalColor : entry.ReachesObjective ? reachedColor : ownColor;
    body->color = entry.ReachesObjective ? objectiveColor : baseColor;

    if (List().ShowsPoints()) {
        // Opponents without points get an empty text, while a player's 0 is written out.
        tire->SetText(entry.RacePoints ? std::to_string(*entry.RacePoints) + kFlag : "");
        tire->color = driver->color;
    } else {
        tire->SetText(entry.IsRetired ? "" : look.letter);
        tire->color = isTeams ? teamTextColor : look.color;
    }
    extended->SetActive(List().IsExtended() && !entry.IsRetired);
    wear->color = look.color;
    wear->fillAmount = entry.FillAmount;
}

// Adds the body's offset within the row, so a car still on its way is measured where it is seen.
float RaceRankingEntryUIListElement::Height() const {
    return Object().LocalPose().position.y + body->Object().Get<Rectangle>()->position.y;
}

void RaceRankingEntryUIListElement::ComeFrom(float height) {
    Rectangle& moved = *body->Object().Get<Rectangle>();
    if (m_move) m_move->Kill();
    // The row itself stays and only its body is shifted. With the row at -90 and the car last seen
    // at -30, the body starts at 60 and glides to 0.
    moved.position.y = height - Object().LocalPose().position.y;
    m_move = MoveTo(moved, {}, kMoveTime).SetEase(Ease::OutCubic);
}

void RaceRankingEntryUIListElement::LightUp() {
    const Color color = Data().ReachesObjective ? reachedColor : ownColor;
    KillTweens(*team);
    // The fade starts from the default colour; earlier tweens are ended first so that two don't
    // drive the same colour.
    team->color = Color();
    ColorTo(*team, color, kLightTime).SetEase(Ease::InQuad);
}

void RaceRankingPanel::OnCreated() {
    BaseList::OnCreated();
    EventService& events = System<EventService>();
    events.AddListener(*this, &RaceRankingPanel::HearStarted);
    events.AddListener(*this, &RaceRankingPanel::HearOrder);
    events.AddListener(*this, &RaceRankingPanel::HearPitLane);
    events.AddListener(*this, &RaceRankingPanel::HearPitLaneExit);
    events.AddListener(*this, &RaceRankingPanel::HearPitStop);
    events.AddListener(*this, &RaceRankingPanel::HearRetired);
    events.AddListener(*this, &RaceRankingPanel::HearTurnOffGridCam);
    events.AddListener(*this, &RaceRankingPanel::HearGarageExit);
    if (Button* button = Object().Get<Button>()) {
        button->AddListener(*this, [this] { ToggleTireAndRacepointsDisplay(); });
    }
}

void RaceRankingPanel::ShowDetails(bool showsPoints, bool isExtended) {
    m_showsPoints = showsPoints;
    m_isExtended = isExtended;
    Show();
    // Show skips rows whose entry is unchanged, so all are redrawn here to take on the new mode.
    for (int row = 0; row < Count(); ++row) UpdateElement(row);
}

void RaceRankingPanel::ShowTires() {
    ShowDetails(false, true);
    // Drops an earlier timer, so the wear stays for the full time after the latest call.
    CancelCalls("Extended");
    CallLater("Extended", kExtendedTime, [this] { ShowDetails(m_showsPoints, false); });
}

void RaceRankingPanel::ShowRacepoints() {
    // Otherwise the timer left by ShowTires would still fire and redraw the list.
    CancelCalls("Extended");
    ShowDetails(true, false);
}

void RaceRankingPanel::ToggleTireAndRacepointsDisplay() {
    FinishLesson(TutorialState::FIRSTRACE_PROMPT_TOPVIEW_RANK);
    // While the wear is told a press leads to points; otherwise it leads to tyres, also when they
    // are already shown without wear.
    m_isExtended ? ShowRacepoints() : ShowTires();
}

void RaceRankingPanel::SetAway(bool value) {
    // While away the list isn't refreshed, so coming back has to catch up at once.
    m_isAway = value;
    if (!value) Show();
}

void RaceRankingPanel::HearGarageExit(const OnPitStopGarageExit& event) {
    if (System<RaceModel>().race.IsPlayers(event.indexCar)) ShowTires();
}

void RaceRankingPanel::Show() {
    const RaceModel& model = System<RaceModel>();
    if (m_isAway || model.phase != RacingState::RACE) return;
    const std::vector<RaceRankingEntry> entries = TellStandings(model, System<RaceTicket>());
    // Heights are kept by car and taken before any row is rewritten, since afterwards a row no
    // longer tells who stood there.
    PerCar<float> heights{};
    for (int row = 0; row < Count(); ++row) heights[(*this)[row].CarIndex] = Row(row).Height();
    for (int row = 0; row < static_cast<int>(entries.size()); ++row) {
        const RaceRankingEntry& entry = entries[static_cast<size_t>(row)];
        // Rows are added while the list is shorter than the standings. Add raises Count, so on the
        // first filling this holds for each entry in turn, and new rows don't glide.
        if (row == Count()) {
            Add(entry);
            continue;
        }
        // Must be asked before Set replaces the row's entry.
        const bool hasMoved = (*this)[row].CarIndex != entry.CarIndex;
        if (!((*this)[row] == entry)) Set(row, entry);
        if (!hasMoved) continue;
        Row(row).ComeFrom(heights[entry.CarIndex]);
        // Comes after Set, because LightUp takes its colour from the row's new entry.
        if (entry.owner == RaceRankingEntry::Owner::Player) Row(row).LightUp();
    }
}

} // namespace torvane
