/*
 * Plays racing events against a small backend that holds one event and one line of its
 * leaderboard. Run sets up the event and lets the player arrive, Race hands in a result, and Claim
 * collects; each moves the clock on so that the requests can finish. Tests break a single request
 * through refused, or let the board forget scores through isFrozen, and then look at the record,
 * the board and the payments. The last two tests cover the weekly event and the test drive, which
 * don't need Run.
 */
#include "backend/client/records/RankEntry.h"
#include "core/content/BuiltInData.h"
#include "core/content/RacingContent.h"
#include "core/time/GameClock.h"
#include "events/rules/ChallengeRace.h"
#include "events/rules/EntryConditions.h"
#include "events/rules/RacingEventService.h"
#include "events/rules/WeeklyEvent.h"
#include "player/PlayerFixture.h"
#include "player/time/SeasonMemory.h"
#include "player/time/TestDriveMemory.h"

namespace torvane {
namespace {

using std::chrono::hours;
using std::chrono::minutes;
using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;
using testing::SizeIs;

using RacingEvents::RacingEvent;
using Step = RacingEventService::Step;

// Runs one event, and keeps the player's score.
class EventBackend : public SmallBackend {
public:
    // Requests not handled here go on to SmallBackend. The refused method throws before anything
    // is changed, so a refused SetScore leaves both the line and the counter alone.
    Task<std::string> Call(ServerRequest request) override {
        co_await UnscaledSeconds(delay);
        if (refused == request.method) throw std::runtime_error("no");
        if (request.method == "GetEvents") {
            // The world's clock decides whether the event is running or done. A finished event is
            // named only if the line has points, so an event whose score never arrived is missing
            // from both lists.
            const bool isOver = World::Current().clock.UtcNow() >= event.endTime;
            const bool isDone = isOver && line.score > 0;
            co_return ToJson(RacingEventList{.running = isOver ? Events{} : Events{event},
                                             .done = isDone ? Events{event} : Events{}})
                .Write();
        }
        if (request.method == "GetEntry") co_return ToJson(line).Write();
        if (request.method == "ClaimRewards") co_return ToJson(event).Write();
        if (request.method == "SetScore") {
            // Counted before the frozen check, so that the tests see how often a score was sent
            // and not how often it was kept.
            ++scores;
            if (isFrozen) co_return "null";
            // The arguments are the event's id, the points and the statistics, in that order,
            // hence 1 and 2.
            line = {.playerId = 7,
                    .rank = 12,
                    .score = ParseJson<double>(request.arguments[1]),
                    .stats = ParseJson<std::map<std::string, std::string>>(request.arguments[2])};
            co_return "null";
        }
        co_return co_await SmallBackend::Call(std::move(request));
    }

    using Events = std::vector<RacingEventView>;
    RacingEventView event;
    RankEntry line{.playerId = 7};
    std::string refused;
    // Takes scores and forgets them.
    bool isFrozen = false;
    int scores = 0;
};

class RacingEventRules : public PlayerTest {
protected:
    // The new backend first takes over the document and inventory of the old one. It then has to
    // replace it both in the fixture and in the world, or the tests and the game would talk to
    // different ones.
    RacingEventRules() {
        events->document.Read(backend->document.Write());
        events->inventory = backend->inventory;
        backend = events;
        world.Provide<BackendClient>(backend);
        for (CircuitVO& circuit : ReadBuiltInData<std::vector<CircuitVO>>("Circuits")) {
            System<RacingContent>().circuits.Add(std::move(circuit));
        }
        // The answer is a JSON string that itself holds JSON, hence the quotes within quotes.
        backend->answers = {{"DrawBooster", R"("{\"DrawnItems\": [5801]}")"}};
    }
    void Run(const std::string& name, hours length) {
        // The rule with the name stands second on purpose, so it has to be found by its key and
        // not by its place.
        const RacingEventView::Phase phase{.durationSeconds = std::chrono::seconds(length).count(),
                                           .rules = {{"Other", "x"}, {"EventName", name}}};
        events->event = {.id = "now", .leaderboardId = "board", .allPhases = {phase}, .scoreRewards = {{}, {}}};
        // The event began five minutes ago: one of an hour has 55 minutes left, so moving on by
        // 3600 seconds goes past its end.
        events->event.endTime = world.clock.UtcNow() + length - minutes{5};
        Start();
        // The service listens for the arrival from its constructor on, so it must exist before
        // Arrive, which sets off the first Load.
        service = &System<RacingEventService>();
        Arrive();
        world.AdvanceFor(2);
    }
    std::shared_ptr<const RacingEvent> Event() { return service->GetMainEvent(); }
    // The wait leaves time for the score to be sent and for the Load that follows. Event() may
    // return a new object afterwards, so the tests ask for it anew.
    void Race(int32_t place, int32_t score, int32_t seconds) {
        service->SetScoreInEvent(Event()->Races.at(static_cast<size_t>(place)), score, std::chrono::seconds{seconds});
        world.AdvanceFor(2);
    }
    bool Claim(const std::shared_ptr<const RacingEvent>& event) {
        const Task<bool> claim = service->ClaimRewardsInEvent(event);
        world.AdvanceFor(5);
        return claim.Result();
    }
    int32_t Credits() const { return user.GetCurrency(Currency::Type::Credits); }

    // Shared with the base fixture's backend, but with its full type, so that tests can reach the
    // line and the switches.
    std::shared_ptr<EventBackend> events = std::make_shared<EventBackend>();
    RacingEventService* service = nullptr;
};

TEST_F(RacingEventRules, RacesOpenByPointsAndTheFirstTryIsFree) {
    Run("EnduranceSeries", hours{48});
    const auto event = Event();
    ASSERT_TRUE(event);
    EXPECT_EQ(event->kind, RacingEvent::Kind::Weekend);
    // Five races, each with 30 and 26 points for the two cars and 1 for the best lap: 285 in all.
    EXPECT_EQ(event->MaxPoints(), 5 * (30 + 26 + 1));
    const DateTime now = Now();
    EXPECT_TRUE(event->Races[0].IsOpen(now));
    EXPECT_FALSE(event->Races[1].IsOpen(now));
    EXPECT_EQ(event->Races[0].EntryFee().Value, 0);
    // 999 is far above the race's maximum of 57, and the record keeps just 57. Those points open
    // the third race but not the fourth.
    Race(0, 999, 1700);
    EXPECT_EQ(Event()->Races[0].Score, 57) << "no more than two cars can get";
    EXPECT_EQ(Event()->Races[0].EntryFee(), Currency::Cash(5000));
    EXPECT_TRUE(Event()->Races[2].IsOpen(now));
    EXPECT_FALSE(Event()->Races[3].IsOpen(now));
    EXPECT_EQ(events->line.score, 57);
    // 1700 seconds are stored as 1700000 milliseconds. The total is the same, since one race has
    // been driven.
    EXPECT_EQ(events->line.Stat("29-time-0"), "1700000");
    EXPECT_EQ(events->line.Stat("TotalTime"), "1700000");
}

TEST_F(RacingEventRules, DaysOpenTheRacesOfALongEvent) {
    // The entries can stay empty because their number is what matters here. Three days for six
    // races open two a day; five hours are less than a day, so all open at once.
    const RacingEventsContent six{.races = std::vector<RaceData>(6)};
    const auto days = [&](hours length) {
        std::vector<int> counts;
        for (const auto day : six.DaysUntilOpen(length)) counts.push_back(static_cast<int>(day.count()));
        return counts;
    };
    EXPECT_THAT(days(hours{72}), ElementsAre(0, 0, 1, 1, 2, 2));
    EXPECT_THAT(days(hours{5}), ElementsAre(0, 0, 0, 0, 0, 0));

    Run("RookieRumble", hours{96});
    EXPECT_EQ(Event()->kind, RacingEvent::Kind::Special);
    EXPECT_EQ(RacingEvents::FindRequiredCar(*Event())->Id(), 1014) << "his own one of that class";
    EXPECT_THAT(RacingEvents::FindUnmetConditions(*Event()), IsEmpty());
    // An hour more than a day after the start, so that a race of the second day is surely open.
    const DateTime tomorrow = Event()->StartDate + hours{25};
    EXPECT_TRUE(Event()->Races[1].IsOpen(Event()->StartDate));
    EXPECT_FALSE(Event()->Races[2].IsOpen(Event()->StartDate));
    EXPECT_TRUE(Event()->Races[2].IsOpen(tomorrow));
    Run("GrandTour", hours{96});
    EXPECT_EQ(RacingEvents::FindRequiredCar(*Event())->GTcategory(), 3) << "one to look at";
    EXPECT_THAT(RacingEvents::FindUnmetConditions(*Event()), SizeIs(1));
}

TEST_F(RacingEventRules, EachStepIsPaidOnceWhateverIsLost) {
    SeasonMemory& memory = player.Part<SeasonMemory>();
    Run("EnduranceSeries", hours{48});
    EXPECT_FALSE(service->HasPrize(*Event()));
    // One point above the step at 25, so the test can tell the step's threshold from the points
    // that are paid.
    Race(0, 26, 1700);
    EXPECT_THAT(service->GetDueSteps(*Event()), ElementsAre(Field(&Step::MinPointsToUnlock, 25)));
    const int32_t credits = Credits();
    const int32_t racePoints = memory.TotalRacePoints;
    // ClaimRewardsInEvent asks the backend first and stops without its answer, so neither credits
    // nor race points may move.
    events->refused = "ClaimRewards";
    EXPECT_FALSE(Claim(Event()));
    EXPECT_EQ(Credits(), credits);
    events->refused.clear();
    EXPECT_TRUE(Claim(Event()));
    EXPECT_EQ(Credits(), credits + 15);
    // All 26 points count as race points, not just the 25 of the step.
    EXPECT_EQ(memory.TotalRacePoints, racePoints + 26);
    EXPECT_FALSE(service->HasPrize(*Event()));

    Race(1, 57, 1700);
    Race(2, 10, 1700);
    // The backend agrees to the claim this time, but the pack can't be drawn. PaidPoints must stay
    // at 26, or the steps would be lost.
    events->refused = "DrawBooster";
    EXPECT_FALSE(Claim(Event())) << "its pack can't be drawn";
    EXPECT_EQ(memory.TotalRacePoints, racePoints + 26);
    events->refused.clear();
    const auto event = Event();
    // Both claims start with the same PaidPoints. The races add up to 26 + 57 + 10 = 93, so the
    // one that wins adds 67; if both did, the sum would be 160.
    const Task<bool> first = service->ClaimRewardsInEvent(event);
    const Task<bool> second = service->ClaimRewardsInEvent(event);
    world.AdvanceFor(5);
    EXPECT_NE(first.Result(), second.Result());
    EXPECT_EQ(memory.TotalRacePoints, racePoints + 93);
}

TEST_F(RacingEventRules, TheLastVisitComesAfterTheEndAndOnlyOnce) {
    SeasonMemory& memory = player.Part<SeasonMemory>();
    Run("EnduranceSeries", hours{1});
    // Holding this event keeps its races and their pointer back to it alive, although later Loads
    // replace it in the service.
    const auto entered = Event();
    Race(0, 20, 1700);
    EXPECT_EQ(service->GetFinishedEvent(), nullptr);
    world.AdvanceFor(3600);
    EXPECT_EQ(Event(), nullptr);
    // The line holds 20 points, so the backend names the event as done. Without them it would have
    // to be told first.
    ASSERT_TRUE(service->GetFinishedEvent());
    // He was still on the road.
    service->SetScoreInEvent(entered->Races[0], 24, std::chrono::seconds{1800});
    // The event is over and no longer among the running ones, so the new score reaches the
    // finished one through SendScore and the Load after it.
    world.AdvanceFor(2);
    EXPECT_EQ(service->GetFinishedEvent()->CurrentPoints(), 24);
    const int32_t racePoints = memory.TotalRacePoints;
    // 24 points are below the step at 25, so no reward is due. The claim still pays the race
    // points and closes the record, after which the event is no longer offered.
    EXPECT_TRUE(Claim(service->GetFinishedEvent()));
    EXPECT_EQ(memory.TotalRacePoints, racePoints + 24) << "without any step";
    EXPECT_EQ(service->GetFinishedEvent(), nullptr);
}

TEST_F(RacingEventRules, RecordAndBoardLearnFromEachOther) {
    Run("EnduranceSeries", hours{1});
    // The result stays in the record alone, and the board's line remains at 0.
    events->refused = "SetScore";
    Race(0, 40, 1700);
    EXPECT_EQ(events->line.score, 0);
    events->refused.clear();
    // The board has the lower score, 30 against 40, but the better time, 1600000 against 1700000.
    // After one Load each side must have the best of both.
    events->line = {.playerId = 7, .rank = 3, .score = 30, .stats = {{"29-score-0", "30"}, {"29-time-0", "1600000"}}};
    Forget(service->Load());
    world.AdvanceFor(2);
    EXPECT_EQ(events->line.score, 40);
    EXPECT_EQ(events->line.Stat("29-time-0"), "1600000");
    EXPECT_EQ(Event()->Races[0].Time, 1600000);

    // The backend has never heard of him, and the event is over.
    events->line = {.playerId = 7};
    // With an empty line the backend doesn't name the event after its end. The service finds it in
    // the player's record, sends the 40 points, and the Load after that brings it as finished.
    world.AdvanceFor(3600);
    ASSERT_TRUE(service->GetFinishedEvent());
    EXPECT_EQ(service->GetFinishedEvent()->CurrentPoints(), 40);
}

TEST_F(RacingEventRules, ABoardThatStaysBehindIsToldOnce) {
    Run("EnduranceSeries", hours{1});
    events->isFrozen = true;
    // The line stays at 30 while the record has 40, so each Load finds the board behind.
    events->line = {.playerId = 7, .rank = 3, .score = 30};
    Race(0, 40, 1700);
    world.AdvanceFor(30);
    // The one call is that of Race itself. The backend has accepted 40, and the Loads since then
    // haven't sent it again.
    EXPECT_EQ(events->scores, 1);
    events->isFrozen = false;
    Race(0, 41, 1700);
    EXPECT_EQ(events->line.score, 41);
}

TEST_F(RacingEventRules, WithoutAnAnswerThereIsNoEventButTheNextOnesDateStays) {
    // A date far ahead of the clock, so that it can't come round during the test.
    events->answers["GetNextWeekEventDate"] = R"("2031-01-01T00:00:00Z")";
    Run("EnduranceSeries", hours{1});
    const DateTime next = service->NextEventDate;
    EXPECT_GT(next, Now());
    // This can't be read as a date, so the old one has to stay. The refused list counts as a
    // failure and leaves no event.
    events->answers["GetNextWeekEventDate"] = R"("soon")";
    events->refused = "GetEvents";
    Forget(service->Load());
    world.AdvanceFor(5);
    EXPECT_EQ(Event(), nullptr);
    EXPECT_EQ(service->NextEventDate, next);
    // Retry works because the last Load failed. Now the list arrives and the date doesn't, so the
    // event is back while the date is still the old one.
    events->refused = "GetNextWeekEventDate";
    service->Retry();
    world.AdvanceFor(5);
    EXPECT_TRUE(Event());
    EXPECT_EQ(service->NextEventDate, next);
    // The events are lost once more, this time followed by a Retry with nothing refused, which
    // must bring them back.
    events->refused = "GetEvents";
    Forget(service->Load());
    world.AdvanceFor(5);
    events->refused.clear();
    service->Retry();
    world.AdvanceFor(5);
    EXPECT_TRUE(Event()) << "he came to look for it";
}

TEST_F(RacingEventRules, EachWeekBeginsTheWeeklyEventAnew) {
    Start();
    WeeklyEvents& weekly = System<WeeklyEvents>();
    // The clock is set first and GameClock started again after it, so that Begin works with the
    // new moment.
    const auto beginAt = [&](DateTime moment) {
        world.clock.SetUtcNow(moment);
        System<GameClock>().Start();
        weekly.Begin();
    };
    weekly.Begin();
    weekly.NoteResult(0, 40, 1700, {2, 5});
    // The code is taken with no league points and the points are raised right after it, so a code
    // that followed the points would change within the week.
    user.SetLeaguePoints(0);
    const std::string lowest = weekly.LeaderboardCode();
    user.SetLeaguePoints(100000);
    // A minute before the end it is still the same week: result and code stay, in spite of the
    // 100000 points.
    beginAt(weekly.weeklyEvent->EndDate - minutes{1});
    EXPECT_THAT(weekly.Progress().racePoints, ElementsAre(40));
    EXPECT_EQ(weekly.LeaderboardCode(), lowest);
    // The end itself already belongs to the next week. The results are gone, and the code is a
    // different one.
    beginAt(weekly.weeklyEvent->EndDate);
    EXPECT_THAT(weekly.Progress().racePoints, IsEmpty());
    EXPECT_NE(weekly.LeaderboardCode(), lowest);
}

TEST_F(RacingEventRules, ATestDriveWaitsUntilItIsCollected) {
    TestDriveMemory& memory = player.Part<TestDriveMemory>();
    Start();
    ASSERT_TRUE(memory.TestDriveChallenge);
    // A reference into the player's memory, so setting completed below changes the very race that
    // ClaimTestDrive looks at.
    ChallengeRace& race = *memory.TestDriveChallenge;
    EXPECT_EQ(RewardOf(race).id, race.carRestriction);
    const auto claim = [&] {
        const Task<bool> task = ClaimTestDrive();
        world.AdvanceFor(2);
        return task.Result();
    };
    EXPECT_FALSE(claim()) << "not won yet";
    race.completed = true;
    EXPECT_TRUE(claim());
    // The race is still marked as completed, yet a second claim brings nothing.
    EXPECT_FALSE(claim());
    // Compared with the whole count and not with a difference, so the player must have had no copy
    // of the car before.
    EXPECT_EQ(player.Inventory.GetItemById(race.carRestriction)->Count(), RewardOf(race).count);
    EXPECT_EQ(RewardOf(race, true).count, RewardOf(race, false).count + 1);
}

} // namespace
} // namespace torvane
