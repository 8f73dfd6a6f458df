/*
 * Draws a card's copies against those its next level takes, as a bar with a text. Show handles
 * cards of the player, ShowNotOwned the rest, and both set the colours before the numbers.
 */
#include "cards/screens/CardBar.h"

#include "cards/screens/CardLook.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(CardBar, "Rectangle")

void CardBar::Show(const Item& card) {
    const bool isCar = card.ItemType() == InventoryItem::CAR;
    SetColors(card, card.IsUpgradable() && !card.IsMaxLevel() && card.ItemType() != InventoryItem::JOKER);
    // A car goes on showing its count at the highest level; other cards get a full bar and the
    // word for it.
    if (!card.IsMaxLevel() || isCar) {
        ShowCount(card.Count(), card.CardThreshold);
        return;
    }
    fill->fillAmount = 1;
    const Texts& texts = System<Texts>();
    std::string text = texts.Get("Generic.MAX");
    if (tellsExtraCards) text += " (" + texts.Get("Inventory.ExtraCards", card.Count()) + ")";
    amount->SetText(std::move(text));
}

void CardBar::ShowCount(int32_t count, int32_t threshold) {
    // Without a threshold the bar is full, which also avoids dividing by 0. With 6 of 4 it stops
    // at 1 while the text says 6/4.
    fill->fillAmount = threshold > 0 ? std::min(1.0f, static_cast<float>(count) / static_cast<float>(threshold)) : 1;
    amount->SetText(prefix + Format("{0}/{1}", count, threshold));
}

void CardBar::ShowNotOwned(const Item& card) {
    SetColors(card, false);
    if (card.ItemSubCategory() == Subcategory::BLUE_PRINT) {
        ShowCount(card.Count(), card.CardThreshold);
    } else {
        amount->SetKey("Inventory.NOTOWNED");
    }
    // Has to come last, as it overrides what SetColors and ShowCount have set.
    amount->color = Color{0.5f, 0.5f, 0.5f};
    fill->fillAmount = 0;
}

void CardBar::SetColors(const Item& card, bool isFull) {
    fill->color = isFull ? fullColor : CardLook::ColorOf(card);
    amount->color = isFull ? fullTextColor : Color();
    if (upgradable) upgradable->SetActive(isFull);
}

} // namespace torvane
