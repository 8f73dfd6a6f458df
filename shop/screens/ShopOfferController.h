#pragma once
#include "engine/scene/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Icon.h"
#include "shop/screens/OfferPrice.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// A large tile for one offer. Those for its kinds derive from it and draw what it holds. Where the price is a button of
// its own, that sells, and a tap beside it tells more.
class ShopOfferController : public Component {
public:
    void SetOffer(ShopItemData offer);
    const ShopItemData& OfferData() const { return m_offer; }
    virtual void UpdateDisplay() = 0;
    virtual void BuyItem();
    virtual void Explain() { BuyItem(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    Ref<OfferPrice> price;
    Ref<Label> packName;
    Ref<TimerRefresher> timer;
    Ref<Image> picture;
    Ref<Label> words;
    MEMBERS(price, packName, timer, picture, words)

protected:
    // The store's, in words of that key: "Only €9.99".
    void ShowPrice(const char* key);
    // The catalogue brings the next day's offers by itself.
    void CountDownDay();

private:
    ShopItemData m_offer;
};

// A pack in the special offers, with all that is in it: for new players, a new league or division.
class ShopPackController : public ShopOfferController {
public:
    void UpdateDisplay() override;
    void Explain() override;

    // The emblem of the store that this game comes from, where it wants one.
    Ref<Icon> store;
    DERIVED_MEMBERS(ShopOfferController, store)
};

// A car, with its livery or without, that is sold for some time.
class CarOfferController : public ShopOfferController {
public:
    void UpdateDisplay() override;
    // Of its maker; the photographs of some offers have none.
    Ref<Image> logo;
    // "CAR OF THE SEASON" or what else it is.
    Ref<Label> kind;
    Ref<SceneObject> value;
    Ref<Label> valueText;
    DERIVED_MEMBERS(ShopOfferController, logo, kind, value, valueText)
};

// A livery, sold for some time or today alone.
class ShopLiveryController : public ShopOfferController {
public:
    // One of the day.
    void SetLivery(int32_t liveryId);
    void UpdateDisplay() override;
    void BuyItem() override;

    // Of the car's maker, on one that is sold for some time.
    Ref<Image> logo;
    // "LIVERY OF THE DAY", or one for some time.
    Ref<Label> kind;
    Ref<SceneObject> discountFlag;
    Ref<Label> percentOffText;
    DERIVED_MEMBERS(ShopOfferController, logo, kind, discountFlag, percentOffText)

private:
    void ShowLivery(int32_t liveryId, int32_t discount);

    int32_t m_livery = 0;
};

// Blueprints of one category of cars, or cards for one building.
class ShopLargeBoosterController : public ShopOfferController {
public:
    void UpdateDisplay() override;

    Ref<Image> face;
    Ref<SceneObject> discountFlag;
    Ref<Label> discountValue;
    DERIVED_MEMBERS(ShopOfferController, face, discountFlag, discountValue)

private:
    // How many he gets, and for which class.
    void ShowBlueprints();
    void ShowCards();
};

// The VIP team.
class ShopVipSubscriptionOffer : public ShopOfferController {
public:
    void UpdateDisplay() override;
    void Explain() override;
    DERIVED_MEMBERS(ShopOfferController)
};

} // namespace torvane
