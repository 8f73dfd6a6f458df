/*
 * Lets the player set, switch or cancel the one wish he can have open. Show compares the requested
 * car with the stored trade and picks the setup or the removal layout. Both pass their action to
 * Bind, which closes the popup and tells the opener only if the action succeeds.
 */
#include "ui/popups/trade/TradeStorePopup.h"

#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/social/TradeMemory.h"
#include "player/social/TradeWish.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RequireFunds.h"
#include "ui/popups/trade/TradedCar.h"

namespace torvane {

COMPONENT(TradeStorePopup)

void TradeStorePopup::Show(const TradeStoreWish& wish) {
    const auto car = FindCar(wish.car);
    if (!car) return System<PopupController>().ClosePopup();
    // Kept in a member because it is called on the tap, after the request itself may be gone.
    m_confirmed = wish.confirmed;
    const TradeStore& store = System<UserService>().Part<TradeMemory>().TradeStore;
    InitDisplay(*car);
    // Three cases: with nothing for sale the wish is new; with car 7 for sale, opening car 7
    // offers removal, and opening car 9 offers to switch to it.
    if (store.status != TradeStoreStatus::ForSale) return InitSetupTrade(*car, "Popup.TradeStore.SetupText");
    store.cardId == car->Id() ? InitRemoveTrade(*car) : InitSetupTrade(*car, "Popup.TradeStore.SwitchText");
}

void TradeStorePopup::InitDisplay(const Item& car) {
    carImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, car.Id());
    currentBlueprints->SetText(std::to_string(car.Count()));
    maxBlueprints->SetText(std::to_string(car.CardThreshold));
    title->SetText(ToUpperCase(car.DisplayName()));
}

// The key names the popup's main text, which gets the car's name filled in. It is all that differs
// between a new wish and a switch.
void TradeStorePopup::InitSetupTrade(const Item& car, const char* text) {
    const Currency price = System<TradeWish>().GetPrice(car);
    mainText->SetKey(text, car.DisplayName());
    ShowButton(false);
    confirmButton->isInteractable = System<TradeWish>().MayWishFor(car);
    // A price of zero has no amount to show, so the button simply asks.
    price.Value > 0 ? SetPrice(*confirmButtonText, price) : confirmButtonText->SetKey("Generic.AskBlueprint");
    // The id is captured instead of the reference, since the car is held only while Show runs; the
    // tap looks it up again. RequireFunds comes first, so no wish is made without the money.
    Bind(
        [id = car.Id(), price] { return RequireFunds(price, "Trade wish") && System<TradeWish>().Make(*FindCar(id)); });
}

void TradeStorePopup::InitRemoveTrade(const Item& car) {
    mainText->SetKey("Popup.TradeStore.RemoveText", car.DisplayName());
    ShowButton(true);
    confirmButton->isInteractable = true;
    confirmButtonText->SetKey("Trade.CancelRequest");
    Bind([] {
        System<TradeWish>().TakeBack();
        return true;
    });
}

void TradeStorePopup::Bind(std::function<bool()> act) {
    confirmButton->SetListener(*this, [this, act = std::move(act)] {
        // A failed action leaves the popup open and the opener uninformed.
        if (!act()) return;
        System<PopupController>().ExitPopup();
        if (m_confirmed) m_confirmed();
    });
}

void TradeStorePopup::ShowButton(bool isForCancelling) {
    confirmButton->Object().Get<Image>()->color = isForCancelling ? cancelColor : setupColor;
    confirmButtonText->color = isForCancelling ? cancelTextColor : setupTextColor;
}

} // namespace torvane
