#include "backend/client/records/DailyOffersParametersData.h"
#include "backend/client/records/Inventory.h"
#include "backend/client/records/ShopMicroserviceResult.h"
#include "backend/local/ServerFunctions.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"

#include <algorithm>

namespace torvane {
namespace {

// A day's offers, as they were drawn.
struct DailyShop {
    std::string day;
    std::vector<ShopItemStruct> offers;
    std::vector<int32_t> minLevels;
    MEMBERS(day, offers, minLevels)
};

const PriceAmount& PriceOf(const DailyOffersParametersData& parameters, const AllItemsContent& card, bool isBlueprint) {
    if (isBlueprint) return parameters.BlueprintPrice.at(static_cast<size_t>(card.CardRarity));
    switch (static_cast<CardRarity>(card.CardRarity)) {
        case CardRarity::COMMON: return parameters.CardPrice.Common;
        case CardRarity::RARE: return parameters.CardPrice.Rare;
        default: return parameters.CardPrice.Epic;
    }
}

DivisionCategory AmountOf(const DailyOffersParametersData& parameters, LeagueLadder::Place place, CardRarity rarity) {
    const auto league = std::ranges::find(parameters.CardQuantity, place.league, &CardQuantity::league);
    if (league == parameters.CardQuantity.end() || league->divisions.empty()) return {1, 1};
    const auto found = std::ranges::find(league->divisions, place.division, &Division::division);
    const Division& division = found == league->divisions.end() ? league->divisions.back() : *found;
    switch (rarity) {
        case CardRarity::COMMON: return division.Common;
        case CardRarity::RARE: return division.Rare;
        case CardRarity::BLUEPRINT: return division.Blueprint;
        default: return division.Epic;
    }
}

class DailyDraw {
public:
    explicit DailyDraw(ServerContext& context)
        : m_context(context),
          m_player(context.LoadOwn<Player>("players")),
          m_place(context.content.ladder.PlaceOf(m_player.LeaguePoints)),
          m_parameters(context.content.Constant<DailyOffersParametersData>("metadata.shop.DailyOffersParameters")) {}

    DailyShop Run(std::string day) {
        DailyShop shop{.day = std::move(day), .offers = {}, .minLevels = {}};
        for (const SlotParameter& slot : m_parameters.SlotParameters) {
            const auto pick =
                static_cast<size_t>(m_context.random.Range(0, static_cast<int32_t>(slot.rarities.size())));
            const CardRarity rarity = EnumFromName<CardRarity>(slot.rarities.at(pick)).value();
            // Every other card is one that the player can raise at once.
            const AllItemsContent* card = PickCard(rarity, shop.offers.size() % 2 == 1);
            if (!card) continue;
            shop.offers.push_back(MakeOffer(*card, rarity, static_cast<int32_t>(shop.offers.size())));
            shop.minLevels.push_back(slot.minLevel);
        }
        return shop;
    }

private:
    bool Suits(const AllItemsContent& card, CardRarity rarity) const {
        if (card.Inactive || m_taken.end() != std::ranges::find(m_taken, card.ID)) return false;
        const InventoryItem type = AllItemsContent::GetInventoryItemType(card.ItemType);
        if (rarity == CardRarity::BLUEPRINT) {
            return type == InventoryItem::CAR && card.Gtcategory == LeagueLadder::RankOf(m_place.league) - 1;
        }
        return type != InventoryItem::CAR && type != InventoryItem::JOKER &&
               card.CardRarity == static_cast<int32_t>(rarity);
    }

    const AllItemsContent* PickCard(CardRarity rarity, bool prefersUsed) {
        std::vector<const AllItemsContent*> cards;
        for (const AllItemsContent& card : m_context.content.items) {
            if (Suits(card, rarity)) cards.push_back(&card);
        }
        if (prefersUsed) {
            std::vector<const AllItemsContent*> used = cards;
            const std::vector<ItemStruct> owned = m_context.LoadOwn<Inventory>("inventories").Data;
            std::erase_if(used, [&](const AllItemsContent* card) {
                const auto found = std::ranges::find(owned, card->ID, &ItemStruct::Id);
                return found == owned.end() || !found->IsUsed || found->Level >= found->MaxLevel;
            });
            if (!used.empty()) cards = std::move(used);
        }
        if (cards.empty()) return nullptr;
        const AllItemsContent* card =
            cards[static_cast<size_t>(m_context.random.Range(0, static_cast<int32_t>(cards.size())))];
        m_taken.push_back(card->ID);
        return card;
    }

    ShopItemStruct MakeOffer(const AllItemsContent& card, CardRarity rarity, int32_t index) {
        const DivisionCategory amount = AmountOf(m_parameters, m_place, rarity);
        const PriceAmount& price = PriceOf(m_parameters, card, rarity == CardRarity::BLUEPRINT);
        const bool isCash = !price.Soft.empty();
        const std::vector<int32_t>& unitPrices = isCash ? price.Soft : price.Hard;
        ShopItemStruct offer{.ItemId = "DailyOffer_" + std::to_string(index),
                             .Currency = isCash ? "SOFT" : "HARD",
                             .UnitPrices = unitPrices,
                             .CardId = card.ID,
                             .Amount = m_context.random.Range(amount.min, amount.max + 1),
                             .Name = card.Name};
        offer.Cost = unitPrices.at(0) * offer.Amount;
        return offer;
    }

    ServerContext& m_context;
    Player m_player;
    LeagueLadder::Place m_place;
    DailyOffersParametersData m_parameters;
    std::vector<int32_t> m_taken;
};

// What the shop sells. The day's offers are drawn at the first call of a day and stay the same until the next.
ShopMicroserviceResult UpdateShopWeek(ServerContext& context, std::string, std::string) {
    const ServerContent& content = context.content;
    ShopMicroserviceResult result;
    result.standardItems = content.Constant<std::vector<StandardItemsData>>("metadata.shop.StandardItems");
    result.shopConstant = content.Constant<ShopConstantsData>("metadata.shop.ShopConstants");
    result.thematicBoosterPricePerLeague =
        content.Constant<ThematicBoosterPricePerLeagueData>("metadata.shop.ThematicBoosterPricePerLeague");

    std::string today = ToText(context.now, "yyyy-MM-dd");
    auto shop = context.LoadOwn<DailyShop>("dailyShops");
    result.newOffers = shop.day != today;
    if (result.newOffers) {
        shop = DailyDraw(context).Run(std::move(today));
        context.SaveOwn("dailyShops", shop);
    }
    result.DailyOffers = std::move(shop.offers);
    result.DailyOfferMinLevels = std::move(shop.minLevels);
    return result;
}

const ServerFunctions kFunctions{{"MatchMakingMicroservice.UpdateShopWeek", UpdateShopWeek}};

} // namespace
} // namespace torvane
