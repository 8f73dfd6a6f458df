/*
 * Writes the price of a slot on a label and colours it by whether the player can pay now.
 */
#include "hq/screens/building/SlotPrice.h"

#include "core/locale/AmountText.h"
#include "engine/scene/Theme.h"
#include "player/money/EconomyService.h"

namespace torvane {

void ShowSlotPrice(Label& label, const DepartmentSlot& slot) {
    const auto& prices = System<UserService>().BuildingSlotPrices;
    const auto building = prices.find(slot.building);
    // A building without prices leaves the label's text and colour as they were.
    if (building == prices.end()) return;
    const Currency& price = building->second.at(static_cast<size_t>(slot.place));
    const bool canPay = System<EconomyService>().CanPay(price);
    label.color = System<Theme>().GetColor(canPay ? "text" : "textFaint");
    label.SetText(AmountText(price));
}

} // namespace torvane
