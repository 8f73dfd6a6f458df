/*
 * Works out where an arrow leads from a spot, passing over spots without a car. With fewer than
 * six cars the second side is left out.
 */
#include "garage/screens/liveries/GarageWay.h"

namespace torvane {
namespace {

constexpr size_t kLastOfFirstSide = 4;
constexpr size_t kFirstOfSecondSide = 5;
constexpr size_t kSpots = 9;

} // namespace

size_t NextSpot(size_t spot, CamDir direction, size_t cars) {
    // There must be at least one car. With 7 cars last is 6: LEFT from 0 gives 1, and RIGHT from
    // there gives 2, 3, 4, 6, 5 and 0.
    const size_t last = (cars < kSpots ? cars : kSpots) - 1;
    const bool hasSecondSide = last >= kFirstOfSecondSide;
    const bool isRight = direction == CamDir::RIGHT;
    if (spot == 0) return isRight ? (hasSecondSide ? kFirstOfSecondSide : last) : (last > 0 ? 1 : 0);
    if (spot < kLastOfFirstSide) return isRight ? (spot == last ? 0 : spot + 1) : spot - 1;
    if (spot == kLastOfFirstSide) return isRight ? (hasSecondSide ? last : 0) : spot - 1;
    if (isRight) return spot == kFirstOfSecondSide ? 0 : spot - 1;
    return spot == last ? kLastOfFirstSide : spot + 1;
}

} // namespace torvane
