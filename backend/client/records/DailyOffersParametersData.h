/*
 * Holds the tables for a day's offers and gifts. Card quantities are nested by league, division
 * and rarity, prices by rarity and currency, and gifts by league. The types only carry the
 * numbers, so drawing and checking are up to their users.
 */
#pragma once
#include "backend/client/records/ShopMicroserviceResult.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// A rarity that the data leaves out keeps the range 0 to 0. Nothing here makes sure that min isn't
// above max.
struct DivisionCategory {
    int32_t min = 0;
    int32_t max = 0;
    MEMBERS(min, max)
};

struct Division {
    int32_t division = 0;
    DivisionCategory Common;
    DivisionCategory Rare;
    DivisionCategory Epic;
    DivisionCategory Legendary;
    DivisionCategory Blueprint;
    MEMBERS(division, Common, Rare, Epic, Legendary, Blueprint)
};

// League and division are numbers within the entries, so look an entry up by them and not by its
// position.
struct CardQuantity {
    int32_t league = 0;
    std::vector<Division> divisions;
    MEMBERS(league, divisions)
};

struct SlotParameter {
    int32_t minLevel = 0;
    std::vector<std::string> rarities;
    MEMBERS(minLevel, rarities)
};

struct PriceAmount {
    std::vector<int32_t> Soft;
    std::vector<int32_t> Hard;
    MEMBERS(Soft, Hard)
};

struct CardPrice {
    PriceAmount Common;
    PriceAmount Rare;
    PriceAmount Epic;
    PriceAmount Legendary;
    PriceAmount Blueprint;
    MEMBERS(Common, Rare, Epic, Legendary, Blueprint)
};

// There is no member for the kind. A reader has to see which ones are filled, as the others keep
// an empty text or 0.
struct WeekSeriesReward {
    std::string Currency;
    int32_t Quantity = 0;
    std::string BoosterId;
    int32_t CardId = 0;
    int32_t JokerBlueprint = 0;
    MEMBERS(Currency, Quantity, BoosterId, CardId, JokerBlueprint)
};

struct DailyGift {
    int32_t league = 0;
    // Two levels of lists: weekSeries[1][0] is the first reward of the second series.
    std::vector<std::vector<WeekSeriesReward>> weekSeries;
    MEMBERS(league, weekSeries)
};

// What a day's offers are drawn from.
struct DailyOffersParametersData {
    std::vector<std::string> daysBlueprintCanAppear;
    int32_t BlueprintAppearanceProbability = 0;
    std::vector<CardQuantity> CardQuantity;
    std::vector<SlotParameter> SlotParameters;
    // The type is qualified because the member has the same name and hides it within the struct.
    torvane::CardPrice CardPrice;
    std::vector<PriceAmount> BlueprintPrice;
    std::vector<DailyGift> DailyGifts;
    std::vector<DailyVideoGift> DailyVideoGifts;
    std::vector<DailyGift> VipDailyGifts;
    std::vector<DailyVideoGift> VipDailyVideoGifts;
    MEMBERS(daysBlueprintCanAppear, BlueprintAppearanceProbability, CardQuantity, SlotParameters, CardPrice,
            BlueprintPrice, DailyGifts, DailyVideoGifts, VipDailyGifts, VipDailyVideoGifts)
};

} // namespace torvane
