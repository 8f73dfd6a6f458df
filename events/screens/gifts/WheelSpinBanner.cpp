/*
 * Offers the prize wheel on a banner, with the look and price that fit the player's state. The
 * look depends on whether the spin is free; the price is decided separately. A press raises
 * OnWheelWanted and leaves the rest to its listeners.
 */
#include "events/screens/gifts/WheelSpinBanner.h"

#include "backend/client/BackendContentService.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/EventRequests.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"

namespace torvane {

COMPONENT(WheelSpinBanner)

bool WheelSpinBanner::IsAvailable() const {
    // Needs both the finished main tutorial and a connection.
    return System<UserService>().User.IsMainTutorialDone() && !System<BackendContentService>().OfflineMode;
}

void WheelSpinBanner::OnCreated() {
    Banner::OnCreated();
    System<EventService>().AddListener(*this, &WheelSpinBanner::HearHome);
}

void WheelSpinBanner::InitDisplayAndListeners() {
    ShowSpin();
    button->AddListener(*this, [] { EventService::Raise(OnWheelWanted{}); });
}

void WheelSpinBanner::ShowSpin() {
    const bool isFree = m_wheel.IsFree();
    offerImage->picture = isFree ? freeSpinSprite : premiumSpinSprite;
    title->SetKey(isFree ? "Banner.Wheel" : "Wheel.Premium");
    // A spin that he has paid for, or a prize that waits, costs nothing more.
    const bool isForSale = !m_wheel.CanSpin() && !m_wheel.Won();
    // No product, because nothing is for sale or the shop doesn't give one, hides the price. A
    // paid spin that still waits therefore has the premium look without a price.
    const Product* spin = isForSale ? System<PurchaseManager>().GetProduct(ProductIds::kPremiumWheelSpin) : nullptr;
    price->Object().SetActive(spin != nullptr);
    if (spin) price->SetText(spin->PriceText());
}

} // namespace torvane
