#pragma once
#include "cards/items/Item.h"

namespace torvane {

// Of the first races, before the player has chosen a car of his own.
inline constexpr int kFirstCar = 1014;
inline constexpr int kFirstLivery = 101404;

// The car that the player drives in a category: the one that he chose for it, or the best one below. The first races
// have their own.
std::shared_ptr<Item> GetCarFor(int category);
// What it wears.
int GetUsedLivery(int carId);

// With which the coming race can be driven too: the player's others of the same category, and the current one.
ItemList GetCarsToChoose();
// For both of the player's cars, and from now on in that category.
void TakeCar(const Item& car);

} // namespace torvane
