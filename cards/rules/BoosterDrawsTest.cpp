#include "cards/rules/SignInRewards.h"
#include "player/PlayerEvents.h"
#include "player/PlayerFixture.h"
#include "player/money/EconomyService.h"

namespace torvane {
namespace {

using testing::ElementsAre;

struct Openings : Tracked {
    Openings() { System<EventService>().AddListener(*this, &Openings::Hear); }
    void Hear(const OnPackOpened& news) { last = news; }
    OnPackOpened last;
};

class Draws : public PlayerTest {
protected:
    Draws() {
        Start();
        Arrive();
        world.AdvanceFor(2);
        backend->saves = 0;
    }
    auto Draw(const char* booster) {
        const auto cards = draws.DrawBooster(booster);
        world.AdvanceFor(1);
        return cards.Result();
    }
    int32_t CountOf(int32_t id) const { return player.Inventory.GetItemById(id)->Count(); }

    BoosterDraws& draws = System<BoosterDraws>();
};

TEST_F(Draws, GiveEveryCard) {
    const Openings openings;
    backend->answers = {{"DrawBooster", R"("{\"DrawnItems\": [5801, 5801, 1008, 101, 1008, 1016, 103]}")"},
                        {"DrawBlueprint", "[[1008, 1008], []]"}};
    EXPECT_EQ(Draw("GOLD")->size(), 7u);
    EXPECT_EQ(CountOf(5801), 2);
    EXPECT_EQ(std::pair(openings.last.totalBlueprints, openings.last.uniqueBlueprints), std::pair(3, 2));
    EXPECT_THAT(user.JokersPerCarCategory, ElementsAre(0, 1, 0, 1, 0));
    EXPECT_EQ(player.Inventory.GetItemById(103), nullptr);
    Draw("BLUEPRINT_GR_400");
    EXPECT_EQ(CountOf(1008), 4);

    const auto draft = draws.DraftBooster("DRAFT_RARE");
    world.AdvanceFor(1);
    EXPECT_EQ(draft.Result()->size(), 7u);
    EXPECT_EQ(CountOf(5801), 2) << "the player has still to pick";
}

TEST_F(Draws, AreSavedWithTheirPrice) {
    backend->answers = {{"DrawBooster", R"("{\"DrawnItems\": [5801]}")"}};
    user.SetCurrency(Currency::Credits(100));
    EXPECT_TRUE(System<EconomyService>().Pay(Currency::Credits(40)));
    backend->delay = 5;
    const auto cards = draws.DrawBooster("GOLD");
    world.AdvanceFor(4);
    EXPECT_TRUE(draws.IsDrawing());
    EXPECT_EQ(backend->saves, 0);
    backend->delay = 0;
    world.AdvanceFor(3);
    EXPECT_EQ(backend->saves, 1);
    EXPECT_EQ(backend->player.Currencies["HARD"], 60);
    EXPECT_EQ(backend->inventory.Data.back().Id, 5801);
}

TEST_F(Draws, EndWithTheRecordThatPaidForThem) {
    backend->answers = {{"DrawBooster", R"("{\"DrawnItems\": [5801]}")"}};
    backend->delay = 5;
    const auto cards = draws.DrawBooster("GOLD");
    world.AdvanceFor(1);
    backend->delay = 0;
    Start();
    world.AdvanceFor(5);
    EXPECT_THROW(cards.Result(), std::runtime_error) << "nobody may pay him back once more";
    EXPECT_EQ(player.Inventory.GetItemById(5801), nullptr);
    EXPECT_FALSE(draws.IsDrawing());
}

TEST_F(Draws, TellWhenNothingCame) {
    backend->failures = 1;
    EXPECT_EQ(Draw("GOLD"), std::nullopt);
    backend->answers = {{"DrawBlueprint", "[]"}};
    EXPECT_EQ(Draw("BLUEPRINT_HYP"), std::nullopt);
    EXPECT_FALSE(draws.IsDrawing());
    EXPECT_FALSE(player.SavePrevented());
}

TEST_F(Draws, ASignInIsRewardedOnceAndWhole) {
    SignInRewards& rewards = System<SignInRewards>();
    user.SetCurrency(Currency::Cash(0));
    const auto grant = [&] {
        const auto first = rewards.GrantReward();
        const auto second = rewards.GrantReward();
        world.AdvanceFor(3);
        EXPECT_EQ(second.Result(), std::nullopt) << "one at a time";
        return first.Result().has_value();
    };
    EXPECT_FALSE(grant()) << "only for an account elsewhere";
    user.hYAuthentified = true;
    backend->failures = 1;
    EXPECT_FALSE(grant());
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 0) << "without the cards nothing else";
    backend->answers = {{"DrawBooster", R"("{\"DrawnItems\": [5801]}")"}};
    EXPECT_TRUE(grant());
    EXPECT_FALSE(grant());
    EXPECT_EQ(backend->player.Currencies["SOFT"], 50000);
    EXPECT_TRUE(backend->player.HasCollectedSignInRewards);
    EXPECT_EQ(backend->inventory.Data.back().Id, 5801);
    EXPECT_EQ(backend->saves, 1);
}

TEST_F(Draws, SomePacksAreAlwaysTheSame) {
    EXPECT_EQ(draws.GetWelcomePack().size(), 8u);
    EXPECT_EQ(CountOf(2100), 2);
    player.GiveCard(1008);
    const int32_t missing = player.Inventory.GetItemById(1008)->CardThreshold - 1;
    EXPECT_EQ(draws.GetVivazePack().size(), static_cast<size_t>(missing));
    EXPECT_TRUE(draws.GetVivazePack().empty());
}

} // namespace
} // namespace torvane
