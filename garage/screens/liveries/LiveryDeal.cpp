/*
 * Takes a livery from offer to purchase. OfferLivery opens the popup or page that fits the way it
 * is sold. AcceptOffer buys at the price the player has seen and, if that has changed, goes back
 * to OfferLivery. After a purchase LeaveOffer closes the popup and, if the shop is open, leads to
 * the car that wears the livery.
 */
#include "garage/screens/liveries/LiveryDeal.h"

#include "core/events/EventService.h"
#include "core/kinds/LiveryId.h"
#include "garage/cars/CarLiverySwapper.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/LiverySale.h"
#include "garage/rules/StoreGoods.h"
#include "garage/screens/PurchaseShow.h"
#include "garage/screens/liveries/ValidationPopup.h"
#include "progression/rules/ProgressionRequests.h"
#include "shop/rules/OfferPopups.h"
#include "shop/rules/ShopPopups.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RequireFunds.h"

namespace torvane {

void OfferLivery(int32_t liveryId, bool withCar) {
    auto& popups = System<PopupController>();
    switch (LiverySale(liveryId).way) {
        case LiverySale::Way::None: return;
        case LiverySale::Way::Store: {
            // The result is used directly, so Way::Store has to mean that LiveriesInStore() holds
            // this livery.
            const ShopItemData offer = FindGoods(LiveriesInStore(), liveryId)->offer;
            return offer.Offer == OfferType::SEASONCAR ? popups.LeaveFor(CarPurchase{offer.ItemId})
                                                       : popups.LeaveFor(SpecialLivery{liveryId});
        }
        case LiverySale::Way::RacePass: return EventService::Raise(OnRacePassWanted{});
        case LiverySale::Way::DailyOffer:
            // LiveryOffer carries no car. A daily offer that includes one goes on to the
            // validation popup of the plain price.
            if (!withCar) return popups.LeaveFor(LiveryOffer{liveryId});
            [[fallthrough]];
        case LiverySale::Way::Price: return popups.LeaveFor(LiveryValidation{liveryId, withCar});
    }
}

void SetPromise(Label& label, int32_t liveryId, bool withCar) {
    const int32_t car = CarOfLivery(liveryId);
    // Only a buyer who would end up with a livery but no car to put it on gets the text that names
    // the car.
    if (withCar || System<GarageManager>().IsPurchased(car)) return label.SetKey("LiveryPopup.MainText");
    label.SetKey("ValidationPopup.PurchaseLiveryCarNotOwned",
                 System<DatabaseService>().GetItemFromDB(car)->DisplayName());
}

void AcceptOffer(int32_t liveryId, const Currency& seenPrice, bool withCar) {
    // The store may have brought the car while he read this.
    withCar = withCar && !System<GarageManager>().IsPurchased(CarOfLivery(liveryId));
    const auto buy = withCar ? &UnlockCarInLivery : &BuyLivery;
    // The seen price goes along, so that a changed one comes back as PriceHasChanged and the
    // player gets to see the new offer first.
    switch (buy(liveryId, seenPrice)) {
        case LiveryPurchase::TooExpensive: RequireFunds(seenPrice, "Livery"); return;
        case LiveryPurchase::PriceHasChanged: {
            const LiverySale::Way way = LiverySale(liveryId).way;
            // No popup takes the place of this one.
            if (way == LiverySale::Way::None || way == LiverySale::Way::RacePass)
                System<PopupController>().ClosePopup();
            // withCar is already corrected here: if the car has come in the meantime, the new
            // offer is for the livery alone.
            return OfferLivery(liveryId, withCar);
        }
        case LiveryPurchase::Done: break;
    }
    LeaveOffer(liveryId);
    // The show is for a new car; a livery for a car he has, or bought without one, ends here.
    if (!withCar) return;
    const auto car = System<UserService>().Inventory.GetItemById(CarOfLivery(liveryId));
    PurchaseShow::Start(car, CarLiverySwapper::kPurchaseSeconds);
}

void LeaveOffer(int32_t liveryId) {
    System<PopupController>().ClosePopup();
    auto* tabs = FindSystem<BottomPanelController>();
    // Outside the shop, closing the popup is enough and the player stays where he is.
    if (!tabs || !tabs->IsSelected(tabs->shop)) return;
    const int32_t car = CarOfLivery(liveryId);
    const auto driven = System<UserService>().Inventory.GetEquippedCar();
    // The car he drives is shown under the HQ tab. Another one is looked up in the workshop, which
    // needs CarToShow set before it opens.
    if (driven && driven->Id() == car) return tabs->OnHqClicked(false);
    System<GarageManager>().CarToShow = {car, liveryId};
    tabs->OnWorkshopClicked(true);
}

} // namespace torvane
