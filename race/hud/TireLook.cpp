/*
 * Pairs a compound's short name from the racing content with the colour configured for it.
 */
#include "race/hud/TireLook.h"

#include "core/config/Configuration.h"
#include "core/content/RacingContent.h"

namespace torvane {

TireLook TireLook::Of(TireType type) {
    const auto& colors = Configuration::Instance().tireColors;
    // Type 1 takes colour 0. Type 0 wraps round to a huge index and so gets the default colour.
    const size_t index = static_cast<size_t>(type) - 1;
    return {World::Current().System<RacingContent>().tires.Get(static_cast<int32_t>(type)).ShortName,
            index < colors.size() ? colors[index] : Color()};
}

} // namespace torvane
