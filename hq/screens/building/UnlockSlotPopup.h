#pragma once
#include "hq/rules/SlotTable.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Offers one of a building's slots.
struct UnlockSlot {
    static constexpr const char* kLayout = "UnlockSlot";
    BuildingType building = BuildingType::FACTORY;
    // In its building's list.
    size_t place = 1;
};

class UnlockSlotPopup : public PopupFor<UnlockSlot> {
public:
    void Show(const UnlockSlot& offer) override;
    void CancelSlotPurchase();

    // Warns whoever would pay for an empty slot.
    Ref<Label> noCardYet;
    DERIVED_MEMBERS(PopupInfo, noCardYet)
    DERIVED_OPERATIONS(PopupInfo, CancelSlotPurchase)

private:
    static void BuyNewSlot(const UnlockSlot& offer);
};

} // namespace torvane
