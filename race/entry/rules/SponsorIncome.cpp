/*
 * Computes the upper bound of sponsor cash from the equipped sponsor cards, the staff that raises
 * their income and the points table of the race's kind. Income per point and income for objectives
 * are raised and rounded separately, then added.
 */
#include "race/entry/rules/SponsorIncome.h"

#include "engine/base/LetterCase.h"
#include "player/time/ActivitiesService.h"

#include <numeric>

namespace torvane {
namespace {

// Each value is rounded down before it is added: 2.7 and 2.7 make 4, not 5. statName must be in
// upper case, as only the card's name is converted.
float SumOf(const ItemList& cards, std::string_view statName) {
    float sum = 0;
    for (const auto& card : cards) {
        for (const CharacterStats& stat : card->ItemStats) {
            if (ToUpperCase(stat.name) == statName) sum += std::floor(stat.value);
        }
    }
    return sum;
}

// The slot of the sponsors' department that takes staff; what works in the next department raises its own income.
constexpr int32_t kStaffSlot = 4;

ItemList Marketers(const PlayerInventory& inventory) {
    ItemList all;
    for (const Subcategory kind : {Subcategory::BUSINESS_DEVELOPER, Subcategory::PUBLIC_RELATION}) {
        for (const auto& card : inventory.GetEquipedItemsByType(InventoryItem::MARKETING, kind)) {
            if (card->Slot == kStaffSlot) all.push_back(card);
        }
    }
    return all;
}

} // namespace

int GetMaxSponsorCash(bool isEndurance) {
    const PlayerInventory& inventory = System<UserService>().Inventory;
    const ActivitiesService& tables = System<ActivitiesService>();
    const ItemList sponsors = inventory.GetEquipedItemsByType(InventoryItem::MARKETING, Subcategory::SPONSOR);
    const ItemList marketers = Marketers(inventory);
    // The bonuses add up to one percentage: 10 and 15 on an income of 30 give 1.25 * 30 = 37.5, so
    // 37.
    const auto withStaff = [&](const char* income, const char* bonus) {
        return static_cast<int>(std::floor((100 + SumOf(marketers, bonus)) / 100 * SumOf(sponsors, income)));
    };
    const std::vector<int32_t>& points =
        isEndurance ? tables.RacePointsPerPositionEndurance : tables.RacePointsPerPositionSprint;
    // The two best places, one for each car; a shorter table gives what it has instead of being
    // read past its end.
    const int best = std::accumulate(points.begin(), points.begin() + std::min<ptrdiff_t>(2, std::ssize(points)), 0);
    return std::max(0, withStaff("DOLLARS_PER_RACE_POINT", "DOLLARS_PER_RACE_POINT_MULTIPLIER") * best +
                           withStaff("OBJECTIVE_INCOME", "OBJECTIVE_INCOME_MULTIPLIER"));
}

} // namespace torvane
