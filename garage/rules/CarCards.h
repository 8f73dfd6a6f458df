#pragma once
#include "garage/rules/GarageManager.h"
#include "player/money/CarLiveries.h"

namespace torvane {

// One of the garage's cars in one of its liveries.
struct CarCardData {
    // The player's own copy where he has one.
    std::shared_ptr<Item> Car;
    // The livery; 0 for a car without any.
    int32_t IconID = 0;
    CarLiveryUnlockStatus Status = CarLiveryUnlockStatus::OWNED;
    // Any but the car's first one.
    bool IsSpecialLivery = false;
};

// All cars by category. Behind those of one come the liveries that can be had now, or that complete cars have.
std::vector<CarCardData> GetCarCards();
// Each of these in its first livery.
std::vector<CarCardData> GetCarCards(const ItemList& cars);

// What the player sees of a card.
CarUnlockStatus GetDisplayStatus(const CarCardData& card);

} // namespace torvane
