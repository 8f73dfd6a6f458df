/*
 * Runs searches against a backend whose answers each test sets, and looks at what they leave: the
 * participants, the player's rival and the events that Ear has collected. The later tests leave
 * the search aside and try OpponentTeams and VaryLiveries directly, for the choice of cars and of
 * liveries. Searches take time on the world's clock, so a test must advance it before it looks at
 * the result.
 */
#include "backend/client/BackendContentService.h"
#include "core/events/EventService.h"
#include "engine/scene/Template.h"
#include "player/PlayerFixture.h"
#include "race/model/OpponentSearch.h"
#include "race/model/RaceModel.h"
#include "race/model/RacingContentLoader.h"

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

// The backend knows whom a test tells it.
class Opponents : public PlayerTest {
protected:
    Opponents() {
        Copy(*System<Resources>().Load<Template>("Prefabs/Configuration"));
        RunTask([]() -> Task<> { co_await LoadRacingContents(); }).Result();
        Start();
        EventService& events = System<EventService>();
        events.AddListener(*this->ear, &Ear::HearFound);
        events.AddListener(*this->ear, &Ear::HearFailed);
        me.Id = "7";
        // The team that a search keeps at the front; the opponents come behind it.
        model.Participants = {{.Id = "7"}};
    }

    struct Ear : Tracked {
        void HearFound(const OnOpponentsFoundBackend& news) { rivals.push_back(news.rivalId); }
        void HearFailed(const OnOpponentSearchFailed&) { ++failures; }
        std::vector<std::string> rivals;
        int failures = 0;
    };

    void Tell(const std::string& rival, const std::vector<std::string>& ids) {
        backend->answers["GetMatchMakingOpponents"] = ToJson(MatchMakingResultStrings{rival, ids}).Write();
    }
    // The same cards for everybody.
    void Know(SmallPlayerDataStruct team) { backend->answers["FindMatchmakePlayerData"] = ToJson(team).Write(); }
    // Begins a search and gives it 3 seconds, enough for its answers to come one after the other.
    void Find(int category) {
        search.FindOpponents({.category = category});
        world.AdvanceFor(3);
    }
    std::vector<std::string> Ids() const {
        std::vector<std::string> ids;
        for (const RacePlayer& team : model.Participants) ids.push_back(team.Id);
        return ids;
    }

    std::shared_ptr<Ear> ear = std::make_shared<Ear>();
    OpponentSearch& search = System<OpponentSearch>();
    RaceModel& model = System<RaceModel>();
    PlayerModel& me = System<PlayerModel>();
};

TEST_F(Opponents, EverySearchFillsTheFieldOrSaysThatItFailed) {
    Know({.PlayerId = "12", .Name = "Twelve", .League = 4});
    // Somebody twice, the player himself, and one who has the answer of another.
    Tell("12", {"12", "12", "7", "13"});
    Find(0);
    EXPECT_THAT(ear->rivals, ElementsAre("12"));
    ASSERT_THAT(model.Participants, SizeIs(7));
    EXPECT_EQ(me.OpponentId, "12");
    EXPECT_EQ(model.Participants[1].Type, RacePlayer::PlayerType::Real);
    std::set<std::string> ids;
    for (size_t i = 1; i < model.Participants.size(); ++i) {
        const RacePlayer& team = model.Participants[i];
        EXPECT_TRUE(ids.insert(team.Id).second) << team.Id;
        // The Ids 12 and 13 are asked for, but both answers say 12. The first is taken, the second
        // is a repetition, and guests fill places 2 to 6.
        EXPECT_EQ(OpponentTeams::IsGuest(team.Id), i > 1);
        // From 2 and 3 for the first opponent to 12 and 13 for the last.
        EXPECT_THAT(team.Positions, ElementsAre(2 * i, 2 * i + 1));
        EXPECT_THAT(team.Cars, SizeIs(2));
        EXPECT_THAT(team.Drivers, SizeIs(2));
    }

    // Nobody knows the rival.
    Tell("99", {"13"});
    backend->answers["FindMatchmakePlayerData"] = "no answer at all";
    Find(4);
    // 99 isn't among the Ids and 13 gives no data, so the field is all guests and the first of
    // them is the rival.
    EXPECT_TRUE(OpponentTeams::IsGuest(me.OpponentId));
    EXPECT_EQ(model.Participants[1].Id, me.OpponentId);
    // Missing teams don't make a search fail; a missing list of Ids does, as the next step shows.
    EXPECT_EQ(ear->failures, 0);

    backend->answers["GetMatchMakingOpponents"] = "no answer at all";
    Find(0);
    EXPECT_EQ(ear->failures, 1);
    // The two from the searches before: the failed one has added none.
    EXPECT_THAT(ear->rivals, SizeIs(2));
}

TEST_F(Opponents, TheTutorialHasItsOwn) {
    // Offline the opponents are filled in from the player's own data, so he gets cars here.
    me.Cars = {{1014, 1}};
    me.SelectedCars = {1014, 1014};
    backend->answers["GetTutoMatchMakingOpponents"] = ToJson(MatchMakingResultStrings{"12", {"12"}}).Write();
    Know({.PlayerId = "12"});
    for (const bool isOffline : {false, true}) {
        System<BackendContentService>().OfflineMode = isOffline;
        // The offline way appends without clearing: with the seven teams of the first round still
        // there, it would end with 13.
        model.Participants = {{.Id = "7"}};
        ear->rivals.clear();
        search.FindTutorialOpponents(2);
        world.AdvanceFor(3);
        EXPECT_THAT(model.Participants, SizeIs(7));
        // Both ways must raise the event once, with the rival that the player model has.
        EXPECT_THAT(ear->rivals, ElementsAre(me.OpponentId)) << isOffline;
    }
}

TEST_F(Opponents, ACancelledSearchChangesNothing) {
    Tell("12", {"12"});
    backend->delay = 1;
    search.FindOpponents({});
    // With a delay of 1 the list of Ids has come by now, and the team's data is still awaited. The
    // search is cancelled between its two requests.
    world.AdvanceFor(1.5);
    search.Cancel();
    // Time for the late answer to arrive and be dropped.
    world.AdvanceFor(5);
    EXPECT_THAT(Ids(), ElementsAre("7"));
    EXPECT_TRUE(ear->rivals.empty());
    EXPECT_EQ(ear->failures, 0);
}

TEST_F(Opponents, EverybodyRacesInTheCategoryOrTheBestBelow) {
    const auto& catalogue = System<DatabaseService>();
    const auto carOf = [&](int category) {
        for (const auto& car : catalogue.GetAllCars()) {
            if (car->GTcategory() == category) return car;
        }
        throw std::runtime_error("no car");
    };
    const auto owned = [](const Item& car, bool isUsed) {
        return ItemStruct{.Id = car.Id(), .Level = car.MaxLevel, .Count = 1, .IsUsed = isUsed};
    };
    // The car of category 2 is in use, the one of category 0 isn't.
    SmallPlayerDataStruct team{.PlayerId = "12", .items = {owned(*carOf(2), true), owned(*carOf(0), false)}};
    // Category 2 has its own car. For 1 the car of 2 is too high, so the one of 0 is taken; for 3
    // the best below is that of 2. A forced car goes before what the team owns.
    for (const auto& [category, forcedCar, expected] :
         {std::tuple(2, 0, carOf(2)->Id()), std::tuple(1, 0, carOf(0)->Id()), std::tuple(3, 0, carOf(2)->Id()),
          std::tuple(3, 1014, 1014)}) {
        EXPECT_EQ(OpponentTeams(category, forcedCar, world.random).Make(team).Cars[0].CarId, expected) << category;
    }
    for (int category = 0; category < 5; ++category) {
        OpponentTeams teams(category, 0, world.random);
        const int car = teams.MakeGuest().Cars[0].CarId;
        EXPECT_EQ(catalogue.GetItemFromDB(car)->GTcategory(), category);
        teams.AgreeOnCar();
        // The team's own cars are of categories 2 and 0, yet after the agreement it drives the
        // common one in each category.
        const int common = teams.Make(team).Cars[0].CarId;
        EXPECT_EQ(catalogue.GetItemFromDB(common)->GTcategory(), category);
        for (int guest = 0; guest < 5; ++guest) EXPECT_EQ(teams.MakeGuest().Cars[0].CarId, common);
    }
}

TEST_F(Opponents, OneOfThemHasASpecialLivery) {
    const std::vector<int32_t> liveries = System<RacingContent>().cars.Get(1014).Liveries;
    // Everybody starts with the first livery, so any other one counts as special.
    RacePlayer plain{.Cars = {{1014, 1}}, .LiveryItemID = liveries.front()};
    const auto countSpecial = [&](const std::vector<RacePlayer>& teams) {
        return std::ranges::count_if(teams, [&](const auto& team) { return team.LiveryItemID != liveries.front(); });
    };
    std::vector<RacePlayer> teams(6, plain);
    teams[0].Id = "rival";
    VaryLiveries(teams, "rival", false, world.random);
    EXPECT_EQ(countSpecial(teams), 1);
    // The rival keeps his own; the special one goes to somebody else.
    EXPECT_EQ(teams[0].LiveryItemID, liveries.front());
    // Runs on the teams from the first call, one of which is special already.
    VaryLiveries(teams, "rival", false, world.random);
    EXPECT_EQ(countSpecial(teams), 1) << "one is enough";
    VaryLiveries(teams, "rival", true, world.random);
    EXPECT_GT(countSpecial(teams), 1) << "a daily race has one car for all";
}

} // namespace
} // namespace torvane
