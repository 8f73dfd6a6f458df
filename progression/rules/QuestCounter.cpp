#include "progression/rules/QuestCounter.h"

#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "player/buildings/ItemToBuildingMapper.h"
#include "player/progress/LeagueMilestones.h"
#include "progression/rules/QuestsService.h"

namespace torvane {
namespace {

using enum QuestObjective;

// What a card counts for besides its kind.
std::optional<QuestObjective> OfRarity(const Item& card, QuestObjective rare, QuestObjective epic) {
    if (card.Rarity() == CardRarity::RARE) return rare;
    if (card.Rarity() == CardRarity::EPIC) return epic;
    return std::nullopt;
}

std::optional<QuestObjective> OfBuilding(const Item& card) {
    switch (ItemToBuildingMapper::ItemToBuildingMapped(card.ItemType())) {
        case BuildingType::FACTORY: return UPGRADE_CARD_FACTORY;
        case BuildingType::DRIVER: return UPGRADE_CARD_DRIVER;
        case BuildingType::RACING_CREW: return UPGRADE_CARD_CREW;
        case BuildingType::MARKETING: return UPGRADE_CARD_MARKETING;
        case BuildingType::RESEARCH: return UPGRADE_CARD_RESEARCH;
        default: return std::nullopt;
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
    m_player.tutorialStepEntered.Add(*this, [this] { HearTutorial(); });
}

void QuestCounter::Count(Objectives objectives, int32_t amount) {
    for (const Quest& quest : m_quests.GetQuests()) {
        if (Contains(objectives, quest.Objective)) m_quests.UpdateQuestProgress(quest.ID, amount);
    }
}

void QuestCounter::CountCard(const Item& card, int32_t amount) {
    if (card.ItemType() == InventoryItem::CAR) return;
    const auto rarity = OfRarity(card, COLLECT_CARD_RARE, COLLECT_CARD_EPIC);
    Count({COLLECT_CARD, rarity.value_or(COLLECT_CARD)}, amount);
}

void QuestCounter::HearCardUpgraded(const OnCardUpgraded& news) {
    if (news.item->ItemType() == InventoryItem::CAR) return;
    const auto rarity = OfRarity(*news.item, UPGRADE_CARD_RARE, UPGRADE_CARD_EPIC);
    Count({UPGRADE_CARD, rarity.value_or(UPGRADE_CARD), OfBuilding(*news.item).value_or(UPGRADE_CARD)});
}

void QuestCounter::HearXP(const OnXPChanged& news) {
    Count({COLLECT_XP}, news.gained);
    if (m_player.User.Level != news.oldLevel) Count({REACH_LEVEL_UP});
}

void QuestCounter::HearLeaguePoints(const OnLeaguePointsChanged& news) {
    Count({COLLECT_CUPS}, m_player.User.LeaguePoints() - news.oldPoints);
}

void QuestCounter::HearMilestone(const OnMilestoneClaimed& news) {
    const std::vector<NewLeagueMilestonesContent>& milestones = System<LeagueMilestones>().GetMilestones();
    const auto* found = FindIn(milestones, news.id, &NewLeagueMilestonesContent::id);
    if (found && KindOf(*found) == LeagueMilestoneKind::Division) Count({REACH_DIVISION_UP});
}

void QuestCounter::HearCurrency(const OnCurrencyChanged& news) {
    if (news.type == Currency::Type::Cash && news.isIncome) Count({COLLECT_SOFT}, news.newAmount - news.oldAmount);
}

void QuestCounter::HearRacePoints(const OnRacePointsAdded& news) {
    Count({COLLECT_RACEPOINT}, news.points);
    Count({PASS_TIER}, news.steps);
}

void QuestCounter::HearResearchCollected(const OnResearchCollected& news) {
    Count({COMPLETE_RESEARCH});
    Count({FIND_COMMON_RESEARCH}, news.commonCards);
    Count({FIND_RARE_RESEARCH}, news.rareCards);
    Count({FIND_EPIC_RESEARCH}, news.epicCards);
}

void QuestCounter::HearTutorial() {
    const TutorialState state = m_player.User.TutoState;
    const bool isEnd =
        state == TutorialState::DONE || state == TutorialState::DONE_DRIVER || state == TutorialState::DONE_MARKETING;
    if (isEnd) Count({FINISH_ONBOARDING});
}

} // namespace torvane
