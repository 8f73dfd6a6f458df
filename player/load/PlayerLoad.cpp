#include "player/load/PlayerLoad.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "backend/client/content/ShopContent.h"
#include "backend/client/records/DailyOffersParametersData.h"
#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "core/locale/GameLanguage.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Failure.h"
#include "player/PlayerEvents.h"
#include "player/load/HqArrival.h"
#include "player/load/StartConstants.h"
#include "player/money/Sponsorship.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "player/progress/RacePass.h"
#include "player/record/UserDocument.h"
#include "player/saving/PlayerSaver.h"
#include "player/time/ActivitiesService.h"

namespace torvane {
namespace {

// Whoever has finished the main tutorial goes on behind the steps of the levels that he has.
TutorialState StateAtStart(const User& user) {
    if (!user.IsMainTutorialDone()) return TutorialState::LOAD_FIRSTRACE;
    if (user.Level >= 3) return TutorialState::DONE_MARKETING;
    return user.Level == 2 ? TutorialState::DONE_DRIVER : user.TutoState;
}

// The list is kept from afar, so that nobody can put himself on it.
bool IsStaff(const std::string& playerId) {
    const std::string listed = "," + System<RemoteConfiguration>().GetString("StaffPlayers") + ",";
    return !playerId.empty() && listed.find("," + playerId + ",") != std::string::npos;
}

void LoadLanguage(User& user) {
    if (user.languageCode.empty()) user.languageCode = GameLanguage();
    System<Texts>().SetLanguage(user.languageCode);
    // The next start speaks it from the first line on.
    System<Settings>().SetString("gameLanguage", user.languageCode);
}

void LoadBuildings(UserService& player) {
    const Player& document = player.BackendPlayerData;
    const std::vector<int32_t>& levels = document.BuildingLevels;
    player.Buildings = BuildingLevels(
        levels.size() == BuildingHelper::kTypeCount ? levels : BuildingHelper::ConvertBuildingLevels(levels));
    player.BuildingSlots.clear();
    for (const auto& [name, slots] : document.BuildingSlots) {
        if (const auto type = EnumFromName<BuildingType>(name)) player.BuildingSlots[*type] = slots;
    }
}

// Each purchased car wears the first of the used liveries that is its own and that the player may use, or its standard
// one.
void LoadLiveries(User& user, const std::vector<int32_t>& used) {
    const CarModel& cars = System<RacingContent>().cars;
    for (const int32_t car : user.purchasedCars) {
        const std::vector<int32_t> liveries = cars.Get(car).Liveries;
        if (liveries.empty()) continue;
        const auto found =
            std::ranges::find_if(used, [&](int32_t id) { return std::ranges::find(liveries, id) != liveries.end(); });
        const bool mayUse =
            found != used.end() && (user.IsVipSubscriptionActive() ||
                                    std::ranges::find(user.ownedLiveries, *found) != user.ownedLiveries.end());
        user.usedLiveries[car] = mayUse ? *found : liveries.front();
    }
    for (const int32_t livery : used) {
        if (std::ranges::find(user.ownedLiveries, livery) == user.ownedLiveries.end()) {
            user.ownedLiveries.push_back(livery);
        }
    }
}

Task<> LoadInventory(UserService& player) {
    const auto document =
        co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::FindInventory(player.User.PlayerId));
    if (!document) throw std::runtime_error("The player's cards can't be had");
    DatabaseService& catalogue = System<DatabaseService>();
    player.Inventory.SetInventoryFromSavedData(*document, catalogue);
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
    if (!player.BackendPlayerData.HasMigratedCurrencies) co_return;
    const auto amounts = co_await System<MSCallHelper>().Repeat<Amounts>(
        "GetCurrencies", [](const std::string&) { return System<BackendClient>().GetCurrencies(); }, false);
    if (!amounts) throw std::runtime_error("The player's money can't be had");
    SetCurrencies(player.User, *amounts);
    player.BackendPlayerData.HasMigratedCurrencies = false;
    player.RequestSaveUser();
}

// Both drivers have an engineer; older players didn't get theirs.
void GiveAndEquipDriverEngineers(UserService& player) {
    constexpr int32_t kCopies = 4;
    for (const auto& [id, slot] : {std::pair(4804, 0), std::pair(4805, 1)}) {
        if (player.Inventory.HasItem(id)) continue;
        const auto engineer = player.GiveCard(id, kCopies);
        if (!engineer) continue;
        engineer->Slot = slot;
        engineer->IsUsed = true;
    }
}

// Each date brings one. What he has won with the last one waits until it is collected.
Task<> LoadTestDrive(UserService& player) {
    const Player& document = player.BackendPlayerData;
    const ChallengeRaceStruct& last = document.TestDriveChallenge;
    const bool isWaiting = last.completed && !last.collected;
    if (!last.ID.empty() && (isWaiting || document.TestDriveDays.Contains(World::Current().clock.UtcNow()))) {
        player.User.TestDriveChallenge = last;
        co_return;
    }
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
    co_await System<ActivitiesService>().LoadSeasons();
    const int32_t season = System<ActivitiesService>().CurrentSeasonData.Id;
    co_await System<LeagueMilestones>().Load(season);
    co_await System<RacePass>().Load(season);
}

Task<> LoadCalendar(User& user, std::string id, int32_t today) {
    if (id.empty()) id = "metadata.calendar._(CalendarContent)28_Start";
    const auto calendar = co_await System<BackendContentService>().GetContent<CalendarContent>(id);
    if (!calendar) co_return;
    user.CalendarData = {ParseJson<std::vector<CalendarDay>>(calendar->Days), today, calendar->index};
}

// One counter for each of the day's offers: two gifts, and what is sold.
Task<> FillBoughtOffers(User& user) {
    const auto document =
        co_await System<BackendContentService>().GetContent<ShopContent>("metadata.shop.DailyOffersParameters");
    if (!document) throw std::runtime_error("The day's offers can't be had");
    const size_t offers = ParseJson<DailyOffersParametersData>(document->data).SlotParameters.size() + 2;
    user.boughtOffers.resize(std::max(user.boughtOffers.size(), offers));
}

void BeginAnew(UserService& player, PreLoadUserResponse& response) {
    player.ForgetRecord();
    player.BackendPlayerData = std::move(response.Player);
    player.Parts.Forget();
    player.User = ReadUser(player.BackendPlayerData);
    player.User.TutoState = StateAtStart(player.User);
    player.User.IsDebugWhitelisted = IsStaff(player.User.PlayerId);
    player.Inventory = {};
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
    co_await LoadCurrencies(player);
    LoadLanguage(user);
    LoadBuildings(player);
    LoadLiveries(user, player.BackendPlayerData.UsedLiveries);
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
        co_await LoadCalendar(user, response.CalendarId, response.CalendarDay);
        co_await FillBoughtOffers(user);
        co_await LoadTestDrive(player);
    }
    if (!player.BackendPlayerData.LastRacepassPurchaseSeason && user.IsRacePassActive()) {
        user.LastRacepassPurchaseSeason = System<ActivitiesService>().CurrentSeasonData.Id;
    }

    System<PlayerStatus>().isLoaded = true;
    player.ShareStatus();
    EventService::Raise(OnTutoStateLoaded{!user.IsMainTutorialDone()});
}

} // namespace torvane
