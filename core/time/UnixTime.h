#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/JsonValue.h"

#include <algorithm>

namespace torvane {

// A moment that a stored record has in Unix milliseconds; 0 for none.
struct UnixTime : DateTime {
    UnixTime() = default;
    UnixTime(DateTime moment) : DateTime(moment) {}

    JsonValue WriteJson() const { return std::max(0.0, ToUnixMilliseconds(*this)); }
    void ReadFromJson(const JsonValue& json) {
        *this = json.IsNull() ? DateTime() : FromUnixMilliseconds(json.AsNumber());
    }
};

} // namespace torvane
