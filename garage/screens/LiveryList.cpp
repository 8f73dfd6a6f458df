/*
 * Fills the list with the liveries of one car and draws each as an icon. ShowLiveries settles what
 * the player may see and how it is marked, and UpdateElement only turns those marks into pictures.
 */
#include "garage/screens/LiveryList.h"

#include "analytics/StoreService.h"
#include "core/content/RacingContent.h"
#include "core/time/GameClock.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/GarageManager.h"

namespace torvane {

COMPONENT(LiveryIcon)
COMPONENT(LiveryList)

void LiveryIcon::UpdateElement() {
    const LiveryChoice& livery = Data();
    iconImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::SideView, livery.id);
    highlight->SetActive(livery.isShown);
    checkMark->SetActive(livery.isOwned);
    vipIcon->SetActive(livery.isForVip);
    // The livery that the car already wears can't be tapped again.
    Interactable = !livery.isShown;
}

void LiveryList::ShowLiveries(const Item& car, int32_t shownLivery) {
    const GarageManager& garage = System<GarageManager>();
    const CarModel& cars = System<RacingContent>().cars;
    const LiveryPrices& prices = System<ItemLevelingService>().LiveryPrices;
    const DateTime now = System<GameClock>().GetTime();
    const bool isWaiting = garage.GetCarUnlockStatus(car) == CarUnlockStatus::WAITING_UNLOCK;
    Clear();
    const std::vector<int32_t> liveries = cars.Get(car.Id()).Liveries;
    for (const int32_t id : liveries) {
        const bool isOwned = garage.HasLivery(id);
        // An owned livery stays in the list even when it is no longer sold.
        if (!isOwned && !prices.IsLiveryAvailable(id, cars, now, StoreService::GetStoreName())) continue;
        // For a car neither bought nor waiting, the first livery goes unmarked and the others that
        // he lacks are marked. Once the car is bought, each one he lacks is marked, the first too.
        const bool isForVip = !isOwned && (garage.IsPurchased(car.Id()) || (!isWaiting && id != liveries.front()));
        Add({id, id == shownLivery, isOwned, isForVip});
    }
}

} // namespace torvane
