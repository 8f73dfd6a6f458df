#pragma once
#include "core/content/Currency.h"
#include "engine/ui/Label.h"

#include <cstdint>

namespace torvane {

// The way of a livery from the player's wish to his car, the same wherever he sees it.

// Opens what sells it now, or the race pass that brings it; nothing for one that can't be had. `withCar`: the car waits
// to be unlocked, and comes in this livery.
void OfferLivery(int32_t liveryId, bool withCar = false);
// What he gets for the price, in words: a look for now, or for a car that isn't his yet.
void SetPromise(Label& label, int32_t liveryId, bool withCar = false);
// He agrees to the price in the open popup. One that has changed meanwhile is shown anew, and nothing is charged.
void AcceptOffer(int32_t liveryId, const Currency& seenPrice, bool withCar = false);
// It is his: the popup goes, and he comes from the shop to the car that wears it, at home or in the workshop.
void LeaveOffer(int32_t liveryId);

} // namespace torvane
