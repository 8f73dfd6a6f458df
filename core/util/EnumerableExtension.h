#pragma once
#include <algorithm>
#include <random>
#include <ranges>
#include <stdexcept>
#include <vector>

namespace torvane {

// Picks at random that leave the game's own chance as it is.

template <std::ranges::input_range Range>
auto Shuffle(const Range& source) {
    std::vector<std::ranges::range_value_t<Range>> shuffled(std::ranges::begin(source), std::ranges::end(source));
    // As for ids, not the processor's own source: programs that run beside each other wait for it.
    static std::random_device device("/dev/urandom");
    std::ranges::shuffle(shuffled, device);
    return shuffled;
}

// So many different ones in random order; all when there are fewer.
template <std::ranges::input_range Range>
auto PickRandom(const Range& source, int count) {
    auto picked = Shuffle(source);
    if (static_cast<size_t>(std::max(count, 0)) < picked.size()) picked.resize(static_cast<size_t>(std::max(count, 0)));
    return picked;
}

// Throws when there is none.
template <std::ranges::input_range Range>
auto PickRandom(const Range& source) {
    auto picked = PickRandom(source, 1);
    if (picked.empty()) throw std::out_of_range("There is nothing to pick from");
    return std::move(picked.front());
}

} // namespace torvane
