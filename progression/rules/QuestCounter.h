/*
 * Each handler translates one event into objectives and an amount and ends in Count, directly or
 * through CountCard. The plain ones stand here, and those that must look something up or compare
 * values are in the source file. Progress itself is kept by the quests service, not here.
 */
#pragma once
#include "engine/scene/Ref.h"
#include "player/PlayerEvents.h"
#include "player/record/UserService.h"
#include "progression/rules/Quest.h"

namespace torvane {

// Declared only, as a reference is all this header needs of it.
class QuestsService;

// Hears what happens in the game, but for races, and counts it for the player's quests.
class QuestCounter : public Tracked {
public:
    explicit QuestCounter(QuestsService& quests);

private:
    // The amount is 1 for deeds that count by the occasion, such as an opened pack.
    void Count(const std::vector<QuestObjective>& objectives, int32_t amount = 1);
    void CountCard(const Item& card, int32_t amount);

    // A card the player didn't have counts with all its copies, so 3 at once are 3.
    void HearCardAcquired(const OnCardAcquired& news) { CountCard(*news.item, news.item->Count()); }
    // Here only the added copies count, since the item's own count holds the earlier ones too.
    void HearCardAdded(const OnCardAdded& news) { CountCard(*news.item, news.amount); }
    void HearCardUpgraded(const OnCardUpgraded& news);
    void HearPackOpened(const OnPackOpened&) { Count({QuestObjective::OPEN_BOOSTER}); }
    void HearCarObtained(const OnCarObtained&) { Count({QuestObjective::GET_NEW_CAR}); }
    void HearXP(const OnXPChanged& news);
    void HearLeaguePoints(const OnLeaguePointsChanged& news);
    void HearMilestone(const OnMilestoneClaimed& news);
    void HearCurrency(const OnCurrencyChanged& news);
    void HearRacePoints(const OnRacePointsAdded& news);
    void HearResearchStarted(const OnResearchStarted&) { Count({QuestObjective::LAUNCH_RESEARCH}); }
    void HearResearchHurried(const OnResearchHurried&) { Count({QuestObjective::FAST_RESEARCH}); }
    void HearResearchCollected(const OnResearchCollected& news);
    void HearIncome(const OnDailyIncomeCollected&) { Count({QuestObjective::COLLECT_DAILY_INCOME}); }
    void HearTutorial();

    // Not owned; it must live as long as the events can still reach this counter.
    QuestsService& m_quests;
    UserService& m_player = System<UserService>();
};

} // namespace torvane
