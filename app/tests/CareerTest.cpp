/*
 * Plays forty runs of one player's game on the same data folder and checks that no crash, failed
 * call, full disk or wrong clock makes him lose or gain anything. A Session is one start of the
 * program: it loads the save, does random deeds, and ends wherever it happens to be. Its deeds are
 * balanced with cash so that Worth, the sum of all he has, stays the same. The test compares this
 * sum at each start with that of the run before, allowing only for rewards whose payment may not
 * have been saved.
 */
#include "app/Program.h"
#include "app/preview/QuickStart.h"
#include "backend/local/LocalBackend.h"
#include "cards/rules/BoosterDraws.h"
#include "cards/rules/CardUpgrade.h"
#include "cards/rules/PackQueue.h"
#include "cards/rules/RewardClaims.h"
#include "core/events/EventService.h"
#include "core/scenes/SceneEvents.h"
#include "engine/base/Log.h"
#include "engine/platform/FullDisk.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/JokerBlueprints.h"
#include "hq/rules/CardLists.h"
#include "hq/rules/DailyIncome.h"
#include "hq/rules/HeadquartersMemory.h"
#include "hq/rules/Recycling.h"
#include "hq/rules/Research.h"
#include "player/cards/GarageMemory.h"
#include "player/money/Sponsorship.h"
#include "player/progress/LeagueUpService.h"
#include "player/progress/LevelUpService.h"
#include "player/races/RaceMemory.h"
#include "player/saving/PlayerSaver.h"
#include "player/social/BlueprintSales.h"
#include "player/social/FriendsService.h"
#include "player/social/TradeWish.h"
#include "player/social/TradingService.h"
#include "player/time/ActivitiesService.h"
#include "player/time/SeasonMemory.h"
#include "progression/rules/QuestMemory.h"
#include "progression/rules/QuestsService.h"
#include "progression/rules/SeasonEnd.h"
#include "race/entry/rules/RaceSettlement.h"
#include "race/entry/rules/RankedStart.h"
#include "race/model/RaceTicket.h"

#include <filesystem>
#include <gmock/gmock.h>
#include <unistd.h>

namespace torvane {
namespace {

// The card that he buys, upgrades, recycles and gets from packs. At least one copy must always
// remain, as Part() relies on it.
constexpr int32_t kPart = 2321;
constexpr int32_t kTopCategory = 4;
// Also the price of a joker and a blueprint in the top category.
constexpr int32_t kPartPrice = 100;
// Of all others.
constexpr int32_t kCardPrice = 10;
constexpr int32_t kFortune = 300000;
constexpr int32_t kMerchandise = 5300;
// What he keeps of each day's.
constexpr int32_t kIncome = 500;

// How often something has come to its end, in all sessions.
struct Tally {
    int packs = 0;
    int finds = 0;
    int days = 0;
    int weeks = 0;
    int trades = 0;
};

// One run of the game on the same device, from its start until the program ends in whatever way.
class Session {
public:
    // Starts the program without a scene, so the save can be looked at before anything at home
    // runs. The clock and the failures are set before the game is loaded, so that loading already
    // meets them.
    Session(const std::filesystem::path& folder, DateTime now, Tally& tally, int failures = 0)
        : program({.data = folder, .firstScene = ""}), m_tally(tally) {
        world.clock.SetUtcNow(now);
        // Nobody looks at his home.
        System<Resources>().Put("Scenes/HQ", std::make_shared<const Template>("HQ", "<Scene/>"));
        backend.faults.failures = failures;
        LoadGame();
    }

    // Loading the sales is only started here. It goes on while the world advances, and the session
    // may end before it is done.
    void Arrive() {
        world.scenes.Load("HQ", LoadMode::Single);
        world.AdvanceFor(0.1);
        EventService::Raise(OnSceneLoadedEvent{});
        Forget(System<BlueprintSales>().Load());
    }
    // Provides what the deeds need: cash, one part, four buildings, researchers, friends and a
    // stock of blueprints. This happens once, in the first session, and the later ones live on its
    // save.
    void BecomePlayer() {
        player.User.TutoState = TutorialState::DONE;
        player.User.SetCurrency(Currency::Cash(kFortune));
        player.GiveCard(kPart);
        for (const BuildingType type :
             {BuildingType::RESEARCH, BuildingType::RECYCLING, BuildingType::MARKETING, BuildingType::MERCHANDISING}) {
            player.SetBuildingLevel(type, 1);
        }
        std::ranges::fill(player.BuildingSlots.at(BuildingType::RESEARCH), 0);
        std::ranges::fill(player.BuildingSlots.at(BuildingType::MARKETING), 0);
        const DepartmentSlots& slots = System<DepartmentSlots>();
        const DepartmentSlot& shop = *slots.SlotsOf(BuildingType::MERCHANDISING).front();
        EXPECT_TRUE(System<DepartmentSlots>().Equip(shop, player.GiveCard(kMerchandise)));
        for (const int32_t researcher : {3101, 3103, 3107}) player.GiveCard(researcher);
        // He trades with friends, and has blueprints to spare for years.
        System<LevelUpService>().AddXP(System<LevelUpService>().PlayerLevelToXP(12));
        player.GiveCard(1014, 100);
        // The hundred copies may complete a car, and each start expects none left to unlock.
        UnlockCars();
        for (const char* team : {"700001", "700002", "700003"}) Forget(System<FriendsService>().Ask(team));
        // The request alone isn't enough. The three seconds give the save time to be written
        // before the session ends.
        player.RequestSaveUser();
        world.AdvanceFor(3);
    }

    Item& Part() { return *player.Inventory.GetItemById(kPart); }
    // Cash, cards, what recycled parts will bring, jokers and blueprints only change into each other.
    int32_t Worth() {
        // With 1000 cash, 3 parts at level 1 and 2 top jokers this gives 1000 + 300 + 200 = 1500.
        // Buying 2 more parts makes it 800 + 500 + 200, the same sum.
        int32_t worth = player.User.GetCurrency(Currency::Type::Cash) + kPartPrice * Part().Count() + WorthOfLevels();
        // A recycling job's ItemID is added as an amount of cash. Without it, the worth would drop
        // while the parts are in work and rise again at the end.
        if (const auto job = recycling.Job()) worth += job->ItemID;
        for (int32_t category = 0; category <= kTopCategory; ++category) {
            worth += PriceIn(category) * System<JokerBlueprints>().Count(category);
        }
        for (const auto& card : player.Inventory.Items) {
            // The part's copies are already in the sum above, so they are left out here.
            if (card->Id() != kPart) worth += PriceIn(card->GTcategory()) * card->Count();
        }
        // Each date has paid once.
        const JsonValue dates = player.Part<HeadquartersMemory>().DailyIncomeDays.WriteJson();
        // CollectIncome leaves him 500 of each day, so three dates take off 1500. A day paid
        // twice, or one paid but not noted, would show as a difference.
        worth -= kIncome * static_cast<int32_t>(dates.AsArray().size());
        // Each race that counts has paid once, and no other one.
        return worth - Races() * System<ActivitiesService>().PayToPlayParametersSprint.reward.front();
    }
    // The backend has counted all but the open one.
    int32_t Races() const { return player.Part<RaceMemory>().WinStreak + (player.Part<RaceMemory>().OpenRace ? 1 : 0); }
    void UnlockCars() {
        for (const auto& car : garage.CarsToUnlock()) garage.UnlockCar(car->Id());
    }
    // What players do, and what their devices do to them. What comes several times happens as much more often.
    void Act(Random& random) {
        // A deed that starts an exchange doesn't wait for it. The exchange goes on while later
        // deeds happen, which is how failures and a full disk come to strike in the middle of one.
        const std::function<void()> deeds[] = {
            [&] { Buy(random.Range(1, 9)); },
            [&] { Recycle(); },
            [&] { CollectRecycled(); },
            [&] { System<LeagueUpService>().AddLeaguePoints(random.Range(-30, 60)); },
            [&] { System<LevelUpService>().AddXP(random.Range(1, 200)); },
            [&] { static_cast<void>(economy.Pay(Currency::Tradetokens(1))); },
            [&] { backend.faults.failures = random.Range(0, 8); },
            [&] { backend.faults.lostAnswers = random.Range(0, 8); },
            [&] { backend.faults.delay = random.Range(0.0f, 3.0f); },
            [&] { BeginRace(); },
            [&] { CardUpgrade::Buy(player.Inventory.GetItemById(kPart)); },
            [&] { BuyJokers(random.Range(1, 5)); },
            [&] { GiveJokers(); },
            [&] { Begin(&Session::BuyPack); },
            [&] { Begin(&Session::BuyPack); },
            [&] { BuyParts(random.Range(1, 4)); },
            [&] { Search(); },
            [&] { Begin(&Session::CollectFinds); },
            [&] { Begin(&Session::ClaimQuest); },
            [&] { Begin(&Session::ClaimQuest); },
            [&] { CollectIncome(); },
            [&] { LieInRecycler(); },
            [&] { player.Part<QuestMemory>().QuestPoints += 200; },
            [&] { Begin(&Session::OpenWeekPack); },
            [&] { Begin(&Session::Trade); },
            [&] { Begin(&Session::Trade); },
            [&] { Begin(&Session::Trade); },
            [&] { disk ? disk.reset() : void(disk.emplace()); },
        };
        deeds[random.Range(0, static_cast<int32_t>(std::size(deeds)))]();
        // Up to four seconds in small steps. This is often too short for an exchange to finish, so
        // the session can end during one.
        world.AdvanceFor(random.Range(0.0f, 4.0f), 0.05);
    }

    // The disk is full as long as this holds a value. Members are destroyed in reverse order, so
    // it stays full until the program below has shut down.
    std::optional<FullDisk> disk;
    // Has to stand before the references that follow: members are set up in this order, and the
    // services are looked up in the program that runs.
    Program program;
    World& world = program.world;
    LocalBackend& backend = System<LocalBackend>();
    UserService& player = System<UserService>();
    EconomyService& economy = System<EconomyService>();
    TimedJobs& jobs = System<TimedJobs>();
    GarageManager& garage = System<GarageManager>();
    Recycling& recycling = System<Recycling>();
    DailyIncome& income = System<DailyIncome>();
    QuestsService& quests = System<QuestsService>();
    // What the latest claim brought, until its payment is known to be saved. The test reads it as
    // the session ends, to know by how much the next start may differ.
    int32_t unpaid = 0;

private:
    // Unless another exchange goes on. Races don't mind.
    void Begin(Task<> (Session::*exchange)()) {
        // Exchanges measure the worth before and after. Two at once would each count the other's
        // cards as their own, so a new one is dropped while one is busy.
        if (!m_isBusy) Forget((this->*exchange)());
    }
    void BeginRace() {
        // Has a flag of its own, so a race can go on beside an exchange, but not beside another
        // race.
        if (!m_isRacing) Forget(Race());
    }
    static int32_t PriceIn(int32_t category) { return category == kTopCategory ? kPartPrice : kCardPrice; }
    // What went into the part's levels.
    int32_t WorthOfLevels() {
        // Walks down from the present level and adds the cash and copies that each step took. At
        // level 3 it adds what the steps from 2 and from 1 cost, and at level 1 nothing.
        const ItemLevelingService& levels = System<ItemLevelingService>();
        // A copy, as the loop lowers its level and the real card must keep its own.
        Item card = Part();
        int32_t worth = 0;
        while (--card.Level > 0) {
            worth += levels.Cost(card).Value + kPartPrice * levels.CalculateCardThreshold(card);
        }
        return worth;
    }
    void Buy(int32_t count) {
        // Pays first and gives only if that worked, so a purchase he can't afford changes nothing.
        if (!economy.Pay(Currency::Cash(count * kPartPrice))) return;
        player.GiveCard(kPart, count);
    }
    void BuyJokers(int32_t count) {
        if (!economy.Pay(Currency::Cash(count * kPartPrice))) return;
        player.Part<GarageMemory>().JokersPerCarCategory.at(kTopCategory) += count;
        player.RequestSaveUser();
    }
    void GiveJokers() {
        JokerBlueprints& jokers = System<JokerBlueprints>();
        // Spends jokers in each category on the first car that can take them. A category without
        // jokers or without such a car is passed over.
        for (int32_t category = 0; category <= kTopCategory; ++category) {
            const ItemList cars = jokers.GetCars(category);
            if (jokers.Count(category) > 0 && !cars.empty()) jokers.ConsumeJokers(cars.front()->Id());
        }
        UnlockCars();
    }
    // He gets back what the cards in it aren't worth.
    Task<> BuyPack() {
        constexpr int32_t kPrice = 1000;
        m_isBusy = true;
        int32_t worth = 0;
        // The worth is taken inside the callback, right before paying. Other deeds may change it
        // while the claim waits for its turn, and a sum taken earlier would make the refund wrong.
        const bool isBought = co_await System<RewardClaims>().ClaimInTurn({Reward::Booster("GOLD")}, [&] {
            worth = Worth();
            return economy.Pay(Currency::Cash(kPrice));
        });
        // Of the 1000 paid, cards worth 240 stay with him and 760 come back as cash, so the worth
        // is what it was.
        if (isBought) economy.AddCash(Currency::Cash(worth - Worth()));
        m_tally.packs += isBought;
        UnlockCars();
        m_isBusy = false;
    }
    void BuyParts(int32_t count) {
        // Paid at the full price of the cards, so nothing is left to balance once the queue has
        // given them.
        if (!economy.Pay(Currency::Cash(count * kPartPrice))) return;
        System<PackQueue>().AddIndividualCardsToQueue(std::vector<int32_t>(static_cast<size_t>(count), kPart));
    }
    // Won with both cars in front, as the result screen settles it. A call may fail at any point.
    Task<> Race() {
        m_isRacing = true;
        // Settles a race that an earlier start has left open. Unless that succeeds no new one
        // begins, as only one can be open at a time.
        if (co_await System<RankedResults>().Finish()) {
            System<RaceTicket>() = {.givesCups = true};
            // The race is charged before it is settled. A session that ends between the two leaves
            // an open race, which Races() counts as well.
            ChargeRankedStart();
            co_await SettleRace(Victory());
        }
        m_isRacing = false;
    }
    // The player's cars come first and second, the rival's third and fourth, so each settled race
    // lengthens the win streak by which Races() counts.
    static RaceOutcome Victory() {
        RaceOutcome race{.CircuitId = 17};
        race.Results = {{.DriverPosition = 0, .Points = 20, .IsPlayerDriver = true}};
        race.Teams = {{.isPlayer = true, .firstCarPosition = 1, .secondCarPosition = 2},
                      {.isRival = true, .firstCarPosition = 3, .secondCarPosition = 4}};
        return race;
    }
    // As a deed of its own, this puts the part into the slot without starting a job. The next
    // start has to find it unused again.
    void LieInRecycler() {
        DepartmentSlots& slots = System<DepartmentSlots>();
        slots.Equip(*slots.SlotsOf(BuildingType::RECYCLING).front(), player.Inventory.GetItemById(kPart));
    }
    void Recycle() {
        // One job at a time, and at least two parts, so that one is left when the other is
        // recycled.
        if (recycling.Job() || Part().Count() < 2) return;
        LieInRecycler();
        recycling.Start();
        HurryUp();
    }
    void CollectRecycled() {
        if (LaboratoryJobs::StateOf(recycling.Job()) == LaboratoryJobs::State::Over) recycling.Collect();
    }
    void CollectIncome() {
        // Without a day that waits, or when collecting fails, nothing is paid back and nothing
        // counted.
        const auto day = income.Waiting();
        if (!day || !income.Collect(*day)) return;
        // Of a day that brings 1200 he pays 700 away and keeps 500, the sum that Worth() takes off
        // for each date.
        EXPECT_TRUE(economy.Pay(Currency::Cash(day->amount - kIncome)));
        ++m_tally.days;
    }
    Task<> CollectFinds() {
        return Earn([] { return System<Research>().Collect(); });
    }
    Task<> OpenWeekPack() {
        // Asked before the exchange begins, so that a pack which can't be collected yet doesn't
        // block others.
        if (!quests.GetWeekPack()->CanCollect()) co_return;
        co_await Earn([this] { return quests.CollectWeekPack(); });
        m_tally.weeks += player.Part<QuestMemory>().HasCollectedQuestWeeklyBooster;
    }
    void Search() {
        DepartmentSlots& slots = System<DepartmentSlots>();
        for (const DepartmentSlot* place : slots.SlotsOf(BuildingType::RESEARCH_TEAM)) {
            // Empty when nobody fits the slot, which then stays as it is.
            const ItemList researchers = CardLists::ForSlot(*place);
            if (!researchers.empty()) slots.Equip(*place, researchers.front());
        }
        if (System<Research>().Start()) HurryUp();
    }
    // A few seconds are left of what has just begun.
    void HurryUp() {
        for (const TimedEvent& job : jobs.GetTimedEvents("")) {
            // A job that ends in an hour is shortened by 3597 seconds, so it can be over within
            // the same session.
            jobs.Shorten(job, job.EndTime - Now() - std::chrono::seconds{3});
        }
    }
    // What a claim brings is paid for, so that his worth stays what it was. A claim that is saved at once may be kept
    // before that.
    Task<> Earn(std::function<Task<bool>()> claim) {
        m_isBusy = true;
        // Taken after the busy flag is set and before the claim starts, so the difference is what
        // this claim brought.
        const int32_t before = Worth();
        if (co_await claim()) {
            // Set before the payment, so that a session which ends from here on still reports the
            // open sum.
            unpaid = Worth() - before;
            m_tally.finds += unpaid > 0;
            // A claim that brought 300 costs him 300 in cash. One that lowered the worth by 50
            // gives him 50, and the payment after it is 0.
            if (unpaid < 0) economy.AddCash(Currency::Cash(-unpaid));
            EXPECT_TRUE(economy.Pay(Currency::Cash(std::max(0, unpaid))));
            UnlockCars();
            // Cleared only when the save is confirmed. If it fails, the sum stays open, and the
            // next start may find the reward with or without its payment.
            if (co_await System<PlayerSaver>().Kept()) unpaid = 0;
        }
        m_isBusy = false;
    }
    // All that friends have for him, and what he has for them.
    Task<> Trade() {
        TradingService& friends = System<TradingService>();
        TradeWish& wish = System<TradeWish>();
        const auto offers = co_await friends.GetTradableInfosAsync();
        // Without an answer from the backend the list is empty, and the trade goes on with his own
        // wish.
        for (const BlueprintTradingInfos& offer : offers.value_or(TradingService::Offers())) {
            const int32_t car = std::stoi(offer.m_itemId);
            // Checked again for each offer, as another exchange may have begun while the last
            // answer was awaited.
            if (m_isBusy || !friends.CanTake(car)) continue;
            co_await Earn([&] { return Count(friends.TakeBlueprint(offer.m_playerID, car)); });
        }
        const ItemList missing = wish.GetTradableBlueprints();
        if (missing.empty() || m_isBusy) co_return;
        // An earlier wish is collected before a new one is made.
        co_await Earn([&]() -> Task<bool> { co_return wish.Collect() != nullptr; });
        wish.Make(*missing.front());
        // A copy of its own, since the loop waits between friends and the service's data may
        // change meanwhile.
        const std::vector<FriendData> wishing = friends.FriendsData();
        for (const FriendData& other : wishing) {
            co_await Earn([&] { return Count(friends.MeetWish(other.Id, missing.back()->Id())); });
        }
        const auto sales = System<BlueprintSales>().Waiting();
        for (const ClientTransaction& sale : sales) {
            co_await Earn([&]() -> Task<bool> { co_return System<BlueprintSales>().Collect(sale); });
        }
    }
    Task<bool> Count(Task<TradeAnswer> answer) {
        // Any answer but Yes counts as not done, so Earn neither measures nor pays for it.
        const bool isDone = co_await std::move(answer) == TradeAnswer::Yes;
        m_tally.trades += isDone;
        co_return isDone;
    }
    Task<> ClaimQuest() {
        for (const Quest& quest : quests.GetQuests()) {
            // Claims the first quest that is ready and stops there. The others wait for another
            // deed.
            if (quest.CanClaim()) co_return co_await Earn([&] { return quests.ClaimQuestReward(quest.ID); });
        }
    }

    Tally& m_tally;
    bool m_isBusy = false;
    bool m_isRacing = false;
};

// Somebody starts the game once more while it runs.
bool CanRunTwice(const std::filesystem::path& folder) {
    // The game's own program is expected beside the test's, so the path is built from where this
    // one runs.
    const std::filesystem::path program = std::filesystem::canonical("/proc/self/exe").replace_filename("torvane");
    // Runs without a display for one second in a small window. The timeout ends it after a minute,
    // so a program that hangs can't stop the test.
    const std::string command = "env -u DISPLAY timeout 60 '" + program.string() +
                                "' --seconds 1 --size 180x390 --data '" + folder.string() + "' --pictures '" +
                                (folder / "pictures").string() + "' 2>/dev/null";
    // True only if the command ends with status 0, so a timeout counts as not having run.
    return std::system(command.c_str()) == 0;
}

// Mostly days. At times the player stays away for months, and at times the device's clock is wrong.
std::chrono::hours TimeAway(Random& random) {
    constexpr int kDay = 24;
    // One time in eight he is away for 60 to just under 330 days, and one in eight the clock goes
    // back by up to 60 days. Otherwise 5 to 99 hours pass.
    switch (random.Range(0, 8)) {
        case 0: return std::chrono::hours{random.Range(60 * kDay, 330 * kDay)};
        case 1: return std::chrono::hours{-random.Range(1, 60 * kDay)};
        default: return std::chrono::hours{random.Range(5, 100)};
    }
}

// Years of starts and ends at random moments, with calls that fail, a disk that fills up, clocks that jump and a second
// program in between.
TEST(Career, LosesNothingAndPaysNothingTwice) {
    // The process id keeps test runs that go on at the same time out of each other's folders.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("torvane-career-" + std::to_string(getpid()));
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    const LogCapture log;
    Tally tally;
    DateTime now = *ParseDate("2027-01-04 09:00:00");
    {
        // In a block of its own, so that this session is over before the next one opens the
        // folder.
        Session first(folder, now, tally);
        first.Arrive();
        first.BecomePlayer();
    }
    // The drivers whom every team has come with the next start.
    int32_t worth = Session(folder, now, tally).Worth();
    // What the end of a season brings. It is there from the first save after it on.
    int32_t gift = 0;
    // What he has earned last, until the backend has its price too.
    int32_t unpaid = 0;
    // The same seed each time, so a failure in a given run can be repeated.
    Random random(7);
    int32_t seasons = 0;
    int32_t races = 0;
    size_t cars = 0;
    // What the device's clock has shown at most. Tokens come back by it, and wait for that time once it is set back.
    DateTime latest = now;
    // Filled only after a proper leave. After a sudden end it is empty, and the exact comparison
    // is left out.
    std::optional<std::array<int32_t, 4>> expected;
    for (int run = 0; run < 40; ++run) {
        now += TimeAway(random);
        // Compared with the latest time before that is moved on. If the clock once showed hour
        // 100, went back and now shows 102, only two hours count and the tokens aren't expected
        // yet.
        const bool areTokensBack = now >= latest + std::chrono::hours{5};
        latest = std::max(latest, now);
        Session session(folder, now, tally, random.Range(0, 4));
        const User& user = session.player.User;
        const auto state = [&] {
            return std::array{user.GetCurrency(Currency::Type::Cash), user.LeaguePoints(), user.XP, session.Worth()};
        };
        // After a season's gift or an unpaid claim more than one sum is right, as either may have
        // been saved or not. The first that fits becomes the new worth. If none does, the old one
        // stays and the check below fails.
        for (const int32_t gain : {gift, gift + unpaid}) {
            if (session.Worth() == worth + gain) {
                worth += gain;
                break;
            }
        }
        // Its last blueprint may have been kept before he unlocked the car.
        if (unpaid != 0) session.UnlockCars();
        gift = unpaid = 0;
        // Stops the test at once, because all later runs would build on a wrong sum.
        ASSERT_EQ(session.Worth(), worth) << "run " << run;
        if (expected) EXPECT_EQ(state(), *expected) << "run " << run;
        expected.reset();
        // The win streak and the open race on the device have to agree with the number of races
        // played in all.
        EXPECT_EQ(session.Races(), session.player.Part<RaceMemory>().TotalRankedRaces) << "run " << run;
        EXPECT_EQ(user.Level, System<LevelUpService>().LevelFromXP(user.XP));
        EXPECT_EQ(System<ActivitiesService>().CurrentSeasonData.Id, SeasonOf(now)) << "run " << run;
        EXPECT_TRUE(session.garage.CarsToUnlock().empty()) << "run " << run;
        EXPECT_FALSE(session.Part().IsUsed) << "run " << run << ": what only lay in the recycler rests again";
        cars = std::max(cars, session.player.Part<GarageMemory>().PurchasedCars.size());
        const bool hasNewSeason = session.player.Part<SeasonMemory>().NewSeason;
        seasons += hasNewSeason;
        races = session.player.Part<RaceMemory>().TotalRankedRaces;

        session.Arrive();
        if (areTokensBack) EXPECT_EQ(user.GetCurrency(Currency::Type::Tradetoken), 4) << "run " << run;
        if (hasNewSeason) {
            Forget(System<SeasonEnd>().Settle());
            session.world.AdvanceFor(random.Range(0.0f, 10.0f), 0.05);
            // The season isn't settled yet, so this run ends without deeds and the next start goes
            // on with it.
            if (session.player.Part<SeasonMemory>().NewSeason) continue;
            session.UnlockCars();
            // What settling has added. It may not have been saved when the session ends, so the
            // next start accepts the worth with or without it.
            gift = session.Worth() - worth;
        }
        for (int i = random.Range(0, 30); i > 0; --i) session.Act(random);
        // Tried in runs 4, 14, 24 and 34, unless a run has ended early. While this session holds
        // the folder, the second program must give up.
        if (run % 10 == 4) EXPECT_FALSE(CanRunTwice(folder));
        // Every third time the player leaves properly, and finds everything as it was.
        if (run % 3 == 0) {
            session.backend.faults = {};
            session.disk.reset();
            // With the faults gone and the disk free, 400 seconds let open exchanges and saves
            // finish. Only then is the state one that the next start must match exactly.
            session.world.AdvanceFor(400, 0.2);
            expected = state();
        }
        // Read last, just before the session ends, as an exchange may have been paid or begun
        // until now.
        unpaid = session.unpaid;
    }
    // Random deeds could all fail and still balance. These minimums make sure that enough packs,
    // claims, trades, seasons and races really took place.
    EXPECT_GE(tally.packs, 10);
    EXPECT_GE(tally.finds, 10);
    EXPECT_GE(tally.days, 10);
    EXPECT_GE(tally.weeks, 2);
    EXPECT_GE(tally.trades, 10);
    EXPECT_GE(seasons, 2);
    EXPECT_GE(races, 10);
    EXPECT_GE(cars, 2u);
    std::filesystem::remove_all(folder);
}

} // namespace
} // namespace torvane
