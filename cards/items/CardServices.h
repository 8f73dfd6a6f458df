#pragma once
#include "core/services/ServiceLocator.h"

namespace torvane {

// The catalogue, the arithmetic of levels and the bundles, empty until the player's start loads them.
void RegisterCardServices(ServiceLocator& services);

} // namespace torvane
