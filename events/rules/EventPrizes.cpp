/*
 * Turns one step of an event's prizes into what the player can get now: money, a booster or cards.
 * Cards depend on his inventory, so the same step can give something else once a car is complete.
 */
#include "events/rules/EventPrizes.h"

#include "cards/rules/PromisedReward.h"
#include "player/record/UserService.h"

#include <algorithm>

namespace torvane {
namespace {

std::optional<Reward> CardsFor(const std::string& id, int32_t count) {
    const std::optional<Reward> promised = PromisedCard(id, count);
    if (!promised || promised->kind != Reward::Kind::Card) return promised;
    const auto owned = System<UserService>().Inventory.GetItemById(promised->id);
    // With a CardThreshold of 50, a car with 49 cards still gets its own, and one with 50 gets
    // jokers.
    const bool isComplete = owned && owned->ItemType() == InventoryItem::CAR && owned->Count() >= owned->CardThreshold;
    if (!isComplete) return promised;
    const ItemList jokers = System<DatabaseService>().GetAllItemsByType(InventoryItem::JOKER, Subcategory::BLUE_PRINT);
    const bool hasJoker =
        std::ranges::any_of(jokers, [&](const auto& joker) { return joker->GTcategory() == owned->GTcategory(); });
    // Where the database has no joker of this category, the step gives nothing.
    return hasJoker ? std::optional(Reward::Joker(owned->GTcategory(), count)) : std::nullopt;
}

} // namespace

std::optional<Reward> RewardOf(const UpgradableReward::Step& step) {
    switch (step.Type) {
        case RewardType::Currency: return PromisedMoney(step.Data, step.Value);
        case RewardType::Booster: return Reward::Booster(step.Data, step.Value);
        case RewardType::Item: return CardsFor(step.Data, step.Value);
    }
    return std::nullopt;
}

} // namespace torvane
