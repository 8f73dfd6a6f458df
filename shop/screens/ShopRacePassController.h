#pragma once
#include "shop/screens/ShopOfferController.h"

namespace torvane {

// The race pass before the rewards of its season.
class ShopRacePassController : public ShopOfferController {
public:
    void UpdateDisplay() override;
    void Explain() override;

    Ref<Label> seasonName;
    DERIVED_MEMBERS(ShopOfferController, seasonName)
};

// Every season's race pass, paid month by month: what comes with it, and what a single one costs.
class ShopRacePassSubscriptionController : public ShopRacePassController {
public:
    void UpdateDisplay() override;

    Ref<Image> necklaceBadge;
    Ref<Label> regularPrice;
    DERIVED_MEMBERS(ShopRacePassController, necklaceBadge, regularPrice)
};

} // namespace torvane
