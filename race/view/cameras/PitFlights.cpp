#include "race/view/cameras/PitFlights.h"

#include "engine/scene/motion/ObjectMotion.h"
#include "race/model/RaceModel.h"

namespace torvane {
namespace {

struct Flight {
    Vector3 from;
    Vector3 to;
    Vector3 At(float way) const { return Lerp(from, to, way); }
};

// As the box gives its places, and beside the car's way in and out, so that it never drives into the lens.
constexpr Flight kBoxFlights[] = {
    {{-3, 1.5f, 9.5f}, {-8, 3, 7.5f}}, {{-7.5f, 3.7f, 3}, {-9.8f, 3.4f, -6}}, {{-7, 3.2f, 7}, {-10.8f, 3.2f, 2.5f}}};
constexpr float kBoxTime = 4.5f;

// As the car has its sides, but to the lane instead of to the right: where the camera is, and the point that it looks
// at.
struct RearFlight {
    Flight place;
    Flight aim;
    float seconds;
};
constexpr RearFlight kWaiting{{{3.6f, 2.4f, -9.5f}, {2.4f, 3.4f, -10}}, {{0, 0.8f, 7}, {0, 0.8f, 9}}, 5};
constexpr RearFlight kLeaving{{{-2, 2.2f, -8}, {-2.2f, 3.6f, -8.5f}}, {{0, 0.8f, 3}, {2.5f, 0, 10}}, 3.5f};

// The box of a car's team. Its places are given from where the car stops: towards the lane, up, and ahead.
class TeamBox {
public:
    explicit TeamBox(int car) {
        const Race& race = System<RaceModel>().race;
        const PitGarage& garage = race.track->Pits().garages[static_cast<size_t>(race.teams[car])];
        m_stop = garage.stopPoint.position;
        m_ahead = {std::sin(garage.stopPoint.angle), std::cos(garage.stopPoint.angle)};
        m_laneSide = Dot(garage.wait.position - m_stop, LeftOf(m_ahead)) > 0 ? -1.0f : 1.0f;
    }
    Vector3 At(Vector3 place) const {
        const Vector2 ground = m_stop - LeftOf(m_ahead) * (m_laneSide * place.x) + m_ahead * place.z;
        return {ground.x, place.y, ground.y};
    }
    // 1 for a lane to the right of the car, -1 for one to its left.
    float LaneSide() const { return m_laneSide; }

private:
    Vector2 m_stop;
    Vector2 m_ahead;
    float m_laneSide;
};

void FlyBehind(VirtualCamera& shot, int car, const RearFlight& flight) {
    shot.follow = shot.lookAt;
    const Vector3 sides{TeamBox(car).LaneSide(), 1, 1};
    const auto fly = [&shot, &flight, sides](float way) {
        shot.followOffset = flight.place.At(way) * sides;
        shot.lookAtOffset = flight.aim.At(way) * sides;
    };
    fly(0);
    Tween(shot, flight.seconds, fly).SetEase(Ease::InOutSine);
}

} // namespace

void FlyThroughBox(VirtualCamera& shot, int car) {
    const TeamBox box(car);
    const Flight flight = World::Current().random.Pick(kBoxFlights);
    shot.follow = nullptr;
    shot.Object().SetWorldPosition(box.At(flight.from));
    MoveTo(shot.Object(), box.At(flight.to), kBoxTime).SetEase(Ease::InOutSine);
}

void FlyBehindWaitingCar(VirtualCamera& shot, int car) { FlyBehind(shot, car, kWaiting); }
void FlyBehindLeavingCar(VirtualCamera& shot, int car) { FlyBehind(shot, car, kLeaving); }

} // namespace torvane
