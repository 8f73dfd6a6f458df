#include "cards/items/CardServices.h"

#include "cards/items/DatabaseService.h"

namespace torvane {

void RegisterCardServices(ServiceLocator& services) {
    const auto bundles = std::make_shared<BundleService>();
    const auto levels = std::make_shared<ItemLevelingService>();
    services.Register(bundles);
    services.Register(levels);
    services.Register(std::make_shared<DatabaseService>(levels, bundles));
}

} // namespace torvane
