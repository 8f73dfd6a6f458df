/*
 * Shows the price of all blueprints that a car lacks and buys them on confirmation. The purchase
 * show starts only if the purchase returns something, after the popup has been told to close.
 */
#include "garage/screens/workshop/CarInstantPurchasePopup.h"

#include "core/config/Configuration.h"
#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/InstantPurchase.h"
#include "garage/screens/PurchaseShow.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RequireFunds.h"

namespace torvane {

COMPONENT(CarInstantPurchasePopup)

void CarInstantPurchasePopup::Show(const CarInstantPurchase& offer) {
    if (!offer.car) return System<PopupController>().ExitPopup();
    const Item& car = *offer.car;
    const int32_t missing = MissingBlueprints(car);
    title->SetText(ToUpperCase(car.DisplayName()));
    mainImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, car.Id());
    carLogo->picture = CarResourcesLoader::GetLogo(car.Id());
    blueprints->color = Configuration::GetRarityColor(car.Rarity());
    count->SetText(Format("{0}/{1}", car.Count(), car.CardThreshold));
    mainText->SetKey("CarShop.InstantPurchasePopupText", missing);
    SetPrice(*confirmButtonText, InstantPurchasePrice(car));
    // The captured pointer keeps the car alive for the tap, even when the offer itself is gone.
    confirmButton->SetListener(*this, [car = offer.car] { Buy(*car); });
}

void CarInstantPurchasePopup::Buy(const Item& car) {
    // The price is worked out again here, since the count may have changed while the popup was
    // open. Without the funds this method buys nothing and doesn't close the popup.
    if (!RequireFunds(InstantPurchasePrice(car), "Car")) return;
    System<PopupController>().ExitPopup();
    if (const auto bought = BuyInstantly(car)) PurchaseShow::Start(bought);
}

} // namespace torvane
