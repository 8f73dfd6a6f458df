/*
 * Answers the game's shop request with fixed content from the documents and with offers drawn once
 * a day for each player. UpdateShopWeek loads the stored draw, and where its day isn't today,
 * DailyDraw::Run makes a new one: two gifts, a card for each slot that finds one, and once a week
 * a joker in place of a blueprint. The order matters, because the number of offers so far gives
 * the next id and decides whether cards in use come first. Liveries are picked apart from the
 * rest, as a player may have no car when the day is drawn.
 */
#include "backend/client/records/DailyOffersParametersData.h"
#include "backend/client/records/Inventory.h"
#include "backend/client/records/ShopMicroserviceResult.h"
#include "backend/local/ServerFunctions.h"
#include "backend/local/StoredPlayer.h"
#include "core/kinds/LiveryId.h"
#include "core/kinds/OfferType.h"
#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"

#include <algorithm>

namespace torvane {
namespace {

// A day's offers, as they were drawn.
struct DailyShop {
    // The date as yyyy-MM-dd. Without a stored record it is empty and differs from today, so the
    // first call draws.
    std::string day;
    std::vector<ShopItemStruct> offers;
    // Goes with offers by position: Add appends to both, and a change to one list must keep the
    // other in step.
    std::vector<int32_t> minLevels;
    std::vector<int32_t> liveries;
    MEMBERS(day, offers, minLevels, liveries)
};

// The card that stands for jokers of the lowest category of cars; the others follow.
constexpr int32_t kFirstJoker = 100;

// Which of the week's days it is, from 0 for Monday.
size_t WeekdayOf(DateTime now) { return std::chrono::weekday(DateOf(now)).iso_encoding() - 1; }

// The gifts are sold like all else, for nothing.
ShopItemStruct MakeGift(const WeekSeriesReward& gift) {
    struct Look {
        const char* currency;
        OfferType offer;
        const char* name;
        const char* picture;
    };
    // A currency that isn't listed here doesn't count as money, and the gift is then judged by its
    // booster and joker members.
    constexpr std::array kMoney{Look{"SOFT", OfferType::CASH, "Cash_envelope", "Cash_small"},
                                Look{"HARD", OfferType::CREDITS, "Credits_handful", "Credit_small"},
                                Look{"TRADETOKEN", OfferType::TRADETOKEN, "Trade_tokens", "Tradetoken_single"}};
    // Amount is right for all kinds of gifts. The branches below only settle what kind it is and
    // how it looks.
    ShopItemStruct offer{.CardId = gift.CardId, .Amount = gift.Quantity, .BoosterId = gift.BoosterId};
    const auto* money = FindIn(kMoney, gift.Currency, [](const Look& look) { return std::string(look.currency); });
    if (money) {
        offer.Offer = static_cast<int32_t>(money->offer);
        offer.Name = money->name;
        offer.SpriteId = money->picture;
    } else if (!gift.BoosterId.empty()) {
        offer.Offer = static_cast<int32_t>(OfferType::BOOSTER);
        // "GOLD" becomes "Gold_booster". The id has at least one letter here, without which
        // substr(1) would throw.
        offer.Name = gift.BoosterId.substr(0, 1) + ToLowerCase(gift.BoosterId.substr(1)) + "_booster";
    } else {
        // Below 0 means no joker, as 0 is already the lowest category.
        const bool isJoker = gift.JokerBlueprint >= 0;
        offer.Offer = static_cast<int32_t>(isJoker ? OfferType::JOKERBLUEPRINT : OfferType::CARD);
        // Replaces the gift's own card id: a JokerBlueprint of 2 gives card 102.
        if (isJoker) offer.CardId = kFirstJoker + gift.JokerBlueprint;
    }
    return offer;
}

// What the document has for a league; the first entry where it has nothing for it.
template <class Entry>
const Entry& OfLeague(const std::vector<Entry>& entries, int32_t league) {
    // Only an empty list fails, by the exception of at(0).
    const auto* found = FindIn(entries, league, &Entry::league);
    return found ? *found : entries.at(0);
}

// The shop sells it blueprint by blueprint.
bool IsCar(const AllItemsContent& card) { return TypeOf(card) == InventoryItem::CAR; }

const PriceAmount& PriceOf(const DailyOffersParametersData& parameters, const AllItemsContent& card) {
    // The list of blueprint prices goes by the car's own rarity, counted from 0. A rarity beyond
    // its end throws.
    if (IsCar(card)) return parameters.BlueprintPrice.at(static_cast<size_t>(card.CardRarity));
    switch (static_cast<CardRarity>(card.CardRarity)) {
        case CardRarity::COMMON: return parameters.CardPrice.Common;
        case CardRarity::RARE: return parameters.CardPrice.Rare;
        // Takes in whatever is neither common nor rare.
        default: return parameters.CardPrice.Epic;
    }
}

DivisionCategory AmountOf(const DailyOffersParametersData& parameters, LeagueLadder::Place place,
                          const AllItemsContent& card) {
    const auto* league = FindIn(parameters.CardQuantity, place.league, &CardQuantity::league);
    // A league without amounts still sells, one piece at a time.
    if (!league || league->divisions.empty()) return {1, 1};
    const auto* found = FindIn(league->divisions, place.division, &Division::division);
    // Divisions that aren't listed share the amounts of the last one in the list.
    const Division& division = found ? *found : league->divisions.back();
    if (IsCar(card)) return division.Blueprint;
    switch (static_cast<CardRarity>(card.CardRarity)) {
        case CardRarity::COMMON: return division.Common;
        case CardRarity::RARE: return division.Rare;
        default: return division.Epic;
    }
}

class DailyDraw {
public:
    // The initializers build on each other: the place comes from the loaded player's points, so
    // m_player has to be declared before m_place.
    explicit DailyDraw(ServerContext& context)
        : m_context(context),
          m_player(context.LoadOwn<StoredPlayer>("players")),
          m_place(context.content.ladder.PlaceOf(m_player.LeaguePoints)),
          m_parameters(context.content.Constant<DailyOffersParametersData>("metadata.shop.DailyOffersParameters")) {}

    // Works once for each object, since the finished shop is moved out at the end.
    DailyShop Run(std::string day) {
        m_shop.day = std::move(day);
        // Both gifts precede the slots, which makes the first filled slot DailyOffer_2.
        AddGift(m_parameters.DailyGifts, "DailyOffer_0");
        AddGift(m_parameters.VipDailyGifts, "DailyVipOffer");
        for (const SlotParameter& slot : m_parameters.SlotParameters) Fill(slot);
        // Comes after the slots, because it turns one of their blueprints into the joker.
        if (WeekdayOf(m_context.now) == kDayOfJokers) ReplaceByJoker();
        return std::move(m_shop);
    }

    // Some that the player lacks of those that are sold, each car's second one: for his own cars, then for those that
    // he collects. Others would be of no use to him.
    std::vector<int32_t> PickLiveries() const {
        constexpr size_t kCount = 3;
        ContentCards cars = m_context.content.CardsGivenAt(m_context.now, [this](const AllItemsContent& card) {
            // An inventory entry is enough for a car that he collects; it needn't be bought yet.
            const bool isOnItsWay = IsHis(card) || Contains(m_owned, card.ID, &ItemStruct::Id);
            return IsCar(card) && isOnItsWay && !Contains(m_player.OwnedLiveries, LiveryIdOf(card.ID, 2));
        });
        // The shuffle has to come before the sort. As the sort is stable, his own cars move to the
        // front while chance still decides the order within both groups.
        cars = m_context.random.Shuffle(cars);
        std::ranges::stable_sort(cars, {}, [this](const AllItemsContent* car) { return !IsHis(*car); });
        std::vector<int32_t> liveries;
        for (const AllItemsContent* car : cars) liveries.push_back(LiveryIdOf(car->ID, 2));
        // Shortens the list to three, and leaves a shorter or empty one as it is.
        liveries.resize(std::min(liveries.size(), kCount));
        return liveries;
    }

private:
    // Saturday, as WeekdayOf counts from 0 for Monday.
    static constexpr size_t kDayOfJokers = 5;

    void Add(std::string id, ShopItemStruct offer, int32_t minLevel) {
        offer.ItemId = std::move(id);
        m_shop.offers.push_back(std::move(offer));
        m_shop.minLevels.push_back(minLevel);
    }

    void AddGift(const std::vector<DailyGift>& gifts, const char* id) {
        // A league without a series of its own gets the first one.
        const auto& week = OfLeague(gifts, m_place.league).weekSeries;
        // A series shorter than a week starts over: with three entries, Saturday is 5 % 3 = 2 and
        // gets the third. The series needs at least one entry, and of a day's rewards the first is
        // given. Gifts have no minimum level.
        Add(id, MakeGift(week.at(WeekdayOf(m_context.now) % week.size()).at(0)), 0);
    }

    void Fill(const SlotParameter& slot) {
        // Drawn anew for each slot from those that it allows. A name that is no CardRarity throws.
        const CardRarity rarity = EnumFromName<CardRarity>(m_context.random.Pick(slot.rarities)).value();
        const AllItemsContent* card = PickCard(rarity);
        // Who has all cars needs other cards.
        if (!card && rarity == CardRarity::BLUEPRINT) card = PickCard(CardRarity::EPIC);
        // A slot without a card adds nothing, and the next one takes its number, so the ids have
        // no gaps.
        if (card) Add("DailyOffer_" + std::to_string(m_shop.offers.size()), MakeOffer(*card), slot.minLevel);
    }

    // Once a week one of the blueprints is for any car of the league, and costs as much as those of the dearest.
    void ReplaceByJoker() {
        // The first blueprint of the day gives way. Without one the day has no joker.
        auto* offer = FindIn(m_shop.offers, static_cast<int32_t>(OfferType::BLUEPRINT), &ShopItemStruct::Offer);
        if (!offer) return;
        // Ranks count from 1 and categories from 0, the same step as in Suits.
        const int32_t category = LeagueLadder::RankOf(m_place.league) - 1;
        // Only what makes it a joker changes. Its ItemId and minimum level stay, so both lists
        // still match.
        offer->Offer = static_cast<int32_t>(OfferType::JOKERBLUEPRINT);
        offer->CardId = kFirstJoker + category;
        offer->Name = "Joker";
        offer->UnitPrices = m_parameters.BlueprintPrice.back().Hard;
        offer->Amount = 1;
        // The amount was just set to 1, so the cost is a single unit's price.
        offer->Cost = offer->UnitPrices.at(0);
    }

    bool IsHis(const AllItemsContent& car) const { return Contains(m_player.PurchasedCars, car.ID); }

    bool Suits(const AllItemsContent& card, CardRarity rarity) const {
        const bool isBlueprint = rarity == CardRarity::BLUEPRINT;
        // No card comes twice in a day, and jokers enter only as gifts or through ReplaceByJoker.
        // Cars fit blueprint slots alone, and other cards the rest.
        if (Contains(m_taken, card.ID) || TypeOf(card) == InventoryItem::JOKER || IsCar(card) != isBlueprint) {
            return false;
        }
        if (!isBlueprint) return card.CardRarity == static_cast<int32_t>(rarity);
        // A whole car needs no more of them.
        const auto* owned = FindIn(m_owned, card.ID, &ItemStruct::Id);
        // Level 1 is still being collected, while from level 2 on the car is left out. A blueprint
        // slot takes cars of any rarity, but only of the league's category.
        return card.Gtcategory == LeagueLadder::RankOf(m_place.league) - 1 && (!owned || owned->Level <= 1);
    }

    bool CanBeRaised(const AllItemsContent& card) const {
        const auto* owned = FindIn(m_owned, card.ID, &ItemStruct::Id);
        // Cards at their highest level, or lying unused, don't count as useful.
        return owned && owned->IsUsed && owned->Level < owned->MaxLevel;
    }

    const AllItemsContent* PickCard(CardRarity rarity) {
        ContentCards cards = m_context.content.CardsGivenAt(
            m_context.now, [&](const AllItemsContent& card) { return Suits(card, rarity); });
        // Every other one is for a card that he uses, if there is one.
        ContentCards useful = cards;
        std::erase_if(useful, [this](const AllItemsContent* card) { return !CanBeRaised(*card); });
        // The count before adding decides: after two gifts the first slot (2) takes any card and
        // the second (3) prefers a useful one. A slot that stays empty leaves the count, so the
        // next slot follows the same rule.
        if (m_shop.offers.size() % 2 == 1 && !useful.empty()) cards = std::move(useful);
        if (cards.empty()) return nullptr;
        const AllItemsContent* card = m_context.random.Pick(cards);
        // Noted at once, so that later slots pass it over.
        m_taken.push_back(card->ID);
        return card;
    }

    ShopItemStruct MakeOffer(const AllItemsContent& card) const {
        const DivisionCategory amount = AmountOf(m_parameters, m_place, card);
        const PriceAmount& price = PriceOf(m_parameters, card);
        // A price in soft currency goes first; the hard one counts only where there is none.
        const bool isCash = !price.Soft.empty();
        ShopItemStruct offer{.Currency = isCash ? "SOFT" : "HARD",
                             .UnitPrices = isCash ? price.Soft : price.Hard,
                             .CardId = card.ID,
                             .Amount = m_context.random.Range(amount.min, amount.max + 1),
                             .Offer = static_cast<int32_t>(IsCar(card) ? OfferType::BLUEPRINT : OfferType::CARD),
                             .Name = card.Name};
        // The cost is for the whole offer: 3 pieces at 200 make 600. Only the first unit price
        // enters it, and a card without any price throws here.
        offer.Cost = offer.UnitPrices.at(0) * offer.Amount;
        return offer;
    }

    ServerContext& m_context;
    StoredPlayer m_player;
    LeagueLadder::Place m_place;
    DailyOffersParametersData m_parameters;
    // Reads m_context, so it must stay declared below it: members are initialized in the order of
    // their declaration.
    std::vector<ItemStruct> m_owned = m_context.LoadOwn<Inventory>("inventories").Data;
    DailyShop m_shop;
    std::vector<int32_t> m_taken;
};

// Of each kind one that suits the player's league, another one each season.
std::vector<ShopTimedOffer> TimedOffers(const ServerContext& context, int32_t league) {
    // Sorted by kind, which keeps the order of the result the same from call to call.
    std::map<int32_t, std::vector<ShopTimedOffer>> byKind;
    for (const auto& offer : context.content.Constant<std::vector<ShopTimedOffer>>("metadata.shop.TimedOffers")) {
        const std::vector<int32_t>& leagues = offer.availableLeagues;
        // An offer that names no leagues is for all of them.
        const bool suits = leagues.empty() || Contains(leagues, league);
        if (suits) byKind[offer.offer].push_back(offer);
    }
    std::vector<ShopTimedOffer> offers;
    for (const auto& [kind, candidates] : byKind) {
        // The season walks through the candidates in turn: season 7 with three of them gives 7 % 3
        // = 1, the second. Negative seasons count as 0, as the cast would make them huge. A kind
        // is in the map only with at least one candidate, so the division holds.
        offers.push_back(candidates[static_cast<size_t>(std::max(0, SeasonOf(context.now))) % candidates.size()]);
    }
    return offers;
}

// What the shop sells. The day's offers are drawn at the first call of a day and stay the same until the next.
ShopMicroserviceResult UpdateShopWeek(ServerContext& context, std::string, std::string) {
    // Neither of the strings sent is used; the account is the context's.
    const ServerContent& content = context.content;
    const auto player = context.LoadOwn<StoredPlayer>("players");
    const int32_t league = content.ladder.PlaceOf(player.LeaguePoints).league;
    const auto parameters = content.Constant<DailyOffersParametersData>("metadata.shop.DailyOffersParameters");
    ShopMicroserviceResult result;
    result.standardItems = content.Constant<std::vector<StandardItemsData>>("metadata.shop.StandardItems");
    result.shopConstant = content.Constant<ShopConstantsData>("metadata.shop.ShopConstants");
    result.thematicBoosterPricePerLeague =
        content.Constant<ThematicBoosterPricePerLeagueData>("metadata.shop.ThematicBoosterPricePerLeague");
    result.shopTimedOffers = TimedOffers(context, league);
    result.LiveryDiscountValue = content.Constant<LiveryDiscountData>("metadata.shop.LiveryDiscount");
    result.dailyVideoOffer = OfLeague(
        player.HasPurchasedVipSubscription ? parameters.VipDailyVideoGifts : parameters.DailyVideoGifts, league);

    std::string today = ToText(context.now, "yyyy-MM-dd");
    auto shop = context.LoadOwn<DailyShop>("dailyShops");
    // A new day replaces the whole record, liveries included. Within a day nothing is drawn again,
    // even if the player's league changes meanwhile.
    if (shop.day != today) shop = DailyDraw(context).Run(std::move(today));
    // On his first day the player comes to his first car after the draw.
    if (shop.liveries.empty()) shop.liveries = DailyDraw(context).PickLiveries();
    // Has to come before the moves below, which would leave empty lists to be stored.
    context.SaveOwn("dailyShops", shop);
    // Announced until the player's record has them, and never again.
    result.newOffers = !player.ShopDays.Contains(context.now);
    result.DailyOffers = std::move(shop.offers);
    result.DailyOfferMinLevels = std::move(shop.minLevels);
    result.DailyLiveriesOffer = std::move(shop.liveries);
    return result;
}

// Nothing uses this object by name. Its construction at program start is what makes the function
// callable.
const ServerFunctions kFunctions{{"MatchMakingMicroservice.UpdateShopWeek", UpdateShopWeek}};

} // namespace
} // namespace torvane
