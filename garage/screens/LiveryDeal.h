#pragma once
#include "core/content/Currency.h"

#include <cstdint>

namespace torvane {

// The way of a livery from the player's wish to his car, the same wherever he sees it.

// Opens the popup that sells it now; none for one that isn't sold. `withCar`: the car waits to be unlocked, and comes
// in this livery.
void OfferLivery(int32_t liveryId, bool withCar = false);
// He agrees to the price in the open popup. One that has changed meanwhile is shown anew, and nothing is charged.
void AcceptOffer(int32_t liveryId, const Currency& seenPrice, bool withCar = false);
// It is his: the popup goes, and he comes to where he can see it.
void LeaveOffer();

} // namespace torvane
