#include "events/rules/DailyPrizes.h"

#include "cards/items/DatabaseService.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/ParseNumber.h"

namespace torvane {
namespace {

Rewards Money(const std::string& code, int32_t amount) {
    if (const auto type = Currency::FindType(code)) return {Reward::Money({amount, *type})};
    Log::Error(Format("Currency ID error: {0}", code));
    return {};
}

// Of any kind: cards, blueprints and jokers.
Rewards Cards(int32_t id, int32_t amount) {
    const auto card = System<DatabaseService>().GetItemFromInternalDB(id);
    if (!card) {
        Log::Error(Format("There is no card {0} to win", id));
        return {};
    }
    const bool isJoker = card->itemType == InventoryItem::JOKER;
    return {isJoker ? Reward::Joker(card->gTcategory, amount) : Reward::Card(id, amount)};
}

} // namespace

Rewards RewardsOf(const RewardStruct& prize) {
    switch (prize.RewardType) {
        case RewardStruct::Kind::Currency: return Money(prize.ID, prize.Amount);
        case RewardStruct::Kind::Booster: return {Reward::Booster(prize.ID, prize.Amount)};
        default: return Cards(ParseNumber(prize.ID).value_or(0), prize.Amount);
    }
}

Rewards RewardsOf(const CalendarReward& gift) {
    const int32_t count = std::max(1, gift.Amount);
    if (!gift.BoosterId.empty()) return {Reward::Booster(gift.BoosterId, count)};
    if (!gift.CurrencyId.empty()) return Money(gift.CurrencyId, gift.Amount);
    if (!gift.DiscountId.empty()) return {};
    if (gift.LiveryId != 0) return {Reward::Livery(gift.LiveryId)};
    for (const int32_t card : {gift.CardId, gift.BlueprintId, gift.JokerId}) {
        if (card != 0) return Cards(card, count);
    }
    return {};
}

} // namespace torvane
