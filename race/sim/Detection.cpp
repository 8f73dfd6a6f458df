#include "engine/base/Trigonometry.h"
#include "race/sim/CollisionBox.h"
#include "race/sim/Driving.h"

namespace torvane {
namespace {

constexpr Vector2 CAR_HALF_SIZE = {1.5f, 3.5f};
// No area and no car beyond it can touch.
constexpr float FURTHEST = 25;

// An area that a driver watches, as seen from his car: x grows to the left, y ahead.
struct Area {
    int CarDriving::* found;
    Vector2 offset;
    Vector2 halfSize;
};

// The area ahead grows with the speed, and is short in the pits.
Area FrontOf(const RacingCar& car, float topSpeed) {
    const float pace = topSpeed == 0 ? 0 : std::clamp(Length(car.velocity) / topSpeed, 0.0f, 1.0f);
    const float halfLength = (3.5f + 4.5f * pace) * (car.pitstop ? 0.5f : 1);
    return {&CarDriving::frontTrigger, {0, halfLength + 4}, {CAR_HALF_SIZE.x, halfLength}};
}

} // namespace

void ComputeCollisions(Race& race) {
    if (race.CarCount < 2 || race.rules.switches.NoDetection) return;
    PerCar<CollisionBox> cars;
    for (int i = 0; i < race.CarCount; ++i) {
        const auto [sine, cosine] = SinCos(race.cars[i].angle);
        cars[i] = {race.cars[i].position, {cosine, sine}, CAR_HALF_SIZE};
    }
    for (int i = 0; i < race.CarCount; ++i) {
        if (race.cars[i].retired) continue;
        CarDriving& driving = race.driving[i];
        const std::array<Area, 6> areas{{{&CarDriving::carTrigger, {0, 0}, CAR_HALF_SIZE},
                                         FrontOf(race.cars[i], race.stats[i].TopSpeed),
                                         {&CarDriving::leftTrigger, {3.5f, 0}, CAR_HALF_SIZE},
                                         {&CarDriving::rightTrigger, {-3.5f, 0}, CAR_HALF_SIZE},
                                         {&CarDriving::rearLeftTrigger, {3.5f, -7}, CAR_HALF_SIZE},
                                         {&CarDriving::rearRightTrigger, {-3.5f, -7}, CAR_HALF_SIZE}}};
        for (const Area& area : areas) driving.*area.found = -1;

        const Vector2 ahead = cars[i].ahead;
        const Vector2 left = {ahead.y, -ahead.x};
        // Of several cars in an area the last one in the race counts.
        for (int place = race.CarCount - 1; place >= 0; --place) {
            const int other = race.ranking.aiPosition[place];
            if (other == i || race.cars[other].retired) continue;
            const Vector2 way = cars[other].center - cars[i].center;
            if (Dot(way, way) > FURTHEST * FURTHEST) continue;
            for (const Area& area : areas) {
                if (driving.*area.found != -1) continue;
                const Vector2 center = cars[i].center + left * area.offset.x + ahead * area.offset.y;
                if (CollisionBox{center, ahead, area.halfSize}.Collides(cars[other])) driving.*area.found = other;
            }
        }
    }
}

} // namespace torvane
