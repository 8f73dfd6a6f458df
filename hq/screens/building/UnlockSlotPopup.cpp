/*
 * Offers a slot for sale and carries the purchase through. Show fills in the building, the price
 * and a warning for a player with no card to put there, and ties the confirm button to this offer.
 * A tap then checks the funds, closes the popup and buys, in that order.
 */
#include "hq/screens/building/UnlockSlotPopup.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "core/audio/SoundManager.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "hq/rules/CardLists.h"
#include "hq/screens/BuildingLook.h"
#include "player/money/SlotPurchase.h"
#include "player/record/UserService.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RequireFunds.h"

namespace torvane {

COMPONENT(UnlockSlotPopup)

namespace {

const Currency& PriceOf(const UnlockSlot& offer) {
    return System<UserService>().BuildingSlotPrices.at(offer.building).at(offer.place);
}

bool HasCardFor(const UnlockSlot& offer) {
    return std::ranges::any_of(System<DepartmentSlots>().SlotsOf(offer.building), [&](const DepartmentSlot* slot) {
        return slot->place == static_cast<int32_t>(offer.place) && !CardLists::ForSlot(*slot).empty();
    });
}

} // namespace

void UnlockSlotPopup::Show(const UnlockSlot& offer) {
    const std::string name = "BuildingNameFull." + std::string(EnumName(offer.building));
    mainImage->picture = BuildingLook::Model(offer.building);
    title->SetKey("Documentation.Unlock_Title");
    mainText->SetKey("Documentation.Unlock_Text1", System<Texts>().Get(name));
    noCardYet->Object().SetActive(!HasCardFor(offer));
    SetPrice(*confirmButtonText, PriceOf(offer));
    // The offer is copied into the listener, because the tap comes after Show has returned and its
    // reference may be gone.
    confirmButton->SetListener(*this, [offer] { BuyNewSlot(offer); });
    System<AnalyticsService>().RecordEvent(GameEventFactory::PurchasePopup("Slot", PriceOf(offer)));
}

void UnlockSlotPopup::BuyNewSlot(const UnlockSlot& offer) {
    // Without the funds it ends here, before this popup is closed or anything is bought.
    if (!RequireFunds(PriceOf(offer), "Slot")) return;
    System<PopupController>().ExitPopup();
    // The sound belongs to a purchase that succeeded.
    if (!BuySlot(offer.building, offer.place)) return;
    System<SoundManager>().PlaySound("UnlockSlot", 1);
}

void UnlockSlotPopup::CancelSlotPurchase() { System<PopupController>().ExitPopup(); }

} // namespace torvane
