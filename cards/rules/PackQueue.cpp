/*
 * Turns lists of card ids into entries of the player's document, where they wait until someone
 * takes them out. Every way in ends in Add, which drops unknown ids, finds out which cards are
 * new, sets the hints for them and only then appends the entry, asks for a save and raises the
 * signal. The cards must be in the inventory by then, because their counts decide what is new.
 */
#include "cards/rules/PackQueue.h"

#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "player/buildings/ItemToBuildingMapper.h"
#include "player/cards/GarageMemory.h"

#include <set>

namespace torvane {
namespace {

const DatabaseService& Catalogue() { return System<DatabaseService>(); }

// Logs once for each copy that it removes. Add relies on it, since it later dereferences the
// catalogue's answer unchecked.
void DropUnknown(std::vector<int32_t>& ids) {
    std::erase_if(ids, [](int32_t id) {
        const bool isUnknown = !Catalogue().GetItemFromInternalDB(id);
        if (isUnknown) Log::Error(Format("The card {0} can't be shown: the catalogue doesn't have it", id));
        return isUnknown;
    });
}

// What the headquarters then point at.
void LightTheWayTo(const DatabaseItem& card, bool isNew) {
    Settings& settings = System<Settings>();
    if (card.gTcategory >= 0) settings.SetInt("HighlightGR" + std::to_string(card.gTcategory), 1);
    UserService& player = System<UserService>();
    const std::vector<int32_t>& cars = player.Part<GarageMemory>().PurchasedCars;
    if (card.itemType == InventoryItem::CAR && !Contains(cars, card.id)) {
        settings.SetInt("ShouldHighlightWorkshop", 1);
    }
    const BuildingType building = ItemToBuildingMapper::ItemToBuildingMapped(card.itemType);
    // The hints above are set for old cards too, the building's own only for new ones.
    if (!isNew || building == BuildingType::EMPTY || !player.User.IsMainTutorialDone()) return;
    std::string key = std::string(EnumName(building)) + "hasNewCard";
    // So each fakeGTcategory has a key of its own: -1 makes it end in "hasNewCard-1".
    if (card.subCategory == Subcategory::DRIVER) {
        key += std::to_string(card.fakeGTcategory);
        settings.SetInt("ShouldHighlightWorkshop", 1);
        settings.SetInt("ShouldAutoOpenTrading", 1);
    }
    settings.SetInt(key, 1);
}

} // namespace

void PackQueue::AddBoosterToQueue(std::vector<int32_t> itemIds, std::string textureName) {
    Add({.itemIds = std::move(itemIds), .textureName = std::move(textureName)});
}

void PackQueue::AddIndividualCardsToQueue(std::vector<int32_t> itemIds) {
    for (const int32_t id : itemIds) {
        const auto card = Catalogue().GetItemFromInternalDB(id);
        if (card && card->itemType != InventoryItem::JOKER) m_player.GiveCard(id);
    }
    ShowCards(std::move(itemIds));
}

void PackQueue::ShowCards(std::vector<int32_t> itemIds) { Add({.itemIds = std::move(itemIds)}); }

void PackQueue::Add(NewCards cards) {
    DropUnknown(cards.itemIds);
    if (cards.itemIds.empty()) return;
    // The set visits each id once and in ascending order, so newlyUnlockedCards has no doubles
    // while itemIds keeps its copies.
    for (const int32_t id : std::set<int32_t>(cards.itemIds.begin(), cards.itemIds.end())) {
        // Two copies in this entry and a count of 2 make a card new; one more copy in a later
        // entry has a count of 3 against 1.
        const auto card = m_player.Inventory.GetItemById(id);
        // Of one that has been raised, all earlier copies may be spent.
        const bool isNew =
            card && card->IsNew && card->Level == 1 && card->Count() <= std::ranges::count(cards.itemIds, id);
        if (isNew) cards.newlyUnlockedCards.push_back(id);
        LightTheWayTo(*Catalogue().GetItemFromInternalDB(id), isNew);
    }
    m_waiting.push_back(std::move(cards));
    m_player.RequestSaveUser();
    added();
}

NewCards PackQueue::Take() {
    // Moved out before the erase, which ends the reference that First gave.
    NewCards cards = std::move(m_waiting.front());
    m_waiting.erase(m_waiting.begin());
    m_player.RequestSaveUser();
    return cards;
}

} // namespace torvane
