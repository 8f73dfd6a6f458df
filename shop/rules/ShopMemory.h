#pragma once
#include "backend/client/records/ShopMicroserviceResult.h"
#include "core/time/DayList.h"
#include "core/time/UnixTime.h"

namespace torvane {

// What the player's document keeps of the shop.
struct ShopMemory {
    // The day's offers, and how often he has bought each of them.
    std::vector<ShopItemStruct> DailyOffersData;
    std::vector<int32_t> BoughtOffers;
    UnixTime ShopDate;
    // The days whose offers he has had.
    DayList ShopDays;
    UnixTime DailyVideoOfferDate;
    std::vector<std::string> iapBuyList;
    int32_t IapCount = 0;
    // The transactions of the store whose goods he has. They stay here until the store doesn't name them any more.
    std::vector<std::string> GrantedPurchases;
    bool HasPurchasedStarterPack = false;
    bool HasCollectedWelcomePack = false;
    int32_t InterstitialTryCount = 0;
    int32_t AdStreakStage = 0;
    UnixTime LastAdStreak;
    MEMBERS(DailyOffersData, BoughtOffers, ShopDate, ShopDays, DailyVideoOfferDate, iapBuyList, IapCount,
            GrantedPurchases, HasPurchasedStarterPack, HasCollectedWelcomePack, InterstitialTryCount, AdStreakStage,
            LastAdStreak)
};

} // namespace torvane
