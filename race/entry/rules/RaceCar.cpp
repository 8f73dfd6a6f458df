/*
 * Decides with which car and livery the player races. The getters fall back step by step until
 * they have an answer, while TakeCar writes a new choice to the player model, the race's first
 * participant and the garage memory, where GetCarFor finds it the next time.
 */
#include "race/entry/rules/RaceCar.h"

#include "core/kinds/LiveryId.h"
#include "engine/base/Contains.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "player/cards/GarageMemory.h"
#include "player/record/UserService.h"
#include "race/model/RaceModel.h"

namespace torvane {

// The order of the steps is the rule: the car chosen for the category, then the equipped one. The
// first car serves the early tutorial and also steps in when neither is found.
std::shared_ptr<Item> GetCarFor(int category) {
    UserService& player = System<UserService>();
    if (player.User.TutoState >= TutorialState::FIRST_CAR_CHOICE) {
        const PlayerInventory& inventory = player.Inventory;
        if (auto car = inventory.GetPayToPlayCarForCategory(category, player.Part<GarageMemory>().PayToPlayCars))
            return car;
        if (auto car = inventory.GetEquippedCarGTCategory(category)) return car;
    }
    return System<DatabaseService>().GetItemFromDB(kFirstCar);
}

int GetUsedLivery(int carId) {
    GarageMemory& memory = System<UserService>().Part<GarageMemory>();
    const User& user = System<UserService>().User;
    const auto used = memory.UsedLiveries.find(carId);
    if (used != memory.UsedLiveries.end()) return used->second;
    if (user.TutoState < TutorialState::HQ_ENTER_GARAGE) return kFirstLivery;
    // A lent car has no entry in UsedLiveries, which is no error. For a purchased one it is
    // logged, and the car still gets its livery 1.
    if (Contains(memory.PurchasedCars, carId)) {
        Log::Error(Format("User doesn't have any equipped livery for car {0}", carId));
    }
    return LiveryIdOf(carId, 1);
}

ItemList GetCarsToChoose() {
    const UserService& player = System<UserService>();
    const auto current = player.Inventory.GetItemById(System<PlayerModel>().SelectedCars.front());
    ItemList cars;
    for (const int32_t id : player.Part<GarageMemory>().PurchasedCars) {
        const auto car = player.Inventory.GetItemById(id);
        // Either card may be missing from the inventory. Without the current one the list stays
        // empty.
        if (car && current && car->GTcategory() == current->GTcategory()) cars.push_back(car);
    }
    return cars;
}

void TakeCar(const Item& car) {
    UserService& player = System<UserService>();
    GarageMemory& memory = player.Part<GarageMemory>();
    PlayerModel& model = System<PlayerModel>();
    RacePlayer& team = System<RaceModel>().Participants.front();
    model.Cars.assign(PlayerModel::MAX_PLAYER_CARS, {car.Id(), car.Level});
    model.SelectedCars.fill(car.Id());
    model.SelectedCarsLevel.fill(car.Level);
    model.LiveryItemID = team.LiveryItemID = GetUsedLivery(car.Id());
    team.Cars.assign(team.Cars.size(), {car.Id(), car.Level});

    const auto category = static_cast<size_t>(car.GTcategory());
    std::vector<int32_t>& preferred = memory.PayToPlayCars;
    // The list is indexed by category and only grows: with two entries and category 3 it becomes
    // four long, the gap being filled with 0.
    preferred.resize(std::max(preferred.size(), category + 1));
    preferred[category] = memory.LastCarUsed = car.Id();
    player.RequestSaveUser();
}

} // namespace torvane
