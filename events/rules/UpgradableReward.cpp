/*
 * Turns four parallel lists of content into reward steps, finds the step that a number of points
 * reaches and adds up the currency of the steps. The lookup is a binary search and the constructor
 * keeps the order of the content, so the content has to list its steps by rising points. A step
 * stays plain data until ToReward checks it against the catalogue and the player's inventory, so
 * its result can change as the player collects cards.
 */
#include "events/rules/UpgradableReward.h"

#include "cards/rules/Reward.h"
#include "engine/base/ParseNumber.h"
#include "player/record/UserService.h"

#include <algorithm>

namespace torvane::RacingEvents {
namespace {

std::optional<Reward> MakeCardReward(int32_t id, int32_t count) {
    const DatabaseService& catalogue = System<DatabaseService>();
    if (!catalogue.GetItemFromInternalDB(id)) return std::nullopt;
    // Null for a card that he doesn't own, hence the check of owned before its fields are read.
    const auto owned = System<UserService>().Inventory.GetItemById(id);
    const bool isComplete = owned && owned->ItemType() == InventoryItem::CAR && owned->Count() >= owned->CardThreshold;
    if (!isComplete) return Reward::Card(id, count);
    const ItemList jokers = catalogue.GetAllItemsByType(InventoryItem::JOKER, Subcategory::BLUE_PRINT);
    const bool hasJoker =
        std::ranges::any_of(jokers, [&](const auto& joker) { return joker->GTcategory() == owned->GTcategory(); });
    return hasJoker ? std::optional(Reward::Joker(owned->GTcategory(), count)) : std::nullopt;
}

} // namespace

std::optional<Reward> UpgradableReward::Step::ToReward() const {
    switch (Type) {
        case RewardType::Currency: return Reward::Money(Value, Data);
        case RewardType::Booster: return Reward::Booster(Data, Value);
        case RewardType::Item: return MakeCardReward(ParseNumber(Data).value_or(0), Value);
    }
    return std::nullopt;
}

UpgradableReward::UpgradableReward(const torvane::UpgradableReward& content) {
    // The shortest list decides: lengths of 5, 5, 4 and 5 give four steps, and no index runs past
    // a list.
    const size_t count =
        std::min({content.Types.size(), content.Data.size(), content.Value.size(), content.MinPointsToUnlock.size()});
    for (size_t i = 0; i < count; ++i) {
        m_steps.push_back({content.Types[i], content.Data[i], content.Value[i], content.MinPointsToUnlock[i]});
    }
}

std::optional<UpgradableReward::Step> UpgradableReward::GetStepByPoints(int32_t points) const {
    // Finds the first step that needs more than these points; the one before it is reached. With
    // steps at 0, 100 and 250, 100 points give the second. Nothing precedes the first step or an
    // empty list, hence none.
    const auto next = std::ranges::upper_bound(m_steps, points, {}, &Step::MinPointsToUnlock);
    return next == m_steps.begin() ? std::nullopt : std::optional(*std::prev(next));
}

std::optional<Currency> UpgradableReward::GetTotalCurrencyReward() const {
    if (m_steps.empty() || m_steps.back().Type != RewardType::Currency) return std::nullopt;
    Currency total(0, m_steps.back().Data);
    for (const Step& step : m_steps) {
        if (step.Type == RewardType::Currency) total.Value += step.Value;
    }
    return total;
}

} // namespace torvane::RacingEvents
