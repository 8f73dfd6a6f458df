/*
 * Turns a stored record into the running player, in steps that build on each other. The former
 * player's record is replaced first; then come money, language, buildings and liveries, and the
 * cards once the main tutorial is done. Constants, jobs and level milestones load side by side
 * before the season, the calendar and the test drive. The steps share the one UserService and its
 * memory parts. A step that throws ends the load before the player is marked as loaded, but a
 * failed test drive is just logged.
 */
#include "player/load/PlayerLoad.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "core/kinds/CarCategories.h"
#include "core/locale/GameLanguage.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Failure.h"
#include "player/PlayerEvents.h"
#include "player/buildings/BuildingMemory.h"
#include "player/cards/GarageMemory.h"
#include "player/load/HqArrival.h"
#include "player/load/StartConstants.h"
#include "player/money/Sponsorship.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "player/progress/RacePass.h"
#include "player/races/RaceMemory.h"
#include "player/saving/PlayerSaver.h"
#include "player/social/TradeMemory.h"
#include "player/time/ActivitiesService.h"
#include "player/time/SeasonMemory.h"
#include "player/time/TestDriveMemory.h"
#include "player/time/TodaysGift.h"

namespace torvane {
namespace {

// Whoever has finished the main tutorial goes on behind the steps of the levels that he has.
TutorialState StateAtStart(const User& user) {
    if (!user.IsMainTutorialDone()) return TutorialState::LOAD_FIRSTRACE;
    if (user.Level >= 3) return TutorialState::DONE_MARKETING;
    // At level 2 the driver steps count as done even if an earlier step was stored; below that the
    // stored step stands.
    return user.Level == 2 ? TutorialState::DONE_DRIVER : user.TutoState;
}

// The list is kept from afar, so that nobody can put himself on it.
bool IsStaff(const std::string& playerId) {
    // The commas at both ends let the first and the last entry match like the others, and whole
    // ids only: 34 isn't found in ",12,345,". Entries must have no blanks around them.
    const std::string listed = "," + System<RemoteConfiguration>().GetString("StaffPlayers") + ",";
    // An empty id would otherwise be found in an empty list, which has become two commas.
    return !playerId.empty() && listed.find("," + playerId + ",") != std::string::npos;
}

void LoadLanguage(User& user) {
    if (user.languageCode.empty()) {
        // Not kept: until his team is saved with a language, each start asks the device.
        user.languageCode = GameLanguage();
    } else {
        // The next start speaks it from the first line on.
        System<Settings>().SetString("gameLanguage", user.languageCode);
    }
    System<Texts>().SetLanguage(user.languageCode);
}

void LoadBuildings(UserService& player) {
    const BuildingMemory& document = player.Part<BuildingMemory>();
    const std::vector<int32_t>& levels = document.BuildingLevels;
    player.Buildings = BuildingLevels(
        levels.size() == BuildingHelper::kTypeCount ? levels : BuildingHelper::ConvertBuildingLevels(levels));
    // Emptied first, or the slots of a player loaded before would stay for buildings that this
    // document doesn't name.
    player.BuildingSlots.clear();
    for (const auto& [name, slots] : document.BuildingSlots) {
        if (const auto type = EnumFromName<BuildingType>(name)) player.BuildingSlots[*type] = slots;
    }
}

// Each purchased car wears the livery of before if it is its own and the player may use it, or else its standard one.
void LoadLiveries(UserService& player) {
    GarageMemory& garage = player.Part<GarageMemory>();
    // Takes the old choices out and leaves the map empty, so a car that isn't purchased has no
    // entry afterwards.
    const WornLiveries before = std::exchange(garage.UsedLiveries, {});
    for (const int32_t car : garage.PurchasedCars) {
        const std::vector<int32_t>& liveries = System<RacingContent>().cars.Get(car).Liveries;
        if (liveries.empty()) continue;
        const auto worn = before.find(car);
        // If a car has 101401 and 101403 and wore 101403, it keeps that when the VIP subscription
        // is active or the livery is owned; otherwise it gets 101401. A livery of another car
        // fails the check before.
        const bool mayUse = worn != before.end() && Contains(liveries, worn->second) &&
                            (player.User.IsVipSubscriptionActive() || Contains(garage.OwnedLiveries, worn->second));
        garage.UsedLiveries[car] = mayUse ? worn->second : liveries.front();
    }
    for (const auto& [_, livery] : before) {
        if (!Contains(garage.OwnedLiveries, livery)) garage.OwnedLiveries.push_back(livery);
    }
}

// Replaces the cards with the backend's. When the request brings nothing it throws before the
// inventory is touched, so a reload that fails leaves the cards as they were.
Task<> LoadInventory(UserService& player) {
    const auto document =
        co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::FindInventory(player.User.PlayerId));
    if (!document) throw std::runtime_error("The player's cards can't be had");
    DatabaseService& catalogue = System<DatabaseService>();
    player.Inventory.SetInventoryFromSavedData(*document, catalogue);
    // Set to zero as it is read, so that a later reload doesn't pay the same refund twice.
    if (const int32_t refund = std::exchange(catalogue.MoneyToGiveBack, 0); refund > 0) {
        player.User.SetCurrency(Currency::Cash(LimitedSum(player.User.GetCurrency(Currency::Type::Cash), refund)));
        player.RequestSaveUser();
        player.RequestSaveInventory();
    }
}

// Some accounts have their money in the backend's own purse. From now on it is in the record, which is marked only once
// all of it has come.
Task<> LoadCurrencies(UserService& player) {
    using Amounts = std::map<std::string, int32_t>;
    // The flag means that the money has yet to be moved; without it the record has the amounts
    // already.
    if (!player.User.HasMigratedCurrencies) co_return;
    const auto amounts = co_await System<MSCallHelper>().Repeat<Amounts>(
        "GetCurrencies", [](const std::string&) { return System<BackendClient>().GetCurrencies(); }, false);
    // The flag is still set here, so the next load tries again.
    if (!amounts) throw std::runtime_error("The player's money can't be had");
    player.User.SetCurrencies(*amounts);
    player.User.HasMigratedCurrencies = false;
    player.RequestSaveUser();
}

// Both drivers have an engineer; older players didn't get theirs.
void GiveAndEquipDriverEngineers(UserService& player) {
    constexpr int32_t kCopies = 4;
    for (const auto& [id, slot] : {std::pair(4804, 0), std::pair(4805, 1)}) {
        // This runs at each load after the tutorial. A player who has the card keeps it as it is,
        // in its slot or out of it.
        if (player.Inventory.HasItem(id)) continue;
        const auto engineer = player.GiveCard(id, kCopies);
        if (!engineer) continue;
        engineer->Slot = slot;
        engineer->IsUsed = true;
    }
}

// Each date brings one. What he has won with the last one waits until it is collected.
Task<> LoadTestDrive(UserService& player) {
    TestDriveMemory& memory = player.Part<TestDriveMemory>();
    std::optional<ChallengeRaceStruct>& last = memory.TestDriveChallenge;
    const bool isWaiting = last && last->completed && !last->collected;
    const bool isOfToday = memory.TestDriveDays.Contains(World::Current().clock.UtcNow());
    // Yesterday's drive stays if it was completed but not collected, and goes otherwise. Today's
    // stays in either case, and one without an ID is replaced.
    if (last && !last->ID.empty() && (isWaiting || isOfToday)) co_return;
    // Cleared before the request, so that a failed one doesn't leave yesterday's drive in place.
    last.reset();
    try {
        co_await System<ActivitiesService>().LoadTestDriveData();
    } catch (...) {
        // The game goes on without it.
        LogFailure("The day's test drive", std::current_exception());
    }
}

Task<> LoadDivisions() {
    System<LeagueUpService>().divisionsPerLeague =
        co_await System<BackendContentService>().GetConstant<std::vector<int32_t>>("DivisionsPerLeague");
}

Task<> LoadSeasonAndLeagues() {
    // The season comes first because the milestones and the race pass are asked for by its id.
    co_await System<ActivitiesService>().LoadSeasons();
    const int32_t season = System<ActivitiesService>().CurrentSeasonData.Id;
    co_await System<LeagueMilestones>().Load(season);
    co_await System<RacePass>().Load(season);
}

// The id is taken by value: the coroutine needs its own copy across the wait, and an empty one is
// replaced.
Task<> LoadCalendar(std::string id, int32_t today) {
    if (id.empty()) id = "metadata.calendar._(CalendarContent)28_Start";
    const auto calendar = co_await System<BackendContentService>().GetContent<CalendarContent>(id);
    if (!calendar) co_return;
    System<TodaysGift>().Calendar = {ParseJson<std::vector<CalendarDay>>(calendar->Days), today, calendar->index};
}

// What older documents lack, and what another day has changed.
void FillGaps(UserService& player) {
    RaceMemory& races = player.Part<RaceMemory>();
    if (races.RankedWinStreak > RaceMemory::kWinsForCard) races.RankedWinStreak = 0;
    if (races.LpPerCategory.empty()) races.LpPerCategory.resize(kCarCategories);
    std::vector<int32_t>& jokers = player.Part<GarageMemory>().JokersPerCarCategory;
    if (jokers.empty()) jokers.resize(kCarCategories);
    CareerMemory& career = player.Part<CareerMemory>();
    if (career.ReachedMilestones.empty()) career.ReachedMilestones = {"Level 1"};
    if (career.StartCareerDate == DateTime()) career.StartCareerDate = career.LastMilestoneDate;
    // Rises by one at most: a count of 0 becomes 1 even without DailyReset, and with it 5 becomes
    // 6.
    if (career.ActiveDayCount == 0 || career.DailyReset) ++career.ActiveDayCount;
    TradeMemory& trades = player.Part<TradeMemory>();
    trades.DailyTradeAvailable = !trades.TradeDays.Contains(Now());
}

void BeginAnew(UserService& player, PreLoadUserResponse& response) {
    player.ForgetRecord();
    // Moves the player's part alone, as LoadPlayer still takes the calendar's id and day from the
    // response. What follows is derived from the document, so it has to be read by now.
    player.Document.Read(std::move(response.Player));
    FillGaps(player);
    player.User.TutoState = StateAtStart(player.User);
    player.User.IsDebugWhitelisted = IsStaff(player.User.PlayerId);
    // A player in the main tutorial gets no cards from the backend later on, so those of a former
    // player must go here.
    player.Inventory = {};
    System<TodaysGift>().Calendar.reset();
    System<TimeService>().GenerateConstants();
    // These three work by themselves from now on.
    System<HqArrival>();
    System<Sponsorship>();
    System<PlayerSaver>();
}

} // namespace

Task<> LoadPlayer(PreLoadUserResponse response, bool isFirstRun) {
    UserService& player = System<UserService>();
    BeginAnew(player, response);
    User& user = player.User;
    if (isFirstRun) user.TutoState = TutorialState::LOAD_FIRSTRACE;
    // Goes before the cards, because LoadInventory may add a refund to the cash that has to be in
    // the record by then.
    co_await LoadCurrencies(player);
    LoadLanguage(user);
    LoadBuildings(player);
    LoadLiveries(player);
    if (user.IsMainTutorialDone()) {
        System<Settings>().SetString("IntroShown", "true");
        co_await LoadInventory(player);
        GiveAndEquipDriverEngineers(player);
    }

    // All at once; whoever fails ends the load.
    const std::array<Task<>, 4> loads{System<TimedJobs>().SetTimedEvents(user.PlayerId, player.Buildings),
                                      LoadStartConstants(), System<LevelMilestones>().Load(), LoadDivisions()};
    for (const Task<>& load : loads) co_await load;
    co_await LoadSeasonAndLeagues();
    if (!isFirstRun) {
        co_await LoadCalendar(response.CalendarId, response.CalendarDay);
        co_await LoadTestDrive(player);
    }
    SeasonMemory& season = player.Part<SeasonMemory>();
    // Needs the season loaded above. An active pass without a recorded season is put down to the
    // current one.
    if (!season.LastRacepassPurchaseSeason && user.IsRacePassActive()) {
        season.LastRacepassPurchaseSeason = System<ActivitiesService>().CurrentSeasonData.Id;
    }

    // Stands behind the last step that can end the load, so a failed one isn't announced. The
    // status is shared with this flag set, and the event follows.
    System<PlayerStatus>().isLoaded = true;
    player.ShareStatus();
    EventService::Raise(OnTutoStateLoaded{!user.IsMainTutorialDone()});
}

Task<> ReloadInventory() {
    UserService& player = System<UserService>();
    if (!player.User.IsMainTutorialDone()) co_return;
    co_await System<PlayerSaver>().Finish();
    co_await LoadInventory(player);
}

} // namespace torvane
