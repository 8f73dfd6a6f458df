#pragma once
#include "core/content/Currency.h"

#include <vector>

namespace torvane {

enum class PayToPlayStatus { LOCKED = 1, AVAILABLE = 2, NOCAR = 3 };

// A ranked race in one category of cars, as the player may enter it today.
struct GRCategoryInfo {
    int GRCategory = 0;
    PayToPlayStatus Status{};
    Currency EntryFee;
    Currency Reward;
    // Below 0.
    int LoseCups = 0;
    int WinCups = 0;
    // The highest one that is unlocked: only this one gives cups.
    bool givesCups = false;
};

// Without a car of the category he may race there with the best one below.
PayToPlayStatus GetStatus(int category);
// 0 when there is none.
int GetLastGRAvailable();
int GetLastGRUnlocked();

// By category.
std::vector<GRCategoryInfo> GetCategories(bool isEndurance);

// Endurance races come with one of the player's levels, which he has to collect.
bool AreEnduranceRacesUnlocked();

} // namespace torvane
