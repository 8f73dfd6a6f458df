#include "cards/rules/PackQueue.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"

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

} // namespace

void PackQueue::AddBoosterToQueue(std::vector<int32_t> itemIds, std::string textureName) {
    DropUnknown(itemIds);
    Add({.itemIds = std::move(itemIds), .textureName = std::move(textureName), .showBlister = true});
}

void PackQueue::AddIndividualCardsToQueue(std::vector<int32_t> itemIds) {
    DropUnknown(itemIds);
    for (const int32_t id : itemIds) {
        if (Catalogue().GetItemFromInternalDB(id)->itemType != InventoryItem::JOKER) m_player.GiveCard(id);
    }
    Add({.itemIds = std::move(itemIds)});
}

void PackQueue::Add(Entry entry) {
    if (entry.itemIds.empty()) return;
    for (const int32_t id : entry.itemIds) {
        const auto card = m_player.Inventory.GetItemById(id);
        if (card && card->IsNew && card->Count() <= std::ranges::count(entry.itemIds, id)) {
            entry.newlyUnlockedCards.insert(id);
        }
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
