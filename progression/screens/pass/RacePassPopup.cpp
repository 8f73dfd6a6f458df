/*
 * Fills the race pass sale with the season's pictures, the time left, the price and any discount.
 * PassSalePopup calls Show when the player lacks the pass; the confirm button then either buys the
 * offered product or, without one, leads to the shop.
 */
#include "progression/screens/pass/RacePassPopup.h"

#include "core/content/Season.h"
#include "engine/scene/ComponentClass.h"
#include "player/time/ActivitiesService.h"
#include "player/time/TimeService.h"
#include "progression/screens/pass/DeliveredPicture.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PopupScheduler.h"

namespace torvane {

COMPONENT(RacePassPopup)

void RacePassPopup::Show(const PassSale& sale) {
    const Season& season = System<Season>();
    mainImage->picture = System<Resources>().Find<Picture>(season.racePassRewardPicture);
    neckBadge->picture = System<Resources>().Find<Picture>(season.neckBadgePicture);
    // Follows the season's own pictures set above, which stay in view until the delivered ones
    // replace them.
    ShowDelivered(*neckBadge, "RacePassNeckBadge.png");
    ShowDelivered(*mainImage, "RacePassRewards.png");
    offerTimer->SetEndDate(System<TimeService>().NextSeasonReset);
    if (seasonName) seasonName->SetText(System<ActivitiesService>().CurrentSeasonData.LocalizedName());
    ShowDiscount(sale);
    // No product on offer means no price to show, so the button changes both its words and what it
    // does.
    if (const Product* offer = sale.Offer()) {
        confirmButtonText->SetKey("Shop.OnlyPrice", offer->PriceText());
        Sell(*offer);
    } else {
        confirmButtonText->SetKey("Generic.GoToShop");
        confirmButton->SetListener(*this, [this] { GoToShop(); });
    }
    // Neither comes by itself again today.
    for (const char* promotion : {"ShopPackPopup", "RacePassPopup"}) {
        System<PopupScheduler>().SetPopupDate(promotion);
    }
    if (quitButton) quitButton->SetListener(*this, [] { System<PopupController>().ExitPopup(); });
}

void RacePassPopup::ShowDiscount(const PassSale& sale) {
    const Product* before = sale.Before();
    if (promoRacepass) promoRacepass->SetActive(before != nullptr);
    if (hideDuringPromo) hideDuringPromo->SetActive(before == nullptr);
    // promoTimer stands for the whole discount block: discount and oldPrice are used below without
    // a test of their own, so a layout that has the timer needs those two as well.
    if (!before || !promoTimer) return;
    discount->SetKey("Generic.Discount", sale.Discount());
    oldPrice->SetText(before->PriceText());
    promoTimer->SetEndDate(System<TimeService>().NextSeasonReset);
}

void RacePassPopup::GoToShop() {
    // The popup is closed first, and this happens even when there is no top panel to open the
    // shop.
    System<PopupController>().ClosePopup();
    if (auto* bar = FindSystem<TopPanelController>()) bar->GoToShop(PackOffer::NONE);
}

} // namespace torvane
