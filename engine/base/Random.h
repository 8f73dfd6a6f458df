#pragma once
#include <cstdint>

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

private:
    uint32_t Next();

    uint64_t m_state = 0;
};

} // namespace torvane
