#pragma once
#include "cards/items/Item.h"
#include "player/social/TradingService.h"

namespace torvane {

// What all popups about trades need.

// The player's card of that car, or the catalogue's. None for a car that doesn't exist.
std::shared_ptr<Item> FindCar(int32_t id);
// Without a yes the open popup gives way to the reason. True for a yes.
bool TellAnswer(TradeAnswer answer);
// The open popup closes, and the blueprint that has come is shown. With the last one the player goes to his car.
void CloseWithBlueprint(int32_t car);

} // namespace torvane
