#pragma once
#include "shop/rules/PurchaseManager.h"

namespace torvane {

// The special car that the store sells this season, in a livery of its own.
struct SeasonCar {
    // None without an offer, and for whoever can't race the car yet or has it already.
    static std::optional<SeasonCar> OnOffer();

    Product product;
    std::shared_ptr<Item> car;
    int32_t livery = 0;
    std::optional<DateTime> endDate;
};

} // namespace torvane
