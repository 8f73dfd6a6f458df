/*
 * Registers DailyRaceCat as a component; its one operation stands in the header.
 */
#include "events/screens/daily/DailyRaceCat.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(DailyRaceCat)

} // namespace torvane
