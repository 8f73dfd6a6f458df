/*
 * Plays ranked and endurance races and test drives through simulated taps and compares what the
 * player owns before and after. A typical test notes cash, league points and counters, runs a
 * race, works out the expected sums from its outcome and ticket, goes through the result to the
 * home and compares. Several then call BeginAnew and compare again, so that what was merely held
 * in memory isn't taken for stored. Backend faults show how a race is settled when answers fail,
 * come late or get lost.
 */
#include "app/tests/RankedRacesFixture.h"
#include "backend/local/LocalBackend.h"
#include "cards/rules/CardDraft.h"
#include "core/config/DebugOptions.h"
#include "core/events/EventService.h"
#include "engine/platform/Settings.h"
#include "events/rules/EventRequests.h"
#include "garage/rules/GarageManager.h"
#include "hq/rules/DepartmentSlots.h"
#include "player/cards/GarageMemory.h"
#include "player/money/Sponsorship.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LevelMilestones.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "player/time/TestDriveMemory.h"
#include "race/entry/rules/RaceCategories.h"
#include "race/entry/rules/RaceRequests.h"
#include "race/entry/rules/RaceSettlement.h"
#include "race/entry/rules/Tickets.h"
#include "race/entry/screens/CarChoice.h"
#include "race/entry/screens/FinishCameraView.h"
#include "race/entry/screens/RaceResultPanel.h"
#include "race/entry/screens/RaceRewards.h"
#include "race/model/RaceModel.h"
#include "race/model/RaceTicket.h"
#include "social/screens/TeamComparePanel.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/CardDraftPopup.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

RaceMemory& Memory() { return System<UserService>().Part<RaceMemory>(); }

// Two cars of the lowest category, and all that a beginner lacks.
std::array<int, 2> GiveChoices() {
    UserService& player = System<UserService>();
    const int32_t level = System<LevelMilestones>().GetEnduranceRacesUnlockPlayerLevelFromMilestone();
    // Enters the milestone by its name, "Level " and the number, in place of earning it. The
    // number comes from LevelMilestones, so the test follows a changed unlock level.
    player.Part<CareerMemory>().ReachedMilestones.push_back("Level " + std::to_string(level));
    std::array<int, 2> cars{};
    size_t count = 0;
    for (const auto& car : System<DatabaseService>().GetAllCars()) {
        if (car->GTcategory() != 0 || count == cars.size()) continue;
        player.GiveCard(car->Id(), 99, true);
        System<GarageManager>().ObtainCar(car->Id());
        cars[count++] = car->Id();
    }
    for (const BuildingType type : {BuildingType::MARKETING, BuildingType::SPONSOR, BuildingType::MERCHANDISING}) {
        player.SetBuildingLevel(type, 1);
    }
    std::ranges::fill(player.BuildingSlots[BuildingType::MARKETING], 0);
    // One sponsor pays for race points, and merchandise sells within its limits.
    for (const int id : {5801, 5300}) {
        const auto card = player.GiveCard(id);
        const DepartmentSlots slots;
        const DepartmentSlot* slot = slots.FindSlotFor(*card, false);
        EXPECT_TRUE(slot && DepartmentSlots().Equip(*slot, card)) << id;
    }
    System<Sponsorship>().AddCash(1000);
    player.RequestSaveUser();
    return cars;
}

// Past the lessons the race's scenes go while the result is shown.
TEST_F(RankedRaces, LeadFromHomeToHome) {
    Race(true);
    Await("GoToRewards", 30);
    EXPECT_THAT(System<RaceModel>().Participants, testing::IsEmpty()) << "the race has gone";
    for (const char* tab : {"TeamTab", "StrategyTab", "ResultTab"}) Press(tab);
    const Rect& podium = world.FindObject("FinishCamera")->Get<Camera>()->viewport;
    for (const Vector2 size : {Vector2{1170, 540}, Vector2{540, 1170}}) {
        world.screen.Resize(size);
        world.AdvanceFor(3);
        // At 1170 by 540 the view has its full height but not its full width, at 540 by 1170 the
        // other way round. Both checks run for both sizes, so a view that fills the screen fails
        // too.
        EXPECT_EQ(podium.height == 1, size.x > size.y) << "the result stands beside it";
        EXPECT_EQ(podium.width == 1, size.x < size.y) << "the result stands below it";
    }
    Press("CompareTeams");
    const std::string rival = System<RaceModel>().outcome.Rival->Name;
    WaitUntil([&] { return world.Find<TeamComparePanel>()->right->teamName->text == rival; }, "both teams");
    PressBack();
    Collect();
    AwaitHome();
    EXPECT_EQ(Memory().TotalRankedRaces, 1);
    EXPECT_EQ(Memory().InRaceLeaguePoints, 0);
    EXPECT_FALSE(world.scenes.IsLoaded("RaceResults"));
    Press("Facilities");
}

TEST_F(RankedRaces, PointAtOneTabAtATime) {
    // With his fourth race both would be explained to a team that was weaker.
    Memory().TotalRaceCompeted = 3;
    for (const char* known : {"FirstTime_TeamStatsTab", "FirstTime_StrategyTab"}) System<Settings>().SetInt(known, 0);
    Race(false);
    WaitUntil([this] { return world.FindObject("GuideMessage(Clone)") != nullptr; }, "the lesson", 30);
    int lights = 0;
    world.scenes.VisitObjects(SceneObject::Including::Active, [&](const SceneObject& object) {
        lights += object.Name() == "Light(Clone)";
        return false;
    });
    EXPECT_EQ(lights, 1);
}

// Cards can't be the reason then.
void MakeRivalNoStronger() {
    const PlayerModel& player = System<PlayerModel>();
    for (RacePlayer& team : System<RaceModel>().Participants) {
        // Gives the opponent the player's cars and takes away the opponent's upgrades. The
        // participants belong to a running race, so the call has its place between StartPlayedRace
        // and EndPlayedRace; once a result is shown the list can be empty.
        if (team.Id != player.OpponentId) continue;
        team.Cars = player.Cars;
        team.Upgrades.clear();
    }
}

TEST_F(RankedRaces, SayWhatHasCostTheDuel) {
    System<Settings>().SetInt("FirstTime_TeamStatsTab", 0);
    Press("PlayButton", 30);
    Press("Highest/Race");
    StartPlayedRace(*this);
    MakeRivalNoStronger();
    // A reference, so the change to the tires reaches the race that is being run. With the cards
    // made equal, it leaves the lost race another cause than a weaker team.
    auto& race = System<RaceModel>().race;
    for (const int car : race.playerCars) race.tires[car].tireDegradation = 0;
    EndPlayedRace(*this, false);
    WaitUntil([this] { return world.FindObject("GuideMessage(Clone)") != nullptr; }, "the reason", 30);
    EXPECT_FALSE(world.Find<RaceResultPanel>()->teamStats->IsPlayersTeamWeaker());
}

TEST_F(RankedRaces, CallNobodyStrongerWhoWasNot) {
    System<Settings>().SetInt("FirstTime_TeamStatsTab", 0);
    Press("PlayButton", 30);
    Press("Highest/Race");
    StartPlayedRace(*this);
    MakeRivalNoStronger();
    EndPlayedRace(*this, true);
    // Waits for the button first. Looked for any earlier, the message could be missing simply
    // because the result wasn't there yet.
    Await("GoToRewards", 30);
    EXPECT_FALSE(world.FindObject("GuideMessage(Clone)"));
}

TEST_F(RankedRaces, BringWhatTheirScreensSay) {
    const std::array<int, 2> cars = GiveChoices();
    Press("PlayButton", 30);
    Press("Highest/Sponsors");
    EXPECT_EQ(Popup(), "SponsorshipLimitPopup");
    PressBack();
    Press("Endurance");
    world.AdvanceFor(1);
    PressBack();
    Press("PlayButton", 30);
    Press("Highest/Race");

    // The other car than the one that waits for him.
    Await("Cars/CarToggle(Clone)", 30);
    const PlayerModel& model = System<PlayerModel>();
    // Picks whichever of the two cars isn't selected already. Results with this id then prove that
    // his choice was used and not the preselection.
    const int chosen = model.SelectedCars.front() == cars[0] ? cars[1] : cars[0];
    for (const CarIconToggle* car : world.FindAll<CarIconToggle>()) {
        if (!car->toggle->isOn) Tap(car->Object().Get<Rectangle>()->ScreenRect().Center());
    }
    // User and race record are copies. References would change along with the race, and there
    // would be no earlier state to compare with.
    const User before = Player().User;
    const RaceMemory racesBefore = Memory();
    const int points = model.LeaguePoints;
    Finish(true);
    const RaceOutcome& race = System<RaceModel>().outcome;
    EXPECT_EQ(System<RaceTicket>().mode, RaceMode::RankedEndurance);
    for (const RaceResultEntry& car : race.Results) {
        if (car.IsPlayerDriver) EXPECT_EQ(car.CarId, chosen);
    }
    const BestLapData* fastest = race.bestLaps.CurrentBestLap();
    // The fastest lap brings 2 credits if it is the player's. No lap at all, a null pointer,
    // counts like a rival's and brings 0.
    const int credits = fastest && fastest->IsPlayer ? 2 : 0;

    Press("GoToRewards", 200);
    Await("Rewards/Next", 30);
    const RaceRewards& shown = *world.Find<RaceRewards>();
    // The expected sums are taken from the rewards screen itself, so the test proves that what it
    // shows is what he gets. stoi reads a text such as +40 as 40 and throws on one without a
    // number.
    const int cash = before.GetCurrency(Currency::Type::Cash) + shown.totalNumber->TargetValue;
    const int experience = before.XP + std::stoi(shown.level->gain->numberToIncrease->text);
    const int cups = std::stoi(shown.league->gain->numberToIncrease->text);
    EXPECT_GT(cups, 0);
    Press("Rewards/Next");
    AwaitHome();
    for (const bool isAnew : {false, true}) {
        if (isAnew) BeginAnew();
        EXPECT_EQ(Cash(), cash);
        EXPECT_EQ(Credits(), before.GetCurrency(Currency::Type::Credits) + credits);
        EXPECT_EQ(Player().User.XP, experience);
        EXPECT_EQ(Player().User.LeaguePoints(), points + cups);
        EXPECT_EQ(Memory().LpPerCategory.front(), cups);
        EXPECT_EQ(Memory().RankedWinStreak, 1);
        EXPECT_EQ(Memory().TotalRankedRaces, racesBefore.TotalRankedRaces);
        EXPECT_EQ(Memory().TotalRaceWon, racesBefore.TotalRaceWon + 1);
        EXPECT_EQ(Player().Part<GarageMemory>().PayToPlayCars.front(), chosen);
    }
}

TEST_F(RankedRaces, PayMoreForAnAdvertOrForTheClubButNotForBoth) {
    Race(true);
    const int extra = ExtraCash(JudgeRace(System<RaceModel>().outcome).income);
    // Without an extra sum the checks below would pass even if nothing were paid.
    ASSERT_GT(extra, 0);
    Press("GoToRewards", 200);
    Press("Rewards/Vip", 30);
    System<PopupController>().ClosePopup();
    const int cash = Cash();
    Press("Rewards/Advert", 30);
    // The store has taken its time.
    Player().User.hasPurchasedVipSubscriptionBool = true;
    // The purchase arrives when the advert has been used already. From 1000 cash with an extra of
    // 300 the player must end at 1300 and not at 1600, which he would have if both paid.
    EventService::Raise(OnProductGranted{});
    EXPECT_EQ(Cash(), cash + extra);
    AwaitHome();
    EXPECT_EQ(Cash(), cash + extra);
}

TEST_F(RankedRaces, ShowStaffTheirRewardsAlone) {
    const int cash = Cash();
    DebugOptions::Current().DebugRewards = true;
    Press("PlayButton", 30);
    Press("Highest/Race");
    // With DebugRewards the race button leads to the rewards without a race being driven here, and
    // neither a fee nor a reward may touch the cash.
    Press("Rewards/Next", 30);
    AwaitHome();
    EXPECT_EQ(Cash(), cash);
    EXPECT_EQ(Memory().TotalRankedRaces, 0);
}

TEST_F(RankedRaces, AreSettledOnceWhateverTheBackendDoes) {
    for (const auto& [name, faults] : {std::pair("fails", LocalBackend::Faults{.failures = 1000}),
                                       std::pair("answers late", LocalBackend::Faults{.delay = 4}),
                                       std::pair("loses answers", LocalBackend::Faults{.lostAnswers = 3}),
                                       std::pair("loses all of them", LocalBackend::Faults{.lostAnswers = 1000})}) {
        SCOPED_TRACE(name);
        // No draft of cards comes in between.
        Memory().RankedWinStreak = 0;
        // Each round takes up the player as the last one left him, so the values to compare with
        // are read anew in the loop.
        const int points = Player().User.LeaguePoints();
        const int races = Memory().TotalRankedRaces;
        const int before = Cash();
        Race(true, faults);
        const int gain = JudgeRace(System<RaceModel>().outcome).income.Total();
        // The fee comes from the ticket, the gain from judging the same outcome again. With 1000
        // cash, a fee of 100 and a gain of 250 he must have 1150, whatever the backend did in
        // between.
        const int cash = before - System<RaceTicket>().fee.Value + gain;
        Collect();
        AwaitHome();
        // The backend is asked again.
        world.AdvanceFor(10);
        for (const bool isAnew : {false, true}) {
            if (isAnew) BeginAnew(true);
            EXPECT_EQ(Cash(), cash);
            EXPECT_EQ(Player().User.LeaguePoints(), points + 40);
            EXPECT_EQ(Memory().TotalRankedRaces, races + 1);
            EXPECT_EQ(Memory().InRaceLeaguePoints, 0);
        }
    }
}

// With a car that he doesn't own.
TEST_F(RankedRaces, StandBesideTestDrivesWhichLeadBackToToday) {
    struct Screen : Tracked {
        void Hear(const OnTodayWanted&) { ++openings; }
        // Counts across both rounds. The lost drive comes first and leaves it at 0, the won one
        // makes it 1, and so it can be compared with isWon.
        int openings = 0;
    } today;
    for (const bool isWon : {false, true}) {
        System<EventService>().AddLastingListener(today, &Screen::Hear);
        const ChallengeRaceStruct drive = Player().Part<TestDriveMemory>().TestDriveChallenge.value();
        ASSERT_EQ(CountOf(drive.carRestriction), 0);
        const int tokens = Player().User.GetCurrency(Currency::Type::Tradetoken);
        // From any part of the home.
        Press("Facilities");
        // Asks for the same race twice, as a double tap would. One token may go, which the check
        // of tokens - 1 below proves.
        EventService::Raise(OnRaceWanted{TicketForChallenge(drive)});
        EventService::Raise(OnRaceWanted{TicketForChallenge(drive)});
        Finish(isWon);
        for (const RaceResultEntry& car : System<RaceModel>().outcome.Results) {
            EXPECT_EQ(car.CarId, drive.carRestriction) << "all have the same";
        }
        Press("GoToRewards", 30);
        AwaitHome();
        world.AdvanceFor(2);
        EXPECT_EQ(today.openings, isWon) << "where its reward waits";
        EXPECT_EQ(Player().User.GetCurrency(Currency::Type::Tradetoken), tokens - 1) << "once";
        EXPECT_EQ(Player().User.LeaguePoints(), kPoints);
        BeginAnew();
        EXPECT_EQ(Player().Part<TestDriveMemory>().TestDriveChallenge->completed, isWon);
        EXPECT_EQ(CountOf(drive.carRestriction), 0) << "it was only lent";
    }
}

TEST_F(RankedRaces, BringAllOrNothingWhereTheProgramEnds) {
    // After 0.1 seconds the delayed answer is still on its way, after 3 it has had time to come,
    // and the race is kept both times. With failures throughout, the new start finds it counted as
    // lost.
    for (const auto& [faults, seconds, isKept] : {std::tuple(LocalBackend::Faults{.delay = 2}, 0.1, true),
                                                  std::tuple(LocalBackend::Faults{.delay = 2}, 3.0, true),
                                                  std::tuple(LocalBackend::Faults{.failures = 1000}, 1.0, false)}) {
        SCOPED_TRACE(seconds);
        const int points = Player().User.LeaguePoints();
        const int races = Memory().TotalRankedRaces;
        const int won = Memory().TotalRaceWon;
        const int experience = Player().User.XP;
        const int cups = Memory().LpPerCategory.empty() ? 0 : Memory().LpPerCategory.front();
        const int before = Cash();
        Race(true, faults);
        const int cash = before - System<RaceTicket>().fee.Value;
        const int gain = JudgeRace(System<RaceModel>().outcome).income.Total();
        world.AdvanceFor(seconds);
        BeginAnew();
        // Unless kept, the race costs 20 points, the fee stays paid, and no gain, win or
        // experience comes. It counts as a ranked race in each case.
        EXPECT_EQ(Player().User.LeaguePoints(), points + (isKept ? 40 : -20));
        EXPECT_EQ(Cash(), cash + (isKept ? gain : 0));
        EXPECT_EQ(Memory().TotalRaceWon, won + isKept);
        EXPECT_EQ(Player().User.XP > experience, isKept);
        // From an empty list the three rounds give 40, 80 and 60. The max keeps a loss with fewer
        // than 20 cups at 0.
        EXPECT_EQ(Memory().LpPerCategory.front(), isKept ? cups + 40 : std::max(0, cups - 20));
        EXPECT_EQ(Memory().TotalRankedRaces, races + 1);
    }
}

TEST_F(RankedRaces, GiveCupsInANewLeagueWithoutACarOfIt) {
    constexpr int kFloor = 500;
    BeginWith(kFloor);
    ASSERT_GT(GetLastGRUnlocked(), GetLastGRAvailable());
    // The loss comes first, right at the floor: 500 must stay 500 and not fall to 480. The win
    // then lifts him above it.
    for (const bool isWon : {false, true}) {
        Race(isWon);
        const FinishCameraView& podium = *world.Find<FinishCameraView>();
        EXPECT_GT(podium.playerCar->Object().LocalPose().position.x, podium.rivalCar->Object().LocalPose().position.x)
            << "each stands above its team's name";
        Collect();
        AwaitHome();
        EXPECT_EQ(Player().User.LeaguePoints() > kFloor, isWon);
        EXPECT_GE(Player().User.LeaguePoints(), kFloor);
    }
    // The cups are entered under the unlocked category, though he has no car of it. at() throws if
    // the list doesn't reach that far.
    EXPECT_GT(Memory().LpPerCategory.at(static_cast<size_t>(GetLastGRUnlocked())), 0);
}

TEST_F(RankedRaces, ThreeWinsBringACardThatWaitsForThePlayer) {
    for (int race = 1; race < 3; ++race) {
        Race(true);
        Collect();
        AwaitHome();
    }
    // No cards come, and he goes home without one.
    Race(true);
    Collect(LocalBackend::Faults{.failures = 1000});
    Press("CardDraftPopup/Collect", 60);
    Faults() = {};
    AwaitHome();
    EXPECT_TRUE(CardDraft::IsOpen());

    // The program ends before he hears of the next race's result.
    Race(true, LocalBackend::Faults{.delay = 5});
    // The answer takes 5 seconds and the program ends after 1, so the draft has to be found again
    // at the next start.
    world.AdvanceFor(1);
    BeginAnew();
    WaitUntil([] { return Popup() == "CardDraftPopup"; }, "the draft at home", 20);
    const int cards = CountCards();
    // 40 credits are set here and 25 expected at the end, so the new cards may cost 15 once.
    Player().User.SetCurrency(Currency::Credits(40));
    Press("CardDraftPopup/Reroll", 20);
    Await("CardDraftPopup/Collect");
    // The third card comes with an advert.
    for (int i = 0; i < 2; ++i) Press("CardDraftPopup/Card3", 20);
    const auto taken = world.Find<CardDraftPopup>()->mainCard->GetItem();
    // Counted before collecting, to compare with after the new start. Exactly one copy and one
    // card more may come out, in spite of the failed draft and the reroll.
    const int copies = CountOf(taken->Id());
    Press("CardDraftPopup/Collect", 20);
    WaitUntil([] { return Popup().empty(); }, "the home");
    world.AdvanceFor(3);
    BeginAnew();
    EXPECT_EQ(CountCards(), cards + 1);
    EXPECT_EQ(CountOf(taken->Id()), copies + 1);
    EXPECT_EQ(Credits(), 25);
    EXPECT_FALSE(CardDraft::IsOpen());
}

} // namespace
} // namespace torvane
