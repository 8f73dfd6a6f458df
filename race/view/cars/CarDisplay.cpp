/*
 * Draws the race's cars from the simulation's updates in three stages. TakeFrame stores where each
 * car is to go next, ApplyPositions moves it a share of the way at each step, and OnFrame draws it
 * between its last two steps. Reset must have made the cars before any of this shows something,
 * and ApplyPositions waits for the first update after it. The headings that are drawn are smoothed
 * apart from the positions and also decide to which side a car is shifted.
 */
#include "race/view/cars/CarDisplay.h"

#include "core/util/PlanShadows.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "garage/cars/CarLiverySwapper.h"
#include "race/model/RaceTicket.h"

namespace torvane {

COMPONENT(CarDisplay)

namespace {

constexpr const char* kCar = "Prefabs/Race/RaceCar";
// Where the first car of the lap for the grid is drawn, and the next ones beside it.
constexpr float kFirstSideOffset = -6;
constexpr float kSideStep = 3.25f;
// Of a car's strongest brakes.
constexpr float kLeastSkid = 0.1f;

RaceModel& TheRace() { return System<RaceModel>(); }

Pose Between(const Pose& from, const Pose& to, float share) {
    return {Lerp(from.position, to.position, share), Slerp(from.rotation, to.rotation, share)};
}

// Its height and its size are the scene's own.
void Place(SceneObject& object, const Pose& place) {
    const Pose& own = object.LocalPose();
    object.SetLocalPose({{place.position.x, own.position.y, place.position.z}, place.rotation, own.scale});
}

// The angle is in radians and the Euler angles are in degrees, so pi becomes 180.
Quaternion Heading(float angle) { return Quaternion::FromEuler({0, angle / kDegrees, 0}); }

bool IsReal(int car) { return TheRace().TeamOf(car).Type == RacePlayer::PlayerType::Real; }

// In a daily race or an event the player has no rival, only others.
CarFX::GradientType OwnerOf(int car) {
    if (!IsReal(car)) return CarFX::GradientType::regular;
    if (TheRace().race.IsPlayers(car)) return CarFX::GradientType::player;
    const bool isRanked = System<RaceTicket>().IsRanked();
    return isRanked ? CarFX::GradientType::opponent : CarFX::GradientType::regular;
}

} // namespace

void CarDisplay::OnCreated() {
    TheRace().OnCarUpdate.Add(*this, [this](const CarUpdate& update) { TakeFrame(update); });
}

void CarDisplay::Reset() {
    for (const Car& car : m_cars) {
        if (car.object) Destroy(*car.object);
    }
    m_cars.clear();
    m_room = {};
    for (int i = 0; i < TheRace().race.CarCount; ++i) MakeCar(i);
    SetPositions();
    // The new cars have no last and next poses yet; moving them before an update arrives would put
    // them at empty ones.
    m_hasFrame = false;
}

void CarDisplay::MakeCar(int index) {
    const Race& race = TheRace().race;
    SceneObject& object = Copy(*System<Resources>().Load<Template>(kCar), &Object());
    object.SetName(Format("{0} - {1}", index, race.stats[index].Name));
    auto& livery = *object.Get<CarLiverySwapper>();
    livery.SetCar(race.stats[index]);
    livery.SwapLiveryById(TheRace().TeamOf(index).LiveryItemID);
    // The sun casts one on the road.
    for (PlanShadows* shadow : object.GetAllBelow<PlanShadows>()) shadow->DeactivateShadow();

    CarFX* effects = object.GetBelow<CarFX>();
    effects->SetFXGradient(OwnerOf(index));
    effects->SetPushToPassFXDuration(race.rules.pushToPass.Duration);
    effects->ShineFromLampsOf(livery);
    Car& made = m_cars.emplace_back();
    made.object = object;
    made.view = object.Get<ModelView>();
    // Read from the fresh model, before ShowDetailsOf can raise it, so that it can be given back
    // later.
    m_detail = made.view->detail;
    made.effects = effects;
    made.skid = object.Get<WheelSkid>();
    for (CarWheel* wheel : object.GetAllBelow<CarWheel>()) made.wheels.emplace_back(wheel);
}

void CarDisplay::ShowDetailsOf(int index) {
    for (int car = 0; car < std::ssize(m_cars); ++car) {
        m_cars[static_cast<size_t>(car)].view->detail = car == index ? 1 : m_detail;
    }
}

void CarDisplay::SetPositions() {
    for (size_t i = 0; i < m_cars.size(); ++i) {
        const RacingCar& car = TheRace().race.cars[i];
        // The simulation's y is the scene's x and its x is the scene's z. With before and now
        // equal, the first picture has nothing to blend.
        m_cars[i].before = m_cars[i].now = {{car.position.y, 0, car.position.x}, Heading(car.angle)};
        m_cars[i].headingBefore = m_cars[i].heading = car.angle;
        m_cars[i].turn = 0;
        Place(*m_cars[i].object, m_cars[i].now);
    }
}

// Cars that are late stay where they are; those that are early go on from there.
void CarDisplay::TakeFrame(const CarUpdate& update) {
    // Must come before the loop, which adds each car's share of the room to its goal.
    if (!m_isQualifying) MakeRoom(update);
    for (size_t i = 0; i < m_cars.size(); ++i) {
        Car& car = m_cars[i];
        car.last = car.now;
        car.next.rotation = Heading(update.Angles[i]);
        // The shift is to the car's right, so it is turned by the heading that is drawn and not by
        // the simulation's angle.
        car.next.position = Vector3{update.Positions[i].y, 0, update.Positions[i].x} +
                            Heading(car.heading) * Vector3{car.sideOffset + m_room.Of(i), 0, 0};
        MoveTires(car, static_cast<int>(i));
    }
    m_frameTime = update.Delta;
    m_elapsed = 0;
    m_hasFrame = true;
}

// The simulation's drivers turn a car by ten degrees within two steps to get out of somebody's way. In the pictures
// that takes a tenth of a second, while a steady turn is followed without delay.
void CarDisplay::Turn(Car& car) {
    constexpr float kKept = 0.85f;
    const float angle = car.now.rotation.ToEuler().y * kDegrees;
    // How far the angle is from where the heading would be by turning on as before. The remainder
    // takes the short way round: from 179 to -179 degrees it is 2 and not -358.
    const float ahead = std::remainder(angle - car.heading - car.turn, 2 * std::numbers::pi_v<float>);
    car.headingBefore = car.heading;
    // A sudden 10 degrees from rest moves the heading by 2.775 and sets turn to 0.225; the next
    // step brings it to about 4.94. In a steady turn, turn grows to the full change per step,
    // ahead goes to 0 and no lag is left. The old turn is needed here, so it is updated last.
    car.heading += car.turn + (1 - kKept * kKept) * ahead;
    car.turn += (1 - kKept) * (1 - kKept) * ahead;
}

void CarDisplay::MakeRoom(const CarUpdate& update) {
    PerCar<ElbowRoom::Car> cars;
    for (size_t i = 0; i < m_cars.size(); ++i) {
        const float heading = m_cars[i].heading;
        // Sine first, because the places are given as the scene's x and z, where heading 0 points
        // along z.
        cars[i] = {{update.Positions[i].y, update.Positions[i].x}, {std::sin(heading), std::cos(heading)}};
    }
    m_room.Update(std::span(cars).first(m_cars.size()), update.Delta);
}

void CarDisplay::MoveTires(const Car& car, int index) const {
    const RacingCar& driven = TheRace().race.cars[index];
    if (!driven.driving || !car.view->IsVisible()) return;
    for (const auto& wheel : car.wheels) {
        wheel->UpdateWheel(Length(driven.velocity));
        wheel->Orientation(driven.steerAngle / kDegrees);
    }
    car.effects->SetSpeed(Length(driven.velocity));
    const float braking = driven.brake / TheRace().race.stats[index].Braking;
    if (braking > kLeastSkid) {
        car.skid->AddSkidMark(braking);
    } else {
        car.skid->Lift();
    }
}

void CarDisplay::ApplyPositions(float delta) {
    if (!m_hasFrame) return;
    m_elapsed += delta;
    // With updates 0.1 seconds apart and steps of 0.02, the shares are 0.2, 0.4 and so on; the
    // clamp holds a car at its goal when the next update is late.
    const float share = std::clamp(m_elapsed / m_frameTime, 0.0f, 1.0f);
    for (Car& car : m_cars) {
        // Keeps the previous step's pose for OnFrame. Turn reads the rotation in now, so it has to
        // come afterwards.
        car.before = std::exchange(car.now, Between(car.last, car.next, share));
        Turn(car);
        Place(*car.object, car.now);
    }
    m_hasStepped = true;
}

// While the race is paused, they come to rest at the last step.
void CarDisplay::OnFrame() {
    const Clock& clock = World::Current().clock;
    // Reads the flag and clears it, so a step is taken up by one picture. Pictures without a new
    // step add their own length: a quarter of a step adds 0.25. Once the share has reached 1 and
    // been drawn, nothing moves until the next step.
    if (std::exchange(m_hasStepped, false)) {
        m_shownShare = clock.ShareOfNextStep();
    } else if (m_shownShare < 1) {
        m_shownShare += clock.FrameTime() / static_cast<float>(Clock::kFixedStep);
    } else {
        return;
    }
    const float share = std::clamp(m_shownShare, 0.0f, 1.0f);
    for (const Car& car : m_cars) {
        // A plain lerp is enough, since heading runs on past a full turn without being wrapped,
        // and its last two values stay close.
        const Quaternion rotation = Heading(std::lerp(car.headingBefore, car.heading, share));
        Place(*car.object, {Lerp(car.before.position, car.now.position, share), rotation});
    }
}

void CarDisplay::ShowQualifying(bool value) {
    m_isQualifying = value;
    int shown = 0;
    for (size_t i = 0; i < m_cars.size(); ++i) {
        const bool isShown = IsReal(static_cast<int>(i));
        m_cars[i].object->SetActive(!value || isShown);
        // The count rises for shown cars only, so the first is drawn at -6 and the second at
        // -2.75, whatever their indexes are. Switching off sets every shift back to 0.
        m_cars[i].sideOffset = value && isShown ? kFirstSideOffset + kSideStep * static_cast<float>(shown++) : 0;
        m_cars[i].effects->EnableQualifTrailEmission(value);
    }
}

SceneObject* CarDisplay::CarObject(int index) const {
    return index >= 0 && index < std::ssize(m_cars) ? m_cars[static_cast<size_t>(index)].object.Get() : nullptr;
}

CarFX* CarDisplay::Effects(int index) const {
    // CarObject checks the range, so a wrong index gives null here too.
    return CarObject(index) ? m_cars[static_cast<size_t>(index)].effects.Get() : nullptr;
}

} // namespace torvane
