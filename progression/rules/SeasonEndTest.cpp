/*
 * Runs the end of a season against a scripted backend: the fixture writes an owed season into the
 * player's document, and the tests settle it and then compare cards, cash and the `NewSeason`
 * flag. Time moves when a test advances the world, so calls made before that overlap. The last
 * test sets the clock to days near the season's end and reads which popups are due.
 */
#include "cards/rules/PackQueue.h"
#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"
#include "player/PlayerFixture.h"
#include "player/time/SeasonMemory.h"
#include "progression/rules/SeasonEnd.h"
#include "progression/rules/SeasonNews.h"

namespace torvane {
namespace {

class SeasonsEnd : public PlayerTest {
protected:
    SeasonsEnd() {
        backend->document.Part<SeasonMemory>().NewSeason = true;
        // It wasn't the last one: the player was away since. A step took less then.
        backend->document.Part<SeasonMemory>().Season = 12;
        backend->document.Part<SeasonMemory>().PrevSeasonInfo = {
            .SeasonId = 3, .RacePoints = 3300, .Booster = "GOLD", .PointsToStep = 100};
        // The pack's answer is JSON within a JSON string, so the quotes inside it are escaped once
        // more.
        backend->answers = {{"DrawBooster", R"("{\"DrawnItems\": [5801]}")"}};
    }
    // The copies of its card that the player has come to own.
    int32_t Drawn() const {
        const auto card = player.Inventory.GetItemById(5801);
        return card ? card->Count() : 0;
    }
    int32_t Cash() const { return user.GetCurrency(Currency::Type::Cash); }

    SeasonEnd& end = System<SeasonEnd>();
};

TEST_F(SeasonsEnd, PaysItsBankAndItsPackOnce) {
    Start();
    Arrive();
    world.AdvanceFor(3);
    EXPECT_TRUE(player.Part<SeasonMemory>().NewSeason) << "the player hasn't seen it yet";
    const int32_t cash = Cash();
    // 3300 points at 100 a step make the 33 steps, three more than the ladder has.
    EXPECT_EQ(end.Bank(), Currency::Cash(80000)) << "33 steps on a ladder of 30";
    // All three start before the world moves on, so they overlap; card and cash must still come
    // once.
    for (int i = 0; i < 3; ++i) Forget(end.Settle());
    world.AdvanceFor(3);
    EXPECT_EQ(std::pair(Drawn(), Cash()), std::pair(1, cash + 80000));
    EXPECT_FALSE(backend->document.Part<SeasonMemory>().NewSeason);
    EXPECT_EQ(backend->inventory.Data.back().Id, 5801);
    EXPECT_EQ(System<PackQueue>().Take().textureName, "GOLD");
    Forget(end.Settle());
    world.AdvanceFor(3);
    EXPECT_EQ(std::pair(Drawn(), Cash()), std::pair(1, cash + 80000));
}

TEST_F(SeasonsEnd, StaysOwedWhenItsPackDoesntCome) {
    Start();
    Arrive();
    world.AdvanceFor(1);
    const int32_t cash = Cash();
    // The failed draw must hold back the cash too, and leave the season owed for the next call.
    backend->failures = 1;
    Forget(end.Settle());
    world.AdvanceFor(3);
    EXPECT_EQ(std::pair(Drawn(), Cash()), std::pair(0, cash));
    EXPECT_TRUE(end.IsOwed());
    // A delay of 5 outlasts the advance of 1, so the second `Start` comes while the answer is
    // still on its way.
    backend->delay = 5;
    Forget(end.Settle());
    world.AdvanceFor(1);
    backend->delay = 0;
    Start();
    world.AdvanceFor(5);
    EXPECT_TRUE(end.IsOwed()) << "the answer was for the player before";
    Forget(end.Settle());
    world.AdvanceFor(3);
    EXPECT_EQ(std::pair(Drawn(), Cash()), std::pair(1, cash + 80000));
}

// By the running season's last days.
TEST_F(SeasonsEnd, ItsPopupsComeInTheirOrder) {
    const auto dueAt = [this](int daysBefore) {
        // One day before the end this leaves 15 hours; `DaysLeft` must still say 1, as it counts
        // dates.
        world.clock.SetUtcNow(SeasonStart(13) - std::chrono::days{daysBefore} + std::chrono::hours{9});
        System<GameClock>().Start();
        Start();
        return System<SeasonNews>().TakeDuePopups();
    };
    using Popups = std::vector<std::string>;
    EXPECT_EQ(dueAt(7), (Popups{"SeasonRewardsPopup", "NewSeasonPopup"}));
    // Six is the first day inside the limit, since seven days left aren't less than `kLastDays`.
    EXPECT_EQ(dueAt(6), (Popups{"SeasonRewardsPopup", "NewSeasonPopup", "SeasonComingSoonPopup"}));
    // Without a season id the popup about the new season falls away, while the rewards stay due.
    backend->document.Part<SeasonMemory>().PrevSeasonInfo = {};
    EXPECT_EQ(dueAt(5), Popups{"SeasonRewardsPopup"}) << "announced already";
    backend->document.Part<SeasonMemory>().NewSeason = false;
    // A clock that was ahead has announced a later one.
    System<Settings>().SetInt("SeasonComingSoonPopup.SeasonId", 30);
    EXPECT_EQ(dueAt(0), Popups{}) << "the season is over";
    EXPECT_EQ(dueAt(1), Popups{"SeasonComingSoonPopup"});
    EXPECT_EQ(System<SeasonNews>().DaysLeft(), 1);
    EXPECT_FALSE(System<SeasonNews>().NextDescription().empty());
}

} // namespace
} // namespace torvane
