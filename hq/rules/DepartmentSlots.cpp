/*
 * Answers which slot takes which card by reading three things together: the slot table, which is
 * loaded once, the player's lock lists, and the Slot and IsUsed marks on the cards. No occupancy
 * is kept here, so CardIn and SlotOf search anew at each call and see a change at once. Takes is
 * the common test behind nearly all of the searches. Equip and PutInOrder move cards through the
 * player's swap and remove calls, and PutInOrder ends by handing the drivers to their own check.
 */
#include "hq/rules/DepartmentSlots.h"

#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/scene/Resources.h"
#include "hq/rules/DriversIntegrity.h"
#include "hq/rules/LaboratoryJobs.h"
#include "player/buildings/ItemToBuildingMapper.h"

namespace torvane {
namespace {

// Either mark is enough, so a half-set record, such as IsUsed with Slot 0, is put in order too.
bool HasSlot(const Item& card) { return card.ItemType() != InventoryItem::CAR && (card.IsUsed || card.Slot != 0); }

} // namespace

DepartmentSlots::DepartmentSlots() : m_table(System<Resources>().Load<SlotTable>("Data/Slots")) {
    // The other methods use the table without a check, so it must exist from here on.
    if (!m_table) throw std::runtime_error("The headquarters' slots are missing");
}

DepartmentSlots::Slots DepartmentSlots::SlotsOf(BuildingType type) const {
    Slots found;
    for (const DepartmentSlot& slot : m_table->slots) {
        // The pointers lead into the table, which this object keeps alive.
        if ((slot.building == type || slot.department == type) && !slot.IsSeat()) found.push_back(&slot);
    }
    return found;
}

const DepartmentSlot* DepartmentSlots::SeatOf(BuildingType department) const {
    return FindWhere(m_table->slots, [department](const DepartmentSlot& slot) {
        return slot.department == department && slot.IsSeat();
    });
}

const DepartmentSlot* DepartmentSlots::SlotOf(const Item& card) const {
    if (card.Slot == 0) return nullptr;
    // The number alone isn't enough: a card can carry the number of a slot that doesn't take it,
    // and then counts as having none.
    return FindWhere(m_table->slots,
                     [&](const DepartmentSlot& slot) { return slot.number == card.Slot && Takes(slot, card); });
}

bool DepartmentSlots::IsOpen(const DepartmentSlot& slot) const {
    const auto locks = m_player.BuildingSlots.find(slot.building);
    // A negative place becomes a huge index here and fails the size check, so the slot counts as
    // closed.
    const auto place = static_cast<size_t>(slot.place);
    return m_player.GetBuildingLevel(slot.department) > 0 && locks != m_player.BuildingSlots.end() &&
           place < locks->second.size() && locks->second[place] <= 0;
}

bool DepartmentSlots::Takes(const DepartmentSlot& slot, const Item& card) const {
    const auto car = slot.isForOwnCategory ? m_player.Inventory.GetEquippedCar() : nullptr;
    if (!car) return slot.filters.MatchesFilters(card);
    // The table is shared, so the car's category goes into a copy of the filters. Without an
    // equipped car the table's own filters decide.
    FilterList filters = slot.filters;
    for (SlotFilter& filter : filters.slotFilters) filter.GTcategory = car->GTcategory();
    return filters.MatchesFilters(card);
}

std::shared_ptr<Item> DepartmentSlots::CardIn(const DepartmentSlot& slot) const {
    const ItemList& cards = m_player.Inventory.Items;
    const auto* found = FindWhere(
        cards, [&](const auto& card) { return card->IsUsed && card->Slot == slot.number && Takes(slot, *card); });
    return found ? *found : nullptr;
}

const DepartmentSlot* DepartmentSlots::FindSlot(BuildingType department, const Item& card, bool isOpen) const {
    const Slots slots = SlotsOf(department);
    const auto* found = FindWhere(slots, [&](const DepartmentSlot* slot) {
        // The level is tested apart from IsOpen, which is also false for a department that doesn't
        // stand; otherwise a search for closed slots would offer those.
        return !slot->IsForRecycling() && m_player.GetBuildingLevel(slot->department) > 0 &&
               !LaboratoryJobs::IsClosed(slot->department) && IsOpen(*slot) == isOpen && Takes(*slot, card);
    });
    return found ? *found : nullptr;
}

const DepartmentSlot* DepartmentSlots::FindSlotFor(const Item& card, bool inSecondDepartment) const {
    // A card at work gets its own slot or, during a job there, nothing; no other slot is searched.
    if (const DepartmentSlot* own = card.IsUsed ? SlotOf(card) : nullptr) {
        return LaboratoryJobs::IsClosed(own->department) ? nullptr : own;
    }
    std::vector<BuildingType> departments = ItemToBuildingMapper::ItemToDepartmentsMapped(card.ItemSubCategory());
    if (inSecondDepartment && !departments.empty()) departments.erase(departments.begin());
    for (const BuildingType department : departments) {
        const DepartmentSlot* seat = SeatOf(department);
        if (seat && Takes(*seat, card)) return seat;
        if (const DepartmentSlot* slot = FindSlot(department, card, true)) return slot;
    }
    // Closed slots come only after every department has been tried for open ones, so an open slot
    // in the second department wins over a closed one in the first.
    for (const BuildingType department : departments) {
        if (const DepartmentSlot* slot = FindSlot(department, card, false)) return slot;
    }
    return nullptr;
}

bool DepartmentSlots::Equip(const DepartmentSlot& slot, const std::shared_ptr<Item>& card) {
    if (!IsOpen(slot) || LaboratoryJobs::IsClosed(slot.department) || !Takes(slot, *card)) return false;
    std::shared_ptr<Item> old = CardIn(slot);
    if (old == card) return true;
    // Looked up before the swap, while the card still carries its old number.
    const DepartmentSlot* from = card->IsUsed ? SlotOf(*card) : nullptr;
    // Who can't work in the card's former slot goes to rest first. The exchange also clears `old`,
    // so the swap then moves just the new card.
    if (old && from && !Takes(*from, *old)) m_player.RemoveItemFromSlot(std::exchange(old, nullptr));
    m_player.SwapItemFromSlot(old, card, slot.number);
    if (slot.IsForRecycling()) card->IsUsable = false;
    return true;
}

void DepartmentSlots::OpenFreeSlots() {
    for (const DepartmentSlot& slot : m_table->slots) {
        const auto prices = m_player.BuildingSlotPrices.find(slot.building);
        const auto locks = m_player.BuildingSlots.find(slot.building);
        const auto place = static_cast<size_t>(slot.place);
        if (prices == m_player.BuildingSlotPrices.end() || locks == m_player.BuildingSlots.end()) continue;
        if (place >= prices->second.size() || place >= locks->second.size()) continue;
        // The minimum opens a lock of 1 as 0 but leaves a negative one as it is.
        if (prices->second[place].Value == 0) locks->second[place] = std::min(locks->second[place], 0);
    }
}

const DepartmentSlot* DepartmentSlots::FindFreeSlot(const Item& card) const {
    return FindWhere(m_table->slots, [&](const DepartmentSlot& slot) {
        // Unlike FindSlot this asks for an empty slot, since nobody may be pushed out while order
        // is made.
        return !slot.IsSeat() && !slot.IsForRecycling() && IsOpen(slot) && Takes(slot, card) && !CardIn(slot);
    });
}

void DepartmentSlots::EmptyRecycler() {
    for (const DepartmentSlot* slot : SlotsOf(BuildingType::RECYCLING)) {
        if (const auto card = CardIn(*slot)) m_player.RemoveItemFromSlot(card);
    }
}

void DepartmentSlots::PutInOrder() {
    OpenFreeSlots();
    // Must come before the loop, which would keep a card in an open recycler slot and make it
    // usable again.
    EmptyRecycler();
    Slots taken;
    ItemList displaced;
    for (const auto& card : m_player.Inventory.Items) {
        if (!HasSlot(*card) || card->ItemSubCategory() == Subcategory::DRIVER) continue;
        const DepartmentSlot* slot = SlotOf(*card);
        // Of two cards with the same slot, the one earlier in the inventory keeps it.
        if (slot && IsOpen(*slot) && !Contains(taken, slot)) {
            taken.push_back(slot);
            card->IsUsed = card->IsUsable = true;
        } else {
            displaced.push_back(card);
        }
    }
    for (const auto& card : displaced) m_player.RemoveItemFromSlot(card);
    for (const auto& card : displaced) {
        // Each placement shows in CardIn at once, so the next card can't be given the same slot. A
        // card without a free slot stays at rest.
        if (const DepartmentSlot* slot = FindFreeSlot(*card)) m_player.SwapItemFromSlot(nullptr, card, slot->number);
    }
    CheckDriversIntegrity();
}

} // namespace torvane
