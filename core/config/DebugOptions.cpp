/*
 * Raises the signal before flipping the switch, so listeners still read the old value.
 */
#include "core/config/DebugOptions.h"

namespace torvane {

void DebugOptions::SwitchSpeedInfoDisplay() {
    m_OnSwitchSpeedInfo();
    m_enableSpeedInfo = !m_enableSpeedInfo;
}

} // namespace torvane
