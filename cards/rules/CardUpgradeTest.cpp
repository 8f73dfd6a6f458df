#include "cards/rules/CardUpgrade.h"
#include "player/PlayerFixture.h"
#include "player/time/ActivitiesService.h"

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
    user.SetCurrency(Currency::Cash(upgrade.cost.Value - 1));
    EXPECT_EQ(CardUpgrade::Buy(card), CardUpgrade::Outcome::NotEnoughCash);
    EXPECT_EQ(std::tuple(card->Level, card->Count(), user.XP), std::tuple(1, 5, xp));

    user.SetCurrency(Currency::Cash(upgrade.cost.Value));
    EXPECT_EQ(CardUpgrade::Buy(card), CardUpgrade::Outcome::Done);
    EXPECT_EQ(std::tuple(card->Level, card->Count(), user.XP), std::tuple(2, 3, xp + upgrade.experience));
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 0);
    EXPECT_GT(upgrade.experience, 0);

    const auto copy = System<DatabaseService>().GetItemFromDB(4001);
    copy->SetCount(100);
    const auto car = player.GiveCard(1016, 100);
    for (const auto& other : {copy, car, player.GiveCard(4002, 1)}) {
        EXPECT_EQ(CardUpgrade::Buy(other), CardUpgrade::Outcome::NotPossible) << other->Name();
    }
}

TEST_F(Upgrades, BringSubscribersTwiceTheExperienceOnSomeDays) {
    const auto card = player.GiveCard(2100, 5);
    const int32_t usual = CardUpgrade(*card).experience;
    user.SetCurrency(CardUpgrade(*card).cost);
    System<ActivitiesService>().IsDoubleXpDay = true;
    EXPECT_EQ(CardUpgrade(*card).experience, usual);
    user.hasPurchasedVipSubscriptionBool = true;
    EXPECT_TRUE(CardUpgrade(*card).isDoubled);
    const int32_t xp = user.XP;
    EXPECT_EQ(CardUpgrade::Buy(card), CardUpgrade::Outcome::Done);
    EXPECT_EQ(user.XP, xp + 2 * usual);
}

} // namespace
} // namespace torvane
