#pragma once
#include "race/sim/DriverState.h"

#include <optional>

namespace torvane {

// The pace that the player wants of a driver. A boost and the pit lane have their own; afterwards his comes back.
class DriverPace {
public:
    // Seconds from one order to the next.
    static constexpr float ORDER_INTERVAL = 0.5f;

    // Dropped while the pace isn't his to choose. `lasts`: it is what he goes back to after a stop.
    void Choose(DriverState mode, bool lasts = true);
    // Once a frame: what the car does, and the seconds since the last call. Returns the order that is due now.
    std::optional<DriverState> Update(bool isInPits, bool isBoosting, float delta);

    DriverState Shown() const { return m_forced.value_or(m_chosen); }
    DriverState Chosen() const { return m_lasting; }
    bool IsLocked() const { return m_forced.has_value(); }

private:
    void EndForcedPace(bool wasInPits);

    DriverState m_chosen = DriverState::NEUTRAL;
    DriverState m_lasting = DriverState::NEUTRAL;
    std::optional<DriverState> m_forced;
    std::optional<DriverState> m_order;
    bool m_isInPits = false;
    float m_untilOrder = ORDER_INTERVAL;
};

} // namespace torvane
