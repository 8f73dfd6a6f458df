#pragma once
#include "hq/rules/SlotTable.h"
#include "player/record/UserService.h"

namespace torvane {

// The slots of the headquarters and the cards that work in them.
class DepartmentSlots {
public:
    using Slots = std::vector<const DepartmentSlot*>;

    DepartmentSlots();

    // Of a building or of one of its departments, in their order and without the drivers' seats.
    Slots SlotsOf(BuildingType type) const;
    // None for departments without a driver.
    const DepartmentSlot* SeatOf(BuildingType department) const;
    // Where the card works; none for one at rest.
    const DepartmentSlot* SlotOf(const Item& card) const;

    // Bought, in a department that stands.
    bool IsOpen(const DepartmentSlot& slot) const;
    bool Takes(const DepartmentSlot& slot, const Item& card) const;
    // None in an empty slot.
    std::shared_ptr<Item> CardIn(const DepartmentSlot& slot) const;
    // Where the player means any card to work: where it does, or the first open slot that takes it, whoever sits there,
    // or else the first that he can buy for it. Some cards fit into two departments. None while
    // its department has a job.
    const DepartmentSlot* FindSlotFor(const Item& card, bool inSecondDepartment) const;

    // Puts a card to work; in the recycler it only lies. Who sat there takes its place, or comes to rest. False, and
    // nothing, when the slot isn't open, has a job, or doesn't take the card.
    bool Equip(const DepartmentSlot& slot, const std::shared_ptr<Item>& card);

    // What lies there without being recycled comes to rest again.
    void EmptyRecycler();
    // After a load: slots that cost nothing are open, and each card at work has an open slot of its own that takes it.
    // One that has lost its slot gets another, or comes to rest. Both drivers have their seats.
    void PutInOrder();

private:
    // The first that takes the card, among the open slots or among those that can be bought.
    const DepartmentSlot* FindSlot(BuildingType department, const Item& card, bool isOpen) const;
    const DepartmentSlot* FindFreeSlot(const Item& card) const;
    void OpenFreeSlots();

    std::shared_ptr<const SlotTable> m_table;
    UserService& m_player = System<UserService>();
};

} // namespace torvane
