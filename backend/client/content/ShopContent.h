#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// A value of the shop, as JSON text.
struct ShopContent {
    std::string Name;
    std::string data;
    MEMBERS(Name, data)

    static constexpr const char* kContentType = "metadata.shop";
};

} // namespace torvane
