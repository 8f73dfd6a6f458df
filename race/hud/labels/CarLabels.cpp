#include "race/hud/labels/CarLabels.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "race/model/SceneTransitionController.h"
#include "race/view/RacingCamera.h"

namespace torvane {

COMPONENT(CarLabels, "Rectangle")

namespace {

// Where it is about to be.
Rect AreaOf(const CarSelectionUI& label) {
    const Rectangle& own = *label.Object().Get<Rectangle>();
    const float scale = Canvas::UnitScale();
    return Rect::FromCorners(own.position * scale, (own.position + own.size) * scale);
}

bool Overlap(const Rect& first, const Rect& second) {
    const Rect shared = Intersection(first, second);
    return shared.width > 0 && shared.height > 0;
}

} // namespace

void CarLabels::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &CarLabels::HearStartGrid);
    events.AddListener(*this, &CarLabels::HearGridCam);
    events.AddListener(*this, &CarLabels::HearLight);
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
        made.Init(team.Positions[car], isOnGrid ? team.Positions[car] % 2 == 1 : car == 0);
        made.Object().SetActive(false);
        m_labels.emplace_back(made);
    }
}

void CarLabels::Make(const Template& label) {
    for (const auto& old : m_labels) Destroy(old->Object());
    m_labels.clear();
    const PlayerModel& player = System<PlayerModel>();
    const bool hasRival = System<SceneTransitionController>().IsRankedRace();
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

void CarLabels::HearLight(const OnRacingLightTurningOn& event) {
    if (event.index == 0) m_shown = Shown::All;
}

void CarLabels::HearTurnOffGridCam(const OnTurnOffGridCam&) {
    m_isOnGrid = false;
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
    const Vector2 size = Object().Get<Rectangle>()->ActualSize();
    for (const auto& label : m_labels) {
        const bool isShown = m_shown == Shown::All || (m_shown == Shown::One && label->Car() == m_shownCar);
        if (!isShown || !label->Marker() || m_model.race.progress[label->Car()].finish) {
            label->Object().SetActive(false);
            continue;
        }
        label->ShowRace(m_model.race);
        label->ColorIndicator(camera->TargetIndex());
        label->UpdatePosition(camera->GetUIPosition(label->Marker()->Object().WorldPose().position), size);
        if (IsCovered(*label)) label->Object().SetActive(false);
    }
}

std::pair<bool, int> CarLabels::OrderOf(int car) const {
    return {!m_model.race.IsPlayers(car), GetPositionByIndex(m_model.race, car)};
}

bool CarLabels::IsCovered(const CarSelectionUI& label) const {
    const Rect area = AreaOf(label);
    const auto isAbove = [&](const Ref<CarSelectionUI>& other) {
        return OrderOf(other->Car()) < OrderOf(label.Car()) && Overlap(area, AreaOf(*other));
    };
    if ((m_isAbove || m_isOnGrid) && std::ranges::any_of(m_labels, isAbove)) return true;
    return std::ranges::any_of(panels, [&](const Ref<Rectangle>& panel) {
        return panel->Object().IsActive() && Overlap(area, panel->ScreenRect());
    });
}

} // namespace torvane
