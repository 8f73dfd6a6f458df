#include "core/util/FrameCap.h"

#include "engine/platform/Settings.h"
#include "engine/scene/World.h"

namespace torvane {

void FrameCap::Apply(int usual) const {
    const bool spares = m_sparesInRace || System<Settings>().GetInt("BatteryEco") == 1;
    World::Current().clock.SetFrameCap(spares ? 30 : usual);
}

void FrameCap::SpareInRace(bool spares) {
    m_sparesInRace = spares;
    Apply();
}

} // namespace torvane
