#pragma once

namespace torvane {

// The kinds of the shop's offers; the backend writes their numbers.
enum class OfferType {
    // A pack that the store sells, or a free one.
    SPECIAL_OFFER = 0,
    CARD = 1,
    BOOSTER = 2,
    CREDITS = 3,
    CASH = 4,
    TRADETOKEN = 5,
    // Of one car.
    BLUEPRINT = 6,
    SEASONCAR = 7,
    LIVERY = 8,
    JOKERBLUEPRINT = 9,
    CAROFFER = 10,
};

} // namespace torvane
