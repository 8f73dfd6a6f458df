/*
 * Runs finished races through the settlement, the records and the sponsors' income against a
 * scripted backend. The fixture gives the player known amounts and then charges the start of a
 * ranked race, so a test body begins with the stake already taken: 280 league points of 300 and 30
 * of 50 in the category. A test then changes the ticket, scripts an answer and lets Settle advance
 * the world until the task is done. Tests that loop share one player, so they have to restore what
 * an earlier round has changed.
 */
#include "analytics/AnalyticsService.h"
#include "backend/client/BackendContentService.h"
#include "cards/rules/DraftMemory.h"
#include "core/time/GameClock.h"
#include "engine/base/FindIn.h"
#include "engine/base/LetterCase.h"
#include "events/rules/ChallengeRace.h"
#include "events/rules/EventMemory.h"
#include "events/rules/RacingEventService.h"
#include "player/PlayerFixture.h"
#include "player/progress/LeagueUpService.h"
#include "player/races/RaceMemory.h"
#include "player/time/SeasonMemory.h"
#include "player/time/TestDriveMemory.h"
#include "race/entry/rules/RaceRecords.h"
#include "race/entry/rules/RankedStart.h"
#include "race/model/FrameRecord.h"
#include "race/model/RaceTicket.h"
#include "race/model/RacingContentLoader.h"

namespace torvane {
namespace {

constexpr int kSprint = 17;
constexpr int kEndurance = 29;
constexpr int kCash = 5000;
constexpr int kXP = 100;

// Both of the player's cars at those places, and the rival's behind them or in front.
RaceOutcome Race(bool isWon, bool hasBestLap = false) {
    // Places from 0, the player's two cars first. Won, he has 20 + 12 = 32 points against 16 + 8 =
    // 24; lost, 12 + 8 = 20 against 20 + 16 = 36.
    const std::array places = isWon ? std::array{0, 2, 1, 3} : std::array{2, 3, 0, 1};
    RaceOutcome race{.CircuitId = kSprint};
    for (int car = 0; car < 4; ++car) {
        const int place = places.at(static_cast<size_t>(car));
        race.Results.push_back({.CarIndex = car,
                                .DriverPosition = place,
                                .Distance = 4000,
                                .Points = 20 - 4 * place,
                                .IsPlayerDriver = car < 2,
                                .IsOpponent = car >= 2});
    }
    // Teams count their places from 1, unlike the results above.
    race.Teams = {{.isPlayer = true, .firstCarPosition = places[0] + 1, .secondCarPosition = places[1] + 1},
                  {.isRival = true, .firstCarPosition = places[2] + 1, .secondCarPosition = places[3] + 1}};
    // There is a fastest lap in either case. Without hasBestLap it is not the player's and brings
    // him neither the bonus point nor credits.
    race.bestLaps.Add({.CarIndex = 1, .Time = 80, .IsPlayer = hasBestLap});
    return race;
}

// A player who has loaded the content, arrived at home and paid the stake of a ranked race.
// Members such as user, player, backend and world come from PlayerTest.
class Settlement : public PlayerTest {
protected:
    Settlement() {
        RunTask([]() -> Task<> { co_await LoadRacingContents(); }).Result();
        Start();
        Arrive();
        // Set after the arrival, so that the tests can count on these exact amounts.
        user.SetCurrency(Currency::Cash(kCash));
        user.SetCurrency(Currency::Credits(0));
        user.SetLeaguePoints(300);
        user.XP = kXP;
        player.Part<RaceMemory>().LpPerCategory = {50, 0, 0, 0, 0};
        ticket.givesCups = true;
        // Has to come last: it takes the stake of 20 from the points set above, and givesCups
        // decides whether the league points are touched as well.
        ChargeRankedStart();
    }

    // The backend keeps the record as it was and adds this.
    void Answer(int points, int streak = 1, int openDraft = 0) {
        // The streak of 4 differs from the default rankedWinStreak of 1 in the answer, so a test
        // can tell which of the two ends up in the player's record.
        const RaceMemory record{.WinStreak = 4, .LpPerCategory = {70, 0, 0, 0, 0}};
        // The record is text inside the text, hence written twice. Keep cardDraftRarityIndex last,
        // as WithoutAWholeAnswerOnlyALossCosts cuts the answer off at that key.
        backend->answers["Draw"] = JsonValue(JsonValue::Object{{"player", ToJson(record).Write()},
                                                               {"previousLeaguePoints", 300},
                                                               {"LeaguePoints", points},
                                                               {"xp", 40},
                                                               {"Points", 20},
                                                               {"rankedWinStreak", streak},
                                                               {"openCardDraft", openDraft},
                                                               {"cardDraftRarityIndex", 1}})
                                       .Write();
    }
    // Advances at most 500 steps of 0.1 seconds, 50 seconds in all, so that a task which never
    // ends cannot hang the test.
    RaceGains Settle(const RaceOutcome& race) {
        const Task<RaceGains> settled = SettleRace(race);
        for (int i = 0; i < 500 && !settled.IsDone(); ++i) world.Advance(0.1);
        return settled.Result();
    }
    int Cash() const { return user.GetCurrency(Currency::Type::Cash); }

    RaceTicket& ticket = System<RaceTicket>();
};

TEST_F(Settlement, ARaceBringsWhatTheBackendDecides) {
    RaceMemory& memory = player.Part<RaceMemory>();
    Answer(320);
    const RaceGains gains = Settle(Race(true, true));
    EXPECT_TRUE(gains.isWon);
    EXPECT_GT(gains.income.duel, 0);
    EXPECT_EQ(Cash(), kCash + gains.income.Total());
    // 320 less the 300 that the answer names as the previous points, not less the 280 that were
    // left after the stake.
    EXPECT_EQ(gains.ranked.cups, 20);
    EXPECT_EQ(user.LeaguePoints(), 320);
    // The stake is no longer open once the race is settled.
    EXPECT_EQ(memory.InRaceLeaguePoints, 0);
    EXPECT_EQ(memory.LpPerCategory.front(), 70);
    EXPECT_EQ(user.XP, kXP + 40);
    EXPECT_EQ(memory.WinStreak, 4);
    // One credit for the fastest lap of a sprint.
    EXPECT_EQ(user.GetCurrency(Currency::Type::Credits), 1);
    EXPECT_EQ(memory.TotalRankedRaces, 1) << "counted as it began";
    EXPECT_EQ(memory.TotalRaceWon, 1);
    // Includes the bonus point for the fastest lap.
    EXPECT_EQ(player.Part<SeasonMemory>().TotalRacePoints, gains.playerRacePoints);
    // Only the player's two cars count, with 4000 metres each.
    EXPECT_DOUBLE_EQ(memory.TotalMetersTraveled, 8000);
    // Gives the save time to reach the backend, whose copy is compared next.
    world.AdvanceFor(2);
    EXPECT_EQ(backend->player.LeaguePoints(), 320);
    EXPECT_EQ(backend->player.GetCurrency(Currency::Type::Cash), Cash());
}

// Records two races without settling them, as JudgeRace pays nothing. The first is an ordinary
// win, the second a race without points during the tutorial.
TEST_F(Settlement, TheRaceIsRecordedWithItsFee) {
    std::vector<AnalyticsClient::Event>& sent = System<AnalyticsClient>().events;
    System<AnalyticsService>().IsAnalyticsStarted = true;
    ticket.fee = Currency::Cash(500);
    RaceOutcome race = Race(true);
    // Given out of order: the better place, 2, has to be sent first and as 3.
    race.Player.emplace().Positions = {4, 2};
    race.statistics.pitstopUsed = {1, 2};
    // Three frames in 0.1 seconds make 30 on average; the longest, 0.04 seconds, makes 25 the
    // lowest rate.
    for (const float frame : {0.02f, 0.04f, 0.04f}) System<FrameRecord>().RecordCurrentFrame(frame);
    RecordRaceEnd(race, JudgeRace(race));
    // Changed only after the first event, which thus still names the mode of the ticket.
    user.TutoState = TutorialState::FIRSTRACE_END;
    // At 0 to 0 the duel counts as won, yet the condition has to be RETIRED.
    for (RaceResultEntry& car : race.Results) car.Points = 0;
    RecordRaceEnd(race, JudgeRace(race));
    ASSERT_EQ(sent.size(), 2u);
    // The key has to be among the event's parameters.
    const auto value = [](const AnalyticsClient::Event& event, const char* key) {
        return std::ranges::find(event.attributes, key, &JsonValue::Object::value_type::first)->second;
    };
    EXPECT_EQ(value(sent[0], "raceend_condition").AsText(), "WON");
    EXPECT_EQ(value(sent[0], "raceend_fee").AsInteger<int>(), 500);
    EXPECT_EQ(value(sent[0], "raceend_mode").AsText(), "RankedSprint");
    EXPECT_EQ(value(sent[0], "raceend_driver_qualif_pos_1").AsInteger<int>(), 3);
    EXPECT_EQ(value(sent[0], "raceend_pitstop_used").AsInteger<int>(), 3);
    EXPECT_NEAR(value(sent[0], "raceend_average_fps").AsNumber(), 30, 0.01);
    EXPECT_NEAR(value(sent[0], "raceend_min_fps").AsNumber(), 25, 0.01);
    EXPECT_EQ(value(sent[1], "raceend_condition").AsText(), "RETIRED");
    EXPECT_EQ(value(sent[1], "raceend_mode").AsText(), "OnBoarding1");
}

// The answer's 40 experience points become 80 and the fastest lap brings 2 credits instead of 1.
// As the race gives no cups, the league ends at 300 and does not get the 20 points that the answer
// would add.
TEST_F(Settlement, EnduranceCountsTwiceAndLowerCategoriesLeaveTheLeague) {
    Answer(320);
    ticket.mode = RaceMode::RankedEndurance;
    ticket.givesCups = false;
    RaceOutcome race = Race(true, true);
    race.CircuitId = kEndurance;
    const RaceGains gains = Settle(race);
    EXPECT_EQ(gains.ranked.xp, 80);
    EXPECT_EQ(gains.credits, 2);
    EXPECT_EQ(gains.ranked.cups, 0);
    EXPECT_EQ(user.LeaguePoints(), 300);
}

// Tries four answers that lack something, from null to one without its last key, each with a win,
// a loss and a loss in a race that gives no cups. None of them may be used in part: the experience
// stays at 100 even where the answer names 40.
TEST_F(Settlement, WithoutAWholeAnswerOnlyALossCosts) {
    RaceMemory& memory = player.Part<RaceMemory>();
    Answer(320);
    const std::string whole = backend->answers["Draw"];
    for (const std::string& answer : {std::string("null"), std::string("{}"), std::string(R"({"xp": 40})"),
                                      whole.substr(0, whole.find(",\"cardDraftRarityIndex\"")) + "}"}) {
        for (const auto& [isWon, givesCups] :
             {std::pair(true, true), std::pair(false, true), std::pair(false, false)}) {
            backend->answers["Draw"] = answer;
            ticket.givesCups = givesCups;
            // Each round starts from 300 and 50 again and pays its own stake, otherwise the losses
            // would add up over the rounds.
            user.SetLeaguePoints(300);
            memory.LpPerCategory = {50, 0, 0, 0, 0};
            ChargeRankedStart();
            const RaceGains gains = Settle(Race(isWon, true));
            // A win returns the stake. A loss keeps it, 300 - 20 = 280, unless the race gives no
            // cups and so never touched the league.
            EXPECT_EQ(user.LeaguePoints(), isWon || !givesCups ? 300 : 280) << answer;
            // The category's points are at stake even where the league's are not, so each loss
            // leaves 30.
            EXPECT_EQ(memory.LpPerCategory, (std::vector{isWon ? 50 : 30, 0, 0, 0, 0})) << answer;
            EXPECT_EQ(memory.InRaceLeaguePoints, 0);
            EXPECT_EQ(user.XP, kXP);
            EXPECT_EQ(gains.ranked.xp, 0);
        }
    }
}

// The connection is lost for longer than anybody tries; then it comes back, at once or after a restart.
TEST_F(Settlement, ARaceStaysOpenUntilItsResultIsKnown) {
    for (const bool isRestarted : {false, true}) {
        Answer(320);
        // The second pass needs the same start as the first, which ended at 320 points and with
        // more experience.
        user.SetLeaguePoints(300);
        user.XP = kXP;
        ChargeRankedStart();
        const int cash = Cash();
        backend->problem = "ServiceClient timeout";
        // More failures than the attempts made while Settle waits, so it returns without a result.
        backend->failures = 1000;
        const RaceGains gains = Settle(Race(true));
        EXPECT_EQ(gains.ranked.cups, 0);
        // The money does not wait for the backend.
        EXPECT_EQ(Cash(), cash + gains.income.Total());
        // Finish reports false as long as the open race cannot be settled.
        const Task<bool> isSettled = System<RankedResults>().Finish();
        world.AdvanceFor(5);
        EXPECT_FALSE(isSettled.Result()) << "no other race begins before";

        if (isRestarted) {
            Keep();
            // Puts the backend's copy in the state after the start: 280 points left and 20 at
            // stake.
            backend->player.SetLeaguePoints(280);
            backend->document.Part<RaceMemory>().InRaceLeaguePoints = 20;
            // The backend has to answer again before the restart, which loads the player from it.
            backend->failures = 0;
            Start();
            // The race is still open after loading; its result follows only after the arrival.
            EXPECT_EQ(user.LeaguePoints(), 280);
            Arrive();
        }
        backend->failures = 0;
        // Long enough for the open race to be tried again.
        world.AdvanceFor(400);
        EXPECT_EQ(user.LeaguePoints(), 320) << isRestarted;
        // The experience is added once, however often the race was sent.
        EXPECT_EQ(user.XP, kXP + 40) << isRestarted;
        EXPECT_EQ(backend->document.Part<RaceMemory>().OpenRace.has_value(), false);
        EXPECT_EQ(backend->player.LeaguePoints(), 320);
    }
}

// Settles each case twice: first with dailyRaceId -1, where the test drive's challenge is
// completed, then as the daily race with ID 9, where that race's status changes.
TEST_F(Settlement, AChallengeIsCompletedWithItsRace) {
    EventMemory& memory = player.Part<EventMemory>();
    ticket.mode = RaceMode::DailyFeatured;
    // A lost race puts the player's cars third and fourth. PLACE_1 looks at the better one, so
    // place 3 is met and 2 is not; PLACE_2 looks at the other, so 4 is met and 3 is not. BEAT_OPP
    // follows the duel and ignores the place.
    for (const auto& [condition, place, isWon, isMet] :
         {std::tuple(ChallengeWinCon::PLACE_1, 3, false, true), std::tuple(ChallengeWinCon::PLACE_1, 2, false, false),
          std::tuple(ChallengeWinCon::PLACE_2, 3, false, false), std::tuple(ChallengeWinCon::PLACE_2, 4, false, true),
          std::tuple(ChallengeWinCon::BEAT_OPP, 0, true, true),
          std::tuple(ChallengeWinCon::BEAT_OPP, 0, false, false)}) {
        // A fresh challenge and fresh daily races for each case, as completion would otherwise
        // carry over from the one before.
        player.Part<TestDriveMemory>().TestDriveChallenge = ChallengeRaceStruct{.testDrive = true};
        memory.PlayerDailyRaces = {{.ID = 4}, {.ID = 9}};
        ticket.challenge = ChallengeRaceStruct{.winCon = condition, .winDetail = place};
        // Without a daily race's ID the result goes to the test drive.
        ticket.dailyRaceId = -1;
        const RaceGains gains = Settle(Race(isWon));
        EXPECT_EQ(gains.isWon, isMet) << place;
        EXPECT_EQ(gains.income.Total(), 0);
        EXPECT_EQ(player.Part<TestDriveMemory>().TestDriveChallenge->completed, isMet) << place;

        ticket.dailyRaceId = 9;
        Settle(Race(isWon));
        // The race with ID 4 was not driven and must stay untouched.
        EXPECT_EQ(memory.PlayerDailyRaces[0].DRStatus, DailyRaceData::Status::Waiting);
        EXPECT_EQ(memory.PlayerDailyRaces[1].DRStatus == DailyRaceData::Status::Rewarding, isMet) << place;
        EXPECT_EQ(ticket.dailyRaceId, -1) << "the next one has to be entered first";
    }
    // 280 is what the fixture's stake has left; twelve daily races have not moved it.
    EXPECT_EQ(user.LeaguePoints(), 280) << "no league points are at stake";
    ticket.mode = RaceMode::RacingEvent;
    const int32_t racePoints = player.Part<SeasonMemory>().TotalRacePoints;
    // Makes sure that the daily races did add points, otherwise the comparison below would prove
    // little.
    EXPECT_GT(racePoints, 0);
    Settle(Race(true));
    EXPECT_EQ(player.Part<SeasonMemory>().TotalRacePoints, racePoints) << "an event gives its points with its rewards";
}

// The reward is fixed when the race is won. Read a day later, it is still 300 for the subscriber
// and 200 for the other player.
TEST_F(Settlement, WhatSubscribersWinOnTheirDayIsTheirsAfterIt) {
    const auto goTo = [this](DateTime time) {
        world.clock.SetUtcNow(time);
        // Started again after the time is set, so that the game's clock takes it over.
        System<GameClock>().Start();
    };
    auto& testDrive = player.Part<TestDriveMemory>().TestDriveChallenge;
    ticket.mode = RaceMode::DailyFeatured;
    for (const auto& [isVip, cash] : {std::pair(false, 200), std::pair(true, 300)}) {
        // Monday and 11 days is the Friday of the following week.
        const DateTime friday = MondayOf(Today()) + std::chrono::days{11};
        goTo(friday);
        user.hasPurchasedVipSubscriptionBool = isVip;
        // The ticket and the memory get the same challenge, as the race is driven from the one and
        // its reward read from the other.
        ticket.challenge = testDrive =
            ChallengeRaceStruct{.rewardId = "SOFT", .rewardAmount = 200, .vipRewardId = "SOFT", .vipRewardAmount = 300};
        Settle(Race(true));
        goTo(friday + std::chrono::days{1});
        EXPECT_EQ(RewardOf(*testDrive), Reward::Money(Currency::Cash(cash)));
    }
}

// A win adds 1 and a loss takes 2: three wins and a loss leave 1. Sixteen more wins would make 17,
// but the form stops at 15.
TEST_F(Settlement, InLentCarsALossWeighsAsMuchAsTwoWins) {
    const RaceMemory& memory = player.Part<RaceMemory>();
    ticket.mode = RaceMode::DailyFeatured;
    for (const bool isWon : {true, true, true, false}) Settle(Race(isWon));
    EXPECT_EQ(memory.LentCarForm, 1);
    for (int race = 0; race < 16; ++race) Settle(Race(true));
    EXPECT_EQ(memory.LentCarForm, 15);
    ticket.mode = RaceMode::RacingEvent;
    Settle(Race(false));
    EXPECT_EQ(memory.LentCarForm, 15) << "no lent car";
}

TEST_F(Settlement, ARacingEventCountsTheRaceInTheFrameThatKeepsIt) {
    ticket.mode = RaceMode::RacingEvent;
    // The phase below finds this content by its name, so both have to say Cup.
    const RacingEventsContent content{._id = "Cup",
                                      .races = {{.Id = "1", .CircuitId = kSprint, .EntryFeeCurrency = "SOFT"}}};
    const auto event = RacingEvents::RacingEvent::Parse(
        {.id = "now", .allPhases = {{.durationSeconds = 3600, .rules = {{"EventName", "Cup"}}}}}, {content});
    // The ticket points at a race inside the event, so it carries the event along with it.
    System<RaceTicket>().eventRace = {event, &event->Races.front()};
    // Counted before the race, so that the check at the end sees just the saves that the race
    // causes.
    const int saves = backend->saves;
    const RaceGains gains = Settle(Race(true));
    // A single short frame: the event's record and the race have to go out together in one save.
    world.Advance(0.02);
    ASSERT_EQ(player.Part<EventMemory>().EventRecords.size(), 1u);
    EXPECT_EQ(player.Part<EventMemory>().EventRecords[0].Races[0].Score, gains.playerRacePoints);
    EXPECT_EQ(gains.formerScore, 0);
    EXPECT_EQ(gains.income.Total(), 0);
    EXPECT_EQ(backend->saves, saves + 1) << "at once";
}

// A car that never left the grid has a negative distance. The total starts at 500 instead of 0, so
// that a subtraction would show.
TEST_F(Settlement, ARaceSkippedOnTheGridCostsNoDistance) {
    RaceMemory& memory = player.Part<RaceMemory>();
    memory.TotalMetersTraveled = 500;
    Answer(320);
    RaceOutcome race = Race(true);
    for (RaceResultEntry& car : race.Results) car.Distance = -60;
    Settle(race);
    EXPECT_DOUBLE_EQ(memory.TotalMetersTraveled, 500);
}

TEST_F(Settlement, TheFirstRunAsksNobody) {
    System<BackendContentService>().OfflineMode = true;
    // One failure is waiting for the first request. That it is still there afterwards proves that
    // nothing was asked.
    backend->failures = 1;
    const RaceGains gains = Settle(Race(true));
    EXPECT_EQ(backend->failures, 1);
    EXPECT_EQ(gains.ranked.cups, 40);
    // Not the sum of the 280 points left after the stake and the 40 cups, which would be 320.
    EXPECT_EQ(user.LeaguePoints(), 140);
    EXPECT_EQ(Cash(), kCash + gains.income.Total());
}

// The player's record is forgotten while the race is being settled. The task still has to end, but
// it may neither add the answer's points nor pay again.
TEST_F(Settlement, AnAnswerAfterARestartChangesNothing) {
    Answer(320);
    backend->delay = 3;
    const Task<RaceGains> settled = SettleRace(Race(true));
    world.AdvanceFor(4);
    const int paid = Cash();
    player.ForgetRecord();
    world.AdvanceFor(10);
    EXPECT_TRUE(settled.IsDone());
    // The stake remains taken, and the answer's 320 is not applied.
    EXPECT_EQ(user.LeaguePoints(), 280);
    EXPECT_EQ(Cash(), paid);
}

TEST_F(Settlement, ADraftStaysOpenUntilThePlayerHasHadIt) {
    Answer(320, 3, 1);
    // One win streak is already counted, so the streak of 3 in the answer makes it the second, and
    // only that one asks for a rating.
    player.Part<RaceMemory>().WinstreakCount = 1;
    EXPECT_TRUE(Settle(Race(true)).ranked.asksForRating) << "the second time that he wins one";
    // This answer names no open draft, yet the one from the race before must not be lost.
    Answer(340, 1, 0);
    EXPECT_FALSE(Settle(Race(true)).ranked.asksForRating);
    EXPECT_EQ(player.Part<DraftMemory>().OpenCardDraft, 1);
}

TEST_F(Settlement, SponsorsPayForPointsAndObjectives) {
    // 20 for each point; 700 for its objective.
    const auto sponsor = player.GiveCard(5801);
    // The card has to be both usable and in use to bring income.
    sponsor->IsUsed = sponsor->IsUsable = true;
    // Changes the value if the card has it and adds it otherwise, so that no name appears twice.
    const auto set = [&](std::string_view name, float value) {
        auto* stat = FindIn(sponsor->ItemStats, name, &CharacterStats::name);
        if (!stat) {
            sponsor->ItemStats.push_back({std::string(name), value});
        } else {
            stat->value = value;
        }
    };
    // The objective asks for a number of cars at a position or better. A place of -1 is a car
    // without a place: it does not spoil an objective for both cars when the other one meets it,
    // but it never meets one by itself. Three cars are more than the team has, so that objective
    // fails.
    for (const auto& [cars, position, places, isMet] :
         {std::tuple(1, 3, std::array{5, 3}, true), std::tuple(2, 5, std::array{3, 6}, false),
          std::tuple(1, 5, std::array{3, 6}, true), std::tuple(2, 5, std::array{3, -1}, true),
          std::tuple(1, 3, std::array{5, -1}, false), std::tuple(3, 9, std::array{1, 2}, false)}) {
        // Removes the card's own objective in whatever case its names are written, so that it
        // cannot stand beside the one set here.
        std::erase_if(sponsor->ItemStats,
                      [](const CharacterStats& stat) { return ToUpperCase(stat.name).starts_with("OBJECTIVE_"); });
        set("OBJECTIVE_INCOME", 700);
        set("OBJECTIVE_DRIVER", static_cast<float>(cars));
        set("OBJECTIVE_POSITION", static_cast<float>(position));
        const RaceIncome income = ComputeRaceIncome(7, places, false);
        ASSERT_EQ(income.sponsors.size(), 1u);
        // 7 points at 20 each, whether or not the objective is met.
        EXPECT_EQ(income.PointsCash(), 140);
        EXPECT_EQ(income.ObjectiveCash(), isMet ? 700 : 0) << cars << " at " << position;
    }
}

} // namespace
} // namespace torvane
