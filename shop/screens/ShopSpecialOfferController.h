#pragma once
#include "shop/screens/ShopOfferController.h"

namespace torvane {

// A car of the season before its own photograph, in its own colour.
class ShopSpecialOfferController : public CarOfferController {
public:
    void UpdateDisplay() override;

    Ref<Image> backgroundImage;
    Ref<Image> light;
    DERIVED_MEMBERS(CarOfferController, backgroundImage, light)
};

// The same with the livery that comes with the car as a second picture.
class ShopCarController : public ShopSpecialOfferController {
public:
    void UpdateDisplay() override;

    Ref<Image> livery;
    DERIVED_MEMBERS(ShopSpecialOfferController, livery)
};

} // namespace torvane
