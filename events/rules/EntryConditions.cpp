/*
 * Finds the car for an event's conditions and tells which of them the player doesn't meet. Both
 * functions ask FindOwnCar first; where it finds none, FindRequiredCar turns to the catalogue,
 * while FindUnmetConditions reports the condition. An event without conditions gives no car and
 * nothing unmet.
 */
#include "events/rules/EntryConditions.h"

#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/ParseNumber.h"
#include "player/cards/GarageMemory.h"
#include "player/record/UserService.h"

#include <algorithm>

namespace torvane::RacingEvents {
namespace {

// "3" gives 3; text that isn't a number gives -1, and the searches go on with that.
int32_t NumberOf(const RacingEventCondition& condition) { return ParseNumber(condition.Info).value_or(-1); }

std::shared_ptr<Item> FindOwnCar(const RacingEventCondition& condition) {
    UserService& player = System<UserService>();
    GarageMemory& memory = player.Part<GarageMemory>();
    const int32_t number = NumberOf(condition);
    if (condition.Type == ConditionType::GTCategory) {
        return player.Inventory.GetPayToPlayCarForCategory(number, memory.PayToPlayCars);
    }
    const std::vector<int32_t>& cars = memory.PurchasedCars;
    // To have the car in the inventory isn't enough: its number must be among the purchased ones.
    return !Contains(cars, number) ? nullptr : player.Inventory.GetItemById(number);
}

std::shared_ptr<Item> FindInCatalogue(const RacingEventCondition& condition) {
    const int32_t number = NumberOf(condition);
    const bool isClass = condition.Type == ConditionType::GTCategory;
    const ItemList cars = System<DatabaseService>().GetAllActiveItemsByType(InventoryItem::CAR);
    // The result points into the local list, so the shared pointer is copied out before the list
    // goes.
    const auto* found =
        FindWhere(cars, [&](const auto& car) { return number == (isClass ? car->GTcategory() : car->Id()); });
    return found ? *found : nullptr;
}

} // namespace

std::shared_ptr<Item> FindRequiredCar(const RacingEvent& event) {
    std::shared_ptr<Item> required;
    for (const RacingEventCondition& condition : event.Conditions) {
        auto car = FindOwnCar(condition);
        if (!car) car = FindInCatalogue(condition);
        // Such a condition is passed over, and the car of an earlier one stays.
        if (!car) Log::Error(Format("Car is null | {0} / {1}", EnumName(condition.Type), condition.Info));
        // The last one decides.
        if (car) required = std::move(car);
    }
    return required;
}

std::vector<RacingEventCondition> FindUnmetConditions(const RacingEvent& event) {
    std::vector<RacingEventCondition> unmet;
    std::ranges::copy_if(event.Conditions, std::back_inserter(unmet),
                         [](const RacingEventCondition& condition) { return !FindOwnCar(condition); });
    return unmet;
}

} // namespace torvane::RacingEvents
