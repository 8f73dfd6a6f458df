/*
 * Turns a document's codes and ids into Rewards, or into nothing plus an error in the log when
 * Currency or the catalogue can't find them.
 */
#include "cards/rules/PromisedReward.h"

#include "cards/items/DatabaseService.h"
#include "engine/base/Log.h"
#include "engine/base/ParseNumber.h"

namespace torvane {

std::optional<Reward> PromisedMoney(const std::string& code, int32_t amount) {
    if (const auto type = Currency::FindType(code)) return Reward::Money({amount, *type});
    Log::Error("Currency ID error: " + code);
    return std::nullopt;
}

std::optional<Reward> PromisedCard(int32_t id, int32_t count) { return PromisedCard(std::to_string(id), count); }

std::optional<Reward> PromisedCard(const std::string& id, int32_t count) {
    // Text that is no number is looked up as 0.
    const auto card = System<DatabaseService>().GetItemFromInternalDB(ParseNumber(id).value_or(0));
    if (!card) {
        Log::Error("There is no card " + id + " to win");
        return std::nullopt;
    }
    // Card 101 comes out as a joker of category 1, not as a card.
    return card->itemType == InventoryItem::JOKER ? Reward::Joker(card->gTcategory, count)
                                                  : Reward::Card(card->id, count);
}

} // namespace torvane
