/*
 * Weighs the payouts of packs against what the player has. IsOfUse judges one pack by its car and
 * its livery, and a pack with neither is of no use. Find goes through the catalogue's timed
 * offers, so it finds nothing before the first load. Its pointer leads into the catalogue's stock
 * and mustn't be kept once that is rebuilt.
 */
#include "shop/rules/SeasonCars.h"

#include "cards/items/DatabaseService.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/Contains.h"
#include "player/cards/GarageMemory.h"
#include "shop/rules/OfferContents.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopCatalogue.h"

namespace torvane::SeasonCars {

bool IsOfUse(const ShopItemData& pack) {
    GarageMemory& memory = System<UserService>().Part<GarageMemory>();
    const std::vector<Payout> payouts = PayoutsOf(pack);
    const std::optional<int32_t> car = FindPayout(payouts, "CAR");
    const std::optional<int32_t> livery = FindPayout(payouts, "LIVERY");
    const auto hasCar = [&memory](int32_t id) { return Contains(memory.PurchasedCars, id); };
    // A livery alone is for those who have its car.
    return (car && !hasCar(*car)) ||
           (livery && hasCar(CarOfLivery(*livery)) && !Contains(memory.OwnedLiveries, *livery));
}

const ShopItemData* Find() {
    const UserService& player = System<UserService>();
    const ShopItemData* latest = nullptr;
    for (const ShopItemData& offer : System<ShopCatalogue>().Stock().timedOffers) {
        // CanBuy comes last, so the store is asked only about season cars whose time isn't over.
        const bool isSold = offer.Offer == OfferType::SEASONCAR && !offer.IsOver() &&
                            System<PurchaseManager>().CanBuy(offer.IapItemId());
        const std::optional<int32_t> id = isSold ? FindPayout(PayoutsOf(offer), "CAR") : std::nullopt;
        const auto car =
            id && !player.Inventory.GetItemById(*id) ? System<DatabaseService>().GetItemFromDB(*id) : nullptr;
        // The loop runs on after a match, so the last fitting pack in the list wins.
        if (car && car->Inactive()) latest = &offer;
    }
    return latest;
}

} // namespace torvane::SeasonCars
