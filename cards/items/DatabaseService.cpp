/*
 * Reads the card catalogue and the level tables from the backend's content and builds the game's
 * items from them. Init loads the cards first, which also fills the bundles, and then the tables.
 * Card records are shared and constant, while each request builds new items with a level, count
 * and slot of their own. Building an item needs the level tables, so Init has to be through before
 * items are asked for. Saved items are converted in both directions, and levels above today's
 * limit can be lowered against a refund.
 */
#include "cards/items/DatabaseService.h"

#include "backend/client/BackendContentService.h"
#include "core/boot/BootEvents.h"
#include "core/events/EventService.h"
#include "core/time/GameClock.h"
#include "engine/base/EnumNames.h"
#include "engine/base/LetterCase.h"

namespace torvane {
namespace {

// DEFAULT as the wanted subcategory matches cards of any subcategory.
bool IsOfType(const DatabaseItem& card, InventoryItem itemType, Subcategory subCat) {
    return card.itemType == itemType && (subCat == Subcategory::DEFAULT || card.subCategory == subCat);
}

// One that doesn't exist counts as common.
CardRarity ReadRarity(int32_t rarity) {
    // The rarity later serves as an index into a bundle's lists, so a number without a name must
    // not get through.
    const auto read = static_cast<CardRarity>(rarity);
    return EnumName(read).empty() ? CardRarity::COMMON : read;
}

DatabaseItem ReadCard(const AllItemsContent& content) {
    DatabaseItem card{.id = content.ID,
                      .name = ToUpperCase(content.Name),
                      .cardRarity = ReadRarity(content.CardRarity),
                      .itemStats = {},
                      .itemType = AllItemsContent::GetInventoryItemType(content.ItemType),
                      .subCategory = AllItemsContent::GetSubcategoryType(content.ItemSubCategory),
                      .gTcategory = content.Gtcategory,
                      .fakeGTcategory = DatabaseService::GetFakeCategory(content.BundleId),
                      .bundleId = content.BundleId,
                      .inactive = content.Inactive};
    for (const ItemStatStruct& stat : content.ItemStats) {
        if (stat.Value != 0) card.itemStats.push_back({stat.Name, static_cast<float>(stat.Value)});
    }
    return card;
}

CardType ReadTable(const RarityStruct& table) { return {table.cardPrices, table.cardCount, table.xpEarned}; }

} // namespace

Task<> DatabaseService::Init() {
    BackendContentService& content = System<BackendContentService>();
    BuildItemDataBase(co_await content.GetContents<AllItemsContent>("metadata.allItems"));
    // Raised once for each of the two contents, so whoever counts these events gets two from a
    // complete Init.
    EventService::Raise(OnContentRead{});
    const auto tables = co_await content.GetContent<CardSimulatorContent>("metadata.cardSimulator.data");
    // The cards and bundles are already in place at this point, but no item can be levelled
    // without the tables, so the failure goes to whoever awaits Init.
    if (!tables) throw std::runtime_error("The levels of the cards can't be had");
    BuildCardSimulatorDictionary(*tables);
    EventService::Raise(OnContentRead{});
}

void DatabaseService::BuildItemDataBase(const std::vector<AllItemsContent>& cards) {
    // Items made before a rebuild stay valid, because they share ownership of their old records.
    m_items.clear();
    m_placeById.clear();
    m_bundles->Bundles.clear();
    for (const AllItemsContent& content : cards) {
        auto card = std::make_shared<const DatabaseItem>(ReadCard(content));
        AddToBundles(*card);
        // The size before push_back is the place that the card is about to take, so this line has
        // to come first. The move below empties the pointer, which is why the bundles are filled
        // before it too.
        m_placeById.emplace(card->id, m_items.size());
        m_items.push_back(std::move(card));
    }
    m_bundles->FinishedLoading = true;
    Log::Information(Format("[Database Service] Bundles finished Loading ({0} items loaded | {1} bundles loaded)",
                            m_items.size(), m_bundles->Bundles.size()));
}

void DatabaseService::AddToBundles(const DatabaseItem& card) {
    for (const std::string& id : card.bundleId) {
        auto bundle = std::ranges::find(m_bundles->Bundles, id, &Bundle::bundleId);
        if (bundle == m_bundles->Bundles.end()) {
            // Inserting may move the whole vector, so the iterator is replaced by the one that
            // insert returns. Bundles stand in the order in which the cards first name them.
            bundle = m_bundles->Bundles.insert(bundle, Bundle{.bundleId = id, .cards = {}});
        }
        bundle->AddCard(card.id, card.cardRarity);
    }
}

void DatabaseService::BuildCardSimulatorDictionary(const CardSimulatorContent& tables) {
    m_levels->CardSimulatorDictionary = {{CardRarity::COMMON, ReadTable(tables.data.COMMON)},
                                         {CardRarity::RARE, ReadTable(tables.data.RARE)},
                                         {CardRarity::EPIC, ReadTable(tables.data.EPIC)},
                                         {CardRarity::LEGENDARY, ReadTable(tables.data.EPIC)},
                                         {CardRarity::BLUEPRINT, ReadTable(tables.data.BLUEPRINT)}};
    DictionaryLoaded = true;
}

// "L3" and the like count the categories from the top; what begins a career is in the lowest.
int32_t DatabaseService::GetFakeCategory(const std::vector<std::string>& bundleIds) {
    // A card without any bundle counts as lowest, not as one without a category.
    if (bundleIds.empty() || bundleIds.front() == "Start") return 0;
    const std::string& first = bundleIds.front();
    const bool hasDigit = first.size() > 1 && first[1] >= '0' && first[1] <= '9';
    // "L1" gives 3 and "L4" gives 0. Just the second character of the first bundle's name is
    // looked at; if it is missing or no digit, the card gets -1.
    return hasDigit ? 4 - (first[1] - '0') : -1;
}

std::shared_ptr<const DatabaseItem> DatabaseService::GetItemFromInternalDB(int32_t id) const {
    const auto found = m_placeById.find(id);
    return found == m_placeById.end() ? nullptr : m_items[found->second];
}

// Sets what follows from the level tables; slot and wanted level are left to the caller.
std::shared_ptr<Item> DatabaseService::BuildNewItem(std::shared_ptr<const DatabaseItem> card) const {
    auto item = std::make_shared<Item>(std::move(card));
    item->MaxLevel = m_levels->MaxLevelOf(item->Card());
    item->CardThreshold = m_levels->CalculateCardThreshold(*item);
    return item;
}

std::shared_ptr<Item> DatabaseService::GetNewItemFromDB(int32_t id, int32_t level, int32_t slot) const {
    const auto card = GetItemFromInternalDB(id);
    // An unknown id is logged and gives null, so callers have to check the result.
    if (!card) {
        Log::Error(Format("Item with ID {0} is null in the database", id));
        return nullptr;
    }
    const auto item = BuildNewItem(card);
    m_levels->LevelUpItem(*item, level, Now());
    item->Slot = slot;
    return item;
}

// Goes through the catalogue in its order, withdrawn cards included; an empty condition takes them
// all. The items are new on each call, so changing them doesn't touch the catalogue or what a
// player owns.
ItemList DatabaseService::GetAllItems(const Condition& condition) const {
    ItemList items;
    for (const auto& card : m_items) {
        if (!condition || condition(*card)) items.push_back(BuildNewItem(card));
    }
    return items;
}

ItemList DatabaseService::GetUnobtainedItems(const OwnedCards& owned, const Condition& condition) const {
    // Capturing by reference is fine here, because GetAllItems has finished with the lambda when
    // it returns.
    return GetAllItems(
        [&](const DatabaseItem& card) { return (!condition || condition(card)) && !owned.HasItem(card.id); });
}

ItemList DatabaseService::GetAllItemsByType(InventoryItem itemType, Subcategory subCat) const {
    return GetAllItems([=](const DatabaseItem& card) { return IsOfType(card, itemType, subCat); });
}

ItemList DatabaseService::GetAllActiveItemsByType(InventoryItem itemType, Subcategory subCat) const {
    return GetAllItems([=](const DatabaseItem& card) { return !card.inactive && IsOfType(card, itemType, subCat); });
}

ItemList DatabaseService::GetAllCars() const {
    ItemList cars = GetAllItemsByType(InventoryItem::CAR);
    // A stable sort keeps the catalogue's order among cars of the same category.
    std::ranges::stable_sort(cars, {}, &Item::GTcategory);
    return cars;
}

ItemList DatabaseService::GetAllDrivers() const {
    ItemList drivers = GetAllItemsByType(InventoryItem::DRIVER, Subcategory::DRIVER);
    std::ranges::stable_sort(drivers, {},
                             [](const auto& driver) { return std::pair(driver->FakeGTcategory(), driver->Rarity()); });
    return drivers;
}

// Gives null for a card that the catalogue doesn't have. The saved MaxLevel isn't read: the limit
// comes from today's tables.
std::shared_ptr<Item> DatabaseService::ConvertFromSavedItem(const ItemStruct& savedItem, bool checkExtraLevels) {
    const auto card = GetItemFromDB(savedItem.Id);
    if (!card) return nullptr;
    card->Level = savedItem.Level;
    card->SetCount(savedItem.Count);
    card->IsUsed = savedItem.IsUsed;
    card->Slot = savedItem.Slot;
    // Cars can be used even if they weren't in use when saved.
    card->IsUsable = savedItem.IsUsed || card->ItemType() == InventoryItem::CAR;
    // A date that can't be read becomes the default DateTime, so the card itself isn't lost.
    card->AcquisitionTime = ParseDate(savedItem.AcquisitionDate).value_or(DateTime{});
    if (checkExtraLevels && card->MaxLevel < card->Level) {
        // The insertion succeeds just the first time for an id, so converting the same card again
        // lowers its level without paying twice. The refund has to come before the level is
        // lowered, since it looks up the price by the old level.
        if (m_oncePerItem.insert(card->Id()).second) Refund(*card);
        card->Level = card->MaxLevel;
    }
    // Threshold and stats come last, so that they are worked out from the level the card keeps.
    card->CardThreshold = m_levels->CalculateCardThreshold(*card);
    m_levels->AssignLevelStats(*card);
    return card;
}

// What the levels above today's limits cost when they could be reached.
void DatabaseService::Refund(Item& card) {
    struct Price {
        int32_t cards;
        int32_t cash;
    };
    static const std::map<std::pair<CardRarity, int32_t>, Price> kPrices{
        {{CardRarity::COMMON, 11}, {750, 250000}}, {{CardRarity::COMMON, 12}, {1750, 650000}},
        {{CardRarity::RARE, 9}, {300, 275000}},    {{CardRarity::RARE, 10}, {800, 725000}},
        {{CardRarity::EPIC, 6}, {50, 300000}},     {{CardRarity::EPIC, 7}, {150, 800000}}};
    // The level must match exactly: a common card at 12 brings 1750 cards and 650000 in cash,
    // without the amounts for 11 on top. A pair that isn't listed gives nothing back.
    const auto price = kPrices.find({card.Rarity(), card.Level});
    if (price == kPrices.end()) return;
    // The cards go onto the item's own count, while the cash of all refunded items gathers in
    // MoneyToGiveBack.
    card.SetCount(LimitedSum(card.Count(), price->second.cards));
    MoneyToGiveBack = LimitedSum(MoneyToGiveBack, price->second.cash);
}

ItemStruct DatabaseService::ConvertToSavedItem(const Item& item) {
    // The date is written as text that ConvertFromSavedItem reads back with ParseDate, so both
    // formats have to stay in step.
    return {.Id = item.Id(),
            .Level = item.Level,
            .MaxLevel = item.MaxLevel,
            .Count = item.Count(),
            .Slot = item.Slot,
            .AcquisitionDate = ToText(item.AcquisitionTime),
            .IsUsed = item.IsUsed};
}

} // namespace torvane
