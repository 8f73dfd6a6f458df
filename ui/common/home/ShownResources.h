#pragma once
#include "engine/base/Vector3.h"
#include "engine/scene/System.h"

#include <array>
#include <cstdint>
#include <optional>

namespace torvane {

// What the top bar last showed, by EResourcesType. It outlives the home, so that a race's gains are seen after it.
struct ShownResources {
    std::array<int32_t, 5> amounts{};
    // Whose amounts they are; another record begins afresh.
    int recordNumber = -1;
    // Where the player has collected the money that flies next, in the world; none for the usual place.
    std::optional<Vector3> nextGainFrom;
};

} // namespace torvane
