/*
 * Draws the shop's large tiles: packs, cars, liveries, boosters and the VIP subscription. SetOffer
 * keeps the offer, shows its price and end, and then calls the kind's UpdateDisplay, which may
 * replace both. A livery of the day comes through SetLivery instead and has no offer behind it. A
 * tap on the tile runs Explain and one on the price's button runs BuyItem; a kind that doesn't
 * override Explain sells either way.
 */
#include "shop/screens/ShopOfferController.h"

#include "analytics/StoreService.h"
#include "cards/items/BundleService.h"
#include "cards/items/DatabaseService.h"
#include "cards/items/ItemLevelingService.h"
#include "cards/screens/GiftLook.h"
#include "core/kinds/LiveryId.h"
#include "core/locale/AmountText.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/LiverySale.h"
#include "player/time/TimeService.h"
#include "shop/purchases/Goods.h"
#include "shop/rules/OfferContents.h"
#include "shop/rules/OfferPopups.h"
#include "shop/rules/PackToShow.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/screens/BoosterText.h"
#include "shop/screens/OfferTap.h"
#include "shop/screens/PackContents.h"
#include "shop/screens/ShopController.h"
#include "ui/common/Pictures.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(ShopPackController)
COMPONENT(CarOfferController)
COMPONENT(ShopLiveryController)
COMPONENT(ShopLargeBoosterController)
COMPONENT(ShopVipSubscriptionOffer)

namespace {

// An empty name makes ShopPackController hide the emblem.
const char* EmblemOf(StoreKind store) {
    switch (store) {
        case StoreKind::Editor:
        case StoreKind::Samsung: return "shopping";
        case StoreKind::Vivaze: return "store";
        default: return "";
    }
}

} // namespace

void ShopOfferController::OnCreated() {
    Object().Get<Button>()->AddListener(*this, [this] { Explain(); });
    // The price has a button in some layouts only; in the others, the tile itself takes the tap
    // and Explain decides where it leads.
    if (auto* sale = price->Object().Get<Button>()) sale->AddListener(*this, [this] { BuyItem(); });
}

void ShopOfferController::OnEnabled() {
    // The flag is shared by all large tiles: those enabled while it is set are animated, and the
    // first to be disabled clears it for whatever is enabled later.
    if (auto* shine = Object().Get<Animator>()) shine->SetFlag("StartAnimOffer", System<OfferAttention>().isWanted);
}

void ShopOfferController::OnDisabled() { System<OfferAttention>().isWanted = false; }

void ShopOfferController::SetOffer(ShopItemData offer) {
    m_offer = std::move(offer);
    if (price) price->Show(m_offer);
    // What is over leaves the shop, in the next frame: this one may still be filling it.
    if (timer) {
        timer->Callback = [this] {
            // The shop is looked up when the call runs and not captured, since it may have closed
            // by then.
            CallLater("Over", 0, [] {
                if (auto* shop = FindSystem<ShopController>()) shop->Refresh();
            });
        };
        // Without an end date this passes none on. The kind's UpdateDisplay comes later and can
        // still put another countdown here.
        timer->ShowEnd(m_offer.EndDate);
    }
    UpdateDisplay();
}

// Removes the callback that SetOffer may have left, so the end of the day doesn't refresh the shop
// from here. Unlike SetOffer, it needs a layout with a timer.
void ShopOfferController::CountDownDay() {
    timer->Callback = nullptr;
    timer->ShowEnd(System<TimeService>().NextDailyReset);
}

void ShopOfferController::ShowPrice(const char* key) {
    using LocalizationHelpers::Localize;
    // Without a product there is no price to put into the sentence, so the tile says that it isn't
    // available.
    const Product* product = System<PurchaseManager>().GetProduct(m_offer.IapItemId());
    price->ShowText(product ? Format(Localize(key), product->PriceText()) : Localize("Generic.NotAvailable"));
}

void ShopOfferController::BuyItem() { Forget(OfferTap::Tap(m_offer)); }

void ShopPackController::UpdateDisplay() {
    store->icon = EmblemOf(StoreService::GetStore());
    store->Object().SetActive(!store->icon.empty());
    packName->SetText(PackTitle(OfferData().ItemId));
    Object().Get<PackContents>()->Show(PayoutsOf(OfferData()));
}

// The starter pack alone has a popup that tells more; for other packs a tap anywhere starts the
// purchase.
void ShopPackController::Explain() {
    const bool isStarterPack = OfferData().ItemId == ProductIds::kStarterPack;
    if (!isStarterPack) return BuyItem();
    System<PopupController>().Open("StarterPackPopup");
}

void CarOfferController::UpdateDisplay() {
    const std::vector<Payout> payouts = PayoutsOf(OfferData());
    const std::optional<int32_t> car = FindPayout(payouts, "CAR");
    const std::optional<int32_t> livery = FindPayout(payouts, "LIVERY");
    // The offer's own car goes first, then the car that its livery belongs to. With neither it is
    // 0, and an item that isn't found leaves the name empty.
    const int32_t shown = car ? *car : livery ? CarOfLivery(*livery) : 0;
    const auto item = System<DatabaseService>().GetItemFromDB(shown);
    packName->SetText(item ? item->FullDisplayName() : "");
    // If both are in the offer, the livery picks the picture, while name and logo still go by the
    // car.
    picture->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, livery ? livery : car);
    if (logo) logo->picture = CarResourcesLoader::GetLogo(shown);
    kind->SetKey(OfferData().Offer == OfferType::SEASONCAR ? "ShopPack.SeasonCar" : "ShopPack.CarOffer");
    // The picture shows these.
    Rewards beside = RewardsOf(payouts);
    // A card is dropped only if it is the offered car, so other cards are still named. A car with
    // its livery and some credits leaves the credits; a car alone leaves no words.
    std::erase_if(beside, [&](const Reward& reward) {
        return reward.kind == Reward::Kind::Livery || (reward.kind == Reward::Kind::Card && reward.id == car);
    });
    words->SetText(beside.empty() ? "" : LookOf(beside).name);
    ShowValue(*value, *valueText, payouts);
}

// Fills the tile from the day's sale without an offer, so the price, which SetOffer would show, is
// set here.
void ShopLiveryController::SetLivery(int32_t liveryId) {
    const LiverySale sale(liveryId);
    ShowLivery(liveryId, sale.discount);
    kind->SetKey("Shop.Livery");
    CountDownDay();
    const PriceData usual =
        System<ItemLevelingService>().LiveryPrices.GetPriceDataOf(liveryId, System<DatabaseService>());
    // A livery that usually costs 99, at 33 percent off, shows 99 as the old price beside the new
    // 66. Without a discount the sale's price stands alone.
    sale.discount > 0
        ? price->ShowReduced(LocalizationHelpers::GetNumberFormated(int64_t{usual.Price}), AmountText(sale.price))
        : price->ShowText(AmountText(sale.price));
}

// Shared by both ways of filling the tile. It keeps the id that BuyItem needs, and expects a
// livery whose car is in the database.
void ShopLiveryController::ShowLivery(int32_t liveryId, int32_t discount) {
    m_livery = liveryId;
    discountFlag->SetActive(discount > 0);
    percentOffText->SetKey("Generic.Discount", discount);
    packName->SetText(System<DatabaseService>().GetItemFromDB(CarOfLivery(liveryId))->FullDisplayName());
    picture->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, liveryId);
}

void ShopLiveryController::UpdateDisplay() {
    const std::optional<int32_t> livery = FindPayout(PayoutsOf(OfferData()), "LIVERY");
    if (!livery) return;
    ShowLivery(*livery, 0);
    // Has to follow ShowLivery, which has just put the three-quarter picture there.
    picture->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ShopPack, *livery);
    kind->SetKey("Shop.LiveryOffer");
    price->Show(OfferData());
    logo->Object().SetActive(true);
    logo->picture = CarResourcesLoader::GetLogo(CarOfLivery(*livery));
    if (!OfferData().EndDate) return;
    // SetOffer has passed this date on already, but before the timer had these words, so it is
    // handed over again.
    timer->stringFormatText = System<Texts>().Get("SpecialLiveryPopup.Timer", LastDayOf(OfferData()));
    timer->ShowEnd(OfferData().EndDate);
}

void ShopLiveryController::BuyItem() {
    PopupController& popups = System<PopupController>();
    // Neither way buys at once: the offer only decides which popup opens for the livery.
    OfferData().IsIAP() ? popups.Open(SpecialLivery{m_livery}) : popups.Open(LiveryOffer{m_livery});
}

void ShopLargeBoosterController::UpdateDisplay() {
    const ShopItemData& offer = OfferData();
    picture->picture = BoosterPicture(offer.BoosterId);
    offer.IsBlueprintBooster() ? ShowBlueprints() : ShowCards();
    discountFlag->SetActive(offer.Discount > 0);
    discountValue->SetKey("Generic.Discount", offer.Discount);
    // A discount holds for the day, so the countdown to the daily reset takes the place of the
    // offer's own end.
    if (offer.Discount > 0) CountDownDay();
    // Each building has its colour, and so has each category of cars.
    constexpr std::array kColors{std::pair("FACTORY", "#B5601C"),   std::pair("DRIVER", "#2860B4"),
                                 std::pair("MARKETING", "#A82C66"), std::pair("RACING_CREW", "#1E7A48"),
                                 std::pair("RESEARCH", "#5A3CA8"),  std::pair("GR_300", "#56667E"),
                                 std::pair("GR_400", "#2C7A3E"),    std::pair("GR_600", "#2A5A9C"),
                                 std::pair("GR_750", "#6A3A9A"),    std::pair("HYP", "#A8282E")};
    // The group is found anywhere in the booster's id: one that contains GR_400 gets #2C7A3E. An
    // id with none of these names leaves the face's colour alone.
    for (const auto& [group, color] : kColors) {
        if (offer.BoosterId.find(group) != std::string::npos) face->color = *Color::FromHex(color);
    }
}

void ShopLargeBoosterController::ShowBlueprints() {
    const ShopItemData& offer = OfferData();
    // 4 cards in a booster and an Amount of 2 make 8; an Amount of 0 counts as 1.
    const int32_t count = System<ShopCatalogue>().CardsInBooster(offer.BoosterId) * std::max(1, offer.Amount);
    const int category = BundleService::GetGTCategoryFromBoosterId(offer.BoosterId);
    packName->SetKey("Generic.BuyAndGetFree_0", count, LocalizationHelpers::GetGRCategoryText(category));
    words->Object().SetActive(false);
}

void ShopLargeBoosterController::ShowCards() {
    packName->SetText(BoosterName(OfferData().BoosterId));
    words->SetText(BoosterText(OfferData().BoosterId, false));
}

// Replaces the price that SetOffer has just shown with one by the month.
void ShopVipSubscriptionOffer::UpdateDisplay() { ShowPrice("Generic.ByMonth"); }

void ShopVipSubscriptionOffer::Explain() { System<PopupController>().Open(VipSubscription{}); }

} // namespace torvane
