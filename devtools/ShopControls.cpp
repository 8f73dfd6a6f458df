/*
 * Lists the controls for trying the shop: a purchase, the end of subscriptions, a discount,
 * adverts and the value worked out from their revenue. Each one calls the same services that hold
 * the shop's state, and nothing is remembered here. Only the discount is a switch; the others are
 * buttons.
 */
#include "devtools/ShopControls.h"

#include "analytics/ConversionValue.h"
#include "core/config/DebugOptions.h"
#include "engine/base/Log.h"
#include "player/record/UserService.h"
#include "shop/rules/AdvertisementService.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/screens/AdStreakPopup.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

constexpr int32_t kDiscount = 20;

// The catalogue's own value is the state. Any discount above 0 shows as on, and a press then sets
// it to 0 instead of to kDiscount.
bool AreBoostersReduced() { return System<ShopCatalogue>().GetBlueprintBoosterDiscountValue() > 0; }

// They end at the next arrival.
void CancelSubscriptions() {
    const std::string account = System<UserService>().User.PlayerId;
    // All three are cancelled without asking which of them the account has.
    for (const char* id : {ProductIds::kVipWeekly, ProductIds::kVipMonthly, ProductIds::kRacePassSubscription}) {
        System<Store>().CancelSubscription(id, account);
    }
}

void WriteConversionValue() {
    Log::Information(Format("Conversion value: {0}", GetConversionValue(DebugOptions::Current().AdRevenue)));
}

} // namespace

StaffControls GetShopControls() {
    return {
        {"Shop", "BuyTestProduct", [] { System<PurchaseManager>().InitiatePurchase("com.vxm.torvane.1000credits"); }},
        {"Shop", "Cancel all subscriptions", CancelSubscriptions},
        {"Shop", "Blueprint boosters for less",
         [] { System<ShopCatalogue>().DiscountBlueprintBoosters(AreBoostersReduced() ? 0 : kDiscount); },
         AreBoostersReduced},
        {"Shop", "TryToShowInterstitial", [] { Forget(System<AdvertisementService>().TryToShowInterstitial()); }},
        {"Shop", "Write the adverts' conversion value into the log", WriteConversionValue},
        {"Shop", "OpenAdStreakPanel", [] { System<PopupController>().Open(AdStreakWanted{.isAskedFor = true}); }}};
}

} // namespace torvane
