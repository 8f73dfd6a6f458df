/*
 * Turns the racing camera into a map of the whole circuit seen from above, and back. The
 * practice's begin measures the circuit and draws a simplified road on a layer of its own, which
 * the other steps rely on. A double tap passes through IsAllowed and SetOpen, then adjusts the
 * music and tells the others. While the view is open, each late frame follows the target car or
 * leaves the place to the player's drag, and Place fits the picture between the panels.
 */
#include "race/view/cameras/GlobalCamera.h"

#include "core/audio/MusicManager.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/CameraBrain.h"
#include "engine/scene/view/ModelView.h"
#include "engine/ui/Canvas.h"
#include "race/model/RaceModel.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cameras/TopViewLine.h"

namespace torvane {

COMPONENT(GlobalCamera)

namespace {

constexpr float kHeight = 900;
constexpr float kMusic = 0.4f;
constexpr float kMusicAbove = 0.2f;
// Metres around the road that staff see of the place.
constexpr float kMargin = 120;
// The share of the circuit's size by which the view moves.
constexpr float kRoom = 0.03f;
// Units of a movement in one frame that pushes the drawing away, seconds until it comes back, and how fast it does.
constexpr float kLeastPan = 8;
constexpr float kPanTime = 1.5f;
constexpr float kFollowing = 6;
// Units. A lying screen that is higher keeps the drivers' panels in its corners.
constexpr float kTabletHeight = 1400;
// The same by day and by night.
constexpr float kGroundHeight = -10;
constexpr Color kGround{0.1f, 0.12f, 0.16f, 1};
constexpr Color kPitLane{0.45f, 0.49f, 0.57f, 1};
constexpr Color kRoad{0.2f, 0.23f, 0.3f, 1};
constexpr Color kRoadEdge{0.72f, 0.77f, 0.85f, 1};
// The picture's top is towards +z, so a Vector2 of x and z on the ground matches right and up on
// the screen.
const Quaternion kDown = Quaternion::LookAlong({0, -1, 0}, {0, 0, 1});

// In the tutorial's first race it is one of the lessons.
constexpr auto kTopViewLesson = TutorialState::FIRSTRACE_PROMPT_TOPVIEW;
constexpr auto kLastWithoutTopView = TutorialState::FIRSTRACE_WAIT_EXIT_TOPVIEW;

// A square with sides of twice the reach; its two triangles share the diagonal from corner 0 to
// corner 2.
Mesh MakeGround(Vector2 middle, float reach) {
    Mesh mesh;
    for (const auto& [x, z] : {std::pair(-reach, -reach), {-reach, reach}, {reach, reach}, {reach, -reach}}) {
        mesh.positions.push_back({middle.x + x, kGroundHeight, middle.y + z});
    }
    mesh.normals.assign(4, {0, 1, 0});
    mesh.indices = {0, 1, 2, 0, 2, 3};
    return mesh;
}

} // namespace

void GlobalCamera::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &GlobalCamera::HearPracticeBegin);
    events.AddListener(*this, &GlobalCamera::HearStartGrid);
    events.AddListener(*this, &GlobalCamera::HearTurnOffGridCam);
    events.AddListener(*this, &GlobalCamera::HearLastMeters);
    SceneTouches& touches = System<SceneTouches>();
    // The hold is noted even while the view is closed; Pan itself ignores movements then.
    touches.dragBegan.Add(*this, [this](const SceneTouch&) { m_isHeld = true; });
    touches.dragged.Add(*this, [this](const SceneTouch& touch) { Pan(touch.movement); });
    touches.dragEnded.Add(*this, [this](const SceneTouch&) { m_isHeld = false; });
}

// The practice has chosen the circuit's track by then.
void GlobalCamera::HearPracticeBegin(const OnFreePracticeStateBegin&) {
    const RacingTrackService& track = *System<RaceModel>().race.track;
    // Starting from a point of the track keeps the origin out of the bounds when the circuit lies
    // away from it.
    Vector2 low = track.Line(1).m_samplingPoints[0].position;
    Vector2 high = low;
    for (const int line : {1, 2}) {
        for (const SamplingPoint& point : track.Line(line).m_samplingPoints) {
            low = Min(low, point.position);
            high = Max(high, point.position);
        }
    }
    // Middle and size must be known before DrawRoad, which takes the ground's place and the lines'
    // widths from them.
    m_middle = (low + high) / 2;
    m_size = high - low;
    overhead->Object().SetWorldPosition({m_middle.x, kHeight, m_middle.y});
    overhead->Object().SetWorldRotation(kDown);
    // This is half the picture's height: a circuit of 1000 by 600 m gives 500 + 120 = 620.
    overhead->orthographicSize = std::max(m_size.x, m_size.y) / 2 + kMargin;
    DrawRoad();
}

// Once more as a clean line, wider than it is.
void GlobalCamera::DrawRoad() {
    const RacingTrackService& track = *System<RaceModel>().race.track;
    // A redraw replaces the old parts instead of adding to them.
    for (const auto& part : std::exchange(m_road, {})) Destroy(*part);
    const auto add = [this](const char* name, Mesh line, Color color) {
        const auto material = std::make_shared<Material>(Shader::Unlit, name);
        material->SetDoubleSided(true);
        material->SetColor("_Color", color);
        SceneObject& road = Object().GetScene().Create(name, &Object());
        road.SetLayer(kLayer);
        road.Add<ModelView>().SetModel(Model::FromMesh(std::move(line), material));
        m_road.emplace_back(road);
    };
    constexpr int kSteps = RacingTrackService::m_samplingAmount;
    // Widths are given in screen units and turned into metres here, so the road looks equally wide
    // on any screen. Place compares this scale with its own to see when a redraw is due.
    const float unit = m_roadUnit = MetresPerUnit(Panels());
    // The parts rise from -10 to -8, so that each lies above the one before. The edge's 15 units
    // show 2 on either side of the road's 11.
    add("TopViewGround", MakeGround(m_middle, kHeight * 10), kGround);
    add("TopViewPitLane", MakeTopViewPitLane(track, 6 * unit, -9.5f), kPitLane);
    add("TopViewRoadEdge", MakeTopViewLine(track.Line(1), 0, kSteps, 15 * unit, -9), kRoadEdge);
    add("TopViewRoad", MakeTopViewLine(track.Line(1), 0, kSteps, 11 * unit, -8), kRoad);
}

// Empty references don't block the view. In the tutorial it is open to its own lesson and to
// whatever follows kLastWithoutTopView. DoubleTapped asks this for closing as well as for opening.
bool GlobalCamera::IsAllowed() const {
    const auto isThere = [](const Ref<SceneObject>& object) { return object && object->IsActive(); };
    if (std::ranges::any_of(NoTopViewWhenActiveObjects, isThere)) return false;
    const TutorialState lesson = System<PlayerStatus>().tutorialState;
    return m_allowedToDoubleTap && (lesson > kLastWithoutTopView || lesson == kTopViewLesson) &&
           System<RaceModel>().race.state == RacingState::RACE;
}

// A tap on the minimap opens the view and one elsewhere closes it. A tap that asks for the present
// state ends at once, so the count, the music and the event follow real changes only.
void GlobalCamera::DoubleTapped(bool fromMinimap) {
    if (fromMinimap == m_isOpen || !IsAllowed()) return;
    SetOpen(fromMinimap);
    if (m_isOpen) ++System<RaceModel>().statistics.topViewTimesUsed;
    System<MusicManager>().SetVolume(m_isOpen ? kMusicAbove : kMusic);
    EventService::Raise(OnTopView{m_isOpen});
}

// Swaps the racing camera for the separate overhead one; m_isOpen stays as it is.
void GlobalCamera::DisplayGlobal(bool value) {
    overhead->Object().SetActive(value);
    racingCamera->SetEnabled(!value);
}

// Call it only for a real change: opening twice would save the map's own mask as the racing one,
// and closing would then restore the wrong layers.
void GlobalCamera::SetOpen(bool value) {
    m_isOpen = value;
    // The brain rests while the view is open, since Place sets the camera's position itself.
    racingCamera->Object().Get<CameraBrain>()->SetEnabled(!value);
    racingCamera->orthographic = value;
    if (!value) {
        racingCamera->cullingMask = m_racingCameraCullingMask;
        return;
    }
    m_racingCameraCullingMask = std::exchange(racingCamera->cullingMask, 1u << kLayer);
    racingCamera->Object().SetWorldRotation(kDown);
    m_panningLeft = 0;
    if (const SceneObject* car = System<RacingCamera>().Target()) {
        m_place = {car->WorldPose().position.x, car->WorldPose().position.z};
    }
    Place();
}

// One quick movement starts the panning; slower ones then count too while its time lasts. The
// orthographic size is half the picture's height, so twice that over the height in units gives
// metres per unit. Subtracting makes the ground follow the finger.
void GlobalCamera::Pan(Vector2 movement) {
    if (!m_isOpen) return;
    if (Length(movement) > kLeastPan) m_panningLeft = kPanTime;
    if (m_panningLeft <= 0) return;
    const float height = World::Current().screen.Size().y / Canvas::UnitScale();
    m_place = m_place - movement * (2 * racingCamera->orthographicSize / height);
}

void GlobalCamera::OnLateFrame() {
    if (!m_isOpen) return;
    const World& world = World::Current();
    // The time runs only once the finger is lifted, so a still hold keeps the place.
    if (!m_isHeld) m_panningLeft -= world.clock.FrameTime();
    const SceneObject* car = System<RacingCamera>().Target();
    if (car && m_panningLeft <= 0) {
        const Vector3 target = car->WorldPose().position;
        // The cap at 1 keeps a long frame from carrying the view past the car.
        m_place = Lerp(m_place, {target.x, target.z}, std::min(world.clock.FrameTime() * kFollowing, 1.0f));
    }
    Place();
}

// The larger ratio makes both directions fit: 1000 by 600 m on 500 by 600 free units need 2 and 1,
// so 2 metres a unit. The panels must leave room both ways, as the free size divides.
float GlobalCamera::MetresPerUnit(const Edges& panels) const {
    const Vector2 free = World::Current().screen.Size() / Canvas::UnitScale() - panels.Total();
    return std::max(m_size.x / free.x, m_size.y / free.y);
}

// Fewer metres a unit mean a larger picture, so an upright screen takes whichever set of panels
// shows the circuit larger.
const Edges& GlobalCamera::Panels() const {
    const Screen& screen = World::Current().screen;
    if (!screen.IsLandscape()) {
        const bool isLargerBeside = MetresPerUnit(portraitPanelsBesidePicture) < MetresPerUnit(portraitPanels);
        return isLargerBeside ? portraitPanelsBesidePicture : portraitPanels;
    }
    return screen.Size().y / Canvas::UnitScale() <= kTabletHeight ? landscapePanels : landscapeTabletPanels;
}

// All of the circuit lies between the panels.
void GlobalCamera::Place() {
    const Edges& panels = Panels();
    const Vector2 screen = World::Current().screen.Size() / Canvas::UnitScale();
    const float metres = MetresPerUnit(panels);
    racingCamera->orthographicSize = metres * screen.y / 2;
    // The screen has another shape now.
    if (metres != m_roadUnit) DrawRoad();

    // A circuit 1000 m wide lets the view move 15 m to either side of its middle, whether by car
    // or by drag.
    const Vector2 room = m_size * (kRoom / 2);
    m_place = {std::clamp(m_place.x, m_middle.x - room.x, m_middle.x + room.x),
               std::clamp(m_place.y, m_middle.y - room.y, m_middle.y + room.y)};
    // With 200 units of panel at the left and 100 at the right, the free middle lies 50 units
    // right of the screen's. The camera moves as far to the left, which puts m_place there.
    const Vector2 freeMiddle{(panels.left - panels.right) / 2, (panels.bottom - panels.top) / 2};
    const Vector2 place = m_place - freeMiddle * metres;
    racingCamera->Object().SetWorldPosition({place.x, kHeight, place.y});
}

// The last of the player's cars is seen from beside the road when it finishes.
void GlobalCamera::HearLastMeters(const OnLastMetersReached& event) {
    const Race& race = System<RaceModel>().race;
    // Empty places and retired cars don't hold it up, and the event's own car counts whatever its
    // lastMeters says.
    const bool isLast = std::ranges::all_of(race.playerCars, [&](int car) {
        return car < 0 || car == event.indexCar || race.cars[car].retired || race.progress[car].lastMeters;
    });
    if (isLast) DoubleTapped(false);
}

} // namespace torvane
