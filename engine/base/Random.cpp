/*
 * Advances a 64-bit state and mixes its old value into 32 bits. Place swaps the second state in
 * around Range, so picks leave the main stream where it was.
 */
#include "engine/base/Random.h"

namespace torvane {

void Random::Reseed(int32_t seed) {
    m_state = 0;
    Next();
    m_state += static_cast<uint32_t>(seed);
    Next();
    m_picks = ~m_state;
}

int32_t Random::Range(int32_t from, int32_t to) {
    if (to <= from) return from;
    const auto span = static_cast<uint64_t>(static_cast<int64_t>(to) - from);
    // Scales the draw by its high bits: a span of 10 and a draw of 2^31 give from + 5.
    return static_cast<int32_t>(from + static_cast<int64_t>(span * Next() >> 32));
}

int32_t Random::Place(int32_t from, int32_t to) {
    std::swap(m_state, m_picks);
    const int32_t place = Range(from, to);
    std::swap(m_state, m_picks);
    return place;
}

// A linear step whose high bits are shuffled by an amount that its highest bits choose.
uint32_t Random::Next() {
    const uint64_t old = m_state;
    m_state = old * 6364136223846793005ULL + 1442695040888963407ULL;
    const auto mixed = static_cast<uint32_t>((old >> 18 ^ old) >> 27);
    const auto turn = static_cast<uint32_t>(old >> 59);
    return mixed >> turn | mixed << (-turn & 31);
}

} // namespace torvane
