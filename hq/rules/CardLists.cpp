/*
 * Builds the card lists from the player's inventory, the catalogue and the cards that league
 * milestones have revealed. Each function filters first and orders afterwards, and returns a fresh
 * list, so nothing is remembered between calls.
 */
#include "hq/rules/CardLists.h"

#include "cards/items/InventorySort.h"
#include "hq/rules/Recycling.h"
#include "player/progress/LeagueMilestones.h"

namespace torvane {
namespace {

const PlayerInventory& Owned() { return System<UserService>().Inventory; }
const DatabaseService& Catalogue() { return System<DatabaseService>(); }

void Sort(ItemList& cards, InventorySortOptions order) { InventorySort(Owned()).SortItemsBy(cards, order); }

} // namespace

ItemList CardLists::ForSlot(const DepartmentSlot& slot) {
    const DepartmentSlots& slots = System<DepartmentSlots>();
    ItemList cards = Owned().Where([&](const Item& card) {
        // A card at work is left out, and the spare copies matter only where the slot recycles.
        return !card.IsUsed && slots.Takes(slot, card) && (!slot.IsForRecycling() || Recycling::SpareCopies(card) > 0);
    });
    Sort(cards, slot.IsForRecycling() ? InventorySortOptions::CARDCOUNT : InventorySortOptions::RARITYANDLEVEL);
    return cards;
}

std::vector<CardLists::Section> CardLists::OfBuilding(BuildingType building) {
    const ItemList revealed = System<LeagueMilestones>().RevealedCards();
    std::vector<Section> sections;
    for (const InventoryGroup group : ItemToBuildingMapper::BuildingToInventoryGroupMapped(building)) {
        const auto belongs = [group](const Item& card) {
            return ItemToBuildingMapper::ItemToInventoryMapped(card.ItemSubCategory()) == group;
        };
        ItemList cards = Owned().Where(belongs);
        // A revealed card that the player already owns came in with the line before and would
        // appear twice.
        std::ranges::copy_if(revealed, std::back_inserter(cards),
                             [&](const auto& card) { return belongs(*card) && !Owned().HasItem(card->Id()); });
        if (cards.empty()) continue;
        Sort(cards, InventorySortOptions::OWNEDWITHRARITY);
        sections.push_back({group, std::move(cards)});
    }
    return sections;
}

CardLists::Collection CardLists::Of(const FilterList& filters) {
    Collection cards;
    for (const auto& card : Owned().GetItemsWithSlotFilters(filters, false)) {
        // Keeps the first card of each id, so none is listed twice.
        if (!FindItem(cards.owned, card->Id())) cards.owned.push_back(card);
    }
    // Stable, so that cards at work and cards at rest each keep the order in which they came.
    std::ranges::stable_partition(cards.owned, [](const auto& card) { return card->IsUsed; });
    cards.missing = Catalogue().GetUnobtainedItems(Owned(), [&](const DatabaseItem& card) {
        return filters.MatchesFilters(card.itemType, card.subCategory, card.gTcategory);
    });
    return cards;
}

} // namespace torvane
