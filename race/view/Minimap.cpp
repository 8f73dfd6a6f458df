/*
 * Draws the circuit and its pit lane as lines and moves four marks along them. In a race, each
 * late frame chooses the cars, then hides or shows, places and labels their marks; colours and
 * stacking are worked out again only when a label has changed. The lines are scaled to a square
 * from 0 to 1 and multiplied by the map's size when a mark is placed. Marks look up their points
 * in the drawn lines, so the circuit has to be drawn first.
 */
#include "race/view/Minimap.h"

#include "core/services/PlayerStatus.h"
#include "engine/base/FindIn.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "race/model/RaceTicket.h"
#include "race/view/cameras/GlobalCamera.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(Minimap)

namespace {

constexpr const char* kClickedKey = "FirstTime_MiniMapClicked";
// Seconds that a mark is there, and gone.
constexpr double kBlink = 0.15;
// Lower than first place, so a mark in the pits is stacked above the others.
constexpr int kPitStop = 0;
// Behind all others, also where marks overlap.
constexpr int kRetired = 100;

using Line = std::vector<Vector2>;

Line PointsOf(const SamplingLine& line) {
    Line points;
    for (const SamplingPoint& point : line.m_samplingPoints) points.push_back(point.position);
    return points;
}

// Moves and scales a line on the ground onto a square from 0 to 1.
class Square {
public:
    // The longer side fills the square and the shorter one is centred. A line of 800 by 600 gets
    // the length 800 and its lowest y moves down by 100, so its y runs from 0.125 to 0.875. The
    // line needs at least one point.
    explicit Square(const Line& line) {
        Vector2 high = m_low = line.front();
        for (const Vector2 point : line) {
            m_low = Min(m_low, point);
            high = Max(high, point);
        }
        const Vector2 size = high - m_low;
        m_length = std::max(size.x, size.y);
        m_low = m_low - (Vector2{m_length, m_length} - size) / 2;
    }
    Line Take(Line line) const {
        for (Vector2& point : line) point = (point - m_low) / m_length;
        return line;
    }

private:
    Vector2 m_low;
    float m_length;
};

} // namespace

void Minimap::OnCreated() { System<EventService>().AddListener(*this, &Minimap::HearTopView); }

void Minimap::OnEnabled() {
    mapCanvas->alpha = 0;
    FadeTo(*mapCanvas, 1, 1);
}

// The flag lies in the corner that the circuit leaves free.
void Minimap::ShowPlace(const CircuitVO& circuit) const {
    constexpr Vector2 kFromEdges{-6, 8};
    const float corner = circuit.Detail.MiniMapFlagPosition == "DownRight" ? 0 : 1;
    Rectangle& place = *Plate().flag->Object().Get<Rectangle>();
    place.anchors = {{1, corner}, {1, corner}};
    place.position = kFromEdges * Vector2{1, 1 - 2 * corner};
    Plate().Show(circuit);
}

void Minimap::DrawCircuit() {
    m_track = m_model.race.track;
    ShowPlace(m_model.Circuit());
    const Line circuit = PointsOf(m_track->Line(1));
    // The pits go through the circuit's square too, otherwise they wouldn't lie beside their
    // stretch of road.
    const Square square(circuit);
    minimapRenderer->points = square.Take(circuit);
    minimapRenderer->points.push_back(minimapRenderer->points.front());
    outline->points = minimapRenderer->points;

    // The pits may lie across the end of their line.
    const Line pits = square.Take(PointsOf(m_track->Line(2)));
    m_pitBegin = m_track->PitEntrancePointIndex();
    m_pitLinePoints = static_cast<int>(pits.size());
    // Steps from the entrance to the exit, past the end of the line if need be. With 1000 points,
    // an entrance at 900 and an exit at 100 it is (100 - 900 + 1000) % 1000 = 200, and the loop
    // takes 201 points, both ends included.
    const int length = (m_track->PitExitPointIndex() - m_pitBegin + m_pitLinePoints) % m_pitLinePoints;
    pitRenderer->points.clear();
    for (int i = 0; i <= length; ++i) {
        pitRenderer->points.push_back(pits[static_cast<size_t>((m_pitBegin + i) % m_pitLinePoints)]);
    }
}

// Beside the player's own: his rival's cars; in a daily race the leader and whoever has the place that wins it.
void Minimap::ChooseCars() {
    const Race& race = m_model.race;
    const RaceTicket& ticket = System<RaceTicket>();
    // Starting afresh each time hides the last two marks whenever the cases below find no car for
    // them.
    m_cars = {race.playerCars[0], race.playerCars[1], kNoCar, kNoCar};
    switch (ticket.mode) {
        case RaceMode::RankedSprint:
        case RaceMode::RankedEndurance: {
            const std::string& rival = System<PlayerModel>().OpponentId;
            const auto* team = FindIn(m_model.Participants, rival, &RacePlayer::Id);
            if (!team) return;
            for (size_t i = 0; i < team->Positions.size(); ++i) m_cars[i + 2] = team->Positions[i];
            return;
        }
        case RaceMode::DailyNormal:
        case RaceMode::DailyFeatured: {
            // Places count from 1, the order's entries from 0. If only the first place wins, both
            // marks follow the leader.
            const int places[] = {1, ticket.WinningPlace()};
            for (size_t i = 0; i < 2; ++i) {
                // Beating the rival takes no place.
                if (places[i] < 1) continue;
                const int car = m_model.shownOrder.Cars()[static_cast<size_t>(places[i] - 1)];
                if (!race.IsPlayers(car)) m_cars[i + 2] = car;
            }
            return;
        }
        case RaceMode::RacingEvent: return;
    }
}

// In a daily race a place that wins it shines, and the other marks aren't a rival's.
void Minimap::ColorMarkers() {
    const RaceTicket& ticket = System<RaceTicket>();
    for (size_t marker = 0; marker < 2; ++marker) {
        // Goes by what the marks say, so a car in the pits asks with 0 and a retired one with 100.
        pastilles[marker]->color = ticket.IsObjective(m_positions[marker]) ? goodDailyBgColor : baseBgColor;
        pastilles[marker + 2]->color = ticket.IsRanked() ? rivalBgColor : otherBgColor;
    }
}

// The best placed mark lies on top.
void Minimap::UpdateSortingOrder() {
    std::array<int, kMarkers> order{0, 1, 2, 3};
    std::ranges::sort(order, std::greater(), [this](int marker) { return m_positions[static_cast<size_t>(marker)]; });
    // Each mark in turn becomes the last child, so the lowest number ends on top. If marks 0 to 3
    // say 3, 2, 1 and R, they are raised in the order 3, 0, 1, 2.
    for (const int marker : order) {
        SceneObject& mark = pastilles[static_cast<size_t>(marker)]->Object();
        mark.SetSiblingIndex(static_cast<int>(mark.Parent()->Children().size()) - 1);
    }
}

void Minimap::OnLateFrame() {
    if (!m_model.race.track) return;
    // Another track object means another circuit. This comes before the look at the race's state,
    // so the map is drawn even while no race is running.
    if (m_track != m_model.race.track) DrawCircuit();
    if (m_model.race.state != RacingState::RACE || !mapCanvas->IsActive()) return;
    ChooseCars();
    const std::array before = m_positions;
    for (int marker = 0; marker < static_cast<int>(kMarkers); ++marker) Follow(marker);
    if (before == m_positions) return;
    ColorMarkers();
    UpdateSortingOrder();
}

void Minimap::Follow(int marker) {
    const int car = m_cars[static_cast<size_t>(marker)];
    // A blink takes 0.3 seconds and its first half is dark: at 10.0 the remainder is 0.1 and the
    // mark is hidden, at 10.1 it is 0.2 and the mark shows.
    const bool isBetweenBlinks =
        m_blinkingCars.contains(car) && std::fmod(World::Current().clock.Time(), 2 * kBlink) < kBlink;
    pastilles[static_cast<size_t>(marker)]->Object().SetActive(car != kNoCar && !isBetweenBlinks);
    if (car == kNoCar) return;
    const Race& race = m_model.race;
    const bool isInPits = race.cars[car].pitstop;
    const CarProgress& progress = race.progress[car];
    // Whoever leaves the pits has the place on the road from the next step on; his mark goes there at once.
    const int place =
        isInPits ? progress.currentIndexOnRacingLine : m_track->GetProgressPointIndex(1, progress.carProgressDistance);
    // A retired car is passed on as one place behind the last. A mark hidden between blinks is
    // updated too, so it comes back where its car is by then.
    UpdateCarPosition(place, marker, race.cars[car].retired ? race.CarCount + 1 : m_model.ShownPosition(car) + 1,
                      isInPits);
}

void Minimap::UpdateCarPosition(int index, int marker, int position, bool pitStop) {
    Image& image = *pastilles[static_cast<size_t>(marker)];
    // From a point of the pit lane's whole line to one of its drawn part. With the entrance at 900
    // of 1000 points, 50 becomes 150. A point outside of the pits comes out beyond the drawn part,
    // and the mark stays where it was.
    if (pitStop) index = (index - m_pitBegin + m_pitLinePoints) % m_pitLinePoints;
    const Line& line = pitStop ? pitRenderer->points : minimapRenderer->points;
    if (index >= 0 && index < std::ssize(line)) {
        image.Object().Get<Rectangle>()->position =
            line[static_cast<size_t>(index)] * minimapRenderer->Object().Get<Rectangle>()->ActualSize();
    }

    const int shown = pitStop ? kPitStop : position > m_model.race.CarCount ? kRetired : position;
    if (std::exchange(m_positions[static_cast<size_t>(marker)], shown) == shown) return;
    // Follow may just have hidden the mark, so the search for its label includes inactive objects.
    image.Object()
        .GetBelow<Label>(SceneObject::Including::Inactive)
        ->SetText(shown == kPitStop   ? "P"
                  : shown == kRetired ? "R"
                                      : std::to_string(shown));
}

void Minimap::SetBlinking(int car, bool value) {
    if (value) {
        m_blinkingCars.insert(car);
    } else {
        m_blinkingCars.erase(car);
    }
}

void Minimap::OnMinimapClicked() {
    if (System<PlayerStatus>().IsMainTutorialDone()) System<Settings>().FirstTime(kClickedKey);
    if (GlobalCamera* camera = FindSystem<GlobalCamera>()) camera->DoubleTapped(!camera->IsOpen());
}

// Another picture lies there then. In the tutorial the map stays, for the way back.
void Minimap::HearTopView(const OnTopView& event) {
    const bool isShown = !event.value || !System<PlayerStatus>().IsMainTutorialDone();
    // While the canvas is switched off, OnLateFrame leaves the marks alone.
    for (SceneObject* part : {&mapCanvas->Object(), &Plate().flag->Object(), &Plate().place->Object()}) {
        part->SetActive(isShown);
    }
    expandMapImage->icon = event.value ? "fullscreen-exit" : "fullscreen";
}

} // namespace torvane
