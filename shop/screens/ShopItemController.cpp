/*
 * Fills a small shop tile from one offer and sells that offer when the tile is pressed. SetData
 * keeps the offer and redraws; UpdateDisplay draws what is sold, then promotion and price, and
 * leaves to ShowState whether the price is seen at all or a cover lies over the tile. A press
 * starts Sell, which waits for the purchase to run its course and then changes the tile only if an
 * advert was missing.
 */
#include "shop/screens/ShopItemController.h"

#include "core/config/Configuration.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/KnownCard.h"
#include "shop/rules/FreeGifts.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopCatalogue.h"
#include "shop/screens/OfferTap.h"
#include "ui/common/Pictures.h"
#include "ui/common/SpritePackerService.h"

namespace torvane {

COMPONENT(ShopItemController)

using LocalizationHelpers::GetNumberFormated;
using LocalizationHelpers::Localize;

namespace {

constexpr float kPale = 0.2f;

} // namespace

void ShopItemController::OnCreated() {
    Object().Get<Button>()->SetListener(*this, [this] { BuyItem(); });
}

void ShopItemController::SetData(ShopItemData offer) {
    m_data = std::move(offer);
    UpdateDisplay();
}

void ShopItemController::UpdateDisplay() {
    ShowThing();
    const Configuration& look = System<Configuration>();
    promo->Object().SetActive(m_data.Promo > 0);
    promo->color = m_data.Offer == OfferType::CREDITS ? look.shopCreditBackgroundColor : look.cashColor;
    promoValue->SetKey("Shop.Promo", m_data.Promo);
    if (mostPopular) mostPopular->SetActive(m_data.MostPopular);
    price->Show(m_data);
    ShowState();
}

// Each kind touches only its own fields, so a layout can leave the others unset. Kinds that aren't
// listed keep what the layout shows.
void ShopItemController::ShowThing() {
    switch (m_data.Offer) {
        case OfferType::CARD:
        case OfferType::BLUEPRINT: return ShowCard();
        case OfferType::BOOSTER: {
            picture->picture = BoosterPicture(m_data.BoosterId);
            // An Amount of 0 counts as one pack: with 5 cards in a pack, 0 and 1 both give 5, and
            // 3 gives 15.
            const int32_t cards = System<ShopCatalogue>().CardsInBooster(m_data.BoosterId) * std::max(1, m_data.Amount);
            amountFlagText->SetText(std::to_string(cards) + " <sprite name=CARDCOUNT>");
            return;
        }
        case OfferType::JOKERBLUEPRINT:
            return jokerCategory->SetText(LocalizationHelpers::GetGRCategoryText(m_data.JokerCategory()));
        case OfferType::CASH: return ShowMoney(Currency::Type::Cash);
        case OfferType::CREDITS: return ShowMoney(Currency::Type::Credits);
        case OfferType::TRADETOKEN: return ShowMoney(Currency::Type::Tradetoken);
        default: return;
    }
}

void ShopItemController::ShowCard() {
    item->SetItem(FindKnownCard(m_data.CardId), true);
    item->ShowNew(false);
    // The whole tile is pressed, not the card on it.
    item->Clickable(false);
    m_data.Amount > 1 ? item->SetCount(m_data.Amount) : item->HideCount();
}

void ShopItemController::ShowMoney(Currency::Type type) {
    picture->picture = SpritePackerService::GetSprite(m_data.SpriteId);
    amount->SetText(GetNumberFormated(int64_t{m_data.Amount}));
    // The currency's number is the index, and at() throws beyond the end, so the layout's list has
    // to reach every currency sold here.
    light->color = lights.at(static_cast<size_t>(type));
}

// Gives a text key, which ShowState translates. For what is paid in the store, the PurchaseManager
// decides. Anything else that can't be bought again was collected if it cost nothing, and
// purchased otherwise.
std::string ShopItemController::Obstacle() const {
    if (m_data.IsIAP()) return System<PurchaseManager>().CanBuy(m_data.IapItemId()) ? "" : "Generic.NotAvailable";
    if (m_data.IsPurchasable()) return "";
    return m_data.Price().Value <= 0 ? "Shop.Collected" : "Shop.AlreadyPurchased";
}

void ShopItemController::ShowState() {
    auto& timer = *alreadyPurchasedPriceText->Object().Get<TimerRefresher>();
    // The old countdown goes first: its callback would otherwise outlive the lock it was set for.
    timer.Callback = nullptr;
    timer.SetEndDate({});
    const std::string obstacle = Obstacle();
    const bool isVideo = m_data.ItemId == ShopItemData::kVideoGift;
    const std::optional<DateTime> lock = isVideo ? System<FreeGifts>().VideoLock() : std::nullopt;
    const bool isGone = lock || !obstacle.empty();
    // Gone comes before locked, so the two covers are never shown together.
    const bool isLocked = !isGone && m_data.IsLocked();
    alreadyPurchasedText->SetText(lock ? Localize("Ad.NextFreeReward") : "");
    alreadyPurchasedPriceText->SetText(obstacle.empty() ? "" : Localize(obstacle));
    if (lock) {
        // When the wait is over the whole tile is drawn anew, which asks for the lock again.
        timer.Callback = [this] { UpdateDisplay(); };
        timer.SetEndDate(*lock);
    }
    alreadyPurchased->SetActive(isGone);
    levelLock->SetActive(isLocked);
    levelLockText->SetKey(m_data.Offer == OfferType::BLUEPRINT ? "DailyBlueprint.Level" : "DailyCard.Level",
                          m_data.MinLevel);
    price->Object().SetActive(!isGone && !isLocked);
    content->alpha = isGone || isLocked ? kPale : 1;
    const bool isFree = !m_data.IsIAP() && m_data.Price().Value <= 0;
    Object().Get<Animator>()->SetFlag("Free", isFree && !isGone && !isLocked);
}

void ShopItemController::BuyItem() { Forget(Sell()); }

Task<> ShopItemController::Sell() {
    const OfferSales::Outcome outcome = co_await OfferTap::Tap(m_data);
    // The tile may have gone during the wait, so Exists() is asked before any field is used. Other
    // outcomes change nothing here.
    if (!Exists() || outcome != OfferSales::Outcome::NoAdvert) co_return;
    // This notice lasts until the next UpdateDisplay, which sets all of these fields again.
    alreadyPurchasedText->SetText(Localize("AdStreak.UnavailableAd"));
    alreadyPurchasedPriceText->SetText("");
    alreadyPurchased->SetActive(true);
    content->alpha = kPale;
    price->Object().SetActive(false);
}

} // namespace torvane
