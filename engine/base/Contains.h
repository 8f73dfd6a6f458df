#pragma once
#include <algorithm>
#include <functional>

namespace torvane {

// Whether one of the list's elements is that value, or has it as that member: Contains(friends, id, &Friend::PlayerID).
template <class List, class Value, class Member = std::identity>
constexpr bool Contains(const List& list, const Value& value, Member member = {}) {
    return std::ranges::find(list, value, member) != std::ranges::end(list);
}

} // namespace torvane
