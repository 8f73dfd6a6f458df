/*
 * Decides what an offer costs, whether it can be bought now and what it gives, and sells it. Buy
 * checks the offer and leaves store products to the PurchaseManager; all others go on to Claim.
 * Claim fixes price and rewards, and m_claims calls back into Settle, which checks everything once
 * more, takes the money and writes down the sale. Analytics hear of it only after that. For offers
 * of a car, price, rewards and availability all follow from the blueprints that it lacks at that
 * moment, so they have to be worked out together.
 */
#include "shop/purchases/OfferSales.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "cards/items/DatabaseService.h"
#include "core/kinds/LiveryId.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/time/GameClock.h"
#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/InstantPurchase.h"
#include "garage/rules/LiverySale.h"
#include "player/money/EconomyService.h"
#include "player/record/KnownCard.h"
#include "shop/purchases/Goods.h"
#include "shop/rules/AdvertisementService.h"
#include "shop/rules/FreeGifts.h"
#include "shop/rules/OfferContents.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/SeasonCars.h"
#include "shop/rules/SpecialPacks.h"

namespace torvane {
namespace {

bool IsWelcomePack(const ShopItemData& offer) { return offer.ItemId == WelcomePack::kId; }

// The car that a timed offer sells for its missing blueprints. None for all other offers.
std::shared_ptr<Item> CarOf(const ShopItemData& offer) {
    // No car also comes back when the payouts name none or an unknown one; callers then treat the
    // offer like any other.
    if (offer.Offer != OfferType::CAROFFER && offer.Offer != OfferType::SEASONCAR) return nullptr;
    const std::optional<int32_t> id = FindPayout(offer.Payouts, "CAR");
    return id ? FindKnownCard(*id) : nullptr;
}

// The blueprints that the car lacks, and all that the offer has beside it.
Rewards RewardsWith(const Item& car, std::vector<Payout> payouts) {
    auto* own = FindWhere(payouts, [](const Payout& payout) { return EqualsIgnoringCase(payout.subtype, "CAR"); });
    // Call this only for an offer in which CarOf has found a car: the payout is used without a
    // check. The list is a copy, so the offer keeps its own quantity.
    own->quantity = MissingBlueprints(car);
    return RewardsOf(payouts);
}

// Nothing at all means that Claim refuses the offer, except for a card that is added quietly: that
// one is asked about before the kinds, and Settle gives it.
Rewards RewardsOf(const ShopItemData& offer) {
    if (IsWelcomePack(offer)) return RewardsOf(WelcomePack::Payouts());
    if (const auto car = CarOf(offer)) return RewardsWith(*car, offer.Payouts);
    if (OfferSales::IsAddedQuietly(offer)) return {};
    switch (offer.Offer) {
        case OfferType::CARD:
        case OfferType::BLUEPRINT:
            // A card that the database doesn't know gives nothing, so it is refused before
            // anything is paid.
            if (!System<DatabaseService>().GetItemFromInternalDB(offer.CardId)) return {};
            return {Reward::Card(offer.CardId, offer.Amount)};
        case OfferType::BOOSTER: return {Reward::Booster(offer.BoosterId, std::max(1, offer.Amount))};
        case OfferType::CREDITS: return {Reward::Money(Currency::Credits(offer.Amount))};
        case OfferType::CASH: return {Reward::Money(Currency::Cash(offer.Amount))};
        case OfferType::TRADETOKEN: return {Reward::Money(Currency::Tradetokens(offer.Amount))};
        case OfferType::JOKERBLUEPRINT: return {Reward::Joker(offer.JokerCategory(), std::max(1, offer.Amount))};
        // The store sells them, or the garage.
        case OfferType::SPECIAL_OFFER:
        case OfferType::SEASONCAR:
        case OfferType::LIVERY:
        case OfferType::CAROFFER: break;
    }
    return {};
}

// What analytics call it; empty for what they don't count.
std::string NameOf(const ShopItemData& offer) {
    const std::string kind(EnumName(offer.Offer));
    if (const auto car = CarOf(offer)) return "Season_" + car->FullDisplayName();
    switch (offer.Offer) {
        case OfferType::CREDITS: return {};
        // The index counts from 0 and the name from 1: the first offer is "Daily Card 1".
        case OfferType::CARD: return "Daily Card " + std::to_string(offer.DailyOfferIndex().value_or(0) + 1);
        case OfferType::BLUEPRINT: {
            const auto car = System<DatabaseService>().GetItemFromInternalDB(offer.CardId);
            return kind + "_" + LocalizationHelpers::GetGRCategoryText(car ? car->gTcategory : -1);
        }
        case OfferType::BOOSTER: return offer.BoosterId;
        default: return offer.Name.empty() ? kind : kind + " " + offer.Name;
    }
}

void Record(const ShopItemData& offer, const Currency& price) {
    const std::string name = NameOf(offer);
    // Gifts and offers without a name aren't counted.
    if (price.Value == 0 || name.empty()) return;
    const std::optional<int32_t> card = offer.CardId == 0 ? std::nullopt : std::optional(offer.CardId);
    // Each of several boosters counts.
    const int32_t events = offer.Offer == OfferType::BOOSTER ? std::max(1, offer.Amount) : 1;
    for (int32_t i = 0; i < events; ++i) {
        System<AnalyticsService>().RecordEvent(GameEventFactory::PurchaseItem(name, price, card));
    }
}

// Another day has come since the player saw it, and sells something else in its place.
bool IsReplaced(const ShopItemData& offer) {
    const std::vector<ShopItemStruct>& today = System<UserService>().Part<ShopMemory>().DailyOffersData;
    const auto current = std::ranges::find(today, offer.ItemId, &ShopItemStruct::ItemId);
    // The same id with another card, amount or price means a new day. An offer that isn't among
    // the daily ones at all counts as unchanged.
    return current != today.end() && std::tie(current->CardId, current->Amount, current->UnitPrices) !=
                                         std::tie(offer.CardId, offer.Amount, offer.UnitPrices);
}

} // namespace

bool OfferSales::IsAddedQuietly(const ShopItemData& offer) {
    // A common card that costs nothing is not added quietly; it comes as a reward like the others.
    if (offer.Offer != OfferType::CARD || offer.Price().Value == 0) return false;
    const auto card = System<DatabaseService>().GetItemFromInternalDB(offer.CardId);
    return card && card->cardRarity == CardRarity::COMMON;
}

Currency OfferSales::PriceOf(const ShopItemData& offer) {
    Currency price = offer.Price();
    // The offer's own price is for one blueprint: at 500 each, a car that lacks 12 costs 6000.
    // With none missing this is 0, but CanBuy refuses such an offer.
    if (const auto car = CarOf(offer)) price.Value *= MissingBlueprints(*car);
    return price;
}

bool OfferSales::CanBuy(const ShopItemData& offer) {
    const User& user = System<UserService>().User;
    if (offer.IsOver() || IsReplaced(offer)) return false;
    // The store's products and the welcome pack are decided here and on the next line. Locks,
    // gifts and cars below don't concern them.
    if (offer.IsIAP()) return System<PurchaseManager>().CanBuy(offer.IapItemId());
    if (IsWelcomePack(offer)) return !System<UserService>().Part<ShopMemory>().HasCollectedWelcomePack;
    if (offer.ItemId == ShopItemData::kVipGift && !user.IsVipSubscriptionActive()) return false;
    if (offer.ItemId == ShopItemData::kVideoGift && System<FreeGifts>().VideoLock()) return false;
    const auto car = CarOf(offer);
    // A car that lacks no blueprints, or is already bought, has nothing left to sell.
    if (car && (MissingBlueprints(*car) == 0 || System<GarageManager>().IsPurchased(car->Id()))) return false;
    return !offer.IsLocked() && offer.IsPurchasable();
}

bool OfferSales::IsOfUse(const ShopItemData& offer) {
    if (offer.Offer == OfferType::LIVERY) {
        const std::optional<int32_t> livery = FindPayout(PayoutsOf(offer), "LIVERY");
        // A livery is of use only if the store is the way to get it and the player has its car.
        return livery && LiverySale(*livery).way == LiverySale::Way::Store &&
               System<UserService>().Inventory.HasItem(CarOfLivery(*livery));
    }
    return offer.Offer != OfferType::SEASONCAR || (offer.IsModulableOffer && SeasonCars::IsOfUse(offer));
}

// The offer is taken by value because this waits for adverts and claims, and the caller's own may
// be gone by then.
Task<OfferSales::Outcome> OfferSales::Buy(ShopItemData offer) {
    // One claim at a time: a second tap during the first one sells nothing.
    if (m_claims.IsClaiming() || !CanBuy(offer)) co_return Outcome::NotSold;
    if (offer.IsIAP()) {
        System<PurchaseManager>().InitiatePurchase(offer.IapItemId());
        // The store has only been asked. Nothing is paid or given here.
        co_return Outcome::InStore;
    }
    // This only asks, so that nobody watches an advert for what he can't pay. The money is taken
    // in Settle.
    if (!System<EconomyService>().CanPay(PriceOf(offer))) co_return Outcome::TooExpensive;
    if (offer.ItemId == ShopItemData::kVideoGift &&
        !co_await System<AdvertisementService>().Show(AdvertisementService::Placement::ShopGift)) {
        co_return Outcome::NoAdvert;
    }
    co_return co_await Claim(std::move(offer));
}

Task<OfferSales::Outcome> OfferSales::Claim(ShopItemData offer) {
    // Price and rewards are worked out together, before any waiting, so they belong to the same
    // number of missing blueprints.
    const Currency price = PriceOf(offer);
    const Rewards rewards = RewardsOf(offer);
    if (rewards.empty() && !IsAddedQuietly(offer)) {
        Log::Error("The shop can't sell " + offer.ItemId);
        co_return Outcome::NotSold;
    }
    // Without an answer the purchase never comes to the till.
    Outcome outcome = Outcome::NoAnswer;
    // The callback uses locals by reference. They live until the claim is over, because this
    // function waits for it.
    const bool isBought = co_await m_claims.ClaimInTurn(rewards, [&] {
        outcome = Settle(offer, price) ? Outcome::Bought : Outcome::NotSold;
        return outcome == Outcome::Bought;
    });
    if (isBought) Record(offer, price);
    co_return outcome;
}

// A changed price matters because the rewards were counted before: if a car lacks 11 blueprints
// instead of 12 by now, the sale is dropped rather than made with the old numbers.
bool OfferSales::Settle(const ShopItemData& offer, const Currency& price) {
    // Something else may have been bought during the draw.
    if (!CanBuy(offer) || PriceOf(offer) != price) return false;
    // The last step that can fail. Whatever is given or noted comes after it, so a refused payment
    // leaves no trace.
    if (!System<EconomyService>().Pay(price)) return false;
    // Such a card isn't among the rewards, so it has to be given here.
    if (IsAddedQuietly(offer)) m_player.GiveCard(offer.CardId, offer.Amount);
    if (IsWelcomePack(offer)) m_memory.HasCollectedWelcomePack = true;
    if (const std::optional<int32_t> index = offer.DailyOfferIndex()) {
        std::vector<int32_t>& counters = m_memory.BoughtOffers;
        // The list grows to reach the index and never shrinks: index 3 in an empty list makes four
        // counters, and the first three stay 0.
        counters.resize(std::max(counters.size(), static_cast<size_t>(*index) + 1));
        ++counters[static_cast<size_t>(*index)];
    }
    if (CarOf(offer)) GiveUnlocks(offer.Payouts);
    if (offer.Offer == OfferType::SEASONCAR) {
        // There is a car here: without one RewardsOf gives nothing for this kind, and Claim has
        // refused the offer before.
        const int32_t car = CarOf(offer)->Id();
        System<GarageManager>().Overrides.AddCarUnlockOverride(car, {LiveryIdOf(car, 1)});
    }
    System<FreeGifts>().NoteSale(offer);
    return true;
}

} // namespace torvane
