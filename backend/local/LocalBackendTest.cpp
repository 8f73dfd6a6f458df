/*
 * Checks that a player's game survives restarts, lost answers, a killed process, a full disk and
 * damaged data. The tests send requests through the fixture, mostly start again on the same file
 * and compare what comes back. Some write to the file or its DocumentStore themselves to plant a
 * broken record; they call End first, so that the backend has let go of the file, and then open it
 * again.
 */
#include "backend/client/RacingEventsClient.h"
#include "backend/local/DocumentStore.h"
#include "backend/local/LocalBackendFixture.h"
#include "engine/device/Alerts.h"
#include "engine/platform/FullDisk.h"
#include "engine/scene/TextResource.h"

#include <fstream>
#include <sys/wait.h>

namespace torvane {
namespace {

using testing::AnyOf;

class Saved : public LocalBackendTest {
protected:
    // The question that the player is asked; he presses its first button.
    std::string AnswerQuestion() {
        // The question gets a second to appear, and the press another to take effect. Without a
        // question the title stays empty, so a test that expects one fails.
        world->AdvanceFor(1);
        const Alert* alert = System<Alerts>().Current();
        if (!alert) return {};
        const std::string title = alert->title;
        System<Alerts>().Press(0);
        world->AdvanceFor(1);
        return title;
    }
};

TEST_F(Saved, APlayerComesBackAsHeWasSaved) {
    StoredPlayer player = Load();
    EXPECT_EQ(player.TutorialProgression, "LOAD_FIRSTRACE");
    player.Name = "Team 12345";
    // SavePlayer replaces this season with the backend's own, while the unknown member below has
    // to come back unchanged.
    player.Season = 3;
    player.unknownMembers = {{"Later", 7}};
    Save(player);
    Own({{.Id = 1014, .Level = 2}});
    const int64_t id = backend->PlayerId();

    Start();
    EXPECT_EQ(backend->PlayerId(), id);
    player = Load();
    EXPECT_EQ(player.Name, "Team 12345");
    EXPECT_EQ(player.Season, SeasonOf(world->clock.UtcNow())) << "the backend's own";
    EXPECT_EQ(player.unknownMembers.at(0).first, "Later");
    // The name is ignored: the inventory is that of whoever is signed in.
    EXPECT_EQ(Ask(Records::FindInventory("someone else")).Data.at(0).Id, 1014);
    EXPECT_FALSE(player.DailyReset) << "his day began with the first save";
    Start("new phone");
    EXPECT_EQ(backend->PlayerId(), id) << "a device that nobody has registered";
}

TEST_F(Saved, ALostAnswerCostsNothing) {
    Save(Load());
    // Two calls do their work and lose the answer, so the race is sent three times. A streak of 1
    // instead of 3 shows that the repeats got the first result back.
    backend->faults.lostAnswers = 2;
    const auto race = Ask(Match::Draw(
        {.playerPos1 = 1, .playerPos2 = 2, .rivalPos1 = 5, .rivalPos2 = 6, .userLpPerCat = {0, 0, 0, 0, 0}}));
    EXPECT_EQ(race.Find("rankedWinStreak")->AsInteger<int>(), 1);
    EXPECT_EQ(Load().RankedWinStreak, 1) << "the race counts once";

    // So many failures outlast the attempts of SecureRequest, which then ends without a value
    // instead of throwing.
    backend->faults.failures = 100;
    const auto lost = MSCallHelper::SecureRequest(Match::DrawBooster(1, "GOLD", true));
    world->AdvanceFor(5);
    EXPECT_EQ(lost.Result(), std::nullopt);
}

// The device goes on saving before it has heard what its race has brought.
TEST_F(Saved, ASaveWithoutTheRacesResultLeavesItAlone) {
    StoredPlayer player = Load();
    player.TutorialProgression = "DONE";
    player.Xp = 100;
    Save(player);
    ServerRequest race = Match::Draw({.playerPos1 = 1, .playerPos2 = 2, .userLpPerCat = {0, 0, 0, 0, 0}}).request;
    // A fixed id lets the test send the very same request again later, and lets OpenRace below
    // name it.
    race.requestId = "race";
    const std::string answer = Wait(backend->Call(race));
    const StoredPlayer settled = Load();
    // The device's record is still the one from before the race; OpenRace tells the backend which
    // race's result it hasn't heard of.
    player.OpenRace = {.RequestId = race.requestId};
    for (const int32_t xp : {100, 107}) {
        player.Xp = xp;
        Save(player);
        const StoredPlayer kept = Load();
        // With 100 the device has gained nothing since the race, with 107 it has gained 7; that
        // gain is added to the settled experience instead of replacing it.
        EXPECT_EQ(kept.Xp - settled.Xp, xp - 100) << "what he has learnt since then counts too";
        EXPECT_EQ(kept.LeaguePoints, settled.LeaguePoints);
        EXPECT_EQ(kept.WinStreak, 1);
        EXPECT_FALSE(kept.OpenRace);
    }
    // Long after the answers of other requests are forgotten.
    for (int i = 0; i < 150; ++i) Save(player);
    // The same id still brings the stored answer, and the streak stays at 1, so the race isn't run
    // a second time.
    EXPECT_EQ(Wait(backend->Call(race)), answer);
    EXPECT_EQ(Load().WinStreak, 1);
}

// What belongs together is saved in one frame, so it agrees whenever the program ends.
TEST_F(Saved, AKilledGameKeepsItsLastWholeState) {
    Save(Load());
    int32_t last = 0;
    // Races after which the game was killed before it had saved.
    int32_t lost = 0;
    for (int round = 0; round < 8; ++round) {
        // The parent closes its backend before the fork, because an open database must not be
        // carried into a child process. The child opens the file by itself.
        End();
        std::array<int, 2> progress{};
        ASSERT_EQ(pipe(progress.data()), 0);
        const pid_t game = fork();
        if (game == 0) {
            Start();
            StoredPlayer player = Load();
            while (true) {
                // The record comes back from each race, and the experience is the device's.
                const JsonValue race = Ask(Match::Draw({.playerPos1 = 1, .playerPos2 = 2, .userLpPerCat = {0}}));
                player = ParseJson<StoredPlayer>(race.Find("player")->AsText());
                ++player.Xp;
                // Not awaited yet, so that this save and the one in Own fall into the same frame.
                // Both carry the same number, and after the kill they must still agree.
                const auto save =
                    MSCallHelper::SecureRequest(Records::ReplaceOrInsertUserFromJsonCurrent(ToJson(player).Write()));
                Own({{.Id = 1, .Count = player.Xp}});
                Wait(save);
                // One byte tells the parent that a whole round has been saved. It waits for the
                // first one before it kills, so the experience grows in each round.
                if (write(progress[1], "", 1) != 1) _exit(1);
            }
        }
        // It ends at any moment after its first race, however long that has taken.
        char race = 0;
        EXPECT_EQ(read(progress[0], &race, 1), 1);
        // The delay grows from 0 to 7 * 3001 = 21007 microseconds, so that the kill hits different
        // moments of the loop.
        usleep(static_cast<useconds_t>(round * 3001));
        kill(game, SIGKILL);
        // The child has to be gone before the parent opens the same file again.
        waitpid(game, nullptr, 0);
        close(progress[0]);
        close(progress[1]);
        Start();
        const StoredPlayer player = Load();
        const Inventory inventory = Ask(Records::FindInventory(""));
        EXPECT_EQ(player.Xp, inventory.Data.empty() ? 0 : inventory.Data.at(0).Count);
        // A race adds a win at once, but its experience point comes with the save after it. Killed
        // between the two, the game has for example 6 wins and 5 points, a difference of 1. That
        // stays for good, so it is carried on in lost and taken off in the next round.
        EXPECT_THAT(player.WinStreak.value_or(0) - player.Xp - lost, AnyOf(0, 1)) << "each race counts once";
        lost = player.WinStreak.value_or(0) - player.Xp;
        EXPECT_GT(player.Xp, last);
        last = player.Xp;
    }
}

TEST_F(Saved, AFullDiskLosesNothing) {
    StoredPlayer player = Load();
    player.Xp = 5;
    Save(player);
    player.Xp = 6;
    {
        const FullDisk disk;
        const auto save = Records::ReplaceOrInsertUserFromJsonCurrent(ToJson(player).Write());
        // The answer has no value because the write failed; the record from before, with 5 points,
        // has to remain as it was.
        EXPECT_FALSE(Wait(MSCallHelper::SecureRequest(save))) << "what wasn't kept is reported";
        EXPECT_TRUE(Ask(Records::FindInventory("")).Data.empty()) << "it can still be read";
    }
    EXPECT_EQ(Load().Xp, 5);
    Save(player);
    Start();
    EXPECT_EQ(Load().Xp, 6) << "later saves are kept again";

    End();
    // The first press tries again while the disk is still full, so the task isn't done and the
    // question returns. FullDisk ends with the lambda, and the press after it lets the same task
    // finish.
    Task<> start = [&] {
        const FullDisk disk;
        Task<> opening = Open();
        EXPECT_EQ(AnswerQuestion(), "Your saved game can't be opened");
        EXPECT_FALSE(opening.IsDone());
        return opening;
    }();
    EXPECT_EQ(AnswerQuestion(), "Your saved game can't be opened");
    EXPECT_TRUE(start.IsDone());
    EXPECT_EQ(Load().Xp, 6);
    // A full disk is no damage, so the game must not have been moved aside.
    EXPECT_FALSE(std::filesystem::exists(folder / "game.damaged"));
}

TEST_F(Saved, RefusesWhatIsNoDocument) {
    Save(Load());
    // Nothing at all, an array, a number, a member of the wrong type and a text that breaks off:
    // each must throw before anything is stored, so the level stays 1.
    for (const char* broken : {"", "[]", "7", "{\"Level\":\"high\"}", "{\"Level\":"}) {
        // Goes to the backend directly, because SecureRequest would turn the exception into a
        // missing value.
        const Task<std::string> save = backend->Call(Records::ReplaceOrInsertUserFromJsonCurrent(broken).request);
        world->AdvanceFor(0.2);
        ASSERT_TRUE(save.IsDone());
        EXPECT_ANY_THROW(save.Result()) << broken;
    }
    EXPECT_EQ(Load().Level, 1);
    // Find opens no collection but playerPerf, and the call below names a function that isn't
    // there.
    EXPECT_ANY_THROW(Wait(backend->Call(Records::Find("players", "1", "PlayerId").request)));
    EXPECT_ANY_THROW(Wait(backend->Call({"PlayerDataMicroservice", "Drop", {}, "1"})));
}

TEST_F(Saved, ADamagedGameIsNeverTakenForANewPlayer) {
    Save(Load());
    // The second round finds the first name taken, so its file must get another one and leave the
    // earlier copy alone.
    for (const char* aside : {"game.damaged", "game.damaged2"}) {
        End();
        const std::string damaged = std::string(aside) + " is no database, but it is as long as a header of one is";
        std::ofstream(folder / "game") << damaged << damaged;
        // Without its write-ahead log nothing of the real game is left beside the broken file.
        std::filesystem::remove(folder / "game-wal");
        const Task<> start = Open();
        world->AdvanceFor(1);
        EXPECT_FALSE(start.IsDone()) << "the player decides";
        EXPECT_EQ(AnswerQuestion(), "Your saved game is damaged");
        EXPECT_TRUE(start.IsDone());
        EXPECT_EQ(ReadFile(folder / aside), damaged + damaged);
    }
}

// Whoever asks for his friends hears of it; all else goes on.
TEST_F(Saved, ADamagedRecordOfFriendsDoesntEndTheGame) {
    const StoredPlayer player = Load();
    Save(player);
    End();
    // Breaks off after the brace, so it can't be parsed when the backend looks at the friends in
    // the second below.
    DocumentStore(folder / "game").Put("friends", player.PlayerId, "{");
    Start();
    world->AdvanceFor(1);
    EXPECT_EQ(Load().PlayerId, player.PlayerId);
}

TEST_F(Saved, APlayerWhoIsNoNumberIsADamagedGame) {
    // The first entry names the player who is signed in, the second the player of a device; both
    // have to be numbers.
    for (const auto& [collection, id] : {std::pair("session", "player"), std::pair("devices", "phone")}) {
        Save(Load());
        End();
        DocumentStore(folder / "game").Put(collection, id, "12x");
        const Task<> start = Open();
        EXPECT_EQ(AnswerQuestion(), "Your saved game is damaged") << collection;
        EXPECT_TRUE(start.IsDone());
        // Gives the next round a signed-in player to save.
        Start();
    }
}

TEST_F(Saved, BrokenContentIsNamed) {
    for (const auto& [file, text, document] :
         {std::tuple("rivalTeams", "{}", "rivalTeams"),
          std::tuple("metadata.cloudCodeConstants", R"({"DivisionPromotionPointsCondition": {}})",
                     "metadata.cloudCodeConstants.DivisionPromotionPointsCondition"),
          std::tuple("metadata.calendar", R"({"New": {}})", "metadata.calendar.New")}) {
        const Task<> opening = Open();
        // Open has made a new world with its own Resources, so the text can be replaced only after
        // it and before the opening goes on.
        System<Resources>().Put(std::string("OfflineContents/") + file,
                                std::make_shared<const TextResource>(std::string("OfflineContents/") + file, text));
        // Opening, signing in or loading may be the first to read the broken text, so all three
        // stand here; getting past them means that nobody noticed.
        try {
            Wait(opening);
            Wait(backend->SignInWithDevice("phone"));
            Wait(backend->Call(Records::PreLoadUserFromBmb("ANDROID", "phone", "", "").request));
            ADD_FAILURE() << document;
        } catch (const std::exception& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr(document));
        }
    }
}

TEST_F(Saved, NothingIsLeftOfADeletedAccount) {
    StoredPlayer player = Load();
    player.Name = "Team 12345";
    Save(player);
    Ask(Records::DeleteAccount());
    EXPECT_EQ(backend->PlayerId(), 0);
    // The same device signs in again and must not find the old record.
    Start();
    EXPECT_NE(Load().Name, "Team 12345");
}

TEST_F(Saved, AnEventThatHasLostAStepIsStillThere) {
    Save(Load());
    const std::string id = std::to_string(backend->PlayerId());
    End();
    // The claim of 99 lies beyond the rewards the event has. Asking for the events must still work
    // and show the last reward as claimed.
    DocumentStore(folder / "game").Put("eventClaims", id, R"({"EnduranceSeries.2026-06-06": 99})");
    Start();
    world->clock.SetUtcNow(*ParseDate("2026-06-06 10:00:00"));
    EXPECT_TRUE(Ask(RacingEventsClient::GetEvents()).running.at(0).scoreRewards.back().claimed);
}

} // namespace
} // namespace torvane
