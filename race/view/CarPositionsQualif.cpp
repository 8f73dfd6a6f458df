#include "race/view/CarPositionsQualif.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Sky.h"
#include "engine/scene/view/ViewSettings.h"
#include "race/model/RaceModel.h"

namespace torvane {

COMPONENT(CarPositionsQualif)

namespace {

// Nothing farther away is seen.
constexpr float kShadows = 50;
// Lumen by day; eyes that are used to the night need less.
constexpr float kLamp = 6000000;
constexpr float kWideView = 38;
constexpr float kUprightView = 62;

} // namespace

void CarPositionsQualif::OnCreated() {
    EventService& events = EventService::Instance();
    events.AddListener(*this, &CarPositionsQualif::HearQualificationFinished);
    events.AddListener(*this, &CarPositionsQualif::HearStartGrid);
}

// Its nose and the camera look out of the box, whichever side of the lane it lies on.
void CarPositionsQualif::PlaceAt(const PitGarage& box) {
    const Vector2 stop = box.stopPoint.position;
    const Vector2 toLane = box.wait.position - stop;
    const Vector3 right{std::cos(box.stopPoint.angle), 0, -std::sin(box.stopPoint.angle)};
    const float side = Dot(right, {toLane.x, 0, toLane.y}) > 0 ? 1.0f : -1.0f;
    Object().SetWorldPosition({stop.x, 0, stop.y});
    Object().SetWorldRotation(Quaternion::LookAlong(right * side));
}

void CarPositionsQualif::HearQualificationFinished(const OnQualificationFinished&) {
    World& world = World::Current();
    const RaceModel& model = world.System<RaceModel>();
    const int car = model.race.playerCars[0];
    if (car < 0) return;
    PlaceAt(model.race.track->Pits().garages[static_cast<size_t>(model.race.teams[car])]);
    playerCar->SetCar(model.race.stats[car]);
    playerCar->SwapLiveryById(model.TeamOf(car).LiveryItemID);

    const Sky* sky = world.Find<Sky>();
    lamp->intensity = kLamp * std::exp2(sky ? sky->exposure : 0);
    world.System<ViewSettings>().shadowDistance = kShadows;
    show->SetActive(true);
}

void CarPositionsQualif::HearStartGrid(const OnStartGrid&) { show->SetActive(false); }

void CarPositionsQualif::OnFrame() {
    if (!show->IsActive()) return;
    const World& world = World::Current();
    cam->horizontal += turn * world.clock.FrameTime();
    cam->fieldOfView = world.screen.IsLandscape() ? kWideView : kUprightView;
}

} // namespace torvane
