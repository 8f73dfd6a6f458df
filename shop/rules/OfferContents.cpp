/*
 * Finds out what an offer contains and how its title and last day are written. Contents come from
 * the welcome pack, the store's product or the offer itself, in that order.
 */
#include "shop/rules/OfferContents.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"
#include "engine/base/ParseNumber.h"
#include "engine/base/Texts.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/SpecialPacks.h"

namespace torvane {

using LocalizationHelpers::Localize;

std::vector<Payout> PayoutsOf(const ShopItemData& offer) {
    if (offer.ItemId == WelcomePack::kId) return WelcomePack::Payouts();
    const Product* product = offer.IsIAP() ? System<PurchaseManager>().GetProduct(offer.IapItemId()) : nullptr;
    // An offer for money whose product isn't known falls back on its own payouts.
    return product ? product->payouts : offer.Payouts;
}

std::optional<int32_t> FindPayout(const std::vector<Payout>& payouts, std::string_view kind) {
    const auto* found =
        FindWhere(payouts, [kind](const Payout& payout) { return EqualsIgnoringCase(payout.subtype, kind); });
    // Only the first match counts; if its data isn't a number, there is no result.
    return found ? ParseNumber(found->data) : std::nullopt;
}

std::string PackTitle(const std::string& productId) {
    // Takes what follows the last dot, or the whole id if there is none.
    const std::string key = productId.substr(productId.rfind('.') + 1);
    if (productId == ProductIds::kStarterPack) return Localize("Shop.StarterPack");
    if (!ProductIds::IsDivisionPack(productId)) return Localize("Shop.SpecialOffer." + key);
    // "l2d3pack"
    return Format(Localize("Shop.LeagueSpecialPackOffer"), key.substr(3, 1));
}

std::string LastDayOf(const ShopItemData& offer) {
    // The end itself is excluded: an offer that ends on 8 May names 7 May.
    return Format(System<Texts>().GetCulture(), "{0:M}", *offer.EndDate - std::chrono::days{1});
}

} // namespace torvane
