#include "race/hud/slots/DriverPace.h"

#include <utility>

namespace torvane {

void DriverPace::Choose(DriverState mode, bool lasts) {
    if (IsLocked()) return;
    m_chosen = mode;
    m_order = mode;
    if (lasts) m_lasting = mode;
}

std::optional<DriverState> DriverPace::Update(bool isInPits, bool isBoosting, float delta) {
    const bool wasInPits = std::exchange(m_isInPits, isInPits);
    if (isInPits) {
        // The simulation slows him down itself; what still waits would speed him up again.
        m_forced = DriverState::MINUSTWO;
        m_order.reset();
    } else if (isBoosting) {
        if (m_forced != DriverState::TWO) m_order = m_forced = DriverState::TWO;
    } else if (m_forced) {
        EndForcedPace(wasInPits);
    }

    m_untilOrder -= delta;
    // He leaves the pits at his own pace from the first metre on.
    if (m_untilOrder > 0 && !(wasInPits && !isInPits)) return std::nullopt;
    m_untilOrder = ORDER_INTERVAL;
    return std::exchange(m_order, std::nullopt);
}

void DriverPace::EndForcedPace(bool wasInPits) {
    m_forced.reset();
    if (wasInPits) m_chosen = m_lasting;
    m_order = m_lasting = m_chosen;
}

} // namespace torvane
