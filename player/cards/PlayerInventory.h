#pragma once
#include "backend/client/records/Inventory.h"
#include "backend/client/records/UserTradeItems.h"
#include "cards/items/DatabaseService.h"
#include "player/cards/SlotFilter.h"

namespace torvane {

// The cards that the player has, in the order in which he got them. Lists given out are new ones; the cards in them are
// his own.
class PlayerInventory : public OwnedCards {
public:
    using Condition = std::function<bool(const Item&)>;

    ItemList Items;

    std::shared_ptr<Item> GetItemById(int32_t id) const override { return FindItem(Items, id); }
    ItemList Where(const Condition& condition) const;
    // DEFAULT is a subcategory like any other here. With `excludeSubCat`, all but that one.
    ItemList GetItems(InventoryItem itemType, Subcategory subCat, bool excludeSubCat = false) const;
    ItemList Drivers() const { return GetItems(InventoryItem::DRIVER, Subcategory::DRIVER); }
    ItemList GetUnusedItems(InventoryItem itemType) const;

    // Used and usable.
    ItemList GetEquippedItems() const;
    ItemList GetEquippedItemsWithoutAnyCar() const;
    // None when no car is in use.
    std::shared_ptr<Item> GetEquippedCar() const;
    // By slot. DEFAULT stands for every subcategory.
    ItemList GetEquipedItemsByType(InventoryItem itemType, Subcategory itemSubcategory = Subcategory::DEFAULT,
                                   bool excludeCat = false) const;
    // Counted from 1; none when there are fewer.
    std::shared_ptr<Item> GetEquipedItemByNumber(int32_t number, InventoryItem itemType,
                                                 Subcategory itemSubcategory = Subcategory::DEFAULT) const;
    // One of the cars that can race is always in use: the first of several, or the first at all. It stands first in the
    // list. None while the welcome pack is opened, before there is a car to choose.
    ItemList GetEquipedCar();
    // Some card in use has the copies for its next level, and the cash is there.
    bool NewUpgradableItem(const ItemLevelingService& levels, int32_t cash) const;
    // The parts that are fitted to the cars.
    ItemList GetCurrentCarInventory() const;

    // What sits in the slot. A card that the slot no longer takes is named in `misfit` instead.
    std::shared_ptr<Item> GetItemWithSlotFilters(const FilterList& filterList, int32_t slotId,
                                                 std::shared_ptr<Item>& misfit) const;
    // Filter after filter; what two of them take comes twice.
    ItemList GetItemsWithSlotFilters(const FilterList& filterList, bool used) const;
    ItemList GetUnusedItemsWithSlotFilters(const FilterList& filterList) const;

    // Of the highest category up to that one; none without a car that is unlocked.
    std::shared_ptr<Item> GetEquippedCarGTCategory(int32_t GTCategory) const;
    // The car chosen for the category, or the first that can race there, which is chosen by that.
    std::shared_ptr<Item> GetPayToPlayCarForCategory(int32_t category, std::vector<int32_t>& payToPlayCars) const;
    // The cars of the category that can still be had and lack blueprints, as the catalogue has them.
    ItemList GetCarsTakingJokers(int32_t category, const DatabaseService& catalogue) const;
    bool HasAllCars(int32_t category, const DatabaseService& catalogue) const {
        return GetCarsTakingJokers(category, catalogue).empty();
    }

    // Cars with more blueprints than they need, and whether that one has.
    ItemList GetSurplusBlueprints() const;
    bool HasSurplusOf(int32_t cardId) const;
    // All cars up to the category, the player's own ones where he has them.
    ItemList GetAllCarAvailableInWorkshop(int32_t maxCategory, const DatabaseService& catalogue) const;
    // The cars whose blueprints friends may be asked for: none without something to give.
    ItemList GetTradableBlueprints(int32_t maxCategory, const DatabaseService& catalogue) const;

    // Cards that the catalogue doesn't know today are kept for the next save.
    void SetInventoryFromSavedData(const Inventory& document, DatabaseService& catalogue);
    // Notes what is in use together with the car.
    void SaveCurrentItemsAsPreset();
    Inventory ToDocument() const;
    OrderedMap<std::string, int32_t> SurplusByCar() const;

private:
    std::map<int32_t, std::vector<int32_t>> m_itemPresets;
    std::string m_placementData;
    std::vector<ItemStruct> m_unknownCards;
};

} // namespace torvane
