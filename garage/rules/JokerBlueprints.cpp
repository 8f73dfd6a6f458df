/*
 * Turns jokers, counted by car category in the GarageMemory, into blueprints of a car that the
 * player chooses. FindCategory tells where some can be spent, GetCars offers the cars, and
 * ConsumeJokers gives the cards and lowers the count.
 */
#include "garage/rules/JokerBlueprints.h"

#include "cards/items/InventorySort.h"
#include "cards/rules/GivenReward.h"
#include "cards/rules/PackQueue.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "player/cards/GarageMemory.h"

namespace torvane {
namespace {

const DatabaseService& Catalogue() { return System<DatabaseService>(); }

} // namespace

int32_t JokerBlueprints::Count(int32_t category) const {
    const std::vector<int32_t>& jokers = m_player.Part<GarageMemory>().JokersPerCarCategory;
    const auto place = static_cast<size_t>(category);
    // A negative category or one beyond the list has no jokers.
    return category >= 0 && place < jokers.size() ? jokers[place] : 0;
}

std::optional<int32_t> JokerBlueprints::FindCategory() {
    std::vector<int32_t>& jokers = m_player.Part<GarageMemory>().JokersPerCarCategory;
    for (size_t place = 0; place < jokers.size(); ++place) {
        const auto category = static_cast<int32_t>(place);
        if (jokers[place] < 1) continue;
        if (!m_player.Inventory.HasAllCars(category, Catalogue())) return category;
        // The search changes the record: jokers of a category in which he has all cars are
        // exchanged, and the next category is tried.
        ExchangeAll(category);
    }
    return std::nullopt;
}

void JokerBlueprints::ExchangeAll(int32_t category) {
    int32_t& jokers = m_player.Part<GarageMemory>().JokersPerCarCategory[static_cast<size_t>(category)];
    // The count is emptied as it is read, so the same jokers can't be exchanged twice.
    const Reward given = GivenReward(Reward::Joker(category, std::exchange(jokers, 0)));
    m_player.RequestSaveUser();
    if (given.kind != Reward::Kind::Card) return;
    // The vector holds the id once per card: a count of 2 queues it twice.
    System<PackQueue>().AddIndividualCardsToQueue(std::vector(static_cast<size_t>(given.count), given.id));
}

ItemList JokerBlueprints::GetCars(int32_t category) const {
    ItemList cars = m_player.Inventory.GetCarsTakingJokers(category, Catalogue());
    for (auto& car : cars) {
        // His own copy replaces the catalogue's, so that the sort and the caller see his cards.
        if (const auto owned = m_player.Inventory.GetItemById(car->Id())) car = owned;
    }
    InventorySort(m_player.Inventory).SortItemsByGtThenStatus(cars);
    return cars;
}

bool JokerBlueprints::CanTakeAll(const Item& car) const {
    const int32_t jokers = Count(car.GTcategory());
    // Three jokers need at least 3 missing blueprints; a single joker never qualifies.
    return jokers > 1 && car.CardThreshold - car.Count() >= jokers;
}

std::shared_ptr<Item> JokerBlueprints::ConsumeJokers(int32_t carId, int32_t count) {
    const auto card = Catalogue().GetItemFromInternalDB(carId);
    // An unknown car gets category -1, for which Count gives 0, so the check below refuses it.
    const int32_t category = card ? card->gTcategory : -1;
    const int32_t jokers = Count(category);
    if (count < 1 || count > jokers || !FindItem(GetCars(category), carId)) {
        Log::Error(Format("Cannot consume {0} jokers on category {1} for car {2}.\nNumber of jokers : {3}", count,
                          category, carId, jokers));
        return nullptr;
    }
    const auto car = m_player.GiveCard(carId, count);
    // The index is valid: count is at least 1 and no more than the jokers found, so the category
    // has an entry.
    m_player.Part<GarageMemory>().JokersPerCarCategory[static_cast<size_t>(category)] -= count;
    m_player.RequestSaveUser();
    Log::Information(Format("Consumed {0} jokers for category {1} on {2}", count, category, carId));
    return car;
}

} // namespace torvane
