/*
 * Turns the race's camera into a map view over a picture of the circuit. When practice begins, the
 * track is measured and photographed, and the picture and simplified roads are laid out on a layer
 * of their own; this has to come before the view is opened, as its limits are found there. Opening
 * takes the camera from its brain and shows that layer alone. Late frames then follow the car or
 * leave the view where it was dragged, and Place keeps it within the picture.
 */
#include "race/view/GlobalCamera.h"

#include "core/audio/MusicManager.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/CameraBrain.h"
#include "engine/scene/view/ModelView.h"
#include "engine/scene/view/Photographer.h"
#include "engine/ui/Canvas.h"
#include "race/model/RaceModel.h"
#include "race/view/RacingCamera.h"
#include "race/view/TopViewLine.h"

namespace torvane {

COMPONENT(GlobalCamera)

namespace {

constexpr float kHeight = 900;
constexpr float kMusic = 0.4f;
constexpr float kMusicAbove = 0.2f;
// Metres around the road that the picture shows, and pixels of its sides.
constexpr float kMargin = 120;
constexpr int kPictureSize = 2048;
// Units of a movement in one frame that pushes the picture away, seconds until it comes back, and how fast it does.
constexpr float kLeastPan = 8;
constexpr float kPanTime = 1.5f;
constexpr float kFollowing = 6;
// A calm map: the circuit stands back behind the marks.
constexpr Color kTint{0.32f, 0.39f, 0.5f, 1};
constexpr Color kPitLane{0.45f, 0.49f, 0.57f, 1};
constexpr Color kRoad{0.2f, 0.23f, 0.3f, 1};
constexpr Color kRoadEdge{0.72f, 0.77f, 0.85f, 1};
// Looking straight down leaves the turn about the vertical open, so the scene's z is given as up.
// The picture's corners and the dragging depend on this.
const Quaternion kDown = Quaternion::LookAlong({0, -1, 0}, {0, 0, 1});

// In the tutorial's first race it is one of the lessons.
constexpr auto kTopViewLesson = TutorialState::FIRSTRACE_PROMPT_TOPVIEW;
// IsAllowed compares with this state by order, so the sequence of the TutorialState values
// matters.
constexpr auto kLastWithoutTopView = TutorialState::FIRSTRACE_WAIT_EXIT_TOPVIEW;

std::shared_ptr<const Model> MakeQuad(std::shared_ptr<const Picture> picture, float reach) {
    Mesh mesh;
    // Reaches equally far to each side of its middle, like the square view of the overhead camera.
    // The uvs below have v 0 at the far z edge, the top of the view, so the picture lies as it was
    // taken.
    mesh.positions = {{-reach, 0, -reach}, {-reach, 0, reach}, {reach, 0, reach}, {reach, 0, -reach}};
    mesh.normals.assign(4, {0, 1, 0});
    mesh.uvs = {{0, 1}, {0, 0}, {1, 0}, {1, 1}};
    mesh.indices = {0, 1, 2, 0, 2, 3};
    const auto material = std::make_shared<Material>(Shader::Unlit, "Circuit");
    material->SetPicture("_MainTex", std::move(picture));
    material->SetColor("_Color", kTint);
    return Model::FromMesh(std::move(mesh), material);
}

} // namespace

void GlobalCamera::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &GlobalCamera::HearPracticeBegin);
    events.AddListener(*this, &GlobalCamera::HearStartGrid);
    events.AddListener(*this, &GlobalCamera::HearTurnOffGridCam);
    events.AddListener(*this, &GlobalCamera::HearLastMeters);
    SceneTouches& touches = System<SceneTouches>();
    // Noted even while the view is closed; Pan and OnLateFrame check that for themselves.
    touches.dragBegan.Add(*this, [this](const SceneTouch&) { m_isHeld = true; });
    touches.dragged.Add(*this, [this](const SceneTouch& touch) { Pan(touch.movement); });
    touches.dragEnded.Add(*this, [this](const SceneTouch&) { m_isHeld = false; });
}

// Before the cars are there.
void GlobalCamera::HearPracticeBegin(const OnFreePracticeStateBegin&) {
    // Starts the bounds at a real point, not at zero, so that a track far from the origin isn't
    // stretched towards it. The line needs at least one point.
    Vector2 low = System<RaceModel>().race.track->Line(1).m_samplingPoints[0].position;
    Vector2 high = low;
    for (const SamplingPoint& point : System<RaceModel>().race.track->Line(1).m_samplingPoints) {
        low = {std::min(low.x, point.position.x), std::min(low.y, point.position.y)};
        high = {std::max(high.x, point.position.x), std::max(high.y, point.position.y)};
    }
    m_middle = (low + high) / 2;
    // Half the longer side, as the picture is square: a track of 1000 by 600 gives 500 + 120 =
    // 620.
    m_reach = std::max(high.x - low.x, high.y - low.y) / 2 + kMargin;

    overhead->Object().SetWorldPosition({m_middle.x, kHeight, m_middle.y});
    overhead->Object().SetWorldRotation(kDown);
    overhead->orthographicSize = m_reach;
    // Taken before the quad and the roads are made, so they can't show up in it.
    auto picture = System<Photographer>().Take(*overhead, kPictureSize, kPictureSize);
    SceneObject& quad = Object().GetScene().Create("TopViewQuad", &Object());
    quad.SetLayer(kLayer);
    // Lies below the roads that DrawRoad adds, so they cover it.
    quad.SetWorldPosition({m_middle.x, -10, m_middle.y});
    quad.Add<ModelView>().SetModel(MakeQuad(std::move(picture), m_reach));
    DrawRoad();
}

// Once more as a clean line, wider than it is.
void GlobalCamera::DrawRoad() {
    const RacingTrackService& track = *System<RaceModel>().race.track;
    const auto add = [this](const char* name, Mesh line, Color color) {
        const auto material = std::make_shared<Material>(Shader::Unlit, name);
        material->SetDoubleSided(true);
        material->SetColor("_Color", color);
        SceneObject& road = Object().GetScene().Create(name, &Object());
        road.SetLayer(kLayer);
        road.Add<ModelView>().SetModel(Model::FromMesh(std::move(line), material));
    };
    constexpr int kSteps = RacingTrackService::m_samplingAmount;
    // The last numbers are heights, rising from -9.5 to -8 above the picture at -10. The edge is
    // wider than the road and lies under it, so it only shows as a rim on both sides.
    add("TopViewPitLane", MakeTopViewPitLane(track, 5, -9.5f), kPitLane);
    add("TopViewRoadEdge", MakeTopViewLine(track.Line(1), 0, kSteps, 11.5f, -9), kRoadEdge);
    add("TopViewRoad", MakeTopViewLine(track.Line(1), 0, kSteps, 9, -8), kRoad);
}

bool GlobalCamera::IsAllowed() const {
    // An empty reference counts as not there and must be tested before the object is asked.
    const auto isThere = [](const Ref<SceneObject>& object) { return object && object->IsActive(); };
    if (std::ranges::any_of(NoTopViewWhenActiveObjects, isThere)) return false;
    const TutorialState lesson = System<PlayerStatus>().tutorialState;
    // Allowed in the lesson about it and in each state after kLastWithoutTopView, but only in the
    // race itself and once the grid's camera is off.
    return m_allowedToDoubleTap && (lesson > kLastWithoutTopView || lesson == kTopViewLesson) &&
           System<RaceModel>().race.state == RacingState::RACE;
}

void GlobalCamera::DoubleTapped(bool fromMinimap) {
    // The minimap can only open the view and a tap elsewhere can only close it; asking for the
    // state it is already in does nothing.
    if (fromMinimap == m_isOpen || !IsAllowed()) return;
    SetOpen(fromMinimap);
    if (m_isOpen) ++System<RaceModel>().statistics.topViewTimesUsed;
    System<MusicManager>().SetVolume(m_isOpen ? kMusicAbove : kMusic);
    System<EventService>().TriggerEvent(OnTopView{m_isOpen});
}

void GlobalCamera::DisplayGlobal(bool value) {
    overhead->Object().SetActive(value);
    racingCamera->SetEnabled(!value);
}

void GlobalCamera::SetOpen(bool value) {
    m_isOpen = value;
    // While the view is open, Place alone positions the camera, so the brain has to rest.
    racingCamera->Object().Get<CameraBrain>()->SetEnabled(!value);
    racingCamera->orthographic = value;
    if (!value) {
        // DoubleTapped closes only an open view, so a mask has always been saved by then.
        racingCamera->cullingMask = m_racingCameraCullingMask;
        return;
    }
    // Keeps the old mask and leaves a single bit, that of the map's layer.
    m_racingCameraCullingMask = std::exchange(racingCamera->cullingMask, 1u << kLayer);
    racingCamera->Object().SetWorldRotation(kDown);
    m_panningLeft = 0;
    // Starts right at the car instead of gliding there. With no target the last place is kept.
    if (const SceneObject* car = System<RacingCamera>().Target()) {
        m_place = {car->WorldPose().position.x, car->WorldPose().position.z};
    }
    Place();
}

void GlobalCamera::Pan(Vector2 movement) {
    if (!m_isOpen) return;
    // Only a quick movement takes the view off the car; after that smaller ones count as well
    // while time is left.
    if (Length(movement) > kLeastPan) m_panningLeft = kPanTime;
    if (m_panningLeft <= 0) return;
    const float height = World::Current().screen.Size().y / Canvas::UnitScale();
    // The view's height is twice orthographicSize in metres. With 250 and a screen of 1000 units,
    // one unit is half a metre, so a drag of 10 moves the view by 5. It is subtracted so that the
    // picture goes with the finger.
    m_place = m_place - movement * (2 * racingCamera->orthographicSize / height);
}

void GlobalCamera::OnLateFrame() {
    if (!m_isOpen) return;
    const World& world = World::Current();
    // A finger that rests on the screen holds the time still.
    if (!m_isHeld) m_panningLeft -= world.clock.FrameTime();
    const SceneObject* car = System<RacingCamera>().Target();
    if (car && m_panningLeft <= 0) {
        const Vector3 target = car->WorldPose().position;
        // Covers a tenth of the distance in a frame of a sixtieth of a second. The limit of 1
        // keeps a long frame from overshooting: 0.2 seconds would give 1.2.
        m_place = Lerp(m_place, {target.x, target.z}, std::min(world.clock.FrameTime() * kFollowing, 1.0f));
    }
    Place();
}

// The picture's edges stay outside of the view.
void GlobalCamera::Place() {
    const float size = World::Current().screen.IsLandscape() ? landscapeSize : portraitSize;
    // Never larger than the picture, so room can't become negative.
    racingCamera->orthographicSize = std::min(size, m_reach);
    const float room = m_reach - racingCamera->orthographicSize;
    // A wide screen can show more than the picture's width; 0 then holds the view in the middle
    // and keeps the bounds of clamp in order. With a reach of 620, a size of 250 and an aspect of
    // 2, the view may move 120 sideways and 370 up or down.
    const float sideRoom = std::max(m_reach - racingCamera->orthographicSize * racingCamera->Aspect(), 0.0f);
    m_place = {std::clamp(m_place.x, m_middle.x - sideRoom, m_middle.x + sideRoom),
               std::clamp(m_place.y, m_middle.y - room, m_middle.y + room)};
    racingCamera->Object().SetWorldPosition({m_place.x, kHeight, m_place.y});
}

// The last of the player's cars is seen from beside the road when it finishes.
void GlobalCamera::HearLastMeters(const OnLastMetersReached& event) {
    const Race& race = System<RaceModel>().race;
    const bool isLast = std::ranges::all_of(race.playerCars, [&](int car) {
        // Empty places are tested first because the index is used after that. The car of this
        // event counts whatever its own flag says, and retired cars aren't waited for.
        return car < 0 || car == event.indexCar || race.cars[car].retired || race.progress[car].lastMeters;
    });
    // Does nothing if the view is closed already.
    if (isLast) DoubleTapped(false);
}

} // namespace torvane
