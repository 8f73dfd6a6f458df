#include "race/sim/Grid.h"

#include "engine/base/Trigonometry.h"

namespace torvane {

namespace {

// The turn about the upright axis.
float Yaw(const Quaternion& rotation) {
    const Vector3 ahead = rotation * Vector3{0, 0, 1};
    return Atan2(ahead.x, ahead.z);
}

} // namespace

void PlaceOnGrid(Race& race) {
    const std::vector<GridPositions>& places = race.track->Data().GridPositions;
    if (places.empty()) return;
    for (int i = 0; i < race.CarCount; ++i) {
        // With more cars than places the count starts over: of 20 places, car 20 gets place 0 like
        // car 0.
        const GridPositions& place = places[i % places.size()];
        race.cars[i].position = place.position;
        race.cars[i].angle = Yaw(place.rotation);
    }
}

void PlaceForQualifying(Race& race) {
    const std::vector<GridPositions>& places = race.track->Data().GridPositions;
    if (places.empty()) return;
    for (int i = 0; i < race.CarCount; ++i) {
        race.cars[i].position = GroundOf(race.track->Line(1).m_samplingPoints[0].position);
        race.cars[i].angle = Yaw(places[0].rotation);
    }
}

} // namespace torvane
