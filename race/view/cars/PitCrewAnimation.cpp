/*
 * Shows the mechanics at the box and lets them change wheels, driven by four events. When the
 * first of the player's cars enters the pit lane, the crew is put at the box and shown; the stop
 * sends each mechanic to a wheel and starts the change, its end sends them back, and the last car
 * to leave hides them. Mechanics, their waiting places, the new wheels and the car's wheels belong
 * together by index, so all must keep the same order.
 */
#include "race/view/cars/PitCrewAnimation.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"
#include "race/view/cars/CarEffects.h"

namespace torvane {

COMPONENT(PitCrewAnimation)

namespace {

constexpr float kWalkTime = 0.5f;
// Metres from a wheel to whoever kneels before it.
constexpr float kReach = 1.15f;
// How far a wheel comes off, and from a mechanic to one that stands beside him.
constexpr float kWheelWay = 0.6f;
constexpr float kWheelAside = 0.95f;

// Only the place glides, over half a second; the mechanic turns at once.
void WalkTo(SceneObject& mechanic, Vector3 place, Quaternion rotation) {
    MoveTo(mechanic, place, kWalkTime);
    mechanic.SetWorldRotation(rotation);
}

// One wheel of a car's model, around its hub.
std::shared_ptr<const Model> WheelOf(const Model& car) {
    Model wheel = car;
    const int hub = wheel.FindNode("Wheel_FL");
    // Keeps just the meshes right below the hub. The nodes stay, as the meshes refer to them by
    // index.
    std::erase_if(wheel.meshes,
                  [&](const Mesh& mesh) { return wheel.nodes[static_cast<size_t>(mesh.node)].parent != hub; });
    // Without the hub's own pose the wheel no longer sits at its corner of the car, and can be put
    // anywhere.
    if (hub >= 0) wheel.nodes[static_cast<size_t>(hub)].pose = {};
    wheel.Measure();
    return std::make_shared<const Model>(std::move(wheel));
}

// Places and directions of the world, for a lifted car.
struct Hub {
    Vector3 place;
    // Away from the car, and from its other axle.
    Vector3 aside;
    Vector3 ahead;
};

// The old wheel comes off and is put down beside the mechanic, the new one comes from his other side. Once it is on,
// they change places, and the car has its own again. The best crews need less time than they have to walk.
void ChangeWheel(SceneObject& old, SceneObject& fresh, const Hub& hub, float seconds) {
    // A quarter of the stop, at most 0.5 s, goes to walking, and at least 0.1 s is left for the
    // work. A stop of 2.5 s gives 0.5 and 2 s: the old wheel comes off from 0.7 to 0.98 s and lies
    // down at 1.38 s, the new one sets out at 1.2 s and is on at 1.84 s, and they change places at
    // 1.86 s.
    const float start = std::clamp(seconds / 4, 0.0f, kWalkTime);
    const float work = std::max(seconds - start, 0.1f);
    const Vector3 off = hub.place + hub.aside * kWheelWay;
    // The hub is that of the lifted car, so the lift is taken off again for wheels that stand on
    // the ground.
    const Vector3 ground = off - Vector3{0, CarEffects::kLift, 0};
    const Vector3 oldPlace = ground - hub.ahead * kWheelAside;
    MoveTo(fresh, ground + hub.ahead * kWheelAside, start);
    Sequence(fresh)
        .Wait(start + 0.35f * work)
        .Append(MoveTo(fresh, off, 0.2f * work).SetEase(Ease::InOutQuad))
        .Append(MoveTo(fresh, hub.place, 0.12f * work).SetEase(Ease::InQuad));
    // The shares of the old wheel add up to 0.68, those of the new one to 0.67, so the exchange
    // comes just after the new one is on. Whoever changes one share has to keep that order.
    Sequence(old)
        .Wait(start + 0.1f * work)
        .Append(MoveTo(old, off, 0.14f * work).SetEase(Ease::OutQuad))
        .Append(MoveTo(old, oldPlace, 0.2f * work).SetEase(Ease::InOutQuad))
        .Wait(0.24f * work)
        .Call([&old, &fresh, home = old.LocalPose().position, oldPlace] {
            old.SetLocalPosition(home);
            fresh.SetWorldPosition(oldPlace);
        });
}

void Tell(Animator& animator, const char* trigger) {
    // Clears both, so that a trigger left from before can't start the other movement later.
    animator.ResetTrigger("StartWork");
    animator.ResetTrigger("StopWork");
    animator.SetTrigger(trigger);
}

} // namespace

void PitCrewAnimation::OnCreated() {
    for (const auto& mechanic : wheelGunner) {
        // Noted before anybody walks, and relative to this object, so that the places hold at
        // whichever box it stands.
        m_waiting.push_back(mechanic->Object().LocalPose());
        m_newWheels.emplace_back(Object().GetScene().Create("NewWheel", &Object()).Add<ModelView>());
    }
    SetShown(false);
    EventService& events = System<EventService>();
    events.AddListener(*this, &PitCrewAnimation::HearPitLaneEnter);
    events.AddListener(*this, &PitCrewAnimation::HearPitStop);
    events.AddListener(*this, &PitCrewAnimation::HearPitStopOver);
    events.AddListener(*this, &PitCrewAnimation::HearPitLaneExit);
}

void PitCrewAnimation::SetShown(bool value) {
    for (const auto& mechanic : wheelGunner) mechanic->Object().SetActive(value);
    for (const auto& wheel : m_newWheels) wheel->Object().SetActive(value);
}

void PitCrewAnimation::StandAtBox(int team) {
    const PitVolume& box = m_race.track->Pits().garages[static_cast<size_t>(team)].stopPoint;
    Object().SetWorldPosition({box.position.x, 0, box.position.y});
    // The box has its place on the ground and its angle in radians, while the rotation takes
    // degrees.
    Object().SetWorldRotation(Quaternion::FromEuler({0, box.angle / kDegrees, 0}));
}

Vector3 PitCrewAnimation::WaitingWheel(size_t mechanic, float height) const {
    const Vector3 place = m_waiting[mechanic].position;
    // Puts the wheel farther from the box's middle than its mechanic: 1.5 becomes 2.45, and -1.5
    // becomes -2.45.
    return {place.x, height, place.z + std::copysign(kWheelAside, place.z)};
}

// The model's wheel looks to the left.
void PitCrewAnimation::LayOutWheels(const SceneObject& car) {
    const auto model = car.Get<ModelView>()->GetModel();
    // Remembers the model, so that another call for the same one leaves the wheels where they are.
    if (!model || std::exchange(m_carModel, model) == model) return;
    const auto wheel = WheelOf(*model);
    const Vector3 scale = car.LocalPose().scale;
    for (size_t i = 0; i < m_newWheels.size(); ++i) {
        const float turn = m_waiting[i].position.x > 0 ? 180.0f : 0.0f;
        m_newWheels[i]->SetModel(wheel);
        m_newWheels[i]->Object().SetLocalPose(
            {WaitingWheel(i, wheel->Bounds().extent.y * scale.y), Quaternion::FromEuler({0, turn, 0}), scale});
    }
}

void PitCrewAnimation::HearPitLaneEnter(const OnPitLaneEnterTrigger& event) {
    if (!m_race.IsPlayers(event.indexCar)) return;
    // A second car finds the crew in place, perhaps at work, so it is only counted.
    if (++m_carsInPits > 1) return;
    StandAtBox(m_race.teams[event.indexCar]);
    if (const SceneObject* car = System<CarDisplay>().CarObject(event.indexCar)) LayOutWheels(*car);
    SetShown(true);
}

void PitCrewAnimation::HearPitLaneExit(const OnPitLaneExitTrigger& event) {
    // With two cars in the pits the first to leave brings the count to 1, and the crew stays for
    // the other. Cars of others never reach the count.
    if (m_race.IsPlayers(event.indexCar) && --m_carsInPits <= 0) SetShown(false);
}

void PitCrewAnimation::HearPitStop(const OnPitstopPointTrigger& event) {
    const bool isOurs = m_race.IsPlayers(event.indexCar) && m_race.teams[event.indexCar] == event.indexGarage;
    SceneObject* car = isOurs ? System<CarDisplay>().CarObject(event.indexCar) : nullptr;
    if (!car) return;
    // The crew was set up for the first car that came in; this one may have another model.
    LayOutWheels(*car);
    const std::vector<CarWheel*> wheels = car->GetAllBelow<CarWheel>();
    const Pose& pose = car->WorldPose();
    for (size_t i = 0; i < std::min(wheelGunner.size(), wheels.size()); ++i) {
        SceneObject& wheel = wheels[i]->Object();
        const Vector3 place = wheel.WorldPose().position;
        // Seen from the car, the signs of x and z tell the wheel's side and axle, which gives the
        // directions for all four corners.
        const Vector3 inner = pose.ToInner(place);
        const Hub hub{place + Vector3{0, CarEffects::kLift, 0},
                      pose.rotation * Vector3{std::copysign(1.0f, inner.x), 0, 0},
                      pose.rotation * Vector3{0, 0, std::copysign(1.0f, inner.z)}};
        const Vector3 reach = place + hub.aside * kReach;
        // On the ground beside the wheel, facing the car.
        WalkTo(wheelGunner[i]->Object(), {reach.x, 0, reach.z}, Quaternion::LookAlong(-hub.aside));
        Tell(*wheelGunner[i], "StartWork");
        ChangeWheel(wheel, m_newWheels[i]->Object(), hub, m_race.orders[event.indexCar].timeBeforeAnim);
    }
}

void PitCrewAnimation::HearPitStopOver(const OnPitstopPointPreviousExit& event) {
    if (!m_race.IsPlayers(event.indexCar)) return;
    for (size_t i = 0; i < wheelGunner.size(); ++i) {
        SceneObject& wheel = m_newWheels[i]->Object();
        // After the exchange these objects lie where the old wheels were put down; they go back to
        // the waiting places at the height they have.
        MoveLocalTo(wheel, WaitingWheel(i, wheel.LocalPose().position.y), kWalkTime);
        // The waiting place is relative to the box, but walking takes places of the world.
        const Pose place = Object().WorldPose() * m_waiting[i];
        WalkTo(wheelGunner[i]->Object(), place.position, place.rotation);
        Tell(*wheelGunner[i], "StopWork");
    }
}

} // namespace torvane
