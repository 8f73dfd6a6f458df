/*
 * Works out which categories of ranked races the player may enter and lists them with fee, reward
 * and cups. GetStatus holds the rule and the other functions for categories build on it, so a
 * change there can also move the one category that gives cups.
 */
#include "race/entry/rules/RaceCategories.h"

#include "core/kinds/CarCategories.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "player/time/ActivitiesService.h"
#include "race/entry/rules/RankedStart.h"

namespace torvane {

PayToPlayStatus GetStatus(int category) {
    if (category == 0) return PayToPlayStatus::AVAILABLE;
    if (!System<LeagueMilestones>().IsCarCategoryUnlocked(category)) return PayToPlayStatus::LOCKED;
    // The equipped car may be of a lower category, so its own category is compared before the
    // status says that he has one.
    const auto best = System<UserService>().Inventory.GetEquippedCarGTCategory(category);
    return best && best->GTcategory() == category ? PayToPlayStatus::AVAILABLE : PayToPlayStatus::NOCAR;
}

int GetLastGRAvailable() {
    // Searches from the top down and may stop at 0 unchecked, because GetStatus calls that
    // category available without a condition.
    int category = kCarCategories - 1;
    while (category > 0 && GetStatus(category) != PayToPlayStatus::AVAILABLE) --category;
    return category;
}

int GetLastGRUnlocked() {
    // NOCAR counts as unlocked here. If 1 has no car and all above it are locked, this gives 1,
    // while GetLastGRAvailable gives 0.
    int category = kCarCategories - 1;
    while (category > 0 && GetStatus(category) == PayToPlayStatus::LOCKED) --category;
    return category;
}

std::vector<GRCategoryInfo> GetCategories(bool isEndurance) {
    const PayToPlayParameters& race = System<ActivitiesService>().PayToPlayParametersOf(isEndurance);
    const int highest = GetLastGRUnlocked();
    std::vector<GRCategoryInfo> categories;
    for (int category = 0; category < kCarCategories; ++category) {
        const auto place = static_cast<size_t>(category);
        categories.push_back({.GRCategory = category,
                              .Status = GetStatus(category),
                              .EntryFee = Currency::Cash(race.entryFee.at(place)),
                              .Reward = Currency::Cash(race.reward.at(place)),
                              .LoseCups = CupsOfRace(isEndurance, category, false),
                              .WinCups = CupsOfRace(isEndurance, category, true),
                              .givesCups = category == highest});
    }
    return categories;
}

bool AreEnduranceRacesUnlocked() {
    const LevelMilestones& levels = System<LevelMilestones>();
    return levels.IsClaimed(levels.GetEnduranceRacesUnlockPlayerLevelFromMilestone());
}

} // namespace torvane
