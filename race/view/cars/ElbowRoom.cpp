#include "race/view/cars/ElbowRoom.h"

#include "race/sim/RacingTrackService.h"

namespace torvane {
namespace {

// Metres from the middle of one car to that of the next: side by side, nose to tail, and where one begins to make room.
constexpr float kBeside = 2.8f;
constexpr float kBehind = 6.5f;
constexpr float kNear = 9;
// It stays on the road, and out of the boxes.
constexpr float kMost = 3;
// How many times a second a car has made most of it, and so many seconds before it is needed.
constexpr float kPull = 12;
constexpr float kForesight = 0.17f;
// Below this speed others have to pass it.
constexpr float kFreeSpeed = 10;

float Closeness(float along) {
    const float share = std::clamp((kNear - std::abs(along)) / (kNear - kBehind), 0.0f, 1.0f);
    return share * share * (3 - 2 * share);
}

} // namespace

void ElbowRoom::Update(std::span<const Car> cars, float seconds) {
    // Who makes room for one may come close to another.
    constexpr int kRounds = 3;
    MeasureSpeed(cars, seconds);
    FindPairs(cars);
    PerCar<float> wanted{};
    for (int round = 0; round < kRounds; ++round) {
        for (const Pair& pair : m_pairs) {
            const float missing = pair.room - pair.side * (pair.aside + wanted[pair.other] - wanted[pair.one]);
            const float moves = std::min(Length(m_velocity[pair.one]), kFreeSpeed);
            const float otherMoves = std::min(Length(m_velocity[pair.other]), kFreeSpeed);
            if (missing <= 0 || moves + otherMoves <= 0) continue;
            const float push = pair.side * missing / (moves + otherMoves);
            wanted[pair.one] -= push * moves;
            wanted[pair.other] += push * otherMoves;
        }
    }
    // Springs that don't swing.
    const float rest = std::exp(-kPull * seconds);
    for (size_t car = 0; car < cars.size(); ++car) {
        const float target = std::clamp(wanted[car], -kMost, kMost);
        const float away = m_room[car] - target;
        const float step = (m_roomSpeed[car] + kPull * away) * seconds;
        m_room[car] = target + (away + step) * rest;
        m_roomSpeed[car] = (m_roomSpeed[car] - kPull * step) * rest;
    }
}

void ElbowRoom::MeasureSpeed(std::span<const Car> cars, float seconds) {
    for (size_t car = 0; car < m_last.size(); ++car) m_velocity[car] = (cars[car].place - m_last[car].place) / seconds;
    m_last.assign(cars.begin(), cars.end());
}

void ElbowRoom::FindPairs(std::span<const Car> cars) {
    m_pairs.clear();
    for (size_t one = 0; one < cars.size(); ++one) {
        for (size_t other = 0; other < one; ++other) {
            const Vector2 way = cars[other].place - cars[one].place;
            const Vector2 soon = way + (m_velocity[other] - m_velocity[one]) * kForesight;
            const Vector2 ahead = cars[one].ahead;
            const float closeness = std::max(Closeness(Dot(way, ahead)), Closeness(Dot(soon, ahead)));
            const float aside = -Dot(soon, LeftOf(ahead));
            // Whoever has crossed the other one by more than both can make up for has changed sides.
            float& side = m_sides[one][other];
            if (closeness < 1 || std::abs(aside) > 2 * kMost - kBeside) side = aside < 0 ? -1.0f : 1.0f;
            if (closeness <= 0 || std::abs(aside) > kNear) continue;
            m_pairs.push_back({one, other, side, aside, kBeside * closeness});
        }
    }
}

} // namespace torvane
