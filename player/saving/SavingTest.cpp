/*
 * Checks when the player's record reaches the backend and when it must stay back. Tests change the
 * cash with Earn, which also asks for a save, move the world's clock on and then compare SavedCash
 * and backend->saves. Holds, focus, failures and delay shape what happens in between. The order of
 * the calls matters: a failure or delay has to be set before the request that is to meet it, and a
 * hold taken before the clock moves on.
 */
#include "core/boot/IdleManager.h"
#include "player/PlayerFixture.h"
#include "player/buildings/BuildingMemory.h"

namespace torvane {
namespace {

class Saving : public PlayerTest {
protected:
    // Two seconds let the saves that the arrival itself causes go out. The count is cleared only
    // after them, so that a test sees nothing but its own.
    Saving() {
        Start();
        Arrive();
        world.AdvanceFor(2);
        backend->saves = 0;
    }
    // The new amount alone sends nothing; the request makes it part of the next save.
    void Earn(int32_t cash) {
        user.SetCurrency(Currency::Cash(cash));
        player.RequestSaveUser();
    }
    int32_t SavedCash() const { return backend->player.GetCurrency(Currency::Type::Cash); }
};

// The loop takes 100 times 0.009, so 0.9 seconds, and makes 200 requests. At most two saves may
// come of them, and the last must hold the newest amount, 99, not the one at the first request.
TEST_F(Saving, HappensOnceASecondForAllRequests) {
    for (int i = 0; i < 100; ++i) {
        Earn(i);
        player.RequestSaveInventory();
        world.Advance(0.009);
    }
    world.AdvanceFor(2);
    EXPECT_LE(backend->saves, 2);
    EXPECT_EQ(SavedCash(), 99);
}

// A request made behind a closed gate has to be kept, not lost. Each gate closes when its function
// is called and gives back the function that opens it. After opening nobody asks again, yet one
// save must come within half a second.
TEST_F(Saving, WaitsForItsMoment) {
    const std::vector<std::pair<const char*, std::function<std::function<void()>()>>> gates{
        {"an open building",
         [&] {
             // The hold lives in a shared pointer because std::function copies what it stores: all
             // copies then let go of the same hold.
             auto hold = std::make_shared<SaveHold>(player.HoldSavesForScreen());
             return [hold] { hold->reset(); };
         }},
        {"a paid draw",
         [&] {
             auto hold = std::make_shared<SaveHold>(player.PreventSaves());
             return [hold] { hold->reset(); };
         }},
        {"no arrival yet",
         [&] {
             player.FirstTimeLoadExecuted = false;
             return [&] { player.FirstTimeLoadExecuted = true; };
         }},
    };
    for (const auto& [name, close] : gates) {
        backend->saves = 0;
        const auto open = close();
        Earn(5);
        world.AdvanceFor(3);
        EXPECT_EQ(backend->saves, 0) << name;
        open();
        world.AdvanceFor(0.5);
        EXPECT_EQ(backend->saves, 1) << name;
    }
}

// Until the tutorial state is DONE a request only waits. The change of state is enough to let it
// out; no second Earn is needed, and the cash from before is in that first save.
TEST_F(Saving, BeginsWithAllThatTheMainTutorialHasGiven) {
    user.TutoState = TutorialState::HQ_FINAL_POPUP;
    Earn(5);
    world.AdvanceFor(3);
    EXPECT_EQ(backend->saves, 0);
    user.TutoState = TutorialState::DONE;
    world.AdvanceFor(3);
    EXPECT_EQ(backend->saves, 1);
    EXPECT_EQ(SavedCash(), 5);
}

// A new job has to break through the hold of an open building. Two frames later a single save must
// hold both the cash and the job: apart, a lost second request could leave one at the backend
// without the other.
TEST_F(Saving, TakesJobsAndWhatTheyCostTogether) {
    const SaveHold building = player.HoldSavesForScreen();
    Earn(3000);
    System<TimedJobs>().AddTimedEvent(
        {.EventID = TimedEvent::kRecycling, .ItemID = 90, .EndTime = world.clock.UtcNow()});
    world.Advance(0.02);
    world.Advance(0.02);
    EXPECT_EQ(backend->saves, 1);
    EXPECT_EQ(SavedCash(), 3000);
    EXPECT_EQ(backend->timedEvents.timedEvents.size(), 1u);
}

// The screen's hold keeps the save back for two seconds, but losing the focus overrules it, and
// 0.1 seconds must be enough for the record to arrive.
TEST_F(Saving, LeavesNothingBehindWhenTheGameGetsOutOfSight) {
    const SaveHold building = player.HoldSavesForScreen();
    Earn(3000);
    world.AdvanceFor(2);
    EXPECT_EQ(backend->saves, 0);
    world.SetFocus(false);
    world.AdvanceFor(0.1);
    EXPECT_EQ(SavedCash(), 3000);
}

// With answers taking 10 seconds, the first request, with 1, is still on its way after the 6
// seconds in which 2 and 3 are earned. The count rises only when a save is taken, hence 0. Then 3
// follows in the second save and 2 never goes out by itself.
TEST_F(Saving, KeepsOneRequestOnItsWayAndRepeatsWhatFailed) {
    backend->delay = 10;
    Earn(1);
    world.AdvanceFor(2);
    for (const int32_t cash : {2, 3}) {
        Earn(cash);
        world.AdvanceFor(2);
    }
    EXPECT_EQ(backend->saves, 0);
    world.AdvanceFor(20);
    EXPECT_EQ(backend->saves, 2) << "only the newest state follows";
    EXPECT_EQ(SavedCash(), 3);

    backend->delay = 0;
    // Two refusals in a row: the record isn't there after 4 seconds, but the repeats bring it
    // later without another request from the game.
    backend->failures = 2;
    Earn(4);
    world.AdvanceFor(4);
    EXPECT_EQ(SavedCash(), 3);
    world.AdvanceFor(20);
    EXPECT_EQ(SavedCash(), 4);
}

// The open building holds normal saves back throughout, so it takes the reset to send them. The
// rounds build on each other: 10 and then 20 are kept, while 30 and 40 must be lost, which leaves
// 20 expected in both last rounds.
TEST_F(Saving, SurvivesARestart) {
    IdleManager& idle = System<IdleManager>();
    PlayerSaver& saver = System<PlayerSaver>();
    const SaveHold building = player.HoldSavesForScreen();
    int32_t expected = 0;
    for (const auto& [name, cash, prepare, isKept] :
         std::vector<std::tuple<const char*, int32_t, std::function<SaveHold()>, bool>>{
             {"anywhere", 10, [] { return nullptr; }, true},
             {"without a connection", 20,
              [&] {
                  backend->failures = 2;
                  return nullptr;
              },
              true},
             {"in the middle of a paid draw", 30, [&] { return player.PreventSaves(); }, false},
             {"for another account", 40,
              [&] {
                  saver.CancelSavingProcess();
                  return nullptr;
              },
              false}}) {
        Earn(cash);
        if (isKept) expected = cash;
        // The hold has to exist while the reset is announced and goes only afterwards. For the
        // paid draw this shows that letting go later doesn't bring the 30 back.
        SaveHold hold = prepare();
        idle.resetting();
        hold.reset();
        world.AdvanceFor(1);
        const Task<> finish = saver.Finish();
        world.AdvanceFor(3);
        EXPECT_EQ(finish.IsDone(), true) << name;
        // Without a connection the record may or may not have come by now. Either is right, as
        // long as Finish is done at once exactly when the backend has what is expected.
        EXPECT_EQ(saver.Finish().IsDone(), SavedCash() == expected) << name;
        world.AdvanceFor(10);
        EXPECT_EQ(SavedCash(), expected) << name;
        // A new start reads the record back, so the player must find the same amount that the
        // backend holds.
        Start();
        EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), expected) << name;

        System<EventService>().RemoveAll();
        world.Advance(0.02);
        Arrive();
        EXPECT_TRUE(player.FirstTimeLoadExecuted);
    }
}

// The exchange changes the record at the backend; an older one may not come behind it.
TEST_F(Saving, NeverRepeatsASaveAcrossAnExchange) {
    // An answer takes 0.5 seconds. After 0.3 none can be back, so the exchange begins with the
    // request still open; after 1.2 there has been time for the failure to arrive and a repeat to
    // be due. Neither may send the 5 again.
    for (const auto& [problem, begin] : {std::pair("no such method", 1.2), std::pair("ServiceClient timeout", 0.3)}) {
        backend->problem = problem;
        backend->saves = 0;
        backend->failures = 1;
        backend->delay = 0.5;
        Earn(5);
        world.AdvanceFor(begin);
        std::optional<SaveHold> exchange = player.PreventSaves();
        const Task<> finish = System<PlayerSaver>().Finish();
        world.AdvanceFor(20);
        EXPECT_EQ(backend->saves, 0) << problem;
        EXPECT_FALSE(finish.IsDone());
        backend->delay = 0;
        // The newer 7 takes the place of the unsent 5. Once the hold is gone one save is enough,
        // and it also ends the Finish that was begun for the 5.
        Earn(7);
        exchange.reset();
        System<PlayerSaver>().SaveAtOnce();
        world.Advance(0.02);
        EXPECT_EQ(SavedCash(), 7) << problem;
        world.AdvanceFor(1);
        EXPECT_TRUE(finish.IsDone());
        EXPECT_EQ(backend->saves, 1);
    }
}

// Kept has three outcomes: true at once when nothing is unsaved, true later when the backend has
// taken the record, and false when the record is forgotten first.
TEST_F(Saving, TellsWhenTheBackendHasTheRecord) {
    PlayerSaver& saver = System<PlayerSaver>();
    EXPECT_TRUE(saver.Kept().Result()) << "nothing has changed";
    backend->failures = 2;
    Earn(5);
    SaveHold exchange = player.PreventSaves();
    const Task<bool> kept = saver.Kept();
    world.AdvanceFor(3);
    EXPECT_FALSE(kept.IsDone());
    exchange.reset();
    // Steps of 0.1 seconds catch an answer that comes too early: as long as the 5 isn't at the
    // backend, Kept may not be done.
    while (SavedCash() != 5) {
        ASSERT_FALSE(kept.IsDone());
        world.Advance(0.1);
    }
    world.Advance(0.1);
    EXPECT_TRUE(kept.Result());

    backend->delay = 5;
    // The request with 6 is on its way when 7 is earned, so Kept has to wait for the second one.
    // The arrival of 6 must not count for it.
    Earn(6);
    world.AdvanceFor(2);
    Earn(7);
    const Task<bool> newer = saver.Kept();
    world.AdvanceFor(4);
    EXPECT_FALSE(newer.IsDone()) << "only the record before it has come";
    player.ForgetRecord();
    world.AdvanceFor(1);
    EXPECT_FALSE(newer.Result());
}

// Failures pile up before the game loses its focus. Whatever wait they have led to, the record
// with 6 has to be there 0.1 seconds later.
TEST_F(Saving, DoesntWaitWhenTheGameEnds) {
    backend->failures = 4;
    Earn(5);
    for (int i = 0; i < 4; ++i) world.AdvanceFor(30);
    Earn(6);
    backend->failures = 1;
    world.AdvanceFor(100);
    const auto leave = [&] {
        world.SetFocus(false);
        world.AdvanceFor(0.1);
    };
    leave();
    EXPECT_EQ(SavedCash(), 6);
}

// The sign-in holds saves back until the end of the test, yet the first run has to get through.
// Result would throw if the save had failed. User, inventory and timed events must all carry the
// new account's id.
TEST_F(Saving, TakesTheFirstRunToItsAccount) {
    const SaveHold signIn = player.PreventSaves();
    System<TimedJobs>().AddTimedEvent({.EventID = TimedEvent::kResearch, .EndTime = world.clock.UtcNow()});
    Earn(5);
    const Task<> save = System<PlayerSaver>().SaveFirstRun("8");
    world.AdvanceFor(1);
    save.Result();
    EXPECT_EQ(SavedCash(), 5);
    for (const std::string& id :
         {backend->player.PlayerId, backend->inventory.PlayerId, backend->timedEvents.PlayerId}) {
        EXPECT_EQ(id, "8");
    }
}

TEST_F(Saving, GivesNothingUpForAFailedLoad) {
    Earn(5);
    backend->failures = 1;
    world.AdvanceFor(2);
    const Task<> finish = System<PlayerSaver>().Finish();
    // Set again because the first failure may be used up by now; this one is for Finish. It
    // throws, but the record stays queued, so the next Finish brings the 5 without a new request.
    backend->failures = 1;
    world.AdvanceFor(2);
    EXPECT_THROW(finish.Result(), std::runtime_error);
    const Task<> again = System<PlayerSaver>().Finish();
    world.AdvanceFor(2);
    again.Result();
    EXPECT_EQ(SavedCash(), 5);

    backend->failures = 1;
    Earn(6);
    world.Advance(0.3);
    // Begun before the cancelling, this Finish must end without an error although the 6 never
    // arrives: with the record dropped there is nothing left to wait for.
    const Task<> dropped = System<PlayerSaver>().Finish();
    System<PlayerSaver>().CancelSavingProcess();
    world.AdvanceFor(3);
    dropped.Result();
    EXPECT_EQ(SavedCash(), 5) << "nobody asks for that record any more";
}

// The unknown item, the unknown field and the building level are put in before Start, so that they
// come in with the load. Saving must then hand them back, although the item has no place in the
// player's inventory.
TEST_F(Saving, KeepsWhatThisVersionDoesNotKnow) {
    backend->inventory.Data.push_back({.Id = 999999, .Level = 3, .Count = 8});
    JsonValue document = backend->document.Write();
    document.Set("FromTomorrow", 1);
    backend->document.Read(std::move(document));
    backend->document.Part<BuildingMemory>().BuildingLevels[2] = 1;
    Start();
    Arrive();
    EXPECT_EQ(player.Inventory.GetItemById(999999), nullptr);
    // With no buildings in the game, a save that wrote only what it sees would wipe the level 1 at
    // the backend.
    player.Buildings = {};
    player.RequestSaveUser();
    player.RequestSaveInventory();
    world.AdvanceFor(2);
    EXPECT_EQ(backend->inventory.Data.back().Count, 8);
    EXPECT_TRUE(backend->document.Write().Find("FromTomorrow"));
    EXPECT_EQ(backend->document.Part<BuildingMemory>().BuildingLevels[2], 1) << "nothing is torn down";
    EXPECT_EQ(backend->document.Part<BuildingMemory>().BuildingSlots.at("CHASSIS"), std::vector{-1});

    // Even when the game's own list is empty, the save may not leave the backend with an empty
    // one.
    player.Inventory.Items.clear();
    player.RequestSaveInventory();
    world.AdvanceFor(2);
    EXPECT_FALSE(backend->inventory.Data.empty());
}

} // namespace
} // namespace torvane
