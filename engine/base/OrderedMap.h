#pragma once
#include "engine/base/Json.h"

#include <utility>
#include <vector>

namespace torvane {

// Like std::map for the few entries of a record, but in the order in which they have come, which JSON keeps too.
template <class Key, class T>
class OrderedMap : public std::vector<std::pair<Key, T>> {
    using List = std::vector<std::pair<Key, T>>;

public:
    using key_type = Key;
    using List::List;

    auto find(const Key& key) { return std::ranges::find(*this, key, &List::value_type::first); }
    auto find(const Key& key) const { return std::ranges::find(*this, key, &List::value_type::first); }
    bool contains(const Key& key) const { return find(key) != this->end(); }
    T& operator[](const Key& key) {
        const auto found = find(key);
        return found == this->end() ? this->emplace_back(key, T()).second : found->second;
    }
};

template <class Key, class T>
inline constexpr bool json::isMap<OrderedMap<Key, T>> = true;

} // namespace torvane
