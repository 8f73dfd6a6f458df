/*
 * Fills three popups about cars: two sell an offer of the shop, the third only leads to the daily
 * blueprints there. Each looks up its offer or car first and closes itself if there is none, then
 * sets texts, picture and timer. Each also notes its showing with the PopupScheduler, and the
 * blueprint popup reads that note back to stay away for the rest of the day.
 */
#include "ui/popups/offers/CarOfferPopups.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/InstantPurchase.h"
#include "player/record/KnownCard.h"
#include "player/time/TimeService.h"
#include "shop/purchases/OfferSales.h"
#include "shop/rules/OfferContents.h"
#include "shop/rules/SeasonCars.h"
#include "shop/rules/ShopCatalogue.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/CloseAtEnd.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PopupScheduler.h"
#include "ui/popups/offers/OfferConfirm.h"

namespace torvane {

COMPONENT(CarPurchasePopup)
COMPONENT(CarOfferPopup)
COMPONENT(BlueprintInShopPopup)

namespace {

// Without an id the first one that he lacks.
const ShopItemData* FindOffer(const std::string& id) {
    for (const ShopItemData& offer : System<ShopCatalogue>().Stock().timedOffers) {
        // A given id must match exactly, whatever the type of the offer; an empty id takes the
        // first car offer in stock order. CanBuy is asked in both cases, so an id that can't be
        // bought finds nothing, even with other cars on sale.
        const bool isWanted = id.empty() ? offer.Offer == OfferType::CAROFFER : offer.ItemId == id;
        if (isWanted && OfferSales::CanBuy(offer)) return &offer;
    }
    return nullptr;
}

} // namespace

void CarPurchasePopup::Show(const CarPurchase& shown) {
    const ShopItemData* offer = FindOffer(shown.offerId);
    // Each failure ends in a null car: no offer, no CAR payout in it, or a card that isn't found.
    // The one check below covers all three, and after it the offer is known to be there too.
    const std::optional<int32_t> id = offer ? FindPayout(PayoutsOf(*offer), "CAR") : std::nullopt;
    const auto car = id ? FindKnownCard(*id) : nullptr;
    if (!car) return System<PopupController>().ClosePopup();
    CloseAtEnd(*timer, offer->EndDate);
    // The blueprint count and the logo are filled by ShowBlueprints alone, so they are hidden when
    // the store sells the whole car.
    blueprints->SetActive(!offer->IsIAP());
    logo->Object().SetActive(!offer->IsIAP());
    offer->IsIAP() ? ShowWhole(*car) : ShowBlueprints(*car);
    BindPurchase(*this, *offer);
    System<PopupScheduler>().SetPopupDate(CarPurchase::kLayout);
}

void CarPurchasePopup::ShowWhole(const Item& car) {
    mainImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ShopPack, car.Id());
    kind->SetKey("SeasonCarPopup.Kind");
    title->SetKey("SeasonCarPopup.SpecialCarOffer");
    mainText->SetKey("SeasonCarPopup.Description", car.DisplayName());
}

void CarPurchasePopup::ShowBlueprints(const Item& car) {
    mainImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, car.Id());
    logo->picture = CarResourcesLoader::GetLogo(car.Id());
    kind->SetKey("CarShop.Blueprints");
    currentBlueprint->SetText(std::to_string(car.Count()));
    // With 12 blueprints of 40 the two labels read "12" and "/40".
    totalBlueprint->SetText("/" + std::to_string(car.CardThreshold));
    title->SetKey("Car.GetTheNow", ToUpperCase(car.FullDisplayName()));
    const Texts& texts = System<Texts>();
    // Two texts joined by a space: how many blueprints he has, then how many are missing.
    mainText->SetText(texts.Get("CarPurchase.YouHave", car.Count(), car.FullDisplayName()) + " " +
                      texts.Get("CarPurchase.PurchaseMissing", MissingBlueprints(car)));
}

void CarOfferPopup::Init() {
    const ShopItemData* offer = SeasonCars::Find();
    if (!offer) return System<PopupController>().ClosePopup();
    const auto car = FindKnownCard(*FindPayout(PayoutsOf(*offer), "CAR"));
    title->SetKey("Car.GetTheNow", ToUpperCase(car->FullDisplayName()));
    mainImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, car->Id());
    CloseAtEnd(*timer, offer->EndDate);
    BindPurchase(*this, *offer);
    // Noted under the shared name of the packs too, so this popup also holds back a division pack,
    // which waits an hour after that date.
    System<PopupScheduler>().SetPopupDate("ShopPackPopup");
    System<PopupScheduler>().SetPopupDate("CarOfferPopup");
}

void BlueprintInShopPopup::Show(const BlueprintInShop& shown) {
    // A negative id isn't looked up at all and closes the popup just as an unknown car does.
    const auto car = shown.car < 0 ? nullptr : FindKnownCard(shown.car);
    if (!car) return System<PopupController>().ClosePopup();
    // The missing count is part of the key: car 1010 with 5 missing gives
    // BlueprintInShopPopup_1010_5. One blueprint later the key ends in _4, and the popup may come
    // again on the same day.
    const std::string key = Format("BlueprintInShopPopup_{0}_{1}", shown.car, MissingBlueprints(*car));
    PopupScheduler& shownPopups = System<PopupScheduler>();
    if (shownPopups.WasShownToday(key)) return System<PopupController>().ClosePopup();
    // This has to follow the check above, or the popup would find its own note and close at once.
    shownPopups.SetPopupDate(key);
    title->SetKey("BlueprintInShop.Title", ToUpperCase(car->DisplayName()));
    mainText->SetKey("BlueprintInShop.Text", car->DisplayName());
    mainImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, shown.car);
    ratioValue->SetText(std::to_string(car->Count()));
    ratioMax->SetText("/" + std::to_string(car->CardThreshold));
    // There is no shop offer at hand here to take an end from, so the daily reset ends this popup.
    CloseAtEnd(*timer, System<TimeService>().NextDailyReset);
    confirmButton->SetListener(*this, [] {
        System<PopupController>().ExitPopup();
        System<TopPanelController>().GoToShop(PackOffer::DAILY_BLUEPRINTS);
    });
}

} // namespace torvane
