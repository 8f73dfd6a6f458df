#pragma once
#include "core/content/CarVO.h"
#include "core/content/DriverVO.h"

namespace torvane {

// Cars and drivers as the backend publishes them: the record stands in one member.

struct CarDefinition {
    CarVO _item;
    MEMBERS(_item)
    static constexpr const char* kContentType = "items.car";
};

struct DriverDefinition {
    DriverVO _item;
    MEMBERS(_item)
    static constexpr const char* kContentType = "items.driver";
};

} // namespace torvane
