/*
 * Checks what loading makes of a player's document: gaps are filled, an unfinished tutorial is put
 * into a state to go on from, and money, cards and language are taken from where they are kept.
 * Typically a test changes the backend's side, calls Start and compares the user and the player's
 * parts. Reloads and delayed tutorial steps get on when the test advances the world's clock.
 */
#include "cards/items/StatConstants.h"
#include "core/content/RacingContent.h"
#include "engine/device/DeviceInfo.h"
#include "engine/platform/Settings.h"
#include "player/PlayerFixture.h"
#include "player/cards/GarageMemory.h"
#include "player/progress/CareerMemory.h"
#include "player/races/RaceMemory.h"
#include "player/social/TradingService.h"
#include "player/time/TodaysGift.h"

namespace torvane {
namespace {

using testing::ElementsAre;

TEST_F(PlayerTest, HasWhatOlderDocumentsLack) {
    // A player with 0 active days gets 1 whether or not a new day has come. Later a new day adds
    // one, from 5 to 6, and the same day leaves 5.
    for (const auto& [days, isNewDay, expected] :
         {std::tuple(0, false, 1), std::tuple(0, true, 1), std::tuple(5, true, 6), std::tuple(5, false, 5)}) {
        backend->document.Read(JsonValue::Object{
            {"PlayerId", "7"}, {"ActiveDayCount", days}, {"DailyReset", isNewDay}, {"RankedWinStreak", 4}});
        Start();
        EXPECT_EQ(player.Part<CareerMemory>().ActiveDayCount, expected);
        EXPECT_THAT(player.Part<CareerMemory>().ReachedMilestones, ElementsAre("Level 1"));
        EXPECT_EQ(player.Part<RaceMemory>().RankedWinStreak, 0);
        EXPECT_EQ(player.Part<RaceMemory>().LpPerCategory.size(), 5u);
        EXPECT_EQ(user.selectedFlag, "GB");
        EXPECT_EQ(user.TutoState, TutorialState::LOAD_FIRSTRACE);
    }
}

TEST_F(PlayerTest, GoesOnWhereHisLevelIs) {
    GarageMemory& memory = player.Part<GarageMemory>();
    System<RacingContent>().cars.Add({.Id = 1014, .Liveries = {101401, 101402}});
    backend->document.Part<GarageMemory>().PurchasedCars = {1014};
    // The level decides where a finished tutorial goes on: DONE stays at level 1 but becomes
    // DONE_MARKETING at level 3. One broken off at level 1, or a name that no state has, begins
    // again. The livery falls back to the car's first, as 101402 isn't owned yet and 101499 isn't
    // one of the car's.
    for (const auto& [progression, xp, used, state, livery] :
         {std::tuple("DONE", 0, 101402, TutorialState::DONE, 101401),
          std::tuple("HQ_ON_LEVEL_2", 250, 101402, TutorialState::DONE_DRIVER, 101401),
          std::tuple("DONE", 350, 101499, TutorialState::DONE_MARKETING, 101401),
          std::tuple("HQ_FINAL_POPUP", 0, 101402, TutorialState::LOAD_FIRSTRACE, 101401),
          std::tuple("Nobody", 0, 101402, TutorialState::LOAD_FIRSTRACE, 101401)}) {
        JsonValue document = backend->document.Write();
        document.Set("TutorialProgression", progression);
        document.Set("Xp", xp);
        document.Set("Level", xp > 300 ? 3 : xp > 200 ? 2 : 1);
        document.Set("UsedLiveries", JsonValue::Array{used});
        backend->document.Read(document);
        Start();
        EXPECT_EQ(user.TutoState, state);
        EXPECT_EQ(memory.UsedLiveries.at(1014), livery);
        EXPECT_EQ(player.Inventory.HasItem(4804), state != TutorialState::LOAD_FIRSTRACE);
    }
    backend->document.Part<GarageMemory>().OwnedLiveries = {101402};
    backend->document.Part<GarageMemory>().UsedLiveries = {{1014, 101402}};
    Start();
    EXPECT_EQ(memory.UsedLiveries.at(1014), 101402);
}

// The flag says that the money lies in the purse, so the 5 in the document doesn't count. While
// the purse is empty, Start must fail; once it has amounts, they are taken over and the flag goes
// down.
TEST_F(PlayerTest, FindsHisMoneyWhereItIsKept) {
    backend->player.SetCurrency(Currency::Cash(5));
    backend->player.HasMigratedCurrencies = true;
    EXPECT_THROW(Start(), std::runtime_error) << "an empty purse would be saved for good";
    EXPECT_TRUE(user.HasMigratedCurrencies);
    backend->purse = {{"SOFT", 900}, {"HARD", 40}};
    Start();
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), 900);
    EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), 40);
    EXPECT_FALSE(user.HasMigratedCurrencies);
}

TEST_F(PlayerTest, KnowsWhatThingsCostAndWhatComesForFree) {
    Start();
    EXPECT_EQ(System<TodaysGift>().Calendar->Days.at(0).Rewards.at(0).CurrencyId, "SOFT");
    EXPECT_EQ(System<TimedJobs>().PriceOneHourFastTrack, 10);
    EXPECT_EQ(player.BuildingSlotPrices.at(BuildingType::FACTORY).size(), 12u);
    EXPECT_TRUE(player.BuildingSlotPrices.at(BuildingType::CHASSIS).empty());
    EXPECT_EQ(System<TradingService>().GetPrice(4).Value, 1);
    EXPECT_EQ(System<StatConstants>().Find("PIT_STOP_TIME")->unit, "%");
}

TEST_F(PlayerTest, CanTakeHisCardsFromTheBackendAgain) {
    Start();
    Arrive();
    world.AdvanceFor(2);
    player.GiveCard(4003, 5);
    const Task<> reload = RunTask(ReloadInventory);
    world.AdvanceFor(3);
    reload.Result();
    EXPECT_EQ(player.Inventory.GetItemById(4003)->Count(), 5) << "what waited has been saved before";

    // Changes the cards on the backend's side alone. The game has given out nothing new this time,
    // so the reload takes them as they are and card 4003 is gone.
    backend->inventory.Data = {{.Id = 1014, .Level = 1}};
    const Task<> second = RunTask(ReloadInventory);
    world.AdvanceFor(3);
    second.Result();
    EXPECT_FALSE(player.Inventory.HasItem(4003));
    EXPECT_EQ(player.Inventory.GetItemById(1014)->Level, 1);
}

TEST_F(PlayerTest, TakesOneDelayedTutorialStepOnlyFromWhereItWasOrdered) {
    player.SetTutorialStep(TutorialState::HQ_PRESENTATION);
    player.DelayedIncrementTutorialStep();
    // The second order, though without delay, neither hurries the first nor adds a step of its
    // own.
    player.DelayedIncrementTutorialStep(0);
    world.AdvanceFor(0.2);
    EXPECT_EQ(user.TutoState, TutorialState::HQ_PRESENTATION);
    world.AdvanceFor(0.2);
    EXPECT_EQ(user.TutoState, TutorialState::HQ_ENTER_FACTORY);
    world.AdvanceFor(1);
    EXPECT_EQ(user.TutoState, TutorialState::HQ_ENTER_FACTORY);

    player.DelayedIncrementTutorialStep();
    player.SetTutorialStep(TutorialState::DONE);
    // The state is the same as when the step was ordered, but it has been left in between, and
    // that is enough to drop the order.
    player.SetTutorialStep(TutorialState::HQ_ENTER_FACTORY);
    world.AdvanceFor(1);
    EXPECT_EQ(user.TutoState, TutorialState::HQ_ENTER_FACTORY);
}

TEST_F(PlayerTest, ReadsInHisLanguage) {
    Settings& settings = System<Settings>();
    for (const auto& [device, language] : {std::pair("pt-PT", "pt-BR"), std::pair("fi", "en"), std::pair("", "en")}) {
        System<DeviceInfo>().language = device;
        Start();
        EXPECT_EQ(user.languageCode, language);
    }
    // The account's language wins over the device's and is kept in the settings; if the account
    // has none, the kept one is used.
    backend->player.languageCode = "ja";
    Start();
    EXPECT_EQ(user.languageCode, "ja");
    EXPECT_EQ(settings.GetString("gameLanguage"), "ja") << "for the next start";
    backend->player.languageCode = "";
    settings.SetString("gameLanguage", "tr");
    Start();
    EXPECT_EQ(user.languageCode, "tr");
}

} // namespace
} // namespace torvane
