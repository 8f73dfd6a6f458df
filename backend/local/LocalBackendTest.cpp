#include "backend/client/FriendsClient.h"
#include "backend/client/LeaderboardsClient.h"
#include "backend/client/MSCallHelper.h"
#include "backend/client/MatchMakingMicroserviceClient.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "backend/client/RacingEventsClient.h"
#include "backend/client/TimedRacesMicroserviceClient.h"
#include "backend/client/records/LiveryPricesStruct.h"
#include "backend/local/LocalBackend.h"
#include "backend/local/StoredPlayer.h"
#include "core/kinds/OfferType.h"
#include "engine/base/FindIn.h"
#include "engine/base/Log.h"
#include "engine/device/Alerts.h"
#include "engine/platform/ContentFiles.h"
#include "engine/platform/FullDisk.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/TextResource.h"
#include "engine/scene/World.h"

#include <fstream>
#include <gmock/gmock.h>
#include <set>
#include <sys/wait.h>

namespace torvane {
namespace {

using Match = MatchMakingMicroserviceClient;
using Records = PlayerDataMicroserviceClient;
using testing::AnyOf;
using testing::Each;
using testing::SizeIs;

// One start of the game after the other on the same file.
class Saved : public testing::Test {
protected:
    Saved() {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        Start();
    }
    ~Saved() override {
        world.reset();
        std::filesystem::remove_all(folder);
    }

    void Start(const char* device = "phone") {
        Wait(Open());
        Wait(backend->SignInWithDevice(device));
    }
    Task<> Open() {
        End();
        world = std::make_unique<World>();
        UseContent(OpenContent());
        backend = std::make_shared<LocalBackend>(folder / "game");
        world->Provide<LocalBackend>(backend);
        world->Provide<BackendClient>(backend);
        return backend->Initialize();
    }
    void End() {
        world.reset();
        backend.reset();
    }
    // The question that the player is asked; he presses its first button.
    std::string AnswerQuestion() {
        world->AdvanceFor(1);
        const Alert* alert = System<Alerts>().Current();
        if (!alert) return {};
        const std::string title = alert->title;
        System<Alerts>().Press(0);
        world->AdvanceFor(1);
        return title;
    }
    template <class T>
    T Wait(Task<T> task) {
        for (int i = 0; i < 1000 && !task.IsDone(); ++i) world->Advance(0.1);
        return task.Result();
    }
    template <class T>
    T Ask(ServerCall<T> call) {
        return Wait(MSCallHelper::SecureRequest(std::move(call))).value();
    }
    StoredPlayer Load() {
        return FromJson<StoredPlayer>(Ask(Records::PreLoadUserFromBmb("ANDROID", "phone", "", "")).Player);
    }
    void Save(const StoredPlayer& player) { Ask(Records::ReplaceOrInsertUserFromJsonCurrent(ToJson(player).Write())); }
    void Own(std::vector<ItemStruct> cards) {
        Ask(Records::ReplaceOrInsertInventoryFromJsonCurrent(ToJson(Inventory{.Data = std::move(cards)}).Write()));
    }

    LogCapture log;
    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("torvane_backend_" + std::to_string(getpid()));
    std::unique_ptr<World> world;
    std::shared_ptr<LocalBackend> backend;
};

TEST_F(Saved, APlayerComesBackAsHeWasSaved) {
    StoredPlayer player = Load();
    EXPECT_EQ(player.TutorialProgression, "LOAD_FIRSTRACE");
    player.Name = "Team 12345";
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
    EXPECT_EQ(Ask(Records::FindInventory("someone else")).Data.at(0).Id, 1014);
    EXPECT_FALSE(player.DailyReset) << "his day began with the first save";
    Start("new phone");
    EXPECT_EQ(backend->PlayerId(), id) << "a device that nobody has registered";
}

TEST_F(Saved, ALostAnswerCostsNothing) {
    Save(Load());
    backend->faults.lostAnswers = 2;
    const auto race = Ask(Match::Draw(
        {.playerPos1 = 1, .playerPos2 = 2, .rivalPos1 = 5, .rivalPos2 = 6, .userLpPerCat = {0, 0, 0, 0, 0}}));
    EXPECT_EQ(race.Find("rankedWinStreak")->AsInteger<int>(), 1);
    EXPECT_EQ(Load().RankedWinStreak, 1) << "the race counts once";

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
    race.requestId = "race";
    const std::string answer = Wait(backend->Call(race));
    const StoredPlayer settled = Load();
    player.OpenRace = {.RequestId = race.requestId};
    for (const int32_t xp : {100, 107}) {
        player.Xp = xp;
        Save(player);
        const StoredPlayer kept = Load();
        EXPECT_EQ(kept.Xp - settled.Xp, xp - 100) << "what he has learnt since then counts too";
        EXPECT_EQ(kept.LeaguePoints, settled.LeaguePoints);
        EXPECT_EQ(kept.WinStreak, 1);
        EXPECT_FALSE(kept.OpenRace);
    }
    // Long after the answers of other requests are forgotten.
    for (int i = 0; i < 150; ++i) Save(player);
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
                const auto save =
                    MSCallHelper::SecureRequest(Records::ReplaceOrInsertUserFromJsonCurrent(ToJson(player).Write()));
                Own({{.Id = 1, .Count = player.Xp}});
                Wait(save);
                if (write(progress[1], "", 1) != 1) _exit(1);
            }
        }
        // It ends at any moment after its first race, however long that has taken.
        char race = 0;
        EXPECT_EQ(read(progress[0], &race, 1), 1);
        usleep(static_cast<useconds_t>(round * 3001));
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        close(progress[0]);
        close(progress[1]);
        Start();
        const StoredPlayer player = Load();
        const Inventory inventory = Ask(Records::FindInventory(""));
        EXPECT_EQ(player.Xp, inventory.Data.empty() ? 0 : inventory.Data.at(0).Count);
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
        EXPECT_FALSE(Wait(MSCallHelper::SecureRequest(save))) << "what wasn't kept is reported";
        EXPECT_TRUE(Ask(Records::FindInventory("")).Data.empty()) << "it can still be read";
    }
    EXPECT_EQ(Load().Xp, 5);
    Save(player);
    Start();
    EXPECT_EQ(Load().Xp, 6) << "later saves are kept again";

    End();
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
    EXPECT_FALSE(std::filesystem::exists(folder / "game.damaged"));
}

TEST_F(Saved, RefusesWhatIsNoDocument) {
    Save(Load());
    for (const char* broken : {"", "[]", "7", "{\"Level\":\"high\"}", "{\"Level\":"}) {
        const Task<std::string> save = backend->Call(Records::ReplaceOrInsertUserFromJsonCurrent(broken).request);
        world->AdvanceFor(0.2);
        ASSERT_TRUE(save.IsDone());
        EXPECT_ANY_THROW(save.Result()) << broken;
    }
    EXPECT_EQ(Load().Level, 1);
    EXPECT_ANY_THROW(Wait(backend->Call(Records::Find("players", "1", "PlayerId").request)));
    EXPECT_ANY_THROW(Wait(backend->Call({"PlayerDataMicroservice", "Drop", {}, "1"})));
}

TEST_F(Saved, ADamagedGameIsNeverTakenForANewPlayer) {
    Save(Load());
    for (const char* aside : {"game.damaged", "game.damaged2"}) {
        End();
        const std::string damaged = std::string(aside) + " is no database, but it is as long as a header of one is";
        std::ofstream(folder / "game") << damaged << damaged;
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
    DocumentStore(folder / "game").Put("friends", player.PlayerId, "{");
    Start();
    world->AdvanceFor(1);
    EXPECT_EQ(Load().PlayerId, player.PlayerId);
}

TEST_F(Saved, APlayerWhoIsNoNumberIsADamagedGame) {
    for (const auto& [collection, id] : {std::pair("session", "player"), std::pair("devices", "phone")}) {
        Save(Load());
        End();
        DocumentStore(folder / "game").Put(collection, id, "12x");
        const Task<> start = Open();
        EXPECT_EQ(AnswerQuestion(), "Your saved game is damaged") << collection;
        EXPECT_TRUE(start.IsDone());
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
        System<Resources>().Put(std::string("OfflineContents/") + file,
                                std::make_shared<const TextResource>(std::string("OfflineContents/") + file, text));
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

TEST_F(Saved, OneDayAWeekSomeLiveriesCostLess) {
    int days = 0;
    for (int i = 0; i < 7; ++i) {
        world->clock.SetUtcNow(world->clock.UtcNow() + std::chrono::days{1});
        System<ContentDocuments>().RenewDates();
        const auto prices =
            ParseJson<LiveryPricesStruct>(Ask(Records::PreLoadUserFromBmb("ANDROID", "phone", "", "")).LiveryPrices);
        if (prices._liveryDiscounts.entries.empty()) continue;
        ++days;
        const PriceData& price = prices._liveryDiscounts.entries.front().second;
        EXPECT_EQ(std::tuple(price.OriginalPrice, price.Discount, price.Price), std::tuple(80, 0.3f, 56));
    }
    EXPECT_EQ(days, 1);
}

TEST_F(Saved, PresentsComeRoundEveryWeek) {
    Save(Load());
    DateTime now = world->clock.UtcNow();
    for (const int expected : {0, 1, 2, 3, 4, 5, 6, 0}) {
        world->clock.SetUtcNow(now);
        EXPECT_EQ(Ask(Records::PreLoadUserFromBmb("ANDROID", "phone", "", "")).CalendarDay, expected);
        EXPECT_EQ(Ask(Records::PreLoadUserFromBmb("ANDROID", "phone", "", "")).CalendarDay, expected);
        now += std::chrono::days{1};
    }
}

TEST_F(Saved, NothingIsLeftOfADeletedAccount) {
    StoredPlayer player = Load();
    player.Name = "Team 12345";
    Save(player);
    Ask(Records::DeleteAccount());
    EXPECT_EQ(backend->PlayerId(), 0);
    Start();
    EXPECT_NE(Load().Name, "Team 12345");
}

TEST_F(Saved, AnEventThatHasLostAStepIsStillThere) {
    Save(Load());
    const std::string id = std::to_string(backend->PlayerId());
    End();
    DocumentStore(folder / "game").Put("eventClaims", id, R"({"EnduranceSeries.2026-06-06": 99})");
    Start();
    world->clock.SetUtcNow(*ParseDate("2026-06-06 10:00:00"));
    EXPECT_TRUE(Ask(RacingEventsClient::GetEvents()).running.at(0).scoreRewards.back().claimed);
}

// In every order in which wrong clocks show them.
TEST_F(Saved, DatesAndMonthsCountOnce) {
    const DateTime today = *ParseDate("2027-03-10 12:00:00");
    world->clock.SetUtcNow(today);
    StoredPlayer player = Load();
    player.TotalRacePoints = 700;
    player.HasPurchasedRacePass = true;
    Save(player);
    const auto loadAt = [&](DateTime now) {
        world->clock.SetUtcNow(now);
        return Load();
    };
    for (const int hours : {1, 24, 31 * 24, 365 * 24}) {
        const std::chrono::hours away{hours};
        for (const DateTime wrong : {today + away, today - away, DateTime()}) {
            loadAt(wrong);
            EXPECT_FALSE(loadAt(wrong).DailyReset) << ToText(wrong);
            player = loadAt(today);
            EXPECT_FALSE(player.DailyReset) << ToText(wrong);
            EXPECT_EQ(std::tuple(player.Season, player.TotalRacePoints, player.HasPurchasedRacePass, player.NewSeason),
                      std::tuple(15, 700, true, false))
                << ToText(wrong);
        }
    }
}

TEST_F(Saved, ASeasonEndsOnceAndWaitsToBeSeen) {
    const auto loadAt = [&](const char* date) {
        world->clock.SetUtcNow(*ParseDate(date));
        return Load();
    };
    const auto confirm = [&](StoredPlayer player) {
        player.NewSeason = false;
        Save(player);
    };
    StoredPlayer player = loadAt("2027-03-10");
    player.TotalRacePoints = 700;
    player.LastRacepassPurchaseSeason = 16;
    Save(player);
    for (const char* date : {"2027-04-01", "2027-06-07", "2028-04-01"}) {
        player = loadAt(date);
        EXPECT_EQ(std::tuple(player.TotalRacePoints, player.NewSeason), std::tuple(0, true)) << date;
        EXPECT_EQ(std::pair(player.PrevSeasonInfo.SeasonId, player.PrevSeasonInfo.RacePoints), std::pair(15, 700));
        EXPECT_EQ(player.PrevSeasonInfo.PointsToStep, 200);
    }
    player = loadAt("2027-04-01");
    EXPECT_TRUE(player.HasPurchasedRacePass) << "bought for this month already";
    player.TotalRacePoints = 300;
    confirm(player);
    EXPECT_FALSE(loadAt("2027-04-02").NewSeason);
    EXPECT_EQ(loadAt("2027-03-31").TotalRacePoints, 700);
    EXPECT_FALSE(loadAt("2027-04-03").NewSeason) << "March has been paid";
    player = loadAt("2031-07-01");
    EXPECT_EQ(std::pair(player.PrevSeasonInfo.SeasonId, player.PrevSeasonInfo.RacePoints), std::pair(16, 300));
    confirm(player);
    EXPECT_TRUE(loadAt("2031-08-01").NewSeason) << "a month without a race ends too";
}

TEST_F(Saved, ASeasonsBestIncludeThePlayer) {
    StoredPlayer player = Load();
    player.LeaguePoints = 10;
    player.PrevSeasonInfo = {.SeasonId = 3, .LeaguePoints = 1000000};
    Save(player);
    for (const auto& [season, isFirst] : {std::pair(3, true), std::pair(4, false)}) {
        const JsonValue rows = Ask(Records::GetLeaderboardRankEndSeasonFromBmb(season));
        const std::string best = rows.AsArray().front().Write();
        EXPECT_EQ(best.find(std::to_string(backend->PlayerId())) != std::string::npos, isFirst);
    }
}

TEST_F(Saved, APlayerClimbsThroughTheWorld) {
    StoredPlayer player = Load();
    const std::string world = "leaderboard.Season_" + std::to_string(player.Season);
    // As economy.md has him: after his first race, a week, a month, two and four.
    for (const auto& [points, place] :
         {std::pair(30, 580), std::pair(865, 450), std::pair(2790, 230), std::pair(4120, 140), std::pair(7680, 40)}) {
        player.LeaguePoints = points;
        Save(player);
        const RankEntry entry = Ask(LeaderboardsClient::GetEntry(world, backend->PlayerId()));
        EXPECT_NEAR(entry.rank, place, 12 + place / 20) << points;
        EXPECT_EQ(entry.Stat("points"), std::to_string(points));
        const auto page = Ask(LeaderboardsClient::GetBoard(world, entry.rank - 1, 2));
        ASSERT_THAT(page, SizeIs(2));
        EXPECT_EQ(page[0].playerId, backend->PlayerId());
        EXPECT_LE(page[1].score, points);
    }
    // A score of his own making doesn't count there.
    Ask(LeaderboardsClient::SetScore(world, 99999, {}));
    EXPECT_GT(Ask(LeaderboardsClient::GetEntry(world, backend->PlayerId())).rank, 1);
}

TEST_F(Saved, EachCountryHasItsBoard) {
    StoredPlayer player = Load();
    player.SelectedFlag = "IS";
    Save(player);
    const auto board = Ask(LeaderboardsClient::GetBoard("Local_IS", 0, 100));
    EXPECT_GE(board.size(), 11U);
    for (size_t i = 0; i < board.size(); ++i) {
        EXPECT_EQ(board[i].rank, static_cast<int32_t>(i) + 1);
        EXPECT_EQ(board[i].Stat("flagID"), "IS");
    }
}

TEST_F(Saved, OtherTeamsMoveALittleFromDayToDayAndStayInTheirDivision) {
    Save(Load());
    const auto readBoard = [&] {
        std::map<int64_t, RankEntry> board;
        for (RankEntry& entry : Ask(LeaderboardsClient::GetBoard("leaderboard.Season_9999", 0, 1000))) {
            if (entry.playerId != backend->PlayerId()) board[entry.playerId] = std::move(entry);
        }
        return board;
    };
    const auto before = readBoard();
    const DateTime now = world->clock.UtcNow();
    world->clock.SetUtcNow(now + std::chrono::days{1});
    EXPECT_EQ(readBoard(), before) << "midnight changes nothing before the next load";
    Wait(backend->SignInWithDevice("phone"));
    int moved = 0;
    for (const auto& [id, entry] : readBoard()) {
        const RankEntry& old = before.at(id);
        moved += entry.score != old.score;
        EXPECT_EQ(entry.Stat("league") + entry.Stat("division"), old.Stat("league") + old.Stat("division"));
        EXPECT_NEAR(entry.score, old.score, std::max(30.0, old.score / 25)) << entry.Stat("UserName");
        const PublicData shown = Ask(Records::GetPlayerPublicData(entry.Stat("idPlayer")));
        EXPECT_EQ(shown.LeaguePoints, entry.score) << "one team, one truth";
    }
    EXPECT_GT(moved, 300);
}

TEST_F(Saved, TeamsAreFoundByTheirNames) {
    Save(Load());
    for (const auto& [pattern, name] :
         {std::pair("\u00c9CURIE DU", "\u00c9curie du Dimanche"), std::pair("Route\\ 66", "Route 66 Regulars"),
          std::pair("otter\\ &", "Otter & Sons"), std::pair("\\.\\*", "")}) {
        const std::vector<std::string> found = Ask(Records::FindPlayersByName(pattern));
        ASSERT_EQ(found.size(), *name ? 1U : 0U) << pattern;
        if (*name) EXPECT_EQ(ParseJson<StoredPlayer>(found[0]).Name, name);
    }
}

// He has spares of two cars and wishes for a third. Whatever he leaves lying, nothing is taken twice.
TEST_F(Saved, FriendsTradeWhenADayBegins) {
    StoredPlayer player = Load();
    player.TradeStore = {.status = TradeStoreStatus::ForSale, .cardId = 1005};
    player.LpPerCategory = {100, 0, 0, 0, 0};
    Save(player);
    const auto keep = [&](std::map<std::string, int32_t> spares) {
        Ask(Records::ReplaceOrInsertUserTradeItemsFromJsonCurrent(
            ToJson(UserTradeItems{.TradedItems = std::move(spares)}).Write()));
    };
    keep({{"1014", 4}, {"1016", 2}});
    const auto sleep = [&](int days = 1) {
        world->clock.SetUtcNow(world->clock.UtcNow() + std::chrono::days{days});
        return Load().TradeStore;
    };
    const auto sales = [&] { return Ask(Records::GetUserUnclaimedTradedItemRewards()); };
    EXPECT_EQ(sleep().status, TradeStoreStatus::ForSale) << "without a friend it waits on";
    EXPECT_THAT(sales(), SizeIs(0));
    Ask(FriendsClient::SendInvite("700001"));
    keep({{"1005", 3}, {"1035", 9}});
    EXPECT_EQ(sleep().status, TradeStoreStatus::ForSale) << "neither for itself nor for a season's car";
    EXPECT_THAT(sales(), SizeIs(0));
    keep({{"1014", 4}, {"1016", 2}});

    const TradeStore answered = sleep();
    EXPECT_EQ(std::tuple(answered.status, answered.cardId, answered.buyerId),
              std::tuple(TradeStoreStatus::Sold, 1005, "700001"));
    EXPECT_THAT(answered.buyerCardId, AnyOf(1014, 1016));
    ASSERT_THAT(sales(), SizeIs(1));
    const TransactionInfos sale = sales().front();
    const std::string sold = sale.TradedItems.begin()->first;
    EXPECT_TRUE(sale.IsUnclaimed(sold));
    sleep();
    EXPECT_EQ(sales().front().Date, sale.Date) << "none while one waits";
    EXPECT_TRUE(Ask(Records::ClaimTradedItemRewards("700001", sold)));
    EXPECT_FALSE(Ask(Records::ClaimTradedItemRewards("700001", sold)));
    sleep(-1);
    EXPECT_THAT(sales(), SizeIs(0)) << "that date has counted";
    keep({{"1014", 3}, {"1016", 1}});
    sleep(2);
    EXPECT_THAT(sales(), SizeIs(0)) << "one is promised, and the last three stay his";

    const auto offers = Ask(Records::GetFriendsUserTradeITems("")).at(0);
    const auto& [car, count] = *offers.UserTradeItems.TradedItems.begin();
    EXPECT_THAT(offers.UserTradeItems.TradedItems, SizeIs(2));
    EXPECT_EQ(offers.TradeStore.status, TradeStoreStatus::ForSale);
    EXPECT_THAT(offers.TradeStore.cardId, AnyOf(1014, 1016));
    player = Load();
    player.LpPerCategory = {100, 100, 100, 0, 0};
    Save(player);
    for (int i = 0; i <= count; ++i)
        EXPECT_EQ(Ask(Records::BuyTradedItem("700001", car)), i < count) << "whatever he reaches today";
    EXPECT_FALSE(Ask(Records::BuyTradedItem("700002", car))) << "no friend";
    const auto given = Ask(Records::GetFriendsUserTradeITems("")).at(0).UserTradeHistory.Transactions;
    EXPECT_EQ(given.at(0).TradedItems.at(car), count);
    const std::string wished = std::to_string(offers.TradeStore.cardId);
    for (const bool agrees : {true, false}) EXPECT_EQ(Ask(Records::MeetTradeWish("700001", wished, car)), agrees);

    world->clock.SetUtcNow(world->clock.UtcNow() + std::chrono::days{1});
    const auto spares = [&] { return Ask(Records::GetFriendsUserTradeITems("")).at(0).UserTradeItems.TradedItems; };
    const auto before = spares();
    player.LpPerCategory = {100, 100, 100, 100, 100};
    Save(player);
    EXPECT_EQ(spares(), before) << "also when he has played past midnight";
}

TEST_F(Saved, FriendsAnswerAfterMinutesAndAskOnEveryThirdDay) {
    StoredPlayer player = Load();
    Save(player);
    Ask(FriendsClient::SendInvite("700001"));
    EXPECT_THAT(Ask(FriendsClient::GetInvites()).sent, testing::ElementsAre("700001"));
    EXPECT_THAT(Ask(Records::GetFriendsData()), SizeIs(0));
    DateTime now = world->clock.UtcNow() + std::chrono::minutes{11};
    world->clock.SetUtcNow(now);
    EXPECT_EQ(Ask(Records::GetFriendsData()).at(0).PlayerID, "700001");

    Ask(Match::GetMatchMakingOpponents(6, false));
    for (const auto& [isBlocked, expected] : {std::pair(false, 0U), std::pair(true, 0U), std::pair(false, 1U)}) {
        player = Load();
        player.BlockFriendRequest = isBlocked;
        Save(player);
        now += std::chrono::days{1};
        world->clock.SetUtcNow(now);
        EXPECT_THAT(Ask(FriendsClient::GetInvites()).received, SizeIs(expected));
    }
    const std::string asking = Ask(FriendsClient::GetInvites()).received.at(0);
    Ask(FriendsClient::DeclineInvite(asking));
    for (int day = 0; day < 30; ++day) {
        now += std::chrono::days{1};
        world->clock.SetUtcNow(now);
        for (const std::string& other : Ask(FriendsClient::GetInvites()).received) EXPECT_NE(other, asking);
    }
    Ask(Records::ResetPlayerCurrent());
    EXPECT_THAT(Ask(Records::GetFriendsData()), SizeIs(0));
}

TEST_F(Saved, OpponentsAreNearAndChange) {
    StoredPlayer player = Load();
    player.LeaguePoints = 1500;
    Save(player);
    std::set<std::string> met;
    for (int race = 0; race < 2; ++race) {
        const auto found = Ask(Match::GetMatchMakingOpponents(6, false));
        EXPECT_THAT(found.opponentsId, testing::Contains(found.rivalId));
        met.insert(found.opponentsId.begin(), found.opponentsId.end());
        for (const std::string& id : found.opponentsId) {
            const auto team = Ask(Match::FindMatchmakePlayerData(id));
            EXPECT_NEAR(team.LeaguePoints, 1500, 700);
            const auto inSlot = [&](int slot) { return std::ranges::count(team.items, slot, &ItemStruct::Slot); };
            EXPECT_EQ(inSlot(-1), 1);
            EXPECT_EQ(inSlot(-2), 1);
            const auto profile = Ask(Match::GetOpponentPublicData(id));
            EXPECT_GT(profile.Pi, 0);
            EXPECT_LE(profile.Pi, profile.MaxPi);
        }
    }
    EXPECT_THAT(met, SizeIs(12)) << "nobody twice in a row";
    // In lent cars those of the top league meet teams from far below.
    for (const auto& [points, rivals] : {std::pair(1500, 1285), std::pair(3500, 1800), std::pair(5000, 1800)}) {
        player = Load();
        player.LeaguePoints = points;
        Save(player);
        for (const std::string& id : Ask(Match::GetMatchMakingOpponents(6, true)).opponentsId) {
            EXPECT_NEAR(Ask(Match::FindMatchmakePlayerData(id)).LeaguePoints, rivals, 300);
        }
    }
}

TEST_F(Saved, EverybodyDrivesOneCarOfARace) {
    const std::vector<ItemStruct> own{{.Id = 4007, .Slot = -1, .IsUsed = true},
                                      {.Id = 4013, .Slot = -2, .IsUsed = true}};
    Own(own);
    StoredPlayer player = Load();
    for (const int32_t points : {0, 900, 1800, 3000, 5000, 8000}) {
        player.LeaguePoints = points;
        Save(player);
        const auto found =
            Ask(points == 0 ? Match::GetTutoMatchMakingOpponents("0") : Match::GetMatchMakingOpponents(6, false));
        std::multiset<int32_t> drivers{own[0].Id, own[1].Id};
        for (const std::string& id : found.opponentsId) {
            for (const ItemStruct& card : Ask(Match::FindMatchmakePlayerData(id)).items) {
                if (card.Slot == -1 || card.Slot == -2) drivers.insert(card.Id);
            }
        }
        EXPECT_THAT(drivers, SizeIs(14)) << points;
        EXPECT_THAT(std::set(drivers.begin(), drivers.end()), SizeIs(14)) << points;
    }
}

TEST_F(Saved, NobodyRacesInTheColoursOfThePlayer) {
    StoredPlayer player = Load();
    player.UsedLiveries = {101401, 101503};
    Save(player);
    for (const std::string& id : Ask(Match::GetMatchMakingOpponents(6, false)).opponentsId) {
        EXPECT_THAT(Ask(Match::FindMatchmakePlayerData(id)).UsedLiveries, testing::ElementsAre(101402, 101501));
    }
}

TEST_F(Saved, RacesMovePointsWithinTheLeague) {
    StoredPlayer player = Load();
    player.LeaguePoints = 480;
    player.InRaceLeaguePoints = 20;
    player.WinStreak = 0;
    player.TutorialProgression = "DONE";
    Save(player);
    const auto race = [&](int place, int rival, int bestCategory = 0) {
        return Ask(Match::Draw({.playerPos1 = place,
                                .playerPos2 = place + 1,
                                .rivalPos1 = rival,
                                .rivalPos2 = rival + 1,
                                .lastGRCategoryAvailable = bestCategory,
                                .userLpPerCat = {30, 0, 0, 0, 0}}));
    };
    const auto value = [](const JsonValue& answer, const char* name) { return answer.Find(name)->AsInteger<int>(); };
    JsonValue answer = race(1, 4);
    EXPECT_EQ(value(answer, "previousLeaguePoints"), 500);
    EXPECT_EQ(value(answer, "LeaguePoints"), 540);
    EXPECT_EQ(Load().League, 4);
    EXPECT_EQ(Load().LpPerCategory.at(0), 30 + 40);
    EXPECT_EQ(Load().Xp, player.Xp + value(answer, "xp"));
    for (int i = 0; i < 3; ++i) answer = race(9, 1);
    EXPECT_EQ(value(answer, "LeaguePoints"), 500) << "nobody falls out of a league";
    EXPECT_EQ(Load().WinStreak, -3);
    EXPECT_GT(value(race(-1, 1), "xp"), 0) << "whoever doesn't finish has learnt something";
    for (const int openDraft : {0, 0, 1, 0}) EXPECT_EQ(value(race(1, 4), "openCardDraft"), openDraft);
    EXPECT_EQ(value(race(1, 4, 1), "LeaguePoints"), Load().PrevLeaguePoints) << "he has a better car at home";
    // Nobody has a car below the lowest category, but he may lack one for his newest.
    EXPECT_GT(value(race(1, 4, -1), "LeaguePoints"), Load().PrevLeaguePoints);
}

TEST_F(Saved, EveryBoosterHoldsWhatItPromises) {
    Save(Load());
    const ServerContent content;
    std::set<std::string> names;
    for (const BoosterContent& booster : content.boosters) names.insert(booster.Name);
    for (const std::string& name : names) {
        const auto drawn = Ask(Match::DrawBooster(1, name, true)).DrawnItems;
        const auto row =
            std::ranges::find_if(content.boosters, [&](const auto& b) { return b.Name == name && b.League == 5; });
        EXPECT_THAT(drawn, SizeIs(row->Total)) << name;
        for (const int32_t id : drawn) {
            ASSERT_TRUE(content.FindItem(id)) << name;
            EXPECT_FALSE(content.FindItem(id)->Inactive);
        }
    }
    EXPECT_THAT(Ask(Match::DrawBlueprint("BLUEPRINT_GR_300")).at(0),
                Each(AnyOf(100, testing::AllOf(testing::Ge(1000), testing::Lt(1100)))));
    world->clock.SetUtcNow(DateTime{});
    EXPECT_THAT(Ask(Match::DrawBooster(1, "GOLD", true)).DrawnItems, testing::Not(testing::IsEmpty())) << "in 1970";
}

TEST_F(Saved, TheDaysOffersStayForTheDay) {
    Save(Load());
    const auto shop = Ask(Match::UpdateShopWeek("", ""));
    EXPECT_TRUE(shop.newOffers);
    EXPECT_FALSE(shop.standardItems.empty());
    ASSERT_THAT(shop.DailyOffers, SizeIs(11));
    EXPECT_THAT(shop.DailyOfferMinLevels, SizeIs(11));
    EXPECT_EQ(shop.DailyOffers[1].ItemId, "DailyVipOffer");
    EXPECT_EQ(shop.DailyOffers[10].ItemId, "DailyOffer_10");
    EXPECT_EQ(shop.dailyVideoOffer.ItemId, "DailyVideoOffer");
    EXPECT_THAT(shop.shopTimedOffers, SizeIs(3)) << "a car, a livery and a car of the season";
    EXPECT_THAT(shop.DailyLiveriesOffer, SizeIs(3));
    const auto later = Ask(Match::UpdateShopWeek("", ""));
    EXPECT_TRUE(later.newOffers) << "the record doesn't have them yet";
    EXPECT_EQ(ToJson(later.DailyOffers), ToJson(shop.DailyOffers));
    StoredPlayer player = Load();
    player.ShopDays.Add(world->clock.UtcNow());
    Save(player);
    EXPECT_FALSE(Ask(Match::UpdateShopWeek("", "")).newOffers);
}

TEST_F(Saved, TheDaysLiveriesAreForCarsOfThePlayerAsFarAsTheyGo) {
    StoredPlayer player = Load();
    player.PurchasedCars = {1004, 1007, 1012};
    player.OwnedLiveries = {100402};
    Save(player);
    const std::vector<int32_t> liveries = Ask(Match::UpdateShopWeek("", "")).DailyLiveriesOffer;
    ASSERT_THAT(liveries, SizeIs(3));
    EXPECT_THAT(std::vector(liveries.begin(), liveries.begin() + 2), testing::UnorderedElementsAre(100702, 101202));
    EXPECT_THAT(liveries[2], testing::Not(AnyOf(100402, 100702, 101202)));
}

TEST_F(Saved, TheShopHasBlueprintsOfCarsThatThePlayerLacks) {
    Save(Load());
    const auto offered = [&](const char* day) {
        world->clock.SetUtcNow(*ParseDate(day));
        const auto shop = Ask(Match::UpdateShopWeek("", ""));
        const auto* offer =
            FindIn(shop.DailyOffers, static_cast<int32_t>(OfferType::BLUEPRINT), &ShopItemStruct::Offer);
        return offer ? offer->CardId : 0;
    };
    const int32_t missing = offered("2027-03-01");
    std::vector<ItemStruct> cars;
    for (const auto& [id, card] : JsonValue::Parse(ServerContent::ReadText("metadata.allItems")).AsObject()) {
        if (std::stoi(id) != missing) cars.push_back({.Id = std::stoi(id), .Level = 2});
    }
    Own(cars);
    for (const char* day : {"2027-03-02", "2027-03-03", "2027-03-04"}) EXPECT_EQ(offered(day), missing) << day;
    cars.push_back({.Id = missing, .Level = 2});
    Own(cars);
    EXPECT_EQ(offered("2027-03-05"), 0) << "he has them all";
}

TEST_F(Saved, TheShopWaitsUntilACardIsOut) {
    constexpr const char* kOut = "1016";
    const Task<> opening = Open();
    JsonValue::Object cards = JsonValue::Parse(ServerContent::ReadText("metadata.allItems")).AsObject();
    for (auto& [id, card] : cards) {
        if (id != kOut) card.Set("Date", "2999-01-01");
    }
    const std::string file = "OfflineContents/metadata.allItems";
    System<Resources>().Put(file, std::make_shared<const TextResource>(file, JsonValue(std::move(cards)).Write()));
    Wait(opening);
    Wait(backend->SignInWithDevice("phone"));
    Save(Load());
    const auto shop = Ask(Match::UpdateShopWeek("", ""));
    EXPECT_THAT(shop.DailyLiveriesOffer, testing::ElementsAre(101602));
    for (const ShopItemStruct& offer : shop.DailyOffers) EXPECT_THAT(offer.CardId, AnyOf(0, 100, 1016)) << offer.ItemId;
}

} // namespace
} // namespace torvane
