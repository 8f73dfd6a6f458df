#pragma once
#include "cards/items/DatabaseItem.h"
#include "engine/base/DateTime.h"
#include "engine/base/LimitedSum.h"

#include <algorithm>
#include <memory>

namespace torvane {

enum class CAR_STAT { TOP_SPEED = 0, ACCELERATION = 1, HANDLING = 2, RELIABILITY = 3 };
enum class DRIVER_STAT { VELOCITY = 0, OVERTAKING = 1, DEFENDING = 2, TIRE_MANAGEMENT = 3 };

// One card of a player, or a copy that shows him a card he could have. Whoever holds it shares it, so that tiles, slots
// and the inventory see the same level and the same count. What all copies have in common is the catalogue's record.
class Item {
public:
    explicit Item(std::shared_ptr<const DatabaseItem> card) : ItemStats(card->itemStats), m_card(std::move(card)) {}

    int32_t Id() const { return m_card->id; }
    const std::string& Name() const { return m_card->name; }
    InventoryItem ItemType() const { return m_card->itemType; }
    Subcategory ItemSubCategory() const { return m_card->subCategory; }
    CardRarity Rarity() const { return m_card->cardRarity; }
    int32_t GTcategory() const { return m_card->gTcategory; }
    int32_t FakeGTcategory() const { return m_card->fakeGTcategory; }
    bool Inactive() const { return m_card->inactive; }
    const DatabaseItem& Card() const { return *m_card; }

    // In the player's language.
    std::string DisplayName() const;
    // The catalogue's name with spaces.
    std::string FullDisplayName() const;
    bool IsHuman() const;
    bool SameCategory(const Item& other) const {
        return ItemType() == other.ItemType() && ItemSubCategory() == other.ItemSubCategory();
    }

    // Copies, or a car's blueprints, collected towards the next level.
    int32_t Count() const { return m_count; }
    // A negative one counts as 1.
    void SetCount(int32_t count) { m_count = count < 0 ? 1 : count; }
    void AddCard(int32_t amount, DateTime now) {
        SetCount(LimitedSum(m_count, amount));
        AcquisitionTime = now;
    }
    // Enough copies for the next level, whatever it costs.
    bool IsUpgradable() const { return m_count >= CardThreshold; }
    bool IsMaxLevel() const { return Level >= MaxLevel; }

    // Without regard to case and without decimals; 0 for a stat that the card lacks, and for other kinds of cards.
    int32_t GetSpecialCarStat(CAR_STAT carStat) const;
    int32_t GetSpecialDriverStat(DRIVER_STAT driverStat) const;
    // Of the first stat with exactly that name; 0 without one.
    float GetStat(std::string_view name) const;

    int32_t Level = 1;
    int32_t MaxLevel = 1;
    // Copies needed for the next level.
    int32_t CardThreshold = 0;
    // At this level.
    std::vector<CharacterStats> ItemStats;
    // Where the card is placed; 0 in none.
    int32_t Slot = 0;
    bool IsUsed = false;
    // Only then it counts as equipped.
    bool IsUsable = false;
    // Marked as new on its tile.
    bool IsNew = false;
    // When it was last obtained or levelled.
    DateTime AcquisitionTime{};

private:
    std::shared_ptr<const DatabaseItem> m_card;
    int32_t m_count = 0;
};

using ItemList = std::vector<std::shared_ptr<Item>>;

// The card with that id, or none.
inline std::shared_ptr<Item> FindItem(const ItemList& items, int32_t id) {
    const auto found = std::ranges::find_if(items, [id](const auto& item) { return item->Id() == id; });
    return found == items.end() ? nullptr : *found;
}

} // namespace torvane
