/*
 * Buys upgrades for a card with too little cash and with just enough, and checks level, copies,
 * experience and cash each time. Then it tries items that can't be upgraded.
 */
#include "cards/rules/CardUpgrade.h"
#include "player/PlayerFixture.h"

namespace torvane {
namespace {

class Upgrades : public PlayerTest {
protected:
    Upgrades() {
        Start();
        Arrive();
    }
};

TEST_F(Upgrades, AreBoughtWholeOrNotAtAll) {
    const auto card = player.GiveCard(2100, 5);
    const CardUpgrade upgrade(*card);
    const int32_t xp = user.XP;
    // One short of the price: nothing may change, neither level nor copies nor experience.
    user.SetCurrency(Currency::Cash(upgrade.cost.Value - 1));
    EXPECT_EQ(CardUpgrade::Buy(card), CardUpgrade::Outcome::NotEnoughCash);
    EXPECT_EQ(std::tuple(card->Level, card->Count(), user.XP), std::tuple(1, 5, xp));

    user.SetCurrency(Currency::Cash(upgrade.cost.Value));
    EXPECT_EQ(CardUpgrade::Buy(card), CardUpgrade::Outcome::Done);
    // The upgrade uses up two copies, 5 becoming 3, while the level goes from 1 to 2.
    EXPECT_EQ(std::tuple(card->Level, card->Count(), user.XP), std::tuple(2, 3, xp + upgrade.experience));
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 0);
    EXPECT_GT(upgrade.experience, 0);

    // The refused ones are an item from the catalogue instead of the inventory, a car, and a card
    // with a single copy.
    const auto copy = System<DatabaseService>().GetItemFromDB(4001);
    copy->SetCount(100);
    const auto car = player.GiveCard(1016, 100);
    for (const auto& other : {copy, car, player.GiveCard(4002, 1)}) {
        EXPECT_EQ(CardUpgrade::Buy(other), CardUpgrade::Outcome::NotPossible) << other->Name();
    }
}

} // namespace
} // namespace torvane
