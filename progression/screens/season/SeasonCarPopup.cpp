/*
 * Offers the car of the season and sells it. Init goes on only if there is an offer, its car is
 * known and the player's leagues have unlocked the car's category; otherwise it closes the popup.
 * The confirm button merely starts the purchase: the popup closes when HearProduct, registered on
 * creation, learns that this very product has been granted.
 */
#include "progression/screens/season/SeasonCarPopup.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/progress/LeagueMilestones.h"
#include "player/record/KnownCard.h"
#include "shop/rules/OfferContents.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/SeasonCars.h"
#include "ui/common/popups/CloseAtEnd.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PopupScheduler.h"

namespace torvane {

COMPONENT(SeasonCarPopup)

void SeasonCarPopup::OnCreated() { System<EventService>().AddListener(*this, &SeasonCarPopup::HearProduct); }

void SeasonCarPopup::HearProduct(const OnProductGranted& news) {
    // Other products may be granted while this is open, so the id has to match.
    if (IsActive() && news.id == m_product) System<PopupController>().ClosePopup();
}

void SeasonCarPopup::Init() {
    const ShopItemData* offer = SeasonCars::Find();
    const auto car = offer ? FindKnownCard(*FindPayout(PayoutsOf(*offer), "CAR")) : nullptr;
    const bool canRace = car && System<LeagueMilestones>().IsCarCategoryUnlocked(car->GTcategory());
    // Has to come before all that follows, which uses offer and car without asking again. A
    // missing offer ends here too, as it leaves car null.
    if (!canRace) return System<PopupController>().ClosePopup();
    title->SetKey("SeasonCarPopup.SpecialCarOffer");
    mainText->SetKey("SeasonCarPopup.Description", car->DisplayName());
    carImg->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ShopPack, car->Id());
    livery->picture =
        CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, FindPayout(PayoutsOf(*offer), "LIVERY"));
    // An offer without an end has nothing to count down, so the whole frame around the timer goes.
    timer->Object().Parent()->SetActive(offer->EndDate.has_value());
    CloseAtEnd(*timer, offer->EndDate);
    const Product& product = *System<PurchaseManager>().GetProduct(offer->IapItemId());
    // Kept as a member because the tap and HearProduct need it after Init has returned.
    m_product = product.id;
    confirmButtonText->SetText(product.PriceText());
    confirmButton->SetListener(*this, [this] { System<PurchaseManager>().InitiatePurchase(m_product); });
    // No other offer of a car comes by itself today.
    System<PopupScheduler>().SetPopupDate("CarPurchasePopup");
}

} // namespace torvane
