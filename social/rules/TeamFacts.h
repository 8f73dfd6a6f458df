#pragma once
#include "backend/client/records/PublicData.h"
#include "player/record/UserService.h"

namespace torvane {

// What a team has done and what it owns. It is counted alike for the player and for all others.
struct TeamFacts {
    int32_t races = 0;
    int32_t wins = 0;
    // Cars aren't among them.
    int32_t cardsOwned = 0;
    int32_t cardsEquipped = 0;
    int32_t carsOwned = 0;
    int32_t kilometres = 0;

    static TeamFacts Of(const UserService& player);
    static TeamFacts Of(const PublicData& team);

    bool operator==(const TeamFacts&) const = default;
};

// The performance index of a team's car.
struct TeamIndex {
    int32_t index = 0;
    // The most that it can be; 0 for who has no car in use.
    int32_t ceiling = 0;

    static TeamIndex OfPlayer();
    // On the player's scale, unless he has none.
    static TeamIndex Beside(const TeamIndex& player, const PublicData& team);

    bool operator==(const TeamIndex&) const = default;
};

// The car with which he has raced most often and that he still has; of equal ones the first. Before his first race
// the one that he drives.
std::shared_ptr<Item> FavouriteCar(const UserService& player);

} // namespace torvane
