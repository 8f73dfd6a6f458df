#include "cards/rules/PackQueue.h"
#include "player/PlayerFixture.h"
#include "progression/rules/SeasonEnd.h"

namespace torvane {
namespace {

class SeasonsEnd : public PlayerTest {
protected:
    SeasonsEnd() {
        System<SeasonEnd>();
        backend->player.NewSeason = true;
        backend->player.PrevSeasonInfo.Booster = "GOLD";
        backend->answers = {{"DrawBooster", R"("{\"DrawnItems\": [5801]}")"}};
    }
    // The copies of its card that the player has come to own.
    int32_t Drawn() const {
        const auto card = player.Inventory.GetItemById(5801);
        return card ? card->Count() : 0;
    }
};

TEST_F(SeasonsEnd, BringsItsBoosterOnceAndLetsSavesGoOn) {
    Start();
    for (int arrival = 0; arrival < 3; ++arrival) {
        Arrive();
        System<EventService>().RemoveAll();
    }
    world.AdvanceFor(3);
    EXPECT_EQ(Drawn(), 1);
    EXPECT_FALSE(backend->player.NewSeason);
    EXPECT_EQ(backend->inventory.Data.back().Id, 5801);
    Arrive();
    world.AdvanceFor(3);
    EXPECT_EQ(Drawn(), 1);
    EXPECT_EQ(System<PackQueue>().Next().textureName, "GOLD");
    EXPECT_TRUE(System<PackQueue>().IsEmpty());
}

TEST_F(SeasonsEnd, WaitsForTheNextArrivalWhenItsBoosterFails) {
    Start();
    backend->failures = 1;
    Arrive();
    user.SetCurrency(Currency::Cash(77));
    player.RequestSaveUser();
    world.AdvanceFor(3);
    EXPECT_EQ(Drawn(), 0);
    EXPECT_TRUE(backend->player.NewSeason);
    EXPECT_EQ(backend->player.Currencies["SOFT"], 77) << "all else is saved meanwhile";
    System<EventService>().RemoveAll();
    Arrive();
    world.AdvanceFor(3);
    EXPECT_EQ(Drawn(), 1);
    EXPECT_FALSE(backend->player.NewSeason);
}

TEST_F(SeasonsEnd, BelongsToThePlayerWhoWasLoadedWithIt) {
    Start();
    backend->delay = 5;
    Arrive();
    world.AdvanceFor(1);
    backend->delay = 0;
    Start();
    world.AdvanceFor(5);
    EXPECT_TRUE(user.NewSeason) << "the answer was for the player before";
    System<EventService>().RemoveAll();
    Arrive();
    world.AdvanceFor(3);
    EXPECT_FALSE(user.NewSeason);
}

} // namespace
} // namespace torvane
