/*
 * Follows a chain from the timed offers to the store product, from its payouts to a car and
 * livery, and from there to the player's leagues and garage. Any link that is missing ends the
 * search with `nullopt`, so a `SeasonCar` that comes back has a loaded car.
 */
#include "progression/rules/SeasonCar.h"

#include "cards/items/DatabaseService.h"
#include "core/content/RacingContent.h"
#include "garage/rules/GarageManager.h"
#include "shop/rules/OfferContents.h"
#include "shop/rules/ShopCatalogue.h"

namespace torvane {

std::optional<SeasonCar> SeasonCar::OnOffer() {
    const std::vector<ShopItemData>& offers = System<ShopCatalogue>().Stock().timedOffers;
    const auto offer = std::ranges::find(offers, OfferType::SEASONCAR, &ShopItemData::Offer);
    // `offer` may be the end here, so it is tested before it is read; the null product then covers
    // both failures.
    const Product* product = offer == offers.end() ? nullptr : System<PurchaseManager>().GetProduct(offer->IapItemId());
    if (!product) return std::nullopt;
    const std::optional<int32_t> id = FindPayout(product->payouts, "CAR");
    const std::optional<int32_t> livery = FindPayout(product->payouts, "LIVERY");
    if (!id || !livery || !System<RacingContent>().cars.Exists(*id)) return std::nullopt;
    auto car = System<DatabaseService>().GetItemFromDB(*id);
    const bool canRace = car && System<LeagueMilestones>().IsCarCategoryUnlocked(car->GTcategory());
    if (!canRace || System<GarageManager>().IsPurchased(*id)) return std::nullopt;
    return SeasonCar{*product, std::move(car), *livery, offer->EndDate};
}

} // namespace torvane
