/*
 * Offers the season's car for purchase. Init fills the popup from the current offer, or closes it
 * if there is none, and keeps the product's id in m_product. The button buys that product, and
 * HearProduct closes the popup once it has been granted.
 */
#include "progression/screens/SeasonCarPopup.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "progression/rules/SeasonCar.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PopupScheduler.h"

namespace torvane {

COMPONENT(SeasonCarPopup)

void SeasonCarPopup::OnCreated() { System<EventService>().AddListener(*this, &SeasonCarPopup::HearProduct); }

void SeasonCarPopup::HearProduct(const OnProductGranted& news) {
    // ClosePopup isn't told which popup to close, so a grant of another product, or one that comes
    // while this popup is inactive, must not reach it.
    if (IsActive() && news.id == m_product) System<PopupController>().ClosePopup();
}

void SeasonCarPopup::Init() {
    const std::optional<SeasonCar> offer = SeasonCar::OnOffer();
    if (!offer) return System<PopupController>().ClosePopup();
    title->SetKey("SeasonCarPopup.SpecialCarOffer");
    mainText->SetKey("SeasonCarPopup.Description", offer->car->DisplayName());
    carImg->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ShopPack, offer->car->Id());
    livery->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, offer->livery);
    // An offer without an end hides the timer together with its parent.
    timer->Object().Parent()->SetActive(offer->endDate.has_value());
    if (offer->endDate) timer->SetEndDate(*offer->endDate);
    m_product = offer->product.id;
    confirmButtonText->SetText(offer->product.PriceText());
    confirmButton->SetListener(*this, [this] { System<PurchaseManager>().InitiatePurchase(m_product); });
    // No other offer of a car comes by itself today.
    System<PopupScheduler>().SetPopupDate("CarPurchasePopup");
}

} // namespace torvane
