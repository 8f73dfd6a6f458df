#include "race/entry/rules/RaceEntry.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "core/config/DebugOptions.h"
#include "engine/base/EnumNames.h"
#include "events/rules/ChallengeRace.h"
#include "events/rules/RacingEventService.h"
#include "events/rules/WeeklyEvent.h"
#include "hq/rules/DriversIntegrity.h"
#include "player/buildings/ItemToBuildingMapper.h"
#include "player/money/EconomyService.h"
#include "player/progress/LeagueUpService.h"
#include "race/entry/rules/CircuitDraw.h"
#include "race/entry/rules/KeptWeather.h"
#include "race/entry/rules/RaceCar.h"
#include "race/model/RaceModel.h"

namespace torvane {
namespace {

void AddDrivers(const PlayerInventory& inventory, PlayerModel& model) {
    ItemList drivers = inventory.Drivers();
    std::ranges::stable_sort(drivers, std::greater(), &Item::Slot);
    for (const auto& driver : drivers) {
        model.Drivers.push_back({driver->Id(), driver->Level, driver->Slot});
        if (driver->Slot != 0) model.SelectDriver(driver->Id(), driver->Level);
    }
}

// Parts, the drivers' staff and the crew, as far as they sit in a slot.
void AddUpgrades(const PlayerInventory& inventory, PlayerModel& model) {
    for (const auto& [kind, excluded] :
         {std::pair(InventoryItem::ENGINE, Subcategory::DEFAULT), std::pair(InventoryItem::AERO, Subcategory::DEFAULT),
          std::pair(InventoryItem::CHASSIS, Subcategory::DEFAULT),
          std::pair(InventoryItem::BRAKES, Subcategory::DEFAULT), std::pair(InventoryItem::DRIVER, Subcategory::DRIVER),
          std::pair(InventoryItem::RACING_CREW, Subcategory::DEFAULT)}) {
        for (const auto& card : inventory.GetItems(kind, excluded, true)) {
            if (card->Slot != 0) model.Upgrades.push_back({card->Id(), card->Level, card->Slot});
        }
    }
}

// No save may tell of a fee that has bought no race yet.
struct UnusedFee {
    SaveHold hold;
};

std::string NameOfTry(RaceMode mode) {
    switch (mode) {
        case RaceMode::DailyNormal:
        case RaceMode::DailyFeatured: return "Daily race";
        case RaceMode::RacingEvent: return "Weekly Event Try";
        default: return std::string(EnumName(mode));
    }
}

// A lent one has no card among the player's.
std::shared_ptr<Item> CarFor(const RaceTicket& ticket) {
    if (!ticket.carId) return GetCarFor(ticket.category);
    const UserService& player = System<UserService>();
    const std::vector<int32_t>& own = player.User.purchasedCars;
    const bool isOwn = std::ranges::find(own, *ticket.carId) != own.end();
    const auto car = isOwn ? player.Inventory.GetItemById(*ticket.carId) : nullptr;
    return car ? car : System<DatabaseService>().GetItemFromDB(*ticket.carId);
}

CircuitVO CircuitFor(const RaceTicket& ticket) {
    if (ticket.circuitId) return System<RacingContent>().circuits.Get(*ticket.circuitId);
    return DrawCircuit(ticket.mode == RaceMode::RankedEndurance);
}

} // namespace

bool EnterRace(const RaceTicket& ticket) {
    if (ticket.challenge && !HasCorrectCar(*ticket.challenge)) return false;
    if (!System<EconomyService>().Pay(ticket.fee)) return false;
    System<AnalyticsService>().RecordEvent(GameEventFactory::PurchaseItem(NameOfTry(ticket.mode), ticket.fee, 0));
    SceneTransitionController& race = System<SceneTransitionController>();
    race.ticket = ticket;
    race.LastGRCategoryAvailable = GetLastGRAvailable();
    System<UserService>().User.DailyRaceIndex = ticket.dailyRaceId;
    if (!race.IsRankedRace()) System<UnusedFee>().hold = System<UserService>().PreventSaves();
    return true;
}

void KeepEntryFee() { System<UnusedFee>().hold.reset(); }

void GiveEntryFeeBack() {
    KeepEntryFee();
    System<UserService>().User.DailyRaceIndex = -1;
    System<EconomyService>().GiveBack(std::exchange(System<SceneTransitionController>().ticket.fee, {}));
}

void PrepareRace(const RaceTicket& ticket) {
    CheckDriversIntegrity();
    SceneTransitionController& transition = System<SceneTransitionController>();
    const CircuitVO circuit = CircuitFor(ticket);
    transition.StorePlayerInfo(System<UserService>().User);
    transition.RaceID = transition.CircuitID = circuit.Id;
    PlayerModel& player = System<PlayerModel>();
    const auto car = CarFor(ticket);
    if (!DebugOptions::Current().DeveloperMode || player.Cars.empty()) player = MakePlayerModel(*car, circuit.Id);
    RaceModel& model = System<RaceModel>();
    model.Reset(true);
    model.CircuitId = circuit.Id;
    if (ticket.weather) {
        model.ForceWeather(*ticket.weather);
    } else if (ticket.challenge) {
        DrawKeptWeather(circuit, *car);
    } else {
        model.DrawWeather();
    }
    model.Participants = {FillPlayerStruct(player, System<RacingContent>())};
}

PlayerModel MakePlayerModel(const Item& car, int circuitId) {
    const UserService& player = System<UserService>();
    const User& user = player.User;
    PlayerModel model;
    model.Id = user.PlayerId;
    model.Name = user.username;
    model.ProfilePictureID = user.pictureUploadID;
    model.LeaguePoints = user.LeaguePoints();
    model.League = static_cast<int>(user.LeagueType);
    model.Division = System<LeagueUpService>().Division();
    model.Level = user.Level;
    model.XP = user.XP;
    model.WinStreak = user.WinStreak;
    for (int i = 0; i < PlayerModel::MAX_PLAYER_CARS; ++i) {
        model.Cars.push_back({car.Id(), car.Level});
        model.SelectCar(car.Id(), car.Level);
    }
    model.LiveryItemID = GetUsedLivery(car.Id());
    AddDrivers(player.Inventory, model);
    AddUpgrades(player.Inventory, model);
    model.RacingCrew =
        player.Inventory.GetItemsWithSlotFilters(*ItemToBuildingMapper::GetFilterList(BuildingType::RACING_CREW), true);
    model.GameMode = GameMode::RACE;
    model.LastRaceId = circuitId;
    return model;
}

} // namespace torvane
