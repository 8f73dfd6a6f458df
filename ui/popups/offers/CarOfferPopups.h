#pragma once
#include "cards/items/Item.h"
#include "shop/rules/OfferPopups.h"
#include "shop/rules/ShopPopups.h"
#include "ui/common/TimerRefresher.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// A car on offer for some time: all its missing blueprints at once, or the car itself from the store.
class CarPurchasePopup : public PopupFor<CarPurchase> {
public:
    void Show(const CarPurchase& shown) override;

    Ref<TimerRefresher> timer;
    Ref<SceneObject> blueprints;
    Ref<Label> currentBlueprint;
    Ref<Label> totalBlueprint;
    Ref<Label> kind;
    Ref<Image> logo;
    DERIVED_MEMBERS(PopupInfo, timer, blueprints, currentBlueprint, totalBlueprint, kind, logo)

private:
    void ShowWhole(const Item& car);
    void ShowBlueprints(const Item& car);
};

// The car of the season, which only the store sells.
class CarOfferPopup : public PopupInfo {
public:
    void Init() override;

    Ref<TimerRefresher> timer;
    DERIVED_MEMBERS(PopupInfo, timer)
};

// The shop has blueprints of a car that the player works at; told once a day for each of its stages.
class BlueprintInShopPopup : public PopupFor<BlueprintInShop> {
public:
    void Show(const BlueprintInShop& shown) override;

    Ref<TimerRefresher> timer;
    Ref<Label> ratioValue;
    Ref<Label> ratioMax;
    DERIVED_MEMBERS(PopupInfo, timer, ratioValue, ratioMax)
};

} // namespace torvane
