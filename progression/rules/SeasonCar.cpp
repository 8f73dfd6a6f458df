#include "progression/rules/SeasonCar.h"

#include "cards/items/DatabaseService.h"
#include "core/content/RacingContent.h"
#include "engine/base/LetterCase.h"
#include "engine/base/ParseNumber.h"
#include "garage/rules/GarageManager.h"
#include "shop/rules/ShopCatalogue.h"

namespace torvane {
namespace {

// By the payout's kind, "CAR". None for a product that holds no such thing.
std::optional<int32_t> IdOf(const Product& product, std::string_view kind) {
    const auto found = std::ranges::find_if(product.payouts, [kind](const Payout& payout) {
        return payout.type == Payout::Type::Item && ToUpperCase(payout.subtype) == kind;
    });
    return found == product.payouts.end() ? std::nullopt : ParseNumber(found->data);
}

} // namespace

std::optional<SeasonCar> SeasonCar::OnOffer() {
    const std::vector<ShopItemData>& offers = System<ShopCatalogue>().Stock().timedOffers;
    const auto offer = std::ranges::find(offers, OfferType::SEASONCAR, &ShopItemData::Offer);
    const Product* product = offer == offers.end() ? nullptr : System<PurchaseManager>().GetProduct(offer->IapItemId());
    const std::optional<int32_t> id = product ? IdOf(*product, "CAR") : std::nullopt;
    const std::optional<int32_t> livery = product ? IdOf(*product, "LIVERY") : std::nullopt;
    if (!id || !livery || !System<RacingContent>().cars.Exists(*id)) return std::nullopt;
    auto car = System<DatabaseService>().GetItemFromDB(*id);
    const bool canRace = car && System<LeagueMilestones>().IsCarCategoryUnlocked(car->GTcategory());
    if (!canRace || System<GarageManager>().IsPurchased(*id)) return std::nullopt;
    return SeasonCar{*product, std::move(car), *livery, offer->EndDate};
}

} // namespace torvane
