#pragma once
#include "core/content/Currency.h"

#include <string>

namespace torvane {

// True when the player can pay. Otherwise it records what was too dear for him, "Slot", and opens the popup that helps
// him to the rest; an open popup gives way to it until he has bought that.
bool RequireFunds(const Currency& price, std::string item);
// The same for a race's fee: trade tokens are asked for in other words there.
bool RequireFee(const Currency& fee, std::string race);

} // namespace torvane
