/*
 * Turns the reward that the content names for a quest into a Reward to claim, with the quest's
 * count.
 */
#include "progression/rules/QuestRewards.h"

#include "cards/rules/PromisedReward.h"
#include "core/time/GameClock.h"

namespace torvane {
namespace {

// For quests that name no other.
std::string TodaysBooster() {
    // The game clock's weekday decides: a Friday gives BRONZE, a Saturday or Sunday SILVER.
    const std::chrono::weekday today = System<GameClock>().CurrentDayOfWeek();
    return today == std::chrono::Saturday || today == std::chrono::Sunday ? "SILVER" : "BRONZE";
}

} // namespace

std::optional<Reward> RewardOf(const Quest& quest) {
    const int32_t count = quest.RewardCount;
    switch (quest.Reward) {
        case QuestReward::CARD: return PromisedCard(quest.RewardID, count);
        case QuestReward::BOOSTER:
            return Reward::Booster(quest.RewardID == "DEFAULT" ? TodaysBooster() : quest.RewardID, count);
        case QuestReward::CASH: return Reward::Money(Currency::Cash(count));
        case QuestReward::CREDITS: return Reward::Money(Currency::Credits(count));
        case QuestReward::TRADETOKEN: return Reward::Money(Currency::Tradetokens(count));
        // Without a Reward, ClaimQuestReward claims an empty list, and MarkClaimed still adds the
        // points.
        case QuestReward::EPICDAILYOFFER: return std::nullopt;
    }
    return std::nullopt;
}

} // namespace torvane
