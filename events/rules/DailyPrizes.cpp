/*
 * Translates the prizes of two kinds of document into Rewards. What matches no known kind is
 * logged in full and gives nullopt, which KeepKnown uses to drop such promises.
 */
#include "events/rules/DailyPrizes.h"

#include "cards/rules/PromisedReward.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace torvane {

std::optional<Reward> RewardOf(const RewardStruct& prize) {
    switch (prize.RewardType) {
        case RewardStruct::Kind::Currency: return PromisedMoney(prize.ID, prize.Amount);
        case RewardStruct::Kind::Booster: return Reward::Booster(prize.ID, prize.Amount);
        case RewardStruct::Kind::Item: return PromisedCard(prize.ID, prize.Amount);
    }
    Log::Error("Nobody knows this prize: " + ToJson(prize).Write());
    return std::nullopt;
}

std::optional<Reward> RewardOf(const CalendarReward& gift) {
    // A missing or negative amount still gives one booster or card. Money below takes the amount
    // as it stands.
    const int32_t count = std::max(1, gift.Amount);
    // The first field that is filled decides: a gift with both a booster and a currency gives the
    // booster alone.
    if (!gift.BoosterId.empty()) return Reward::Booster(gift.BoosterId, count);
    if (!gift.CurrencyId.empty()) return PromisedMoney(gift.CurrencyId, gift.Amount);
    if (!gift.DiscountId.empty()) return Reward::Discount(gift.DiscountId, gift.DiscountValue);
    if (gift.LiveryId != 0) return Reward::Livery(gift.LiveryId);
    // An id of 0 means none, and the order settles which one counts.
    for (const int32_t card : {gift.CardId, gift.BlueprintId, gift.JokerId}) {
        if (card != 0) return PromisedCard(card, count);
    }
    Log::Error("Nobody knows this gift: " + ToJson(gift).Write());
    return std::nullopt;
}

bool IsForCredits(const Reward& gift) { return gift.kind == Reward::Kind::Discount && gift.name == "Credits"; }

} // namespace torvane
