/*
 * Gathers the contents of the shop into one nested record: ShopMicroserviceResult holds the other
 * structs by value, singly or in lists, and a ShopTimedOffer holds its payouts in turn. There is
 * no logic here, and fields that nobody fills stay zero, empty or false. Each struct names its
 * fields again in MEMBERS, so the two have to change together.
 */
#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// Close to ShopItemStruct, but CardId is text here and a number there, so one can't be copied to
// the other without converting it.
struct DailyVideoGift {
    std::string Name;
    int32_t league = 0;
    std::string Currency;
    int32_t Quantity = 0;
    std::string CardId;
    int32_t Amount = 0;
    int32_t Offer = 0;
    std::string SpriteId;
    std::string BoosterId;
    std::string ItemId;
    int32_t Cost = 0;
    std::vector<int32_t> UnitPrices;
    MEMBERS(Name, league, Currency, Quantity, CardId, Amount, Offer, SpriteId, BoosterId, ItemId, Cost, UnitPrices)
};

struct ShopConstantsData {
    int32_t directPurchaseMaxSoft = 0;
    int32_t directPurchaseHardPrice = 0;
    MEMBERS(directPurchaseMaxSoft, directPurchaseHardPrice)
};

// The lists are independent of each other, and nothing here makes them equally long.
struct ThematicBoosterPricePerLeagueData {
    std::vector<int32_t> THEMATIC_FACTORY;
    std::vector<int32_t> THEMATIC_DRIVER;
    std::vector<int32_t> THEMATIC_MARKETING;
    std::vector<int32_t> THEMATIC_RACING_CREW;
    std::vector<int32_t> THEMATIC_RESEARCH;
    MEMBERS(THEMATIC_FACTORY, THEMATIC_DRIVER, THEMATIC_MARKETING, THEMATIC_RACING_CREW, THEMATIC_RESEARCH)
};

struct StandardItemsData {
    std::string ItemId;
    int32_t offer = 0;
    std::string Name;
    std::string BoosterId;
    int32_t CardId = 0;
    std::string SpriteId;
    int32_t Cost = 0;
    std::string Currency;
    int32_t Amount = 0;
    int32_t Promo = 0;
    bool MostPopular = false;
    MEMBERS(ItemId, offer, Name, BoosterId, CardId, SpriteId, Cost, Currency, Amount, Promo, MostPopular)
};

// The type is plain text here, not an enum as in Payout, so an unknown one is kept as it came.
struct PayoutsStruct {
    std::string type;
    std::string subtype;
    std::string data;
    MEMBERS(type, subtype, data)
};

struct ShopTimedOffer {
    std::string ItemId;
    int32_t offer = 0;
    // Text, not a DateTime as in RacingEventView, so it must be parsed before it is compared with
    // a clock.
    std::string startTime;
    std::string endTime;
    int32_t Cost = 0;
    std::string Currency;
    std::vector<PayoutsStruct> payouts;
    std::vector<std::string> availableCountry;
    std::vector<int32_t> availableLeagues;
    std::string Rule;
    int32_t isInCarousel = 0;
    int32_t isModulableOffer = 0;
    MEMBERS(ItemId, offer, startTime, endTime, Cost, Currency, payouts, availableCountry, availableLeagues, Rule,
            isInCarousel, isModulableOffer)
};

struct LiveryDiscountData {
    int32_t DiscountValue = 0;
    std::string DiscountId;
    MEMBERS(DiscountValue, DiscountId)
};

// One of the day's offers.
struct ShopItemStruct {
    std::string ItemId;
    std::string Currency;
    int32_t Cost = 0;
    std::vector<int32_t> UnitPrices;
    int32_t CardId = 0;
    int32_t Amount = 0;
    int32_t Offer = 0;
    std::string SpriteId;
    std::string Name;
    std::string BoosterId;
    MEMBERS(ItemId, Currency, Cost, UnitPrices, CardId, Amount, Offer, SpriteId, Name, BoosterId)
};

// The week's shop.
struct ShopMicroserviceResult {
    bool newOffers = false;
    std::vector<int32_t> minLevels;
    DailyVideoGift dailyVideoOffer;
    ShopConstantsData shopConstant;
    ThematicBoosterPricePerLeagueData thematicBoosterPricePerLeague;
    std::vector<StandardItemsData> standardItems;
    std::vector<ShopItemStruct> DailyOffers;
    // Kept apart from DailyOffers; nothing here ties the two lengths together.
    std::vector<int32_t> DailyOfferMinLevels;
    std::vector<ShopTimedOffer> shopTimedOffers;
    std::vector<int32_t> LiveriesOffers;
    LiveryDiscountData LiveryDiscountValue;
    std::vector<int32_t> DailyLiveriesOffer;
    MEMBERS(newOffers, minLevels, dailyVideoOffer, shopConstant, thematicBoosterPricePerLeague, standardItems,
            DailyOffers, DailyOfferMinLevels, shopTimedOffers, LiveriesOffers, LiveryDiscountValue, DailyLiveriesOffer)
};

} // namespace torvane
