#pragma once
#include "engine/scene/System.h"

#include <array>
#include <cstdint>

namespace torvane {

// What the top bar last showed, by EResourcesType. It outlives the home, so that a race's gains are seen after it.
struct ShownResources {
    std::array<int32_t, 5> amounts{};
    // Whose amounts they are; another record begins afresh.
    int recordNumber = -1;
};

} // namespace torvane
