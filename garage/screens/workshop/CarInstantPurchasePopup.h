#pragma once
#include "cards/items/Item.h"
#include "engine/ui/Icon.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Offers what is missing of a car, and with it the car.
struct CarInstantPurchase {
    static constexpr const char* kLayout = "CarInstantPurchase";
    std::shared_ptr<const Item> car;
};

class CarInstantPurchasePopup : public PopupFor<CarInstantPurchase> {
public:
    void Show(const CarInstantPurchase& offer) override;

    Ref<Image> carLogo;
    // In the colour of the car's rarity.
    Ref<Icon> blueprints;
    Ref<Label> count;
    DERIVED_MEMBERS(PopupInfo, carLogo, blueprints, count)

private:
    static void Buy(const Item& car);
};

} // namespace torvane
