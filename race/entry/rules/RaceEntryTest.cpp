/*
 * Walks the way into a race through the shared services. A ticket is made from a category or a
 * challenge, EnterRace notes it and takes the fee, and PrepareRace then fills the race and player
 * models. The fixture starts the player with one car in use; the tests set league and money
 * themselves before they enter. Ticket, models and memory are shared objects, so a later step in a
 * test sees what the earlier ones left there. The tests for circuits and sponsors ask those rules
 * directly, without a ticket.
 */
#include "core/config/DebugOptions.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "player/PlayerFixture.h"
#include "player/cards/GarageMemory.h"
#include "player/money/EconomyService.h"
#include "player/progress/LeagueUpService.h"
#include "player/races/RaceMemory.h"
#include "race/entry/rules/CircuitDraw.h"
#include "race/entry/rules/RaceCar.h"
#include "race/entry/rules/RaceEntry.h"
#include "race/entry/rules/RaceIncome.h"
#include "race/model/RaceModel.h"
#include "race/model/RacingContentLoader.h"
#include "race/sim/WeatherCondition.h"

namespace torvane {
namespace {

using enum PayToPlayStatus;
using testing::ElementsAre;

class Entry : public PlayerTest {
protected:
    // The contents are waited for, and the car is put into the backend's inventory, before Start,
    // so that the player begins with card 1014 in use.
    Entry() {
        RunTask([]() -> Task<> { co_await LoadRacingContents(); }).Result();
        backend->inventory.Data = {{.Id = 1014, .Level = 2, .Count = 20, .IsUsed = true}};
        Start();
    }

    // In the middle of that league, 5 for the lowest.
    void PlayIn(int league) {
        // Index 0 is only a filler, since leagues count from 1. More points mean a better league:
        // league 5 gets 10 points, league 1 gets 3600. A league above 5 makes at() throw.
        constexpr std::array kPoints{0, 3600, 2600, 1700, 700, 10};
        user.SetLeaguePoints(kPoints.at(static_cast<size_t>(league)));
        System<LeagueUpService>().RefreshLeague();
    }
    std::vector<PayToPlayStatus> Statuses() const {
        std::vector<PayToPlayStatus> all;
        for (const GRCategoryInfo& info : GetCategories(false)) all.push_back(info.Status);
        return all;
    }
    // Gives the first car of that category which the player doesn't own yet, so two calls for one
    // category give two different cars. It returns 0 when none is left. The car is also listed as
    // purchased.
    int GiveCarOf(int category) {
        for (const auto& car : System<DatabaseService>().GetAllCars()) {
            if (car->GTcategory() != category || player.Inventory.GetItemById(car->Id())) continue;
            player.GiveCard(car->Id(), 99)->Level = 2;
            player.Part<GarageMemory>().PurchasedCars.push_back(car->Id());
            return car->Id();
        }
        return 0;
    }

    // Bound to the shared ticket and not a copy, so a test reads here what EnterRace has just
    // noted.
    const RaceTicket& entered = System<RaceTicket>();
    EconomyService& economy = System<EconomyService>();
};

TEST_F(Entry, ANewLeagueOpensItsCategoryAlsoWithoutACar) {
    // Statuses stand by category index, and the highest open category is 5 - league: league 4
    // opens 0 and 1, league 1 opens all five. An open category without a car of its own shows
    // NOCAR, not LOCKED.
    for (const auto& [league, statuses] : {std::pair(5, std::vector{AVAILABLE, LOCKED, LOCKED, LOCKED, LOCKED}),
                                           std::pair(4, std::vector{AVAILABLE, NOCAR, LOCKED, LOCKED, LOCKED}),
                                           std::pair(1, std::vector{AVAILABLE, NOCAR, NOCAR, NOCAR, NOCAR})}) {
        PlayIn(league);
        EXPECT_EQ(Statuses(), statuses) << league;
        const auto infos = GetCategories(true);
        // The first category that gives cups has to be the highest open one: 0 in league 5, 4 in
        // league 1.
        const auto highest = std::ranges::find(infos, true, &GRCategoryInfo::givesCups);
        EXPECT_EQ(highest->GRCategory, 5 - league);
        EXPECT_EQ(GetCarFor(highest->GRCategory)->Id(), 1014) << "he races with the best car below";
    }
    // The loop has ended in league 1, so all categories are open here. The new car makes category
    // 2 available, and category 4 now falls back on it instead of 1014.
    const int car = GiveCarOf(2);
    EXPECT_EQ(Statuses()[2], AVAILABLE);
    EXPECT_EQ(GetLastGRAvailable(), 2);
    EXPECT_EQ(GetCarFor(2)->Id(), car);
    EXPECT_EQ(GetCarFor(4)->Id(), car);
}

TEST_F(Entry, TheFeeIsPaidOnceAndComesBackOnce) {
    PlayIn(5);
    const GRCategoryInfo race = GetCategories(false).front();
    // One short of the fee is refused, and the ticket's fee stays 0, so a refused entry leaves
    // nothing to give back.
    user.SetCurrency(Currency::Cash(race.EntryFee.Value - 1));
    EXPECT_FALSE(EnterRace(TicketForRanked(RaceMode::RankedSprint, race)));
    EXPECT_EQ(entered.fee.Value, 0);
    // Exactly the fee is enough, and the balance ends at 0.
    user.SetCurrency(race.EntryFee);
    EXPECT_TRUE(EnterRace(TicketForRanked(RaceMode::RankedEndurance, race)));
    EXPECT_EQ(economy.GetCurrency(Currency::Type::Cash), 0);
    EXPECT_EQ(entered.mode, RaceMode::RankedEndurance);
    EXPECT_TRUE(entered.givesCups);
    // Were the second call to pay as well, the balance would be twice the fee.
    for (int i = 0; i < 2; ++i) GiveEntryFeeBack();
    EXPECT_EQ(economy.GetCurrency(Currency::Type::Cash), race.EntryFee.Value);
}

TEST_F(Entry, WhatWasEarnedBeforeIsKeptWithoutTheFee) {
    PlayIn(5);
    Arrive();
    const GRCategoryInfo race = GetCategories(false).front();
    user.SetCurrency(race.EntryFee);
    // The save is asked for before the fee is taken, but the world advances only afterwards. The
    // backend must still show the full amount, since RecordEntryFee, which puts the fee into a
    // save, isn't called here.
    player.RequestSaveUser();
    EXPECT_TRUE(EnterRace(TicketForRanked(RaceMode::RankedSprint, race)));
    world.AdvanceFor(3);
    EXPECT_EQ(backend->player.GetCurrency(Currency::Type::Cash), race.EntryFee.Value);
}

TEST_F(Entry, TheFeeWaitsForTheLastRacesResultWhichComesWithASave) {
    PlayIn(5);
    const GRCategoryInfo race = GetCategories(false).front();
    const auto cash = [this] { return economy.GetCurrency(Currency::Type::Cash); };
    user.SetCurrency(race.EntryFee);
    // An open race stands for a result that is still to come. EnterRace then succeeds without
    // taking cash, and saves stay possible because nothing has been paid.
    player.Part<RaceMemory>().OpenRace.emplace();
    const auto enter = [&] { return EnterRace(TicketForRanked(RaceMode::RankedSprint, race)); };
    EXPECT_TRUE(enter());
    EXPECT_FALSE(player.SavePrevented());
    // Giving back a fee that still waits calls it off, so the PayEntryFee after it takes nothing
    // and the balance stays whole.
    GiveEntryFeeBack();
    PayEntryFee();
    EXPECT_EQ(cash(), race.EntryFee.Value) << "he has left";
    EXPECT_TRUE(enter());
    // The first call takes the waiting fee, the second finds none. From the payment on saves are
    // held back, as the fee isn't settled yet.
    for (int i = 0; i < 2; ++i) PayEntryFee();
    EXPECT_EQ(cash(), 0);
    EXPECT_TRUE(player.SavePrevented());
    GiveEntryFeeBack();
    EXPECT_EQ(cash(), race.EntryFee.Value);
}

TEST_F(Entry, ThePlayerRacesWithTwoOfTheCarThatHeTakes) {
    GarageMemory& memory = player.Part<GarageMemory>();
    PlayIn(5);
    const int first = GiveCarOf(0);
    const int second = GiveCarOf(0);
    memory.UsedLiveries = {{first, LiveryIdOf(first, 2)}, {second, LiveryIdOf(second, 1)}};
    // The preferred car is the first one, so PrepareRace has to take it, together with the livery
    // noted for it.
    memory.PayToPlayCars = {first};
    user.SetCurrency(Currency::Cash(10000));
    ASSERT_TRUE(EnterRace(TicketForRanked(RaceMode::RankedSprint, GetCategories(false).front())));
    PrepareRace();
    const PlayerModel& model = System<PlayerModel>();
    const RaceModel& race = System<RaceModel>();
    ASSERT_EQ(race.Participants.size(), 1u);
    EXPECT_EQ(race.Participants[0].LiveryItemID, LiveryIdOf(first, 2));
    EXPECT_EQ(race.Participants[0].Drivers.size(), 2u);

    EXPECT_EQ(GetCarsToChoose().size(), 2u);
    // TakeCar changes the models that PrepareRace has filled, which is why the references from
    // above show the new car. Its own livery comes along, and the choice is kept for the next race
    // of the category.
    TakeCar(*player.Inventory.GetItemById(second));
    EXPECT_THAT(model.SelectedCars, ElementsAre(second, second));
    EXPECT_EQ(race.Participants[0].Cars[1].CarId, second);
    EXPECT_EQ(race.Participants[0].LiveryItemID, LiveryIdOf(second, 1));
    EXPECT_EQ(GetCarFor(0)->Id(), second) << "next time too";

    DebugOptions::Current().DeveloperMode = true;
    // The preference is set back to the first car, so that it differs from the selected one.
    // Otherwise the check couldn't tell which of the two PrepareRace has followed.
    memory.PayToPlayCars = {first};
    PrepareRace();
    EXPECT_EQ(race.Participants.at(0).Cars[1].CarId, second) << "staff race with what they have put together";
}

TEST_F(Entry, AChallengeLendsItsCarAndLeavesNothingToTheNextRace) {
    GarageMemory& memory = player.Part<GarageMemory>();
    PlayIn(5);
    const int lent = 1001;
    // If the player owned the car, the checks below would say nothing about lending.
    ASSERT_FALSE(player.Inventory.HasItem(lent));
    const std::vector<int32_t> preferred = memory.PayToPlayCars;
    RaceTicket ticket = TicketForChallenge({.circuitID = 17,
                                            .carRestriction = lent,
                                            .entryFee = 3,
                                            .winCon = ChallengeWinCon::PLACE_1,
                                            .winDetail = 5,
                                            .isFeatured = true});
    // The ticket brings its own weather, so PrepareRace mustn't draw any: the sequence has to
    // start with HeavyRain.
    ticket.weather = ForceWeather({Weather::HeavyRain, Weather::AfterRain}, {2});
    user.SetCurrency(Currency::Tradetokens(0));
    EXPECT_FALSE(EnterRace(ticket));
    // Entry costs one trade token: 0 is refused and 2 leaves 1. The entryFee of 3 above is
    // therefore not the number of tokens taken.
    user.SetCurrency(Currency::Tradetokens(2));
    ASSERT_TRUE(EnterRace(ticket));
    PrepareRace();
    EXPECT_EQ(economy.GetCurrency(Currency::Type::Tradetoken), 1);
    EXPECT_EQ(System<RaceModel>().CircuitId, 17);
    EXPECT_TRUE(entered.IsObjective(5));
    EXPECT_THAT(System<PlayerModel>().SelectedCars, ElementsAre(lent, lent));
    EXPECT_EQ(System<RaceModel>().race.weather.weatherSequence.front(), Weather::HeavyRain);
    // The lent car serves for this race only. It enters neither the inventory nor the preferred
    // cars, so a later race can't pick it.
    EXPECT_FALSE(player.Inventory.HasItem(lent));
    EXPECT_EQ(memory.PayToPlayCars, preferred);
    GiveEntryFeeBack();
    EXPECT_EQ(economy.GetCurrency(Currency::Type::Tradetoken), 2);

    user.SetCurrency(Currency::Cash(10000));
    // The ticket is one shared object, so the ranked entry has to replace all that the challenge
    // wrote. A carId left over would still name the lent car.
    ASSERT_TRUE(EnterRace(TicketForRanked(RaceMode::RankedSprint, GetCategories(false).front())));
    EXPECT_FALSE(entered.carId);
    EXPECT_EQ(entered.category, 0);
    EXPECT_EQ(entered.fee.CurrencyType, Currency::Type::Cash);
}

TEST_F(Entry, AChallengeKeepsItsWeatherUnlessThatIsDamaged) {
    PlayIn(5);
    user.SetCurrency(Currency::Tradetokens(2));
    ASSERT_TRUE(EnterRace(TicketForChallenge({.circuitID = 17, .carRestriction = 1001, .isFeatured = true})));
    const auto draw = [] {
        PrepareRace();
        return System<RaceModel>().race.weather.weatherSequence;
    };
    // Has to equal the key under which PrepareRace looks for this challenge's weather; 17 is the
    // circuit and 1001 the car.
    constexpr const char* kKey = "17-0-1001-0";
    System<Settings>().SetString(kKey, R"({"weatherSequence": [2, 3], "lapChangeNb": [2]})");
    EXPECT_THAT(draw(), ElementsAre(Weather::HeavyRain, Weather::AfterRain));
    const LogCapture log;
    // A text cut off, one without a sequence and one with an unknown weather. Each time a new
    // weather with two phases is drawn, and the second draw must equal the first, so it was kept.
    // All three together log a single error.
    for (const char* damaged : {R"({"weatherSequence": [2, )", "{}", R"({"weatherSequence": [99]})"}) {
        System<Settings>().SetString(kKey, damaged);
        const auto drawn = draw();
        EXPECT_EQ(drawn.size(), 2u) << damaged;
        EXPECT_EQ(draw(), drawn);
    }
    EXPECT_EQ(log.Texts(Log::Level::Error).size(), 1u);
}

TEST_F(Entry, CircuitsOpenWithTheLeagues) {
    DebugOptions& options = DebugOptions::Current();
    const auto draw = [](bool isEndurance) {
        std::set<int> drawn;
        // The draw is random, so many are gathered to come near the full set of open circuits.
        // With few of them the comparison of the two leagues could fail by chance.
        for (int i = 0; i < 300; ++i) {
            const CircuitVO circuit = DrawCircuit(isEndurance);
            EXPECT_EQ(circuit.Type, isEndurance ? 1 : 0);
            drawn.insert(circuit.Id);
        }
        return drawn;
    };
    PlayIn(5);
    const size_t first = draw(false).size();
    PlayIn(1);
    EXPECT_GT(draw(false).size(), first);
    EXPECT_FALSE(draw(true).empty());

    // One circuit of each length is chosen, which leaves a single one for the short races. With
    // only a long one chosen, the short draw ignores the choice and takes from all that are open.
    const std::set<int> both{*draw(false).begin(), *draw(true).begin()};
    options.ChosenTracks.assign(both.begin(), both.end());
    EXPECT_EQ(draw(false).size(), 1u);
    options.ChosenTracks = {*draw(true).begin()};
    EXPECT_GT(draw(false).size(), 1u) << "none of that length was chosen";
}

TEST_F(Entry, SponsorsPayForBothCarsInFront) {
    EXPECT_EQ(GetMaxSponsorCash(false), 0);
    // 20 for each point, and 700 for its objective.
    const auto sponsor = player.GiveCard(5801);
    sponsor->IsUsed = sponsor->IsUsable = true;
    // Places 1 and 2 bring 20 and 17 points in a sprint, so 20 * 37 + 700 = 1440. An endurance
    // race has 30 and 26, which makes 1820.
    EXPECT_EQ(GetMaxSponsorCash(false), 20 * (20 + 17) + 700);
    EXPECT_EQ(GetMaxSponsorCash(true), 20 * (30 + 26) + 700);
    // Whoever works in another department of the building counts like one beside the sponsors.
    const auto developer = player.GiveCard(5000);
    developer->IsUsed = developer->IsUsable = true;
    developer->Slot = 6;
    // The developer lifts the cash for each point from 20 to 21, so 777 + 700 = 1477. The
    // objective's 700 stays as it was.
    EXPECT_EQ(GetMaxSponsorCash(false), 21 * (20 + 17) + 700);
    EXPECT_EQ(ComputeRaceIncome(20 + 17, {1, 2}, false).Total(), GetMaxSponsorCash(false));
}

} // namespace
} // namespace torvane
