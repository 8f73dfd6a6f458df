/*
 * Turns events of the game into progress of quests. The constructor subscribes one handler for
 * each kind of event, and a handler works out which objectives it serves and by how much. They all
 * go through Count, which passes the amount on to the quests service for every quest of the player
 * with such an objective. Some handlers compare the event's old value with the player's record, so
 * the record must be up to date before the event is raised.
 */
#include "progression/rules/QuestCounter.h"

#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "player/progress/LeagueMilestones.h"
#include "progression/rules/QuestChance.h"
#include "progression/rules/QuestsService.h"

namespace torvane {
namespace {

using enum QuestObjective;

// What a new card counts for.
std::vector<QuestObjective> ObjectivesOf(const Item& card) {
    // A car has its own event and objective, and must not count as a card too.
    if (card.ItemType() == InventoryItem::CAR) return {};
    switch (card.Rarity()) {
        // A rare card moves on quests for any card as well as those for rare ones.
        case CardRarity::RARE: return {COLLECT_CARD, COLLECT_CARD_RARE};
        case CardRarity::EPIC: return {COLLECT_CARD, COLLECT_CARD_EPIC};
        default: return {COLLECT_CARD};
    }
}

} // namespace

QuestCounter::QuestCounter(QuestsService& quests) : m_quests(quests) {
    EventService& news = System<EventService>();
    news.AddLastingListener(*this, &QuestCounter::HearCardAcquired);
    news.AddLastingListener(*this, &QuestCounter::HearCardAdded);
    news.AddLastingListener(*this, &QuestCounter::HearCardUpgraded);
    news.AddLastingListener(*this, &QuestCounter::HearPackOpened);
    news.AddLastingListener(*this, &QuestCounter::HearCarObtained);
    news.AddLastingListener(*this, &QuestCounter::HearXP);
    news.AddLastingListener(*this, &QuestCounter::HearLeaguePoints);
    news.AddLastingListener(*this, &QuestCounter::HearMilestone);
    news.AddLastingListener(*this, &QuestCounter::HearCurrency);
    news.AddLastingListener(*this, &QuestCounter::HearRacePoints);
    news.AddLastingListener(*this, &QuestCounter::HearResearchStarted);
    news.AddLastingListener(*this, &QuestCounter::HearResearchHurried);
    news.AddLastingListener(*this, &QuestCounter::HearResearchCollected);
    news.AddLastingListener(*this, &QuestCounter::HearIncome);
    // The tutorial's step comes from the player's own signal rather than from the event service.
    m_player.tutorialStepEntered.Add(*this, [this] { HearTutorial(); });
}

void QuestCounter::Count(const std::vector<QuestObjective>& objectives, int32_t amount) {
    for (const Quest& quest : m_quests.GetQuests()) {
        // A quest has a single objective, so it moves on at most once for each call, even when a
        // card serves several.
        if (Contains(objectives, quest.Objective)) m_quests.UpdateQuestProgress(quest.ID, amount);
    }
}

void QuestCounter::CountCard(const Item& card, int32_t amount) { Count(ObjectivesOf(card), amount); }

void QuestCounter::HearCardUpgraded(const OnCardUpgraded& news) { Count(ObjectivesOfUpgrade(*news.item)); }

void QuestCounter::HearXP(const OnXPChanged& news) {
    Count({COLLECT_XP}, news.gained);
    // The event brings only the old level; the new one is read from the player. Points within the
    // same level count for COLLECT_XP alone.
    if (m_player.User.Level != news.oldLevel) Count({REACH_LEVEL_UP});
}

void QuestCounter::HearLeaguePoints(const OnLeaguePointsChanged& news) {
    // The gain is the difference: 120 points now and 100 before count as 20.
    Count({COLLECT_CUPS}, m_player.User.LeaguePoints() - news.oldPoints);
}

void QuestCounter::HearMilestone(const OnMilestoneClaimed& news) {
    const std::vector<NewLeagueMilestonesContent>& milestones = System<LeagueMilestones>().GetMilestones();
    const auto* found = FindIn(milestones, news.id, &NewLeagueMilestonesContent::id);
    // The event may tell of a milestone that isn't in the league's list, or of one that is no
    // division. Neither counts here.
    if (found && KindOf(*found) == LeagueMilestoneKind::Division) Count({REACH_DIVISION_UP});
}

void QuestCounter::HearCurrency(const OnCurrencyChanged& news) {
    // Cash that is not marked as income is left out. Income that brings 500 to 650 counts as 150.
    if (news.type == Currency::Type::Cash && news.isIncome) Count({COLLECT_SOFT}, news.newAmount - news.oldAmount);
}

void QuestCounter::HearRacePoints(const OnRacePointsAdded& news) {
    Count({COLLECT_RACEPOINT}, news.points);
    Count({PASS_TIER}, news.steps);
}

void QuestCounter::HearResearchCollected(const OnResearchCollected& news) {
    // The research counts once, however many cards it brought; those count by rarity below.
    Count({COMPLETE_RESEARCH});
    Count({FIND_COMMON_RESEARCH}, news.commonCards);
    Count({FIND_RARE_RESEARCH}, news.rareCards);
    Count({FIND_EPIC_RESEARCH}, news.epicCards);
}

void QuestCounter::HearTutorial() {
    const TutorialState state = m_player.User.TutoState;
    // The tutorial can end in any of these three states, and entering one of them is enough.
    const bool isEnd =
        state == TutorialState::DONE || state == TutorialState::DONE_DRIVER || state == TutorialState::DONE_MARKETING;
    if (isEnd) Count({FINISH_ONBOARDING});
}

} // namespace torvane
