#pragma once
#include <cmath>
#include <utility>

namespace torvane {

// What a turn keeps when the finger lifts: it eases out, in the same time at any frame rate. `kept` is the share of its
// speed that remains from one sixtieth of a second to the next.
class Momentum {
public:
    // The finger has turned it so far, in so many sixtieths.
    void Follow(float turn, float frames, float kept) { m_rest = turn / frames * kept / (1 - kept); }
    void Stop() { m_rest = 0; }
    // How far it turns by itself now.
    float Next(float frames, float kept) {
        constexpr float kLeast = 0.01f;
        if (std::abs(m_rest) <= kLeast) return 0;
        const float turn = m_rest * (1 - std::pow(kept, frames));
        m_rest -= turn;
        return turn;
    }

private:
    // Degrees that are still to come.
    float m_rest = 0;
};

} // namespace torvane
