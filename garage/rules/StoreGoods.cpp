/*
 * Joins the shop's running offers with the products of the store and lists the cars or liveries
 * that these pay out. Each entry holds copies of its offer and product, so callers can keep it.
 * The list is built anew at each call and follows the stock of the moment.
 */
#include "garage/rules/StoreGoods.h"

#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/base/LetterCase.h"
#include "engine/base/ParseNumber.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopCatalogue.h"

#include <ranges>

namespace torvane {
namespace {

// An offer whose product the store doesn't know is left out.
std::vector<StoreGoods> Read(std::string_view subtype, std::initializer_list<OfferType> kinds) {
    std::vector<StoreGoods> goods;
    for (const ShopItemData& offer : System<ShopCatalogue>().Stock().timedOffers) {
        const bool isSold = Contains(kinds, offer.Offer) && !offer.IsOver();
        const Product* product = isSold ? System<PurchaseManager>().GetProduct(offer.IapItemId()) : nullptr;
        if (!product) continue;
        for (const Payout& payout : product->payouts) {
            // A product may pay out several things, so one offer can give several entries or none.
            // Payouts whose data isn't a number are passed over.
            const auto id = ParseNumber<int32_t>(payout.data);
            if (id && EqualsIgnoringCase(payout.subtype, subtype)) goods.push_back({*id, offer, *product});
        }
    }
    return goods;
}

} // namespace

std::vector<StoreGoods> LiveriesInStore() { return Read("LIVERY", {OfferType::LIVERY, OfferType::SEASONCAR}); }
std::vector<StoreGoods> CarsInStore() { return Read("CAR", {OfferType::SEASONCAR}); }

std::optional<StoreGoods> FindGoods(const std::vector<StoreGoods>& goods, int32_t id) {
    const auto last = std::views::reverse(goods);
    // Searched from the back, so the first hit is the last offer. It is copied out because the
    // list may be a temporary of the caller.
    const auto* found = FindIn(last, id, &StoreGoods::id);
    return found ? std::optional(*found) : std::nullopt;
}

} // namespace torvane
