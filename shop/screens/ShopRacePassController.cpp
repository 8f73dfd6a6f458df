/*
 * Draws the tiles for a single race pass and for its subscription, from the running season, the
 * pass's paid steps and the store's prices. The subscription lets the single pass draw first and
 * then overwrites the words and the price, so the base call has to stay at the top.
 */
#include "shop/screens/ShopRacePassController.h"

#include "core/content/Season.h"
#include "engine/scene/ComponentClass.h"
#include "player/progress/RacePass.h"
#include "player/time/ActivitiesService.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(ShopRacePassController)
COMPONENT(ShopRacePassSubscriptionController)

void ShopRacePassController::UpdateDisplay() {
    seasonName->SetText(System<ActivitiesService>().CurrentSeasonData.LocalizedName());
    picture->picture = System<Resources>().Find<Picture>(System<Season>().racePassRewardPicture);
    words->SetKey("Shop.RacePassRewards", static_cast<int32_t>(System<RacePass>().PaidSteps().size()));
    ShowPrice("Shop.OnlyPrice");
}

// Both tiles share this: a tap beside the price tells more and doesn't buy.
void ShopRacePassController::Explain() { System<PopupController>().Open("RacePassPopupFullScreen"); }

void ShopRacePassSubscriptionController::UpdateDisplay() {
    ShopRacePassController::UpdateDisplay();
    necklaceBadge->picture = System<Resources>().Find<Picture>(System<Season>().neckBadgePicture);
    words->SetKey("Shop.PassSubscriptionRewards", static_cast<int32_t>(System<RacePass>().PaidSteps().size()));
    ShowPrice("Generic.ByMonth");
    const Product* single = System<PurchaseManager>().GetProduct(ProductIds::kRacePass);
    // The single pass is here for comparison alone, its price struck through. If the store has no
    // such product the line is hidden.
    regularPrice->Object().SetActive(single != nullptr);
    if (single) regularPrice->SetKey("Generic.RegularPrice", "<s>" + single->PriceText() + "</s>");
}

} // namespace torvane
