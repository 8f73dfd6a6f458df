/*
 * Plays booster draws against a backend with prepared answers, in a world whose time the tests
 * move on themselves. They check that drawing alone gives nothing, that Give sorts cards, cars and
 * jokers, and that an empty answer or a newly loaded record yields no cards. The fixed packs are
 * checked by size and by what the inventory then holds.
 */
#include "cards/rules/BoosterDraws.h"
#include "player/PlayerEvents.h"
#include "player/PlayerFixture.h"
#include "player/cards/GarageMemory.h"

namespace torvane {
namespace {

using testing::ElementsAre;

// Keeps the last news of an opened pack; it has to exist before Give raises it.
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
        const auto cards = draws.Draw(booster);
        // The draw waits for the backend, so time must pass before its result can be read.
        world.AdvanceFor(1);
        return cards.Result();
    }
    int32_t CountOf(int32_t id) const { return player.Inventory.GetItemById(id)->Count(); }

    BoosterDraws& draws = System<BoosterDraws>();
};

TEST_F(Draws, GiveEveryCard) {
    const Openings openings;
    // 1008 twice and 1016 are the cars, hence 3 blueprints of 2 kinds. 101 and 103 are jokers and
    // raise places 1 and 3 of the list; 5801 comes twice as an ordinary card.
    backend->answers = {{"DrawBooster", R"("{\"DrawnItems\": [5801, 5801, 1008, 101, 1008, 1016, 103]}")"},
                        {"DrawBlueprint", "[[1008, 1008], []]"}};
    const auto gold = Draw("GOLD");
    EXPECT_EQ(gold->size(), 7u);
    EXPECT_EQ(player.Inventory.GetItemById(5801), nullptr) << "only drawn";
    draws.Give(*gold, "GOLD");
    EXPECT_EQ(CountOf(5801), 2);
    EXPECT_EQ(std::pair(openings.last.totalBlueprints, openings.last.uniqueBlueprints), std::pair(3, 2));
    EXPECT_THAT(player.Part<GarageMemory>().JokersPerCarCategory, ElementsAre(0, 1, 0, 1, 0));
    EXPECT_EQ(player.Inventory.GetItemById(103), nullptr);
    draws.Give(*Draw("BLUEPRINT_GR_400"), "BLUEPRINT_GR_400");
    // Two from the first booster and two from this one.
    EXPECT_EQ(CountOf(1008), 4);
}

TEST_F(Draws, TellWhenNothingCame) {
    backend->failures = 1;
    EXPECT_EQ(Draw("GOLD"), std::nullopt);
    // An empty outer list has no first element to take, so it must count as nothing.
    backend->answers = {{"DrawBlueprint", "[]"}, {"DrawBooster", R"("{\"DrawnItems\": [5801]}")"}};
    EXPECT_EQ(Draw("BLUEPRINT_HYP"), std::nullopt);

    // The answer takes longer than the second that passes next, so the draw is still running when
    // Start loads another record.
    backend->delay = 5;
    const auto cards = draws.Draw("GOLD");
    world.AdvanceFor(1);
    EXPECT_TRUE(draws.IsDrawing());
    backend->delay = 0;
    Start();
    world.AdvanceFor(5);
    EXPECT_EQ(cards.Result(), std::nullopt) << "another record has taken the place of the one that asked";
    EXPECT_FALSE(draws.IsDrawing());
}

TEST_F(Draws, SomePacksAreAlwaysTheSame) {
    EXPECT_EQ(draws.GetWelcomePack().size(), 8u);
    EXPECT_EQ(CountOf(2100), 2);
    EXPECT_EQ(draws.GetSecondPack().size(), 2u);
    // One came with the welcome pack, one with the second.
    EXPECT_EQ(CountOf(5801), 2);
    player.GiveCard(1008);
    // One copy was given just above, so the threshold less one is lacking. The first call fills
    // that up, and the next finds nothing to give.
    const int32_t missing = player.Inventory.GetItemById(1008)->CardThreshold - 1;
    EXPECT_EQ(draws.GetVivazePack().size(), static_cast<size_t>(missing));
    EXPECT_TRUE(draws.GetVivazePack().empty());
}

} // namespace
} // namespace torvane
