/*
 * Makes labels for the cars of the player and, in a ranked race, of his rival, and decides in each
 * late frame which are seen and where. Events choose the template and whether no car, one or all
 * are labelled. A frame first sorts the labels by how much they matter, then hides or places each
 * one, then lets Stack settle overlaps in that order, and last hides those that are cut off or
 * have given way. CarInfoBoxes asks for the resulting areas to keep its signs clear of them.
 */
#include "race/hud/labels/CarLabels.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "race/model/RaceTicket.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cars/CarDisplay.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

COMPONENT(CarLabels, "Rectangle")

namespace {

// Between two labels above each other.
constexpr float kGap = 8;

// A label without its car would stand on an empty road.
bool IsTakenAway(int car) {
    constexpr float kLeastOpacity = 0.5f;
    const CarDisplay* cars = FindSystem<CarDisplay>();
    const SceneObject* shown = cars ? cars->CarObject(car) : nullptr;
    // With no object to look at, the answer is no, and the label is left to the other checks.
    return shown && shown->Get<ModelView>()->opacity < kLeastOpacity;
}

// Areas that merely touch share no width or height and don't count as overlapping.
bool Overlap(const Rect& first, const Rect& second) {
    const Rect shared = Intersection(first, second);
    return shared.width > 0 && shared.height > 0;
}

} // namespace

void CarLabels::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &CarLabels::HearStartGrid);
    events.AddListener(*this, &CarLabels::HearGridCam);
    events.AddListener(*this, &CarLabels::HearHighlight);
    events.AddListener(*this, &CarLabels::HearLight);
    events.AddListener(*this, &CarLabels::HearStart);
    events.AddListener(*this, &CarLabels::HearTurnOffGridCam);
    events.AddListener(*this, &CarLabels::HearTopView);
    events.AddListener(*this, &CarLabels::HearResults);
}

void CarLabels::MakeFor(const RacePlayer& team, const Template& label) {
    for (size_t car = 0; car < team.Positions.size(); ++car) {
        auto& made = *Copy(label, &Object()).Get<CarSelectionUI>();
        // A team's two labels stand on opposite sides of their cars. The grid is seen from its front, where every other
        // car stands to the left.
        const bool isOnGrid = &label == gridLabel.get();
        // The template is told by its address, so Make has to be given the member itself and not a
        // copy. On the grid cars 1 and 3 get true here, in the race the first car of each team.
        made.Init(team.Positions[car], isOnGrid ? team.Positions[car] % 2 == 1 : car == 0);
        // Stays hidden until a late frame has found its place.
        made.Object().SetActive(false);
        made.Object().SetSiblingIndex(0);
        m_labels.emplace_back(made);
    }
}

void CarLabels::Make(const Template& label) {
    // The old labels go before new ones are made, so that a car has one label at most and Find is
    // unambiguous.
    for (const auto& old : m_labels) Destroy(old->Object());
    m_labels.clear();
    const PlayerModel& player = System<PlayerModel>();
    const bool hasRival = System<RaceTicket>().IsRanked();
    for (const RacePlayer& team : m_model.Participants) {
        if (team.Id == player.Id || (hasRival && team.Id == player.OpponentId)) MakeFor(team, label);
    }
}

void CarLabels::HearStartGrid(const OnStartGrid&) {
    m_isOnGrid = true;
    Make(*gridLabel);
}

void CarLabels::HearGridCam(const OnCarGridCamSelected& event) {
    m_shown = event.index == -1 ? Shown::None : Shown::One;
    m_shownCar = event.index;
}

void CarLabels::HearHighlight(const OnTutoHighlightDriverLabel& event) {
    constexpr OnboardingGuide::Light kFrame{.hasHand = false, .isAlone = false};
    if (const CarSelectionUI* label = Find(event.carIndex)) System<OnboardingGuide>().Lift(label->Object(), kFrame);
}

void CarLabels::HearLight(const OnRacingLightTurningOn& event) {
    // The first light ends the shots of single cars; later lights change nothing.
    if (event.index == 0) m_shown = Shown::All;
}

void CarLabels::HearTurnOffGridCam(const OnTurnOffGridCam&) {
    Make(*raceLabel);
    m_shown = Shown::All;
}

void CarLabels::HearTopView(const OnTopView& event) {
    m_isAbove = event.value;
    for (const auto& label : m_labels) label->SetAbove(event.value);
}

void CarLabels::OnLateFrame() {
    const RacingCamera* camera = FindSystem<RacingCamera>();
    if (!camera) return;
    // Has to come before Stack, which gives room to the labels in list order.
    PutInOrder(camera->TargetIndex());
    const Vector2 size = Object().Get<Rectangle>()->ActualSize();
    for (const auto& label : m_labels) {
        const bool isShown = m_shown == Shown::All || (m_shown == Shown::One && label->Car() == m_shownCar);
        if (!isShown || !label->Marker() || m_model.race.progress[label->Car()].finish || IsTakenAway(label->Car())) {
            label->Object().SetActive(false);
            continue;
        }
        label->ShowRace(m_model);
        label->ColorIndicator(camera->TargetIndex());
        label->UpdatePosition(camera->GetUIPosition(label->Marker()->Object().WorldPose().position), size);
        // The side it has now is passed in as well: once on the right, it needs spare room before
        // it goes back, so it doesn't flip to and fro at the edge.
        if (m_isAbove) label->StandRight(IsCutOff(*label, label->StandsRight()));
    }
    Stack();
    for (const auto& label : m_labels) {
        // Checked after Stack, as a raised label may have come under a panel. Those that Stack
        // told to give way are hidden here too.
        if (label->Object().IsSelfActive() && IsCutOff(*label, label->GivesWay())) label->GiveWay();
        if (label->GivesWay()) label->Object().SetActive(false);
    }
}

CarSelectionUI* CarLabels::Find(int car) const {
    const auto label = std::ranges::find(m_labels, car, [](const auto& other) { return other->Car(); });
    return label == m_labels.end() ? nullptr : label->Get();
}

// Make destroys the labels, so the pointer is to be fetched anew and not kept.
const Rectangle* CarLabels::LabelOf(int car) const {
    const CarSelectionUI* label = Find(car);
    return label && label->IsActive() ? label->Object().Get<Rectangle>() : nullptr;
}

bool CarLabels::Covers(const Rect& area) const {
    return std::ranges::any_of(
        m_labels, [&area](const auto& label) { return label->IsActive() && Overlap(label->Area(), area); });
}

void CarLabels::PutInOrder(int followedCar) {
    const auto orderOf = [&](const Ref<CarSelectionUI>& label) {
        const int car = label->Car();
        const int place = m_model.ShownPosition(car);
        // The circuit's marks have the better place on top, and only that one's name belongs to what is seen.
        if (m_isAbove) return std::tuple(false, false, place);
        // False sorts before true. With car 2 followed and 0 and 1 the player's, 2 comes first,
        // then 0 and 1 by place, then 3.
        return std::tuple(car != followedCar, !m_model.race.IsPlayers(car), place);
    };
    if (std::ranges::is_sorted(m_labels, {}, orderOf)) return;
    std::ranges::sort(m_labels, {}, orderOf);
    // Each one goes to the bottom in turn, which pushes up those before it and leaves the first
    // label on top.
    for (const auto& label : m_labels) label->Object().SetSiblingIndex(0);
}

void CarLabels::Stack() {
    // The foremost label's car decides for all, which is the followed one if it has a label.
    const bool isInPits = !m_labels.empty() && m_model.race.cars[m_labels.front()->Car()].pitstop;
    const bool canRaise = !m_isAbove && !m_isOnGrid && !isInPits;
    m_taken.clear();
    for (const auto& label : m_labels) {
        if (!label->Object().IsSelfActive()) continue;
        Rect area = label->Area();
        const float place = area.y;
        const auto findOther = [&] {
            return std::ranges::find_if(m_taken, [&](const Rect& other) { return Overlap(area, other); });
        };
        auto other = findOther();
        if (!canRaise && other != m_taken.end()) {
            label->GiveWay();
            continue;
        }
        // Over a taken area from 100 to 140, a label at 120 moves up to 148. There it may meet
        // another, so the search is repeated; as it only ever moves up, it comes to an end.
        for (; other != m_taken.end(); other = findOther()) area.y = other->High().y + kGap;
        m_taken.push_back(area);
        // Where raising isn't allowed, the loop above hasn't run and the offset is 0.
        label->Raise(area.y - place, canRaise ? World::Current().clock.FrameTime() : 1);
    }
}

bool CarLabels::IsCutOff(const CarSelectionUI& label, bool hasMadeRoom) const {
    constexpr float kMore = 24;
    const float scale = Canvas::UnitScale();
    // A label 10 units from the left edge fits. Once it has made room, the area is widened by 24
    // to start at -14, so it still counts as cut off until it has moved further in.
    const float more = hasMadeRoom ? kMore : 0;
    const Rect own = label.Area();
    const Rect area = Rect::FromCorners(own.Low() - Vector2{more, more}, own.High() + Vector2{more, more});
    if (area.x < 0 || area.High().x > Object().Get<Rectangle>()->ActualSize().x) return true;
    // Labels are measured in units and panels on the screen, so the area is scaled before the two
    // are compared.
    const Rect onScreen = Rect::FromCorners(area.Low() * scale, area.High() * scale);
    return std::ranges::any_of(panels, [&](const Ref<Rectangle>& panel) {
        return panel->Object().IsActive() && Overlap(onScreen, panel->ScreenRect());
    });
}

} // namespace torvane
