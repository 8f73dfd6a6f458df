/*
 * Leads from a ticket to a prepared race and keeps account of the fee on the way. EnterRace makes
 * the ticket current and notes its fee in UnusedFee; PayEntryFee takes the money at once or, while
 * the last ranked result is awaited, in a later call. From the payment on saves are held back,
 * until the fee is recorded, kept or given back. PrepareRace reads the current ticket, so it has
 * to follow EnterRace, and fills the player's and the race's models.
 */
#include "race/entry/rules/RaceEntry.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "core/config/DebugOptions.h"
#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "events/rules/ChallengeRace.h"
#include "hq/rules/DriversIntegrity.h"
#include "player/buildings/ItemToBuildingMapper.h"
#include "player/cards/GarageMemory.h"
#include "player/money/EconomyService.h"
#include "player/progress/LeagueUpService.h"
#include "player/races/RaceMemory.h"
#include "player/saving/PlayerSaver.h"
#include "race/entry/rules/CircuitDraw.h"
#include "race/entry/rules/KeptWeather.h"
#include "race/entry/rules/RaceCar.h"
#include "race/model/RaceModel.h"

namespace torvane {
namespace {

void AddDrivers(const PlayerInventory& inventory, PlayerModel& model) {
    ItemList drivers = inventory.Drivers();
    // Drivers in a slot come before those without: slots 0, 2, 1 become 2, 1, 0. The stable sort
    // keeps the inventory's order among equal slots.
    std::ranges::stable_sort(drivers, std::greater(), &Item::Slot);
    for (const auto& driver : drivers) {
        model.Drivers.push_back({driver->Id(), driver->Level, driver->Slot});
        if (driver->Slot != 0) model.SelectDriver(driver->Id(), driver->Level);
    }
}

// Parts, the drivers' staff and the crew, as far as they sit in a slot.
void AddUpgrades(const PlayerInventory& inventory, PlayerModel& model) {
    // The second value is the subcategory left out. It drops the drivers themselves, whom
    // AddDrivers has already entered, and leaves their staff.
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

// What the player has paid for a race that he hasn't seen yet.
struct UnusedFee {
    Currency fee;
    // He hasn't paid it yet.
    bool isOwed = false;
    // No save may tell of one that has bought nothing yet.
    SaveHold hold;
};

// The last ranked race's result comes before the next one's rival, and with a save.
bool IsAwaitingResult(const RaceTicket& ticket) {
    return ticket.IsRanked() && System<UserService>().Part<RaceMemory>().OpenRace;
}

// Names the purchase in the analytics event. Both daily modes share one name.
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
    const std::vector<int32_t>& own = player.Part<GarageMemory>().PurchasedCars;
    const bool isOwn = Contains(own, *ticket.carId);
    // The player's own card is preferred because it carries his level. The database's card serves
    // for a lent car or when his isn't found.
    const auto car = isOwn ? player.Inventory.GetItemById(*ticket.carId) : nullptr;
    return car ? car : System<DatabaseService>().GetItemFromDB(*ticket.carId);
}

CircuitVO CircuitFor(const RaceTicket& ticket) {
    if (ticket.circuitId) return System<RacingContent>().circuits.Get(*ticket.circuitId);
    return DrawCircuit(ticket.IsEndurance());
}

} // namespace

bool EnterRace(const RaceTicket& ticket) {
    if (ticket.challenge && !HasCorrectCar(*ticket.challenge)) return false;
    if (!System<EconomyService>().CanPay(ticket.fee)) return false;
    // Both checks come first, so a refused ticket leaves the current one and its fee untouched.
    System<RaceTicket>() = ticket;
    System<UnusedFee>() = {.fee = ticket.fee, .isOwed = true};
    if (!IsAwaitingResult(ticket)) PayEntryFee();
    return true;
}

void PayEntryFee() {
    UnusedFee& unused = System<UnusedFee>();
    // A second call takes nothing, since the first payment has cleared the flag.
    if (!unused.isOwed) return;
    // What he has earned just before doesn't wait for a rival too.
    System<PlayerSaver>().SaveAtOnce();
    // If the payment fails, the fee stays owed and saves go on.
    if (!System<EconomyService>().Pay(unused.fee)) return;
    unused.isOwed = false;
    // Has to come after SaveAtOnce, which is meant to go through before saves are held back.
    unused.hold = System<UserService>().PreventSaves();
    const std::string name = NameOfTry(System<RaceTicket>().mode);
    System<AnalyticsService>().RecordEvent(GameEventFactory::PurchaseItem(name, unused.fee, 0));
}

// Saves may tell of the payment from here on. The fee itself stays noted, so GiveEntryFeeBack can
// still return it.
void RecordEntryFee() { System<UnusedFee>().hold.reset(); }

// Forgets the fee along with its hold, so that nothing of it is left to be returned.
void KeepEntryFee() { System<UnusedFee>() = {}; }

void GiveEntryFeeBack() {
    // Emptying the record first keeps a second call from returning the same fee. The hold moves
    // into the local copy and lasts until the function ends, when the money is already back.
    const UnusedFee unused = std::exchange(System<UnusedFee>(), {});
    System<RaceTicket>().dailyRaceId = -1;
    // A fee that is still owed was never taken, and returning it would give the player money.
    if (!unused.isOwed) System<EconomyService>().GiveBack(unused.fee);
}

void PrepareRace() {
    CheckDriversIntegrity();
    const RaceTicket& ticket = System<RaceTicket>();
    const CircuitVO circuit = CircuitFor(ticket);
    PlayerModel& player = System<PlayerModel>();
    const auto car = CarFor(ticket);
    // In developer mode a player model that already has cars is kept. Otherwise it is built anew
    // from the ticket's car.
    if (!DebugOptions::Current().DeveloperMode || player.Cars.empty()) player = MakePlayerModel(*car);
    RaceModel& model = System<RaceModel>();
    model.Reset(true);
    model.CircuitId = circuit.Id;
    // The ticket's own weather goes before the one kept for a challenge, and other races draw
    // freely.
    if (ticket.weather) {
        model.ForceWeather(*ticket.weather);
    } else if (ticket.challenge) {
        DrawKeptWeather(circuit, *car);
    } else {
        model.DrawWeather();
    }
    model.Participants = {FillPlayerStruct(player, System<RacingContent>())};
}

PlayerModel MakePlayerModel(const Item& car) {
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
    model.WinStreak = player.Part<RaceMemory>().WinStreak;
    // The same car fills every place, as it does in TakeCar.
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
    return model;
}

} // namespace torvane
