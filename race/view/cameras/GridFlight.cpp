#include "race/view/cameras/GridFlight.h"

#include "race/view/cars/CarDisplay.h"

namespace torvane {
namespace {

// Degrees from straight ahead of the car, metres from it and above the ground, and how far beyond it the camera looks.
struct View {
    float angle;
    float distance;
    float height;
    float ahead;
};
constexpr View kFront{12, 5.7f, 1.3f, 0};
constexpr View kBack{174, 8, 3, 12};
// Metres by which it comes nearer beside the car.
constexpr float kNearer = 1;

// Where no other car stands.
float FreeSide(const Pose& pose, int car) {
    const SceneObject* neighbour = System<CarDisplay>().CarObject(car > 0 ? car - 1 : car + 1);
    return neighbour && pose.ToInner(neighbour->WorldPose().position).x > 0 ? -1.0f : 1.0f;
}

} // namespace

void FlyRoundGridCar(VirtualCamera& shot, int car, float way) {
    if (!shot.lookAt) return;
    const Pose& pose = shot.lookAt->WorldPose();
    const float angle = std::lerp(kFront.angle, kBack.angle, way) * kDegrees;
    const float aside = std::sin(angle);
    const float distance = std::lerp(kFront.distance, kBack.distance, way) - kNearer * aside * aside;
    shot.Object().SetWorldPosition(
        pose.ToOuter({FreeSide(pose, car) * distance * aside, std::lerp(kFront.height, kBack.height, way),
                      distance * std::cos(angle)}));
    // The road comes last.
    shot.lookAtOffset.z = std::lerp(kFront.ahead, kBack.ahead, std::pow(way, 8.0f));
}

} // namespace torvane
