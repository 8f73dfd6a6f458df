#pragma once
#include "backend/client/records/DrawBoosterResponse.h"
#include "backend/local/ServerContext.h"

namespace torvane {

// The cards of a booster, for the player's league. Fails for an unknown one.
DrawBoosterResponse DrawBooster(ServerContext& context, int currentSeasonId, std::string bundleName, bool jokerless);
// The blueprints of a booster that holds nothing else; the second list stays empty.
std::vector<std::vector<int>> DrawBlueprint(ServerContext& context, std::string blueprintBundleId);

} // namespace torvane
