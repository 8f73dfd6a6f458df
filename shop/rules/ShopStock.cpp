/*
 * Turns the backend's answer into the stock that this player sees. Each standard record is read,
 * dropped if it can't be read or doesn't suit him, and then discounted; the daily offers follow
 * from ShopMemory, and timed offers, the video offer and liveries are added last. League,
 * buildings and subscription are looked up during Make, so the stock has to be made again when
 * they change.
 */
#include "shop/rules/ShopStock.h"

#include "cards/items/BundleService.h"
#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/base/LetterCase.h"
#include "engine/scene/Failure.h"
#include "player/progress/LeagueMilestones.h"
#include "player/time/TimeService.h"
#include "player/time/TodaysGift.h"
#include "shop/rules/ShopMemory.h"

namespace torvane {
namespace {

constexpr std::string_view kThematic = "THEMATIC_";

const User& ThePlayer() { return System<UserService>().User; }

// An offer that can't be read is missing; the others are sold.
template <class Record>
std::optional<ShopItemData> Read(const Record& record) {
    std::optional<ShopItemData> offer;
    // If the constructor throws, the optional stays empty, and callers skip the record.
    Guarded("An offer of the shop", [&] { offer.emplace(record); });
    return offer;
}

// 0 where the booster isn't sold.
int32_t ThematicPrice(const ThematicBoosterPricePerLeagueData& prices, const std::string& booster) {
    using Prices = ThematicBoosterPricePerLeagueData;
    // Pairs each booster with its price list in the record. A booster that isn't listed here gets
    // the price 0 and so isn't sold.
    constexpr std::array kBoosters{std::pair("THEMATIC_FACTORY", &Prices::THEMATIC_FACTORY),
                                   std::pair("THEMATIC_DRIVER", &Prices::THEMATIC_DRIVER),
                                   std::pair("THEMATIC_MARKETING", &Prices::THEMATIC_MARKETING),
                                   std::pair("THEMATIC_RACING_CREW", &Prices::THEMATIC_RACING_CREW),
                                   std::pair("THEMATIC_RESEARCH", &Prices::THEMATIC_RESEARCH)};
    const auto* found = FindIn(kBoosters, booster, [](const auto& each) { return std::string(each.first); });
    if (!found) return 0;
    const LeagueType league = System<LeagueUpService>().PlayerLeague();
    // The league's number is the index; a player without a league pays as in LEAGUE_4.
    const auto place = static_cast<size_t>(league == LeagueType::DEFAULT ? LeagueType::LEAGUE_4 : league);
    const std::vector<int32_t>& byLeague = prices.*found->second;
    return place < byLeague.size() ? byLeague[place] : 0;
}

// What follows the prefix has to name a building: THEMATIC_FACTORY asks for FACTORY. Call it for
// thematic boosters only, as substr throws on an id shorter than the prefix.
bool HasBuildingOf(const std::string& booster) {
    const auto building = EnumFromName<BuildingType>(booster.substr(kThematic.size()));
    return building && System<UserService>().GetBuildingLevel(*building) > 0;
}

// Whether the player has a use for it; a thematic booster also gets its price.
bool Suit(ShopItemData& item, const ThematicBoosterPricePerLeagueData& prices) {
    if (item.Offer != OfferType::BOOSTER) return true;
    if (item.IsBlueprintBooster()) {
        return BundleService::GetGTCategoryFromBoosterId(item.BoosterId) <=
               System<LeagueMilestones>().GetMaxCarCategory();
    }
    if (!item.IsThematicBooster()) return true;
    // Set before the check below, which relies on 0 meaning that the league has no price.
    item.Cost = ThematicPrice(prices, item.BoosterId);
    return item.Cost > 0 && HasBuildingOf(item.BoosterId);
}

// The present of the player's day, in percent.
int32_t CalendarDiscount() {
    const std::optional<CalendarWeek>& week = System<TodaysGift>().Calendar;
    // The cast makes a negative day very large, so it ends here too.
    if (!week || static_cast<size_t>(week->CurrentDay) >= week->Days.size()) return 0;
    const auto& rewards = week->Days[static_cast<size_t>(week->CurrentDay)].Rewards;
    const auto* found = FindIn(rewards, "Credits", &CalendarReward::DiscountId);
    return found ? found->DiscountValue : 0;
}

// With 20 for subscribers and 30 as their credit value, a subscriber gets max(20, 30) = 30 on
// credits, while others get 0 but the item is still marked as a VIP discount. Other kinds of offer
// are left alone.
void Discount(ShopItemData& item, const DiscountCalendarContent* today) {
    const bool isVip = ThePlayer().IsVipSubscriptionActive();
    const bool isCredits = item.Offer == OfferType::CREDITS;
    if (!isCredits && item.Offer != OfferType::CASH) return;
    const int32_t value = !today ? 0 : isCredits ? today->DiscountCreditValue : today->DiscountCashValues;
    if (value > 0) {
        item.IsVipDiscount = today->IsVip;
        if (!today->IsVip || isVip) item.Discount = value;
        if (isCredits && isVip) item.Discount = std::max(value, today->VIPDiscountCreditValue);
    }
    // The player's own calendar counts only where the day's entry gave him nothing; the two are
    // never added.
    if (isCredits && item.Discount == 0) item.Discount = CalendarDiscount();
}

} // namespace

ShopStock ShopStock::Make(const ShopMicroserviceResult& answer, const DiscountCalendarContent* today) {
    ShopStock stock;
    for (const StandardItemsData& record : answer.standardItems) {
        std::optional<ShopItemData> item = Read(record);
        if (!item || !Suit(*item, answer.thematicBoosterPricePerLeague)) continue;
        Discount(*item, today);
        stock.shopItems.push_back(std::move(*item));
    }
    // Taken from the memory and not from the answer, so the caller has to store a new day's offers
    // there first.
    const std::vector<ShopItemStruct>& daily = System<UserService>().Part<ShopMemory>().DailyOffersData;
    for (size_t i = 0; i < daily.size(); ++i) {
        std::optional<ShopItemData> item = Read(daily[i]);
        if (!item) continue;
        // The index counts unreadable offers too, so the levels stay with their offers when one is
        // skipped.
        if (i < answer.DailyOfferMinLevels.size()) item->MinLevel = answer.DailyOfferMinLevels[i];
        stock.shopItems.push_back(std::move(*item));
    }
    for (const ShopTimedOffer& record : answer.shopTimedOffers) {
        std::optional<ShopItemData> offer = Read(record);
        if (!offer) continue;
        // An offer without an end lasts until the season changes.
        if (!offer->EndDate) offer->EndDate = System<TimeService>().NextSeasonReset;
        stock.timedOffers.push_back(std::move(*offer));
    }
    if (!answer.dailyVideoOffer.ItemId.empty()) {
        stock.dailyVideoOffer = Read(answer.dailyVideoOffer).value_or(ShopItemData());
    }
    stock.liveryOfferIds = answer.DailyLiveriesOffer;
    stock.liveryDiscountValue = answer.LiveryDiscountValue.DiscountValue;
    return stock;
}

std::vector<ShopItemData> ShopStock::ItemsOf(OfferType kind) const {
    std::vector<ShopItemData> items;
    std::ranges::copy_if(shopItems, std::back_inserter(items),
                         [kind](const ShopItemData& item) { return item.Offer == kind && !item.DailyOfferIndex(); });
    return items;
}

} // namespace torvane
