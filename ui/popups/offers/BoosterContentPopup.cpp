/*
 * Dresses a popup for one booster offer in one of two forms, chosen by IsBlueprintBooster:
 * blueprint boosters show their drop chances, the others a subtitle and the logo of the player's
 * league. The price and the button are left to BindPurchase at the end.
 */
#include "ui/popups/offers/BoosterContentPopup.h"

#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "player/progress/LeagueUpService.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/screens/BoosterText.h"
#include "ui/common/Pictures.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/offers/OfferConfirm.h"

namespace torvane {

COMPONENT(BoosterContentPopup)

void BoosterContentPopup::Show(const BoosterOffer& shown) {
    // Opened by its name alone it has nothing to sell.
    if (shown.offer.ItemId.empty()) return System<PopupController>().ClosePopup();
    const ShopItemData& offer = shown.offer;
    mainImage->picture = BoosterPicture(offer.BoosterId);
    bubbleText->SetText(BoosterText(offer.BoosterId, true));
    // The parts are switched both ways, so nothing depends on how they stood before.
    subtitle->SetActive(!offer.IsBlueprintBooster());
    chances->SetActive(offer.IsBlueprintBooster());
    chancesText->SetText(DropRateText());
    league->Object().SetActive(!offer.IsBlueprintBooster());
    league->picture = LeagueLogo(System<LeagueUpService>().PlayerLeague());
    if (offer.IsBlueprintBooster()) {
        const std::string several = System<Texts>().Get("Shop.BlueprintBoosterPack", offer.Amount);
        // An Amount of 1 takes the booster's own name; from 2 on the title tells the number.
        title->SetText(offer.Amount > 1 ? several : BoosterName(offer.BoosterId));
    } else {
        // The number here is what the catalogue says the booster holds, not the offer's Amount.
        title->SetKey("Shop.CardsBooster", System<ShopCatalogue>().CardsInBooster(offer.BoosterId));
    }
    BindPurchase(*this, offer);
}

} // namespace torvane
