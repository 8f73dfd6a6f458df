/*
 * Works out a card's next level and sells it. The constructor only reads the card and the
 * levelling tables; Buy builds such an offer itself, checks it, takes the money, and only then
 * raises the card, adds the experience and reports to analytics.
 */
#include "cards/rules/CardUpgrade.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "engine/base/EnumNames.h"
#include "player/money/EconomyService.h"
#include "player/progress/LevelUpService.h"

namespace torvane {
namespace {

void Record(const Item& card, const Currency& cost) {
    AnalyticsService& analytics = System<AnalyticsService>();
    analytics.RecordEvent(TRVGameEvent("card_upgrade")
                              .AddParam("cardup_new_lvl", card.Level)
                              .AddParam("cardup_rarity", std::string(EnumName(card.Rarity())))
                              .AddParam("cardup_card_id", card.Id())
                              .AddParam("cardup_cash_spent", cost.Value)
                              .AddParams({Attribute::PlayerAttributes, Attribute::CardsAttributes, Attribute::UserId,
                                          Attribute::DeviceName}));
    analytics.RecordEvent(GameEventFactory::PurchaseItem("Card Upgrade", cost, card.Id()));
}

} // namespace

CardUpgrade::CardUpgrade(const Item& card) {
    const ItemLevelingService& levels = System<ItemLevelingService>();
    cost = levels.Cost(card);
    // Cars are left out whatever their count, and a cost below 0 means no upgrade.
    isPossible = card.ItemType() != InventoryItem::CAR && !card.IsMaxLevel() && card.IsUpgradable() && cost.Value >= 0;
    const std::vector<int32_t>& earned = levels.TableOf(card.Rarity()).xpEarned;
    const auto place = static_cast<size_t>(card.Level);
    // The card's present level is the index: at level 1 it reads the second entry. A table that is
    // too short gives 0.
    experience = isPossible && place < earned.size() ? earned[place] : 0;
}

CardUpgrade::Outcome CardUpgrade::Buy(const std::shared_ptr<Item>& card) {
    UserService& player = System<UserService>();
    // Worked out before the card is raised, since its cost and experience depend on the level.
    const CardUpgrade upgrade(*card);
    // Compares the objects and not just the ids: a catalogue copy of a card that the player owns
    // is turned down.
    if (!upgrade.isPossible || player.Inventory.GetItemById(card->Id()) != card) return Outcome::NotPossible;
    if (!System<EconomyService>().Pay(upgrade.cost)) return Outcome::NotEnoughCash;
    player.LevelUpItem(card);
    System<LevelUpService>().AddXP(upgrade.experience);
    // Comes after the raise, so the event carries the new level. The tutorial's own upgrade isn't
    // recorded.
    if (player.User.TutoState != TutorialState::HQ_UPGRADE_CARD) Record(*card, upgrade.cost);
    return Outcome::Done;
}

} // namespace torvane
