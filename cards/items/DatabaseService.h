#pragma once
#include "backend/client/content/AllItemsContent.h"
#include "backend/client/content/CardSimulatorContent.h"
#include "backend/client/records/Inventory.h"
#include "cards/items/BundleService.h"
#include "cards/items/ItemLevelingService.h"
#include "cards/items/OwnedCards.h"
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

#include <functional>
#include <unordered_set>

namespace torvane {

// The catalogue: every card that exists. What it hands out are fresh copies at level 1, for the caller to change.
class DatabaseService {
public:
    using Condition = std::function<bool(const DatabaseItem&)>;

    DatabaseService() : DatabaseService(ShareSystem<ItemLevelingService>(), ShareSystem<BundleService>()) {}
    DatabaseService(std::shared_ptr<ItemLevelingService> levels, std::shared_ptr<BundleService> bundles)
        : m_levels(std::move(levels)), m_bundles(std::move(bundles)) {}

    // Reads the cards and the tables of their levels. Fails when they can't be had.
    Task<> Init();
    void BuildItemDataBase(const std::vector<AllItemsContent>& cards);
    void BuildCardSimulatorDictionary(const CardSimulatorContent& tables);

    // None for an unknown id.
    std::shared_ptr<const DatabaseItem> GetItemFromInternalDB(int32_t id) const;
    // A copy raised by that many levels. None, with an error in the log, for an unknown id.
    std::shared_ptr<Item> GetNewItemFromDB(int32_t id, int32_t level, int32_t slot) const;
    std::shared_ptr<Item> GetItemFromDB(int32_t id) const { return GetNewItemFromDB(id, 0, 0); }

    // In the catalogue's order.
    ItemList GetAllItems(const Condition& condition = {}) const;
    ItemList GetUnobtainedItems(const OwnedCards& owned, const Condition& condition = {}) const;
    // DEFAULT stands for every subcategory.
    ItemList GetAllItemsByType(InventoryItem itemType, Subcategory subCat = Subcategory::DEFAULT) const;
    ItemList GetAllActiveItemsByType(InventoryItem itemType, Subcategory subCat = Subcategory::DEFAULT) const;
    // By category, withdrawn ones included.
    ItemList GetAllCars() const;
    // By category, then by rarity.
    ItemList GetAllDrivers() const;

    // None for a card that is no longer in the catalogue. With `checkExtraLevels`, whoever levelled a card past today's
    // limit gets back what it cost him, once in a run; the cash goes into `MoneyToGiveBack`.
    std::shared_ptr<Item> ConvertFromSavedItem(const ItemStruct& savedItem, bool checkExtraLevels);
    static ItemStruct ConvertToSavedItem(const Item& item);

    static int32_t GetFakeCategory(const std::vector<std::string>& bundleIds);

    // The levels' tables have been read.
    bool DictionaryLoaded = false;
    int32_t MoneyToGiveBack = 0;

private:
    std::shared_ptr<Item> BuildNewItem(std::shared_ptr<const DatabaseItem> card) const;
    void AddToBundles(const DatabaseItem& card);
    void Refund(Item& card);

    std::shared_ptr<ItemLevelingService> m_levels;
    std::shared_ptr<BundleService> m_bundles;
    std::vector<std::shared_ptr<const DatabaseItem>> m_items;
    std::unordered_map<int32_t, size_t> m_placeById;
    std::unordered_set<int32_t> m_oncePerItem;
};

} // namespace torvane
