#include "cards/rules/PackQueue.h"

#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "player/buildings/ItemToBuildingMapper.h"
#include "player/cards/GarageMemory.h"

namespace torvane {
namespace {

const DatabaseService& Catalogue() { return System<DatabaseService>(); }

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
    if (!isNew || building == BuildingType::EMPTY || !player.User.IsMainTutorialDone()) return;
    std::string key = std::string(EnumName(building)) + "hasNewCard";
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

void PackQueue::Add(Entry entry) {
    DropUnknown(entry.itemIds);
    if (entry.itemIds.empty()) return;
    for (const int32_t id : entry.itemIds) {
        const auto card = m_player.Inventory.GetItemById(id);
        if (card && card->IsNew && card->Count() <= std::ranges::count(entry.itemIds, id)) {
            entry.newlyUnlockedCards.insert(id);
        }
        LightTheWayTo(*Catalogue().GetItemFromInternalDB(id), entry.newlyUnlockedCards.contains(id));
    }
    if (IsEmpty()) m_entries.clear();
    m_record = m_player.RecordNumber();
    m_entries.push_back(std::move(entry));
    added();
}

PackQueue::Entry PackQueue::Next() {
    Entry next = std::move(m_entries.front());
    m_entries.pop_front();
    return next;
}

} // namespace torvane
