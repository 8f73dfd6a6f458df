/*
 * Dresses the shop's tiles for special offers, layer upon layer. The base class first shows the
 * offer itself, then the product id leads to a background picture and a light colour, and the
 * variant with a livery adds two sprites taken from the offer's payouts. Each override runs its
 * parent's first.
 */
#include "shop/screens/ShopSpecialOfferController.h"

#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "shop/rules/OfferContents.h"
#include "shop/screens/ShopSpecialOffersSO.h"

namespace torvane {

COMPONENT(ShopSpecialOfferController)
COMPONENT(ShopCarController)

void ShopSpecialOfferController::UpdateDisplay() {
    CarOfferController::UpdateDisplay();
    const ShopSpecialOffersSO& looks = System<ShopSpecialOffersSO>();
    const std::string product = OfferData().IapItemId();
    // A product without an entry keeps the background that the tile already has.
    if (const auto* look = looks.Find(product)) {
        backgroundImage->picture = System<Resources>().Load<Picture>(look->backgroundImage);
    }
    looks.Tint(*light, product);
}

void ShopCarController::UpdateDisplay() {
    ShopSpecialOfferController::UpdateDisplay();
    const std::vector<Payout> payouts = PayoutsOf(OfferData());
    picture->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ShopPack, FindPayout(payouts, "CAR"));
    livery->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, FindPayout(payouts, "LIVERY"));
}

} // namespace torvane
