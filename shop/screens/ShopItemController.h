#pragma once
#include "cards/screens/ItemController.h"
#include "engine/scene/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "shop/screens/OfferPrice.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// A small tile that sells one offer: cards, a pack, a joker or money. Its layout has what its kind needs.
class ShopItemController : public Component {
public:
    void SetData(ShopItemData offer);
    const ShopItemData& Data() const { return m_data; }
    // As things stand now: after a purchase, or when a time is over.
    void UpdateDisplay();
    void BuyItem();

    void OnCreated() override;

    // Pale while it can't be had.
    Ref<CanvasGroup> content;
    Ref<OfferPrice> price;
    Ref<ItemController> item;
    Ref<Image> picture;
    Ref<Image> light;
    Ref<Label> amount;
    // How many cards are in a pack.
    Ref<Label> amountFlagText;
    Ref<Label> jokerCategory;
    Ref<Image> promo;
    Ref<Label> promoValue;
    Ref<SceneObject> mostPopular;
    // Over what can't be had any more today, or not yet.
    Ref<SceneObject> alreadyPurchased;
    Ref<Label> alreadyPurchasedText;
    Ref<Label> alreadyPurchasedPriceText;
    Ref<SceneObject> levelLock;
    Ref<Label> levelLockText;
    // By Currency::Type.
    std::vector<Color> lights;
    MEMBERS(content, price, item, picture, light, amount, amountFlagText, jokerCategory, promo, promoValue, mostPopular,
            alreadyPurchased, alreadyPurchasedText, alreadyPurchasedPriceText, levelLock, levelLockText, lights)

private:
    Task<> Sell();
    void ShowThing();
    void ShowCard();
    void ShowMoney(Currency::Type type);
    void ShowState();
    // What covers the tile; empty while it can be bought.
    std::string Obstacle() const;

    ShopItemData m_data;
};

} // namespace torvane
