/*
 * Keeps the player's cars in two stores that must agree: the garage record and the inventory.
 * PurchasedCars names his cars by place, CarsInReserve repeats its tail beyond the ninth, and the
 * used flag in the inventory marks the driven car. Obtaining a car runs through Complete, Wear,
 * Equip and Arrange in that order. Equip and MoveCar both end in Use, which moves the flag and
 * raises the events. Arrange needs CarsInReserve as it stood before, so NoteReserve comes last
 * there.
 */
#include "garage/rules/GarageManager.h"

#include "analytics/AnalyticsService.h"
#include "backend/client/BackendContentService.h"
#include "cards/items/InventorySort.h"
#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/base/Contains.h"
#include "garage/rules/StoreGoods.h"
#include "player/PlayerEvents.h"
#include "player/cards/GarageMemory.h"
#include "player/money/CarLiveries.h"

namespace torvane {
namespace {

constexpr int32_t kFirstCategory = 0;

// An id that is already there keeps its place, which matters because the order of PurchasedCars is
// the order of the places.
void AddOnce(std::vector<int32_t>& ids, int32_t id) {
    if (!Contains(ids, id)) ids.push_back(id);
}

// Empty for a car that the racing content doesn't list, so callers check before they take the
// first one.
std::vector<int32_t> LiveriesOf(int32_t carId) {
    const CarModel& cars = System<RacingContent>().cars;
    return cars.Exists(carId) ? cars.Get(carId).Liveries : std::vector<int32_t>();
}

bool IsUnlocked(const Item& car) { return car.Level >= ItemLevelingService::kCarMaxLevel; }

} // namespace

// m_memory is reached through m_player, so m_player has to stay declared before it in the class.
GarageManager::GarageManager() : m_memory(m_player.Part<GarageMemory>()) {}

// Until the answer has come the list is empty, and GetCarUnlockStatus then reports
// GATHERING_BLUEPRINTS where it could report BLUEPRINT_PURCHASE_TRIGGER.
Task<> GarageManager::LoadMissingBlueprintsThreshold() {
    m_missingBlueprintsThreshold =
        co_await System<BackendContentService>().GetConstant<std::vector<int32_t>>("MissingBlueprintsThreshold");
}

// The order counts: the record first gains the cars that are his by their level, then each one is
// completed and dressed, and Arrange comes last because it reads the driven car and the finished
// list.
void GarageManager::PutInOrder() {
    for (const auto& car : m_player.Inventory.GetItems(InventoryItem::CAR, Subcategory::DEFAULT, true)) {
        if (IsUnlocked(*car)) AddOnce(m_memory.PurchasedCars, car->Id());
    }
    for (const int32_t car : m_memory.PurchasedCars) {
        Complete(car);
        Wear(car, std::nullopt);
        // A promise lasts until the stored record has kept it.
        Overrides.RemoveCarUnlockOverride(car);
    }
    m_player.Inventory.GetEquipedCar();
    Arrange();
}

// The first check that fits gives the answer, so the order of the checks is the rule: a car that
// is his is never reported as waiting, whatever its category or its count says.
CarUnlockStatus GarageManager::GetCarUnlockStatus(const Item& car, int32_t iconID) const {
    const User& user = m_player.User;
    const int32_t id = car.Id();
    const int32_t category = car.GTcategory();
    // An iconID of 0 asks about the car alone. Any other must be among the liveries in use, or
    // else a car that he races falls through to OWNED.
    const bool isWorn = iconID == 0 || std::ranges::any_of(m_memory.UsedLiveries,
                                                           [=](const auto& used) { return used.second == iconID; });
    // Use writes one car per category here, so cars of several categories can be EQUIPPED at the
    // same time.
    if (isWorn && Contains(m_memory.PayToPlayCars, id)) return CarUnlockStatus::EQUIPPED;
    if (IsPurchased(id)) return CarUnlockStatus::OWNED;
    if (user.TutoState == TutorialState::FIRST_CAR_CHOICE) {
        return category == kFirstCategory ? CarUnlockStatus::FIRST_CAR_UNLOCK : CarUnlockStatus::LOCKED;
    }
    // The league that unlocks a category of races lets the cars of the next one be gathered.
    if (category != kFirstCategory && !m_leagues.IsCarCategoryUnlocked(category - 1)) {
        return CarUnlockStatus::WAITING_CATEGORY_UNLOCK;
    }
    // His own copy has the cards that he gathered. The item passed in may be a mere catalogue
    // entry.
    const auto owned = m_player.Inventory.GetItemById(id);
    const Item& known = owned ? *owned : car;
    const int32_t missing = known.CardThreshold - known.Count();
    // A promised car is ready even when blueprints are missing.
    if (missing <= 0 || Overrides.HasCarUnlockOverride(id)) return CarUnlockStatus::WAITING_UNLOCK;
    if (known.Inactive() && FindGoods(CarsInStore(), id)) return CarUnlockStatus::IAP_AVAILABLE;
    // With a limit of 2 for the category, 2 missing blueprints give BLUEPRINT_PURCHASE_TRIGGER and
    // 3 give GATHERING_BLUEPRINTS. A category beyond the end of the list has no limit, and its
    // cars can't be bought this way.
    const auto place = static_cast<size_t>(category);
    const bool canBeBought =
        place < m_missingBlueprintsThreshold.size() && missing <= m_missingBlueprintsThreshold[place];
    return canBeBought ? CarUnlockStatus::BLUEPRINT_PURCHASE_TRIGGER : CarUnlockStatus::GATHERING_BLUEPRINTS;
}

// Seats are looked at first, since a seated driver who is also in the inventory would otherwise be
// reported as merely OWNED. The league is asked for the driver's own category, not for the one
// below it as with cars.
DriverUnlockStatus GarageManager::GetDriverUnlockStatus(const Item& driver) const {
    const PlayerInventory& inventory = m_player.Inventory;
    const ItemList seated = inventory.GetEquipedItemsByType(InventoryItem::DRIVER, Subcategory::DRIVER);
    if (FindItem(seated, driver.Id())) return DriverUnlockStatus::EQUIPPED;
    if (inventory.HasItem(driver.Id())) return DriverUnlockStatus::OWNED;
    return m_leagues.IsCarCategoryUnlocked(driver.FakeGTcategory()) ? DriverUnlockStatus::IN_PROGRESS
                                                                    : DriverUnlockStatus::WAITING_CATEGORY_UNLOCK;
}

// The record alone isn't enough: without a copy in the inventory the answer is no. The highest
// level is enough, even before the record names the car.
bool GarageManager::IsPurchased(int32_t carId) const {
    const auto car = m_player.Inventory.GetItemById(carId);
    return car && (IsUnlocked(*car) || Contains(m_memory.PurchasedCars, carId));
}

ItemList GarageManager::CarsToUnlock() const {
    ItemList cars = m_player.Inventory.GetItems(InventoryItem::CAR, Subcategory::DEFAULT, true);
    std::erase_if(
        cars, [this](const auto& car) { return car->Inactive() || !car->IsUpgradable() || IsPurchased(car->Id()); });
    return cars;
}

// May be called for a car that he has: nothing is added twice, but the delivery is recorded and
// OnCarObtained raised again.
std::shared_ptr<Item> GarageManager::ObtainCar(int32_t carId, std::optional<int32_t> defaultLivery) {
    if (!m_player.Inventory.HasItem(carId) && !m_player.GiveCard(carId)) return nullptr;
    // Equip ignores a car that isn't purchased, so the record names it first. Arrange follows
    // Equip because it puts the driven car in front.
    AddOnce(m_memory.PurchasedCars, carId);
    Complete(carId);
    Wear(carId, defaultLivery);
    Equip(carId);
    Arrange();
    const auto car = m_player.Inventory.GetItemById(carId);
    System<AnalyticsService>().RecordEvent(
        TRVGameEvent("car_delivery")
            .AddParam("cardelivery_name", car->DisplayName())
            .AddParam("cardelivery_category", car->GTcategory())
            .AddParam("cardelivery_rarity", static_cast<int32_t>(car->Rarity()))
            .AddParams({Attribute::PlayerAttributes, Attribute::CardsAttributes, Attribute::BlueprintsAttributes,
                        Attribute::TotalCars, Attribute::UserId, Attribute::DeviceName}));
    EventService::Raise(OnCarObtained{car});
    return car;
}

// The promise stays noted here. PutInOrder removes it once PurchasedCars names the car.
std::shared_ptr<Item> GarageManager::UnlockCar(int32_t carId) {
    return ObtainCar(carId, Overrides.TryGetDefaultLiveryForCarUnlockOverride(carId));
}

void GarageManager::Equip(int32_t carId) {
    const auto car = m_player.Inventory.GetItemById(carId);
    if (!car || !IsPurchased(carId) || car == m_player.Inventory.GetEquippedCar()) return;
    // A car can be his by its level without being in the record, and SwapPlaces finds only cars
    // that are there. This also makes front() valid on an empty record.
    AddOnce(m_memory.PurchasedCars, carId);
    SwapPlaces(m_memory.PurchasedCars.front(), carId);
    Use(car);
}

// From the front the ring leads over the places 1 to 3 to the last one, and from there back to place 4.
void GarageManager::MoveCar(SlideDirection direction) {
    // Six cars at places 1 2 3 4 5 6 form the ring 1 2 3 4 6 5 once the part from index 4 is
    // reversed. RIGHT turns it into 2 3 4 6 5 1, and the second reversal gives the places 2 3 4 6
    // 1 5. With four cars or fewer both reversals do nothing.
    constexpr size_t kTurn = 4;
    std::vector<int32_t> home = CarsAtHome();
    if (home.size() < 2) return;
    const auto behindTurn = home.begin() + static_cast<ptrdiff_t>(std::min(kTurn, home.size()));
    std::reverse(behindTurn, home.end());
    // One that the catalogue doesn't know today can't be driven.
    do {
        // Skipping goes on in the same direction, so the ring may turn by more than one place.
        std::ranges::rotate(home, direction == SlideDirection::RIGHT ? home.begin() + 1 : home.end() - 1);
    } while (!m_player.Inventory.HasItem(home.front()));
    std::reverse(behindTurn, home.end());
    // Home has at most nine cars, so those in reserve stay where they are and CarsInReserve still
    // holds.
    std::ranges::copy(home, m_memory.PurchasedCars.begin());
    Use(m_player.Inventory.GetItemById(home.front()));
}

int32_t GarageManager::LiveryOf(int32_t carId) const {
    const auto used = m_memory.UsedLiveries.find(carId);
    if (used != m_memory.UsedLiveries.end()) return used->second;
    const std::vector<int32_t> liveries = LiveriesOf(carId);
    return liveries.empty() ? 0 : liveries.front();
}

bool GarageManager::HasLivery(int32_t liveryId) const {
    return m_player.User.IsVipSubscriptionActive() ||
           System<CarLiveries>().GetAvailableCarLivery(liveryId) == CarLiveryUnlockStatus::OWNED;
}

void GarageManager::ApplyLivery(int32_t carId, int32_t liveryId) {
    // Asking for the livery that it wears already ends here, without a save.
    if (!IsPurchased(carId) || !HasLivery(liveryId) || LiveryOf(carId) == liveryId) return;
    m_memory.UsedLiveries[carId] = liveryId;
    m_player.RequestSaveUser();
}

std::vector<int32_t> GarageManager::CarsAtHome() const {
    const std::vector<int32_t>& cars = m_memory.PurchasedCars;
    return {cars.begin(), cars.begin() + static_cast<ptrdiff_t>(std::min(cars.size(), MAXGARAGECARS))};
}

// When garageCar is the driven one, a mere swap would put a car in front that he doesn't drive.
// Equip swaps and also moves the used flag.
void GarageManager::ExchangeCars(int32_t garageCar, int32_t reserveCar) {
    const auto driven = m_player.Inventory.GetEquippedCar();
    if (driven && driven->Id() == garageCar) return Equip(reserveCar);
    SwapPlaces(garageCar, reserveCar);
}

// A car of his has all of its blueprints and is at its highest level.
void GarageManager::Complete(int32_t carId) {
    const auto car =
        m_player.Inventory.HasItem(carId) ? m_player.Inventory.GetItemById(carId) : m_player.GiveCard(carId);
    // A car at the highest level that isn't upgradable goes on, to have its count raised; its
    // level then stays as it is.
    if (!car || (IsUnlocked(*car) && car->IsUpgradable())) return;
    // Spare cards are kept: with a threshold of 10, a count of 7 becomes 10 and one of 12 stays
    // 12.
    car->SetCount(std::max(car->Count(), car->CardThreshold));
    const DateTime now = Now();
    if (!IsUnlocked(*car)) System<ItemLevelingService>().LevelUpItem(*car, 1, now);
    m_player.RequestSaveInventory();
}

void GarageManager::Wear(int32_t carId, std::optional<int32_t> livery) {
    // Without a given livery the one in use stays; a given one replaces it.
    if (!livery && m_memory.UsedLiveries.contains(carId)) return;
    const std::vector<int32_t> liveries = LiveriesOf(carId);
    if (!livery && !liveries.empty()) livery = liveries.front();
    // No entry is made for a car without liveries, and LiveryOf then answers 0.
    if (!livery) return;
    AddOnce(m_memory.OwnedLiveries, *livery);
    m_memory.UsedLiveries[carId] = *livery;
    m_player.RequestSaveUser();
}

void GarageManager::Use(const std::shared_ptr<Item>& car) {
    const ItemList before = m_player.Inventory.GetEquipedItemsByType(InventoryItem::CAR);
    // Clearing comes before setting, because the car itself may be in the list and must end up
    // used.
    for (const auto& old : before) old->IsUsed = false;
    car->IsUsed = car->IsUsable = true;
    const auto category = static_cast<size_t>(car->GTcategory());
    // New entries are 0: a first car of category 3 turns an empty list into 0, 0, 0 and its id.
    if (m_memory.PayToPlayCars.size() <= category) m_memory.PayToPlayCars.resize(category + 1);
    m_memory.PayToPlayCars[category] = m_memory.LastCarUsed = car->Id();
    m_player.RequestSaveUser();
    m_player.RequestSaveInventory();
    // Raised only when flags and record are written, so that a listener finds the new car in use.
    for (const auto& old : before) EventService::Raise(OnItemStateChanged{old});
    EventService::Raise(OnItemStateChanged{car});
}

// Who waits in the reserve goes on waiting while the garage is full. Its cars stand in the order in which they came,
// the latest next to the one that he drives.
void GarageManager::Arrange() {
    const std::vector<int32_t> before = m_memory.PurchasedCars;
    const auto driven = m_player.Inventory.GetEquippedCar();
    std::vector<int32_t> home;
    std::vector<int32_t> reserve;
    // When a tenth car comes, Equip has swapped it with the front one, which now stands in
    // CarsInReserve. It is kept waiting here, and the new car with the eight others fills the
    // home.
    if (driven) home.push_back(driven->Id());
    for (const int32_t car : m_memory.CarsInReserve) {
        if (Contains(before, car) && !Contains(home, car)) AddOnce(reserve, car);
    }
    for (const int32_t car : before) {
        if (!Contains(reserve, car)) AddOnce(home, car);
    }
    // Seven cars at home leave 2 places, so the first two that wait move up. The min keeps the
    // unsigned subtraction from wrapping when more than nine are at home.
    const size_t free = MAXGARAGECARS - std::min(home.size(), MAXGARAGECARS);
    const auto back = reserve.begin() + static_cast<ptrdiff_t>(std::min(free, reserve.size()));
    home.insert(home.end(), reserve.begin(), back);
    reserve.erase(reserve.begin(), back);
    // This happens only when there was no free place, so the surplus queues behind those that wait
    // already.
    if (home.size() > MAXGARAGECARS) {
        const auto last = home.begin() + MAXGARAGECARS;
        reserve.insert(reserve.end(), last, home.end());
        home.erase(last, home.end());
    }
    // While all cars fit at home, their places stay as the player left them.
    if (!reserve.empty()) SortByRecentness(home);
    home.insert(home.end(), reserve.begin(), reserve.end());
    m_memory.PurchasedCars = std::move(home);
    if (m_memory.PurchasedCars != before) m_player.RequestSaveUser();
    // Needed even when the order is unchanged, since the stored reserve may name other cars than
    // the tail does.
    NoteReserve();
}

// Cars that the catalogue doesn't know today come last.
void GarageManager::SortByRecentness(std::vector<int32_t>& home) const {
    ItemList cars;
    for (const int32_t id : home) {
        if (const auto car = m_player.Inventory.GetItemById(id)) cars.push_back(car);
    }
    InventorySort(m_player.Inventory).SortCarsByRecentness(cars);
    // Home starts again with its front car, which AddOnce then skips wherever the sort put it. The
    // list must not be empty; Arrange calls this only with nine cars at home.
    const std::vector<int32_t> before = std::exchange(home, {home.front()});
    for (const auto& car : cars) AddOnce(home, car->Id());
    for (const int32_t id : before) AddOnce(home, id);
}

const std::vector<int32_t>& GarageManager::CarsInReserve() const { return m_memory.CarsInReserve; }

void GarageManager::NoteReserve() {
    const std::vector<int32_t>& cars = m_memory.PurchasedCars;
    // Of eleven cars the last two are the reserve. This has to run after each swap, which may
    // cross the border between home and reserve.
    m_memory.CarsInReserve.assign(cars.begin() + static_cast<ptrdiff_t>(CarsAtHome().size()), cars.end());
}

void GarageManager::SwapPlaces(int32_t first, int32_t second) {
    std::vector<int32_t>& cars = m_memory.PurchasedCars;
    const auto place = std::ranges::find(cars, first);
    const auto otherPlace = std::ranges::find(cars, second);
    // If either car isn't in the record, nothing changes and nothing is saved.
    if (place == cars.end() || otherPlace == cars.end()) return;
    std::iter_swap(place, otherPlace);
    NoteReserve();
    m_player.RequestSaveUser();
}

} // namespace torvane
