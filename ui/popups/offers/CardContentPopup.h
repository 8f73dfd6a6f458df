#pragma once
#include "cards/screens/BigCard.h"
#include "shop/rules/ShopPopups.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Sells a card of the day, one after the other while there are any left. Common ones join the others at once.
class CardContentPopup : public PopupFor<CardContent> {
public:
    void Show(const CardContent& shown) override;

    Ref<BigCard> card;
    Ref<TimerRefresher> timer;
    Ref<Label> remainingCards;
    Ref<Image> remainingCardsGlow;
    Ref<Image> remainingCardsBackground;
    DERIVED_MEMBERS(PopupInfo, card, timer, remainingCards, remainingCardsGlow, remainingCardsBackground)

private:
    void ShowWhatIsLeft();
    // He had so many of them before.
    void ShowGain(int32_t before);
    void ShowWords(const Item& item);
    Task<> Buy();
    static void OfferAgain(const ShopItemData& offer);

    ShopItemData m_offer;
};

} // namespace torvane
