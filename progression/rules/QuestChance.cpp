/*
 * Judges whether a quest is within the player's reach, from his cards, level, milestones,
 * researchers and waiting income. ObjectivesOfUpgrade names the objectives that a card's upgrade
 * serves; both the check here and the counting of progress go by it, so a quest is judged by the
 * same cards that will later move it on. Nothing here changes the player.
 */
#include "progression/rules/QuestChance.h"

#include "engine/base/Contains.h"
#include "hq/rules/DailyIncome.h"
#include "hq/rules/Research.h"
#include "player/buildings/ItemToBuildingMapper.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"

namespace torvane {
namespace {

using enum QuestObjective;

// Buildings without an objective of their own give none, and their cards still count for the
// general ones.
std::optional<QuestObjective> UpgradeIn(BuildingType building) {
    switch (building) {
        case BuildingType::FACTORY: return UPGRADE_CARD_FACTORY;
        case BuildingType::DRIVER: return UPGRADE_CARD_DRIVER;
        case BuildingType::RACING_CREW: return UPGRADE_CARD_CREW;
        case BuildingType::MARKETING: return UPGRADE_CARD_MARKETING;
        case BuildingType::RESEARCH: return UPGRADE_CARD_RESEARCH;
        default: return std::nullopt;
    }
}

// That his cards still have before them.
int32_t UpgradesLeft(QuestObjective objective) {
    int32_t upgrades = 0;
    for (const auto& card : System<UserService>().Inventory.Items) {
        // Counts levels, not cards: one at 3 of 5 and one at 5 of 5 leave 2. The max keeps a card
        // above its limit from taking away from the others.
        if (Contains(ObjectivesOfUpgrade(*card), objective)) upgrades += std::max(0, card->MaxLevel - card->Level);
    }
    return upgrades;
}

bool HasLevelAhead() {
    const int32_t xp = System<UserService>().User.XP;
    // Strictly more, so a player who stands exactly on the last milestone has none ahead.
    return std::ranges::any_of(System<LevelMilestones>().GetMilestones(),
                               [xp](const auto& level) { return level.pointsValue > xp; });
}

bool HasDivisionAhead() {
    return std::ranges::any_of(System<LeagueMilestones>().GetMilestones(), [](const auto& milestone) {
        return !milestone.isClaimed && KindOf(milestone) == LeagueMilestoneKind::Division;
    });
}

} // namespace

std::vector<QuestObjective> ObjectivesOfUpgrade(const Item& card) {
    // Cars serve no upgrade objective, so their levels must not make such a quest look possible.
    if (card.ItemType() == InventoryItem::CAR) return {};
    // An epic card of the driver building gives three: UPGRADE_CARD, UPGRADE_CARD_EPIC and
    // UPGRADE_CARD_DRIVER.
    std::vector<QuestObjective> objectives{UPGRADE_CARD};
    if (card.Rarity() == CardRarity::RARE) objectives.push_back(UPGRADE_CARD_RARE);
    if (card.Rarity() == CardRarity::EPIC) objectives.push_back(UPGRADE_CARD_EPIC);
    const auto own = UpgradeIn(ItemToBuildingMapper::ItemToBuildingMapped(card.ItemType()));
    if (own) objectives.push_back(*own);
    return objectives;
}

bool CanBeDone(const Quest& quest) {
    const int32_t level = System<UserService>().User.Level;
    const LevelMilestones& levels = System<LevelMilestones>();
    switch (quest.Objective) {
        case UPGRADE_CARD:
        case UPGRADE_CARD_RARE:
        case UPGRADE_CARD_EPIC:
        case UPGRADE_CARD_FACTORY:
        case UPGRADE_CARD_DRIVER:
        case UPGRADE_CARD_MARKETING:
        case UPGRADE_CARD_CREW:
        // The levels left on all fitting cards together must cover the count: with 2 left, a quest
        // for 3 is refused.
        case UPGRADE_CARD_RESEARCH: return UpgradesLeft(quest.Objective) >= quest.ObjectiveCount;
        case FINISH_ENDURANCE:
        case FINISH_ENDURANCE_PIT:
        case WIN_ENDURANCE:
        case WIN_ENDURANCE_PIT: return level >= levels.GetEnduranceRacesUnlockPlayerLevelFromMilestone();
        case FINISH_DAILY_FEATURED:
        case WIN_DAILY_FEATURED: return level >= levels.GetDailyRacesUnlockPlayerLevelFromMilestone();
        case LAUNCH_RESEARCH:
        case FAST_RESEARCH:
        case COMPLETE_RESEARCH:
        case FIND_COMMON_RESEARCH:
        case FIND_RARE_RESEARCH:
        case FIND_EPIC_RESEARCH: return !Research::Researchers().empty();
        // A day pays once, and one that began without merchandise doesn't pay.
        case COLLECT_DAILY_INCOME: return System<DailyIncome>().Waiting().has_value();
        case REACH_LEVEL_UP: return HasLevelAhead();
        case REACH_DIVISION_UP: return HasDivisionAhead();
        // An objective without a case counts as possible, so a new one that can be out of reach
        // needs its own case above.
        default: return true;
    }
}

} // namespace torvane
