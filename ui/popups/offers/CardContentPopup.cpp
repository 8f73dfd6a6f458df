#include "ui/popups/offers/CardContentPopup.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "cards/items/DatabaseService.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "garage/rules/GarageManager.h"
#include "player/record/KnownCard.h"
#include "player/time/TimeService.h"
#include "shop/screens/OfferTap.h"
#include "ui/common/home/HomeEvents.h"
#include "ui/common/popups/CloseAtEnd.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/offers/OfferConfirm.h"

namespace torvane {

COMPONENT(CardContentPopup)

namespace {

constexpr float kGainSeconds = 0.5f;

// There and back.
void Flash(Graphic& graphic, Color lit) {
    KillTweens(graphic, Tween::Ending::Complete);
    ColorTo(graphic, lit, kGainSeconds).SetLoops(2, Tween::Repeat::ThereAndBack);
}

} // namespace

void CardContentPopup::Show(const CardContent& shown) {
    // Opened by its name alone it has nothing to sell, nor when it has waited over the day's end.
    const bool isOnOffer = !shown.offer.ItemId.empty() && OfferSales::CanBuy(shown.offer);
    if (!isOnOffer) return System<PopupController>().ClosePopup();
    m_offer = shown.offer;
    const auto item = FindKnownCard(m_offer.CardId);
    card->Object().SetActive(item != nullptr);
    if (item) {
        card->SetItem(item);
        ShowWords(*item);
    }
    CloseAtEnd(*timer, System<TimeService>().NextDailyReset);
    ShowWhatIsLeft();
    confirmButton->SetListener(*this, [this] { Forget(Buy()); });
    System<AnalyticsService>().RecordEvent(GameEventFactory::PurchasePopup("Daily card", m_offer.Price()));
}

void CardContentPopup::ShowWords(const Item& item) {
    if (m_offer.Offer == OfferType::BLUEPRINT) {
        title->SetKey("Shop.DAILYBP");
        mainText->SetKey("Shop.BuyBlueprints", item.DisplayName());
        return;
    }
    title->SetKey(m_offer.Amount == 1 ? "Shop.DAILYCARD" : "Shop.DAILYCARDS");
    mainText->SetKey(m_offer.Amount == 1 ? "Shop.BuyCard" : "Shop.BuyCards", m_offer.Amount, item.DisplayName());
}

void CardContentPopup::ShowWhatIsLeft() {
    remainingCards->SetKey("Shop.RemainingCards", m_offer.PurchasesLeft());
    ShowPrice(*this, m_offer);
}

void CardContentPopup::ShowGain(int32_t before) {
    // The first one has been the catalogue's until now.
    card->SetItem(card->GetItem());
    const Item& item = *card->GetItem();
    card->AnimateProgressBar(before, item.Count(), item.CardThreshold, kGainSeconds);
    const Color glow = remainingCardsGlow->color;
    Flash(*remainingCardsGlow, {glow.r, glow.g, glow.b, 1});
    Flash(*remainingCardsBackground, {1, 1, 1, 1});
    Flash(*remainingCards, {0, 0, 0, 1});
}

// After the show, unless a blueprint has made a car whole, or a joker leads to the cars.
void CardContentPopup::OfferAgain(const ShopItemData& offer) {
    const bool hasCar = offer.Offer == OfferType::BLUEPRINT && !System<GarageManager>().CarsToUnlock().empty();
    if (!offer.IsPurchasable() || hasCar || offer.Offer == OfferType::JOKERBLUEPRINT) return;
    System<PopupController>().AddPopupToQueue(CardContent{offer});
    System<PopupController>().OpenPopupQueue();
}

Task<> CardContentPopup::Buy() {
    const bool isShown = !OfferSales::IsAddedQuietly(m_offer);
    if (!OfferTap::CanPay(m_offer)) co_return;
    // What comes out of a pack needs the screen.
    if (isShown) System<PopupController>().ClosePopup();
    const ShopItemData offer = m_offer;
    const int32_t before = isShown ? 0 : card->GetItem()->Count();
    const bool isBought = co_await OfferTap::Buy(offer) == OfferSales::Outcome::Bought;
    if (!isBought) co_return;
    if (isShown) co_return OfferAgain(offer);
    // One of the cards in use may be ready to be raised now.
    EventService::Raise(UpdateBuildingBillboards{});
    if (!Exists()) co_return;
    if (!offer.IsPurchasable()) co_return System<PopupController>().ClosePopup();
    ShowWhatIsLeft();
    ShowGain(before);
}

} // namespace torvane
