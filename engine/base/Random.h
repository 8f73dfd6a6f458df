#pragma once
#include <algorithm>
#include <cstdint>
#include <functional>
#include <limits>
#include <ranges>
#include <stdexcept>
#include <vector>

namespace torvane {

// One stream of chance. The same seed gives the same sequence on every machine.
class Random {
public:
    explicit Random(int32_t seed = 0) { Reseed(seed); }

    void Reseed(int32_t seed);

    // Uniform in [from, to].
    float Range(float from, float to) { return from + (to - from) * Value(); }
    // Uniform in [from, to); `from` when the range is empty.
    int32_t Range(int32_t from, int32_t to);
    // Uniform in [0, 1].
    float Value() { return static_cast<float>(Next() >> 8) / 16777215.0f; }

    // Any one of a list; throws when it is empty. Picks and shuffles have a stream of their own: whatever is picked for
    // the eye, the numbers of a race stay the same.
    template <class List>
    auto& Pick(const List& list) {
        if (std::ranges::empty(list)) throw std::out_of_range("There is nothing to pick from");
        return list[static_cast<size_t>(Place(0, static_cast<int32_t>(std::ranges::size(list))))];
    }
    // One of a list, twice as likely with twice the weight, and none when nothing has any. What is in a list of
    // pointers comes as it is, anything else by its address.
    //
    //     const Quest* quest = random.PickByWeight(quests, &Quest::Weight);
    template <class List, class WeightOf>
    auto PickByWeight(const List& list, WeightOf weightOf);
    // All of a list in any order, or so many of them.
    template <class List>
    [[nodiscard]] auto Shuffle(const List& list, int32_t count = std::numeric_limits<int32_t>::max());

private:
    // Uniform in [from, to), of the stream for picks and shuffles.
    int32_t Place(int32_t from, int32_t to);
    uint32_t Next();

    uint64_t m_state = 0;
    uint64_t m_picks = 0;
};

template <class List, class WeightOf>
auto Random::PickByWeight(const List& list, WeightOf weightOf) {
    using Element = std::ranges::range_value_t<List>;
    using Weight = std::decay_t<std::invoke_result_t<WeightOf, const Element&>>;
    Weight sum{};
    for (const Element& element : list) sum += std::max(std::invoke(weightOf, element), Weight{});
    Weight drawn = Range(Weight{}, sum);
    const Element* picked = nullptr;
    for (const Element& element : list) {
        const Weight weight = std::invoke(weightOf, element);
        if (weight <= 0) continue;
        picked = &element;
        if ((drawn -= weight) < 0) break;
    }
    if constexpr (std::is_pointer_v<Element>) {
        return picked ? *picked : nullptr;
    } else {
        return picked;
    }
}

template <class List>
auto Random::Shuffle(const List& list, int32_t count) {
    std::vector<std::ranges::range_value_t<List>> shuffled(std::ranges::begin(list), std::ranges::end(list));
    const auto size = static_cast<int32_t>(shuffled.size());
    count = std::clamp(count, 0, size);
    for (int32_t i = 0; i < count; ++i) std::swap(shuffled[i], shuffled[Place(i, size)]);
    shuffled.resize(static_cast<size_t>(count));
    return shuffled;
}

} // namespace torvane
