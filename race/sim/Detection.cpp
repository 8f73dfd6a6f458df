#include "race/sim/Driving.h"

namespace torvane {
namespace {

constexpr Vector2 kCarHalfSize = {1.5f, 3.5f};
// No area and no car beyond it can touch.
constexpr float kFurthest = 25;
// More than rounding takes off a distance.
constexpr float kHair = 0.01f;

// An area that a driver watches, as seen from his car: x grows to the left, y ahead.
struct Area {
    int CarDriving::* found;
    Vector2 offset;
    Vector2 halfSize;
};

// The one ahead grows with the speed, and is short in the pits.
std::array<Area, 6> AreasOf(const RacingCar& car, float topSpeed) {
    const float pace = topSpeed == 0 ? 0 : std::clamp(Length(car.velocity) / topSpeed, 0.0f, 1.0f);
    const float halfLength = (3.5f + 4.5f * pace) * (car.pitstop ? 0.5f : 1);
    return {{{&CarDriving::carTrigger, {0, 0}, kCarHalfSize},
             {&CarDriving::frontTrigger, {0, halfLength + 4}, {kCarHalfSize.x, halfLength}},
             {&CarDriving::leftTrigger, {3.5f, 0}, kCarHalfSize},
             {&CarDriving::rightTrigger, {-3.5f, 0}, kCarHalfSize},
             {&CarDriving::rearLeftTrigger, {3.5f, -7}, kCarHalfSize},
             {&CarDriving::rearRightTrigger, {-3.5f, -7}, kCarHalfSize}}};
}

CollisionBox BoxOf(const RacingCar& car) { return {car.position, car.Ahead(), kCarHalfSize}; }

constexpr Vector2 LeftSideOf(const CollisionBox& car) { return {car.ahead.y, -car.ahead.x}; }

CollisionBox BoxOf(const Area& area, const CollisionBox& car) {
    return {car.center + LeftSideOf(car) * area.offset.x + car.ahead * area.offset.y, car.ahead, area.halfSize};
}

// Another car as a driver sees it: where its middle is, and how far it reaches from there.
struct SeenCar {
    SeenCar(const CollisionBox& driver, const CollisionBox& car) {
        const Vector2 way = car.center - driver.center;
        const float cosine = std::abs(Dot(driver.ahead, car.ahead));
        const float sine = std::abs(Cross(driver.ahead, car.ahead));
        place = {Dot(way, LeftSideOf(driver)), Dot(way, driver.ahead)};
        reach = {sine * car.halfSize.y + cosine * car.halfSize.x + kHair,
                 cosine * car.halfSize.y + sine * car.halfSize.x + kHair};
    }

    // Spares most areas the comparison of boxes.
    bool MayTouch(const Area& area) const {
        return std::abs(place.x - area.offset.x) <= area.halfSize.x + reach.x &&
               std::abs(place.y - area.offset.y) <= area.halfSize.y + reach.y;
    }

    Vector2 place;
    Vector2 reach;
};

} // namespace

std::array<WatchedArea, 6> GetWatchedAreas(const Race& race, int car) {
    std::array<WatchedArea, 6> watched;
    const CollisionBox own = BoxOf(race.cars[car]);
    const std::array<Area, 6> areas = AreasOf(race.cars[car], race.stats[car].TopSpeed);
    for (size_t i = 0; i < areas.size(); ++i) watched[i] = {BoxOf(areas[i], own), race.driving[car].*areas[i].found};
    return watched;
}

void ComputeCollisions(Race& race) {
    if (race.CarCount < 2 || race.rules.switches.NoDetection) return;
    PerCar<CollisionBox> cars;
    for (int i = 0; i < race.CarCount; ++i) cars[i] = BoxOf(race.cars[i]);
    for (int i = 0; i < race.CarCount; ++i) {
        if (race.cars[i].retired) continue;
        CarDriving& driving = race.driving[i];
        const std::array<Area, 6> areas = AreasOf(race.cars[i], race.stats[i].TopSpeed);
        for (const Area& area : areas) driving.*area.found = -1;

        // Of several cars in an area the last one in the race counts.
        for (int place = race.CarCount - 1; place >= 0; --place) {
            const int other = race.ranking.aiPosition[place];
            if (other == i || race.cars[other].retired) continue;
            const Vector2 way = cars[other].center - cars[i].center;
            if (Dot(way, way) > kFurthest * kFurthest) continue;
            const SeenCar seen(cars[i], cars[other]);
            for (const Area& area : areas) {
                if (driving.*area.found != -1 || !seen.MayTouch(area)) continue;
                if (BoxOf(area, cars[i]).Collides(cars[other])) driving.*area.found = other;
            }
        }
    }
}

} // namespace torvane
