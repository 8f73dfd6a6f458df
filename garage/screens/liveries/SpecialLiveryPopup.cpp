/*
 * Offers a livery for the store's own price and starts the purchase. Show looks among the store's
 * goods, fills in the texts and remembers the livery; pressing the button only starts the payment.
 * The popup stays until the event of a new livery names the remembered one, and then LeaveOffer
 * takes over.
 */
#include "garage/screens/liveries/SpecialLiveryPopup.h"

#include "core/events/EventService.h"
#include "core/kinds/LiveryId.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/LiverySale.h"
#include "garage/rules/StoreGoods.h"
#include "garage/screens/liveries/LiveryDeal.h"
#include "shop/rules/OfferContents.h"
#include "shop/rules/PurchaseManager.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PopupScheduler.h"

namespace torvane {

COMPONENT(SpecialLiveryPopup)

namespace {

// Without a wish, one that is on offer now. None for a livery that he has, nor for one that comes with its car.
std::optional<StoreGoods> Find(int32_t wanted) {
    std::vector<StoreGoods> liveries = LiveriesInStore();
    // Goods of another offer type go first, then liveries whose sale no longer leads to the store,
    // so even a livery asked for by id is found only if it can be bought there now.
    std::erase_if(liveries, [](const auto& livery) {
        return livery.offer.Offer != OfferType::LIVERY || LiverySale(livery.id).way != LiverySale::Way::Store;
    });
    // Zero stands for no wish. With 501 and 502 left, 502 is taken, being the last; with nothing
    // left, the wish stays zero.
    if (wanted == 0 && !liveries.empty()) wanted = liveries.back().id;
    return FindGoods(liveries, wanted);
}

} // namespace

void SpecialLiveryPopup::OnCreated() {
    System<EventService>().AddLastingListener(*this, &SpecialLiveryPopup::HearLivery);
}

void SpecialLiveryPopup::Show(const SpecialLivery& order) {
    const auto livery = Find(order.liveryId);
    const auto car = livery ? System<DatabaseService>().GetItemFromDB(CarOfLivery(livery->id)) : nullptr;
    // Set before the popup may close, so that an order that finds nothing doesn't leave the former
    // livery to be waited for.
    m_liveryId = livery ? livery->id : 0;
    if (!car) return System<PopupController>().ClosePopup();
    const std::string end = LastDayOf(livery->offer);
    view->Show(m_liveryId, CarSpriteType::PopupPack);
    title->SetKey("SpecialLiveryPopup.LiveryOffer", ToUpperCase(car->DisplayName()));
    const std::string name = LocalizationHelpers::InCapitals(CarResourcesLoader::LiveryName(m_liveryId));
    const Texts& texts = System<Texts>();
    std::string text = texts.Get("SpecialLiveryPopup.Description", name, end);
    if (!System<GarageManager>().IsPurchased(car->Id())) {
        text += '\n' + texts.Get("ValidationPopup.PurchaseLiveryCarNotOwned", car->DisplayName());
    }
    mainText->SetText(text);
    timedOfferText->SetKey("SpecialLiveryPopup.Timer", end);
    confirmButtonText->SetText(livery->product.PriceText());
    // Only the product's id is kept, because the goods found here are gone once Show returns.
    confirmButton->SetListener(*this, [id = livery->product.id] { System<PurchaseManager>().InitiatePurchase(id); });
    System<PopupScheduler>().SetPopupDate(SpecialLivery::kLayout);
}

void SpecialLiveryPopup::HearLivery(const OnNewLiveryAcquired& news) {
    // The event tells of liveries from elsewhere too, so only the one on sale here, while the
    // popup is open, ends the offer.
    if (IsActive() && news.liveryId == m_liveryId) LeaveOffer(m_liveryId);
}

} // namespace torvane
