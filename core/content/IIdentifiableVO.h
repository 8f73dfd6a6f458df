#pragma once
#include <concepts>
#include <cstdint>

namespace torvane {

// A content record that a DataModel can hold: it knows its own id.
template <class T>
concept IIdentifiableVO = requires(const T& record) {
    { record.GetId() } -> std::convertible_to<int32_t>;
};

} // namespace torvane
