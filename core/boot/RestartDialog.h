#pragma once
#include "engine/scene/Task.h"

#include <string>

namespace torvane {

// Says by the keys of its texts why the game can't go on. The player begins anew or quits.
Task<> OfferRestart(std::string titleKey, std::string messageKey);
// The only way on is to begin anew.
Task<> RequireRestart();

} // namespace torvane
