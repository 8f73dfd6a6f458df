#pragma once
#include "backend/client/records/ShopMicroserviceResult.h"
#include "core/content/Currency.h"
#include "core/kinds/OfferType.h"
#include "engine/base/DateTime.h"
#include "engine/device/Store.h"

#include <optional>

namespace torvane {

// One offer of the shop, whatever it sells and for which money.
struct ShopItemData {
    // The gifts of the day: for everybody, for subscribers, and for an advert once the first one is taken.
    static constexpr const char* kDailyGift = "DailyOffer_0";
    static constexpr const char* kVipGift = "DailyVipOffer";
    static constexpr const char* kVideoGift = "DailyVideoOffer";

    ShopItemData() = default;
    // A pack that the store sells.
    explicit ShopItemData(std::string productId, std::optional<DateTime> endDate = std::nullopt)
        : ItemId(std::move(productId)), EndDate(endDate) {}
    // These throw for a price in an unknown currency.
    explicit ShopItemData(const StandardItemsData& item);
    explicit ShopItemData(const ShopItemStruct& dailyOffer);
    explicit ShopItemData(const ShopTimedOffer& offer);
    explicit ShopItemData(const DailyVideoGift& gift);

    // Which of the day's counters tells how often the player has bought it. None for what isn't an offer of the day.
    std::optional<int32_t> DailyOfferIndex() const;
    // Of the next purchase: each one of a day may cost more than that before it.
    Currency OriginalPrice() const;
    Currency Price() const;
    // In a day.
    int32_t MaxPurchaseCount() const { return std::max(1, static_cast<int32_t>(UnitPrices.size())); }
    // Of the day; what isn't an offer of the day can always be bought.
    int32_t PurchasesLeft() const;
    bool IsPurchasable() const { return PurchasesLeft() > 0; }

    // The catalogue keeps an offer until the next day, but sells it only until its end.
    bool IsOver() const;
    // The player's level isn't high enough yet.
    bool IsLocked() const;
    bool IsBlueprintBooster() const { return Offer == OfferType::BOOSTER && BoosterId.starts_with("BLUEPRINT"); }
    bool IsThematicBooster() const { return Offer == OfferType::BOOSTER && BoosterId.starts_with("THEMATIC_"); }
    // The cars that a joker stands in for.
    int32_t JokerCategory() const;
    // The store sells it, not we.
    bool IsIAP() const;
    // At its full price. Boosters for a building have one for each league.
    std::string ProductId() const;
    // Each discount has a product of its own; one that the store lacks isn't given.
    std::string IapItemId() const;

    bool operator==(const ShopItemData&) const = default;

    std::string ItemId;
    OfferType Offer = OfferType::SPECIAL_OFFER;
    // "Shop." and this is the text's key.
    std::string Name;
    std::string BoosterId;
    int32_t CardId = 0;
    std::string SpriteId;
    // Of all of it, where there are no unit prices.
    int32_t Cost = 0;
    // Of one unit at the first purchase of the day, the second, and so on.
    std::vector<int32_t> UnitPrices;
    Currency::Type CurrencyType = Currency::Type::Cash;
    int32_t Amount = 0;
    // The share that comes on top, in percent.
    int32_t Promo = 0;
    // In percent. `IsVipDiscount`: for subscribers alone.
    int32_t Discount = 0;
    bool IsVipDiscount = false;
    bool MostPopular = false;
    int32_t MinLevel = 0;
    std::optional<DateTime> StartDate;
    std::optional<DateTime> EndDate;
    // Of a timed offer that we sell.
    std::vector<Payout> Payouts;
    bool IsInCarousel = false;
    // Shown only to those who lack something of it.
    bool IsModulableOffer = false;
};

} // namespace torvane
