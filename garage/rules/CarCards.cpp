/*
 * Builds the list of garage cards and works out what each one shows. The cars arrive sorted by
 * category and are cut into runs of one category; each run gives a card per car in its first
 * livery, followed by the special liveries worth showing. GetDisplayStatus later combines a card's
 * livery status with the garage's status for the car.
 */
#include "garage/rules/CarCards.h"

#include "core/content/RacingContent.h"
#include "garage/rules/CarShopCars.h"
#include "garage/rules/LiverySale.h"

namespace torvane {
namespace {

std::vector<int32_t> LiveriesOf(const Item& car) { return System<RacingContent>().cars.Get(car.Id()).Liveries; }

// Those that can be bought at any time have no card of their own.
CarLiveryUnlockStatus StatusOf(int32_t liveryId) {
    const LiverySale sale(liveryId);
    // Ownership is asked first, since it decides whatever way the livery is sold.
    if (sale.isOwned) return CarLiveryUnlockStatus::OWNED;
    // Members choose it on the car itself.
    if (sale.canBeWorn) return CarLiveryUnlockStatus::UNAVAILABLE;
    switch (sale.way) {
        case LiverySale::Way::DailyOffer:
        case LiverySale::Way::Store: return CarLiveryUnlockStatus::AVAILABLE_SHOP;
        case LiverySale::Way::RacePass: return CarLiveryUnlockStatus::AVAILABLE_RACEPASS;
        default: return CarLiveryUnlockStatus::UNAVAILABLE;
    }
}

void AddSpecialLiveries(std::vector<CarCardData>& cards, const std::vector<CarCardData>& models) {
    for (const CarCardData& model : models) {
        const std::vector<int32_t> liveries = LiveriesOf(*model.Car);
        // Starts at 1 because the first livery is already on the car's own card. Cars with one
        // livery or none add nothing.
        for (size_t i = 1; i < liveries.size(); ++i) {
            const CarLiveryUnlockStatus status = StatusOf(liveries[i]);
            // An owned livery gets a card only when the car's blueprints are complete: with 30 of
            // 40 it stays hidden. One not owned is shown while the shop or the race pass has it.
            const bool isShown = status == CarLiveryUnlockStatus::OWNED ? model.Car->Count() >= model.Car->CardThreshold
                                                                        : status != CarLiveryUnlockStatus::UNAVAILABLE;
            if (isShown) cards.push_back({model.Car, liveries[i], status, true});
        }
    }
}

} // namespace

std::vector<CarCardData> GetCarCards() {
    std::vector<CarCardData> cards;
    ItemList cars = CarShopCars().GetCars();
    while (!cars.empty()) {
        // The category is copied, not referred to, as the front car is erased below. That car
        // always matches itself, so each pass removes at least one and the loop ends.
        const auto isOther = [category = cars.front()->GTcategory()](const auto& car) {
            return car->GTcategory() != category;
        };
        const auto end = std::ranges::find_if(cars, isOther);
        const std::vector<CarCardData> models = GetCarCards(ItemList(cars.begin(), end));
        std::ranges::copy(models, std::back_inserter(cards));
        AddSpecialLiveries(cards, models);
        cars.erase(cars.begin(), end);
    }
    return cards;
}

std::vector<CarCardData> GetCarCards(const ItemList& cars) {
    std::vector<CarCardData> cards;
    for (const auto& car : cars) {
        const std::vector<int32_t> liveries = LiveriesOf(*car);
        cards.push_back({.Car = car, .IconID = liveries.empty() ? 0 : liveries.front()});
    }
    return cards;
}

CarUnlockStatus GetDisplayStatus(const CarCardData& card) {
    using enum CarUnlockStatus;
    // A livery still to be had looks locked even on a car that he owns.
    if (card.Status != CarLiveryUnlockStatus::OWNED) return LOCKED;
    const GarageManager& garage = System<GarageManager>();
    const CarUnlockStatus status = garage.GetCarUnlockStatus(*card.Car, card.IconID);
    // The other liveries of a car that he has wait for him, whichever it wears.
    return card.IsSpecialLivery && status != EQUIPPED && garage.IsPurchased(card.Car->Id()) ? OWNED : status;
}

} // namespace torvane
