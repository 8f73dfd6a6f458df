#pragma once
#include <algorithm>
#include <functional>

namespace torvane {

// The list's first element that is that value, or has it as that member: FindIn(friends, id, &Friend::PlayerID). None
// when there is none.
template <class List, class Value, class Member = std::identity>
constexpr auto* FindIn(List& list, const Value& value, Member member = {}) {
    const auto found = std::ranges::find(list, value, member);
    return found == std::ranges::end(list) ? nullptr : &*found;
}

// The first one for which the condition holds.
template <class List, class Condition>
constexpr auto* FindWhere(List& list, Condition condition) {
    const auto found = std::ranges::find_if(list, condition);
    return found == std::ranges::end(list) ? nullptr : &*found;
}

} // namespace torvane
