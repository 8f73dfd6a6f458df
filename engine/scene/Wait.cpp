#include "engine/scene/Wait.h"

#include "engine/scene/World.h"

namespace torvane {
namespace {

// Frames of a tenth of a second add up to a little less than a second.
constexpr double kRounding = 1e-6;

} // namespace

Wait NextFrame() { return {}; }
Wait FixedStep() { return {.moment = Wait::Moment::FixedStep}; }
Wait FrameEnd() { return {.moment = Wait::Moment::FrameEnd}; }

Wait Seconds(double seconds) {
    const Clock& clock = World::Current().clock;
    return {.isOver = [&clock, end = clock.Time() + seconds - kRounding] { return clock.Time() >= end; }};
}

Wait UnscaledSeconds(double seconds) {
    const Clock& clock = World::Current().clock;
    return {
        .isOver = [&clock, end = clock.UnscaledTime() + seconds - kRounding] { return clock.UnscaledTime() >= end; }};
}

Wait Until(std::function<bool()> isOver) { return {.isOver = std::move(isOver), .mayBeOver = true}; }

} // namespace torvane
