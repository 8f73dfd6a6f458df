/*
 * Registers the bundles, the levels and the catalogue with the current world; the catalogue's
 * service fills the other two.
 */
#include "cards/items/CardServices.h"

#include "cards/items/DatabaseService.h"
#include "engine/scene/World.h"

namespace torvane {

void ProvideCardServices() {
    World& world = World::Current();
    world.Provide(std::make_shared<BundleService>());
    world.Provide(std::make_shared<ItemLevelingService>());
    world.Provide(std::make_shared<DatabaseService>());
}

} // namespace torvane
