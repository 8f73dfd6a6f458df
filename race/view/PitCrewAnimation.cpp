/*
 * Moves the player's mechanics between their waiting places and the wheels of his car. His first
 * car in the pit lane brings them to the box, a stop at his own garage sends them to the wheels,
 * the end of the stop sends them back, and his last car out hides them. Both cars share one crew,
 * so a count of those in the pits decides when it appears and goes.
 */
#include "race/view/PitCrewAnimation.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"
#include "race/view/CarDisplay.h"

namespace torvane {

COMPONENT(PitCrewAnimation)

namespace {

constexpr float kWalkTime = 0.5f;
// Metres from a wheel to whoever kneels before it.
constexpr float kReach = 1.15f;
// How far a wheel goes with him, and down from the lifted car.
constexpr float kWheelWay = 0.55f;
constexpr float kWheelDrop = 0.12f;

// Only the way takes time; the turn is made at once.
void WalkTo(SceneObject& mechanic, Vector3 place, Quaternion rotation) {
    MoveTo(mechanic, place, kWalkTime);
    mechanic.SetWorldRotation(rotation);
}

// Into the mechanic's hands, and the new one onto the car. Its side of the car is -1 for the left one.
void ChangeWheel(SceneObject& wheel, float side, float seconds) {
    const Vector3 place = wheel.LocalPose().position;
    const Vector3 away = place + Vector3{side * kWheelWay, -kWheelDrop, 0};
    // Wait, off, wait and on take a fifth each, and the last fifth stays free. With 2.5 seconds
    // the wheel leaves at 0.5, is gone from 1.0 to 1.5 and is back on the car at 2.0.
    const float step = seconds / 5;
    Sequence(wheel)
        .Wait(step)
        .Append(MoveLocalTo(wheel, away, step).SetEase(Ease::InQuad))
        .Call([&wheel] { wheel.SetActive(false); })
        .Wait(step)
        .Call([&wheel] { wheel.SetActive(true); })
        .Append(MoveLocalTo(wheel, place, step).SetEase(Ease::OutQuad));
}

void Tell(Animator& animator, const char* trigger) {
    // Clearing both first leaves just the newest order set.
    animator.ResetTrigger("StartWork");
    animator.ResetTrigger("StopWork");
    animator.SetTrigger(trigger);
}

} // namespace

void PitCrewAnimation::OnCreated() {
    // Taken before anyone walks, as HearPitStopOver sends them back to these poses.
    for (const auto& mechanic : wheelGunner) m_waiting.push_back(mechanic->Object().LocalPose());
    SetShown(false);
    EventService& events = System<EventService>();
    events.AddListener(*this, &PitCrewAnimation::HearPitLaneEnter);
    events.AddListener(*this, &PitCrewAnimation::HearPitStop);
    events.AddListener(*this, &PitCrewAnimation::HearPitStopOver);
    events.AddListener(*this, &PitCrewAnimation::HearPitLaneExit);
}

void PitCrewAnimation::SetShown(bool value) {
    for (const auto& mechanic : wheelGunner) mechanic->Object().SetActive(value);
}

void PitCrewAnimation::StandAtBox(int team) {
    const PitVolume& box = m_race.track->Pits().garages[static_cast<size_t>(team)].stopPoint;
    Object().SetWorldPosition({box.position.x, 0, box.position.y});
    Object().SetWorldRotation(Quaternion::FromEuler({0, box.angle / kDegrees, 0}));
}

void PitCrewAnimation::HearPitLaneEnter(const OnPitLaneEnterTrigger& event) {
    if (!m_race.IsPlayers(event.indexCar)) return;
    // The second car only adds to the count: the crew may be at work on the first and mustn't be
    // moved.
    if (++m_carsInPits > 1) return;
    StandAtBox(m_race.teams[event.indexCar]);
    SetShown(true);
}

void PitCrewAnimation::HearPitLaneExit(const OnPitLaneExitTrigger& event) {
    if (m_race.IsPlayers(event.indexCar) && --m_carsInPits <= 0) SetShown(false);
}

void PitCrewAnimation::HearPitStop(const OnPitstopPointTrigger& event) {
    const bool isOurs = m_race.IsPlayers(event.indexCar) && m_race.teams[event.indexCar] == event.indexGarage;
    SceneObject* car = isOurs ? System<CarDisplay>().CarObject(event.indexCar) : nullptr;
    if (!car) return;
    const std::vector<CarWheel*> wheels = car->GetAllBelow<CarWheel>();
    const Pose& pose = car->WorldPose();
    for (size_t i = 0; i < std::min(wheelGunner.size(), wheels.size()); ++i) {
        const Vector3 wheel = wheels[i]->Object().WorldPose().position;
        // Judged from the wheel's place as the car sees it, so it holds whichever way the car
        // points.
        const float side = pose.ToInner(wheel).x > 0 ? 1.0f : -1.0f;
        const Vector3 aside = pose.rotation * Vector3{side, 0, 0};
        const Vector3 place = wheel + aside * kReach;
        WalkTo(wheelGunner[i]->Object(), {place.x, 0, place.z}, Quaternion::LookAlong(-aside));
        Tell(*wheelGunner[i], "StartWork");
        ChangeWheel(wheels[i]->Object(), side, m_race.orders[event.indexCar].timeBeforeAnim);
    }
}

void PitCrewAnimation::HearPitStopOver(const OnPitstopPointPreviousExit& event) {
    if (!m_race.IsPlayers(event.indexCar)) return;
    for (size_t i = 0; i < wheelGunner.size(); ++i) {
        // The box's pose turns the stored place into one in the world.
        const Pose place = Object().WorldPose() * m_waiting[i];
        WalkTo(wheelGunner[i]->Object(), place.position, place.rotation);
        Tell(*wheelGunner[i], "StopWork");
    }
}

} // namespace torvane
