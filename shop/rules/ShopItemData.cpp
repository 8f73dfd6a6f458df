/*
 * Turns the backend's different records into one kind of offer and works out its price, its
 * remaining purchases and its product in the store. Each constructor reads one kind of record. The
 * prices and limits of daily offers depend on the counters in ShopMemory, which are read at each
 * call, so the same offer can cost more after a purchase. The level, the league and the store's
 * products are looked up afresh in the same way.
 */
#include "shop/rules/ShopItemData.h"

#include "cards/items/DatabaseService.h"
#include "core/time/GameClock.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"
#include "engine/base/ParseNumber.h"
#include "player/progress/LeagueUpService.h"
#include "player/record/UserService.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/ShopMemory.h"

namespace torvane {
namespace {

// What costs nothing may lack its currency.
Currency::Type TypeOf(const std::string& code, int32_t cost) {
    // Only a free offer may leave the code out; with a cost, an empty code goes to Currency like
    // any other.
    return cost == 0 && code.empty() ? Currency::Type::Cash : Currency(0, code).CurrencyType;
}

Payout ReadPayout(const PayoutsStruct& payout) {
    const auto type = EnumFromName<Payout::Type>(payout.type);
    // An unknown type throws, and so the whole timed offer can't be made, rather than being sold
    // with a part missing.
    if (!type) throw std::invalid_argument("There is no payout of type " + payout.type);
    return {.type = *type, .subtype = payout.subtype, .quantity = 1, .data = payout.data};
}

// What is sold and what an advert brings are written alike; only the card differs.
template <class Record>
ShopItemData ReadOfferOfTheDay(const Record& record) {
    ShopItemData offer(record.ItemId);
    offer.Offer = static_cast<OfferType>(record.Offer);
    offer.Name = record.Name;
    offer.BoosterId = record.BoosterId;
    offer.SpriteId = record.SpriteId;
    offer.Cost = record.Cost;
    offer.UnitPrices = record.UnitPrices;
    offer.CurrencyType = TypeOf(record.Currency, record.Cost);
    offer.Amount = record.Amount;
    return offer;
}

int32_t BoughtToday(int32_t index) {
    const std::vector<int32_t>& counters = System<UserService>().Part<ShopMemory>().BoughtOffers;
    // The list may be shorter than the day's offers; what has no counter yet hasn't been bought.
    return index < std::ssize(counters) ? counters[static_cast<size_t>(index)] : 0;
}

} // namespace

// IsIAP reads ItemId, so ItemId must stay declared before CurrencyType in the struct. For the
// store's products the currency in the record isn't looked at.
ShopItemData::ShopItemData(const StandardItemsData& item)
    : ItemId(item.ItemId),
      Offer(static_cast<OfferType>(item.offer)),
      Name(item.Name),
      BoosterId(item.BoosterId),
      CardId(item.CardId),
      SpriteId(item.SpriteId),
      Cost(item.Cost),
      CurrencyType(IsIAP() ? Currency::Type::Cash : TypeOf(item.Currency, item.Cost)),
      Amount(item.Amount),
      Promo(item.Promo),
      MostPopular(item.MostPopular) {}

// The card is set afterwards, as the shared reader also serves the gift for an advert, whose
// record has none.
ShopItemData::ShopItemData(const ShopItemStruct& offer) : ShopItemData(ReadOfferOfTheDay(offer)) {
    CardId = offer.CardId;
}

ShopItemData::ShopItemData(const DailyVideoGift& gift) : ShopItemData(ReadOfferOfTheDay(gift)) {}

ShopItemData::ShopItemData(const ShopTimedOffer& offer)
    : ItemId(offer.ItemId),
      Offer(static_cast<OfferType>(offer.offer)),
      Cost(offer.Cost),
      CurrencyType(IsIAP() ? Currency::Type::Cash : TypeOf(offer.Currency, offer.Cost)),
      StartDate(ParseDate(offer.startTime)),
      EndDate(ParseDate(offer.endTime)),
      IsInCarousel(offer.isInCarousel == 1),
      IsModulableOffer(offer.isModulableOffer == 1) {
    for (const PayoutsStruct& payout : offer.payouts) Payouts.push_back(ReadPayout(payout));
}

std::optional<int32_t> ShopItemData::DailyOfferIndex() const {
    constexpr std::string_view kPrefix = "DailyOffer_";
    // The subscribers' gift has no number in its id but uses counter 1. The gift for an advert
    // doesn't have the prefix either and gets no counter.
    if (ItemId == kVipGift) return 1;
    if (!ItemId.starts_with(kPrefix)) return std::nullopt;
    return ParseNumber(std::string_view(ItemId).substr(kPrefix.size()));
}

Currency ShopItemData::OriginalPrice() const {
    if (UnitPrices.empty()) return {Cost, CurrencyType};
    const int32_t bought = DailyOfferIndex() ? BoughtToday(*DailyOfferIndex()) : 0;
    // Past the last step the last price stays. With unit prices 10, 20, 30 and an amount of 5, the
    // price is 100 after one purchase and 150 after two or more.
    const auto next = static_cast<size_t>(std::clamp(bought, 0, static_cast<int32_t>(UnitPrices.size()) - 1));
    return {UnitPrices[next] * Amount, CurrencyType};
}

Currency ShopItemData::Price() const {
    Currency price = OriginalPrice();
    // In single precision, as these prices have always been reckoned.
    const float share = 1 + static_cast<float>(Discount) / -100;
    // Rounded down in the player's favour: 15 percent off 99 gives 84.15, so 84.
    price.Value = static_cast<int32_t>(std::floor(share * static_cast<float>(price.Value)));
    return price;
}

int32_t ShopItemData::PurchasesLeft() const {
    const std::optional<int32_t> index = DailyOfferIndex();
    return MaxPurchaseCount() - (index ? BoughtToday(*index) : 0);
}

// An offer without an end is never over; at the very moment of its end it is.
bool ShopItemData::IsOver() const { return EndDate && *EndDate <= Now(); }

bool ShopItemData::IsLocked() const { return System<UserService>().User.Level < MinLevel; }

int32_t ShopItemData::JokerCategory() const {
    const auto joker = System<DatabaseService>().GetItemFromInternalDB(CardId);
    return joker ? joker->gTcategory : 0;
}

bool ShopItemData::IsIAP() const { return ItemId.starts_with(ProductIds::kPrefix); }

std::string ShopItemData::ProductId() const {
    const bool isOfLeague = IsIAP() && ToLowerCase(ItemId).find("thematic") != std::string::npos;
    // The league is appended to the id: in league 3 the id gets "l3" at its end.
    return isOfLeague ? Format("{0}l{1}", ItemId, static_cast<int32_t>(System<LeagueUpService>().PlayerLeague()))
                      : ItemId;
}

std::string ShopItemData::IapItemId() const {
    const std::string reduced = Format("{0}discount{1}", ProductId(), Discount);
    // With a discount of 20 the store is searched for the id followed by "discount20". If it lacks
    // that product, the one at full price is sold.
    return Discount > 0 && System<Store>().Find(reduced) ? reduced : ProductId();
}

} // namespace torvane
