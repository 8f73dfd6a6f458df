/*
 * Sends booster, blueprint and shop requests to the local backend and checks the answers. The
 * tests first store a player's record, give him items with Own and set the clock where the day
 * matters. As cards are drawn at random, they check counts, id ranges and repeated answers, and
 * exact ids only where a single result is possible.
 */
#include "backend/local/LocalBackendFixture.h"
#include "backend/local/ServerContent.h"
#include "core/kinds/OfferType.h"
#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/scene/TextResource.h"

#include <set>

namespace torvane {
namespace {

using testing::AnyOf;
using testing::Each;
using testing::SizeIs;

class ShopWeekTest : public LocalBackendTest {};

TEST_F(ShopWeekTest, EveryBoosterHoldsWhatItPromises) {
    Save(Load());
    const ServerContent content;
    std::set<std::string> names;
    // Several rows may share a name and differ by league, so each name is drawn once.
    for (const BoosterContent& booster : content.boosters) names.insert(booster.Name);
    for (const std::string& name : names) {
        const auto drawn = Ask(Match::DrawBooster(1, name, true)).DrawnItems;
        // The draw is measured by the row for league 5, which every booster needs here.
        const auto row =
            std::ranges::find_if(content.boosters, [&](const auto& b) { return b.Name == name && b.League == 5; });
        EXPECT_THAT(drawn, SizeIs(row->Total)) << name;
        for (const int32_t id : drawn) {
            // Must stop the test, since the next line uses the item.
            ASSERT_TRUE(content.FindItem(id)) << name;
            EXPECT_FALSE(content.FindItem(id)->Inactive);
        }
    }
    // Card 100 is the joker of the lowest category, and 1000 to 1099 are its cars.
    EXPECT_THAT(Ask(Match::DrawBlueprint("BLUEPRINT_GR_300")).at(0),
                Each(AnyOf(100, testing::AllOf(testing::Ge(1000), testing::Lt(1100)))));
    world->clock.SetUtcNow(DateTime{});
    EXPECT_THAT(Ask(Match::DrawBooster(1, "GOLD", true)).DrawnItems, testing::Not(testing::IsEmpty())) << "in 1970";
}

TEST_F(ShopWeekTest, WhoeverHasAllCarsOfACategoryDrawsNoJokerForIt) {
    Save(Load());
    const auto drawsJoker = [&] {
        // Many tries, because a draw may lack the joker by chance. If one draw in ten had it, all
        // 60 would miss it about twice in a thousand runs.
        for (int i = 0; i < 60; ++i) {
            if (Contains(Ask(Match::DrawBlueprint("BLUEPRINT_GR_300")).at(0), 100)) return true;
        }
        return false;
    };
    EXPECT_TRUE(drawsJoker());
    std::vector<ItemStruct> cars;
    // Takes the whole range of ids, so no car of the category can be left out.
    for (int32_t car = 1000; car < 1100; ++car) cars.push_back({.Id = car, .Level = 2});
    Own(cars);
    EXPECT_FALSE(drawsJoker());
}

TEST_F(ShopWeekTest, TheDaysOffersStayForTheDay) {
    Save(Load());
    const auto first = Ask(Match::UpdateShopWeek("", ""));
    EXPECT_THAT(first.DailyLiveriesOffer, SizeIs(0)) << "he has no car yet";
    StoredPlayer player = Load();
    // The car comes after the day's draw, which must keep its offers and still gain a livery.
    player.PurchasedCars = {1016};
    Save(player);
    const auto shop = Ask(Match::UpdateShopWeek("", ""));
    EXPECT_EQ(ToJson(shop.DailyOffers), ToJson(first.DailyOffers));
    EXPECT_TRUE(shop.newOffers);
    EXPECT_FALSE(shop.standardItems.empty());
    // Two gifts and nine slots, all of them filled.
    ASSERT_THAT(shop.DailyOffers, SizeIs(11));
    EXPECT_THAT(shop.DailyOfferMinLevels, SizeIs(11));
    EXPECT_EQ(shop.DailyOffers[1].ItemId, "DailyVipOffer");
    EXPECT_EQ(shop.DailyOffers[10].ItemId, "DailyOffer_10");
    EXPECT_EQ(shop.dailyVideoOffer.ItemId, "DailyVideoOffer");
    EXPECT_THAT(shop.shopTimedOffers, SizeIs(3)) << "a car, a livery and a car of the season";
    // His only car is 1016, and its second livery has the id 101602.
    EXPECT_THAT(shop.DailyLiveriesOffer, testing::ElementsAre(101602));
    const auto later = Ask(Match::UpdateShopWeek("", ""));
    EXPECT_TRUE(later.newOffers) << "the record doesn't have them yet";
    EXPECT_EQ(ToJson(later.DailyOffers), ToJson(shop.DailyOffers));
    EXPECT_EQ(later.DailyLiveriesOffer, shop.DailyLiveriesOffer);
    player = Load();
    // Only the record ends the announcement; the calls before this didn't.
    player.ShopDays.Add(world->clock.UtcNow());
    Save(player);
    EXPECT_FALSE(Ask(Match::UpdateShopWeek("", "")).newOffers);
}

TEST_F(ShopWeekTest, TheDaysLiveriesAreForCarsThatThePlayerCanUseSoonest) {
    StoredPlayer player = Load();
    player.PurchasedCars = {1004, 1007, 1012};
    // The second livery of car 1004, which drops out and leaves two bought cars for three places.
    player.OwnedLiveries = {100402};
    Save(player);
    // In the inventory but not bought, so it comes after the others.
    Own({{.Id = 1023, .Level = 1}});
    const std::vector<int32_t> liveries = Ask(Match::UpdateShopWeek("", "")).DailyLiveriesOffer;
    ASSERT_THAT(liveries, SizeIs(3));
    // The shuffle leaves the order of these two open.
    EXPECT_THAT(std::vector(liveries.begin(), liveries.begin() + 2), testing::UnorderedElementsAre(100702, 101202));
    EXPECT_EQ(liveries[2], 102302) << "he collects that one";
}

TEST_F(ShopWeekTest, TheShopHasBlueprintsOfCarsThatThePlayerLacks) {
    Save(Load());
    const auto offered = [&](const char* day) {
        world->clock.SetUtcNow(*ParseDate(day));
        const auto shop = Ask(Match::UpdateShopWeek("", ""));
        const auto* offer =
            FindIn(shop.DailyOffers, static_cast<int32_t>(OfferType::BLUEPRINT), &ShopItemStruct::Offer);
        return offer ? offer->CardId : 0;
    };
    // A Monday. The days up to Friday avoid the joker, which would take the place of a blueprint
    // on Saturday.
    const int32_t missing = offered("2027-03-01");
    std::vector<ItemStruct> cars;
    for (const auto& [id, card] : JsonValue::Parse(ServerContent::ReadText("metadata.allItems")).AsObject()) {
        // At level 2 a car needs no blueprints, so a single one is left to offer.
        if (std::stoi(id) != missing) cars.push_back({.Id = std::stoi(id), .Level = 2});
    }
    Own(cars);
    for (const char* day : {"2027-03-02", "2027-03-03", "2027-03-04"}) EXPECT_EQ(offered(day), missing) << day;
    cars.push_back({.Id = missing, .Level = 2});
    Own(cars);
    // Blueprint slots turn to epic cards then, and no offer of that type remains.
    EXPECT_EQ(offered("2027-03-05"), 0) << "he has them all";
}

TEST_F(ShopWeekTest, TheShopWaitsUntilACardIsOut) {
    constexpr const char* kOut = "1016";
    const Task<> opening = Open();
    JsonValue::Object cards = JsonValue::Parse(ServerContent::ReadText("metadata.allItems")).AsObject();
    for (auto& [id, card] : cards) {
        // Puts every card but one far into the future.
        if (id != kOut) card.Set("Date", "2999-01-01");
    }
    const std::string file = "OfflineContents/metadata.allItems";
    // Done before the opening is awaited, so that the backend works with these dates.
    System<Resources>().Put(file, std::make_shared<const TextResource>(file, JsonValue(std::move(cards)).Write()));
    Wait(opening);
    Wait(backend->SignInWithDevice("phone"));
    StoredPlayer player = Load();
    player.PurchasedCars = {1016};
    Save(player);
    const auto shop = Ask(Match::UpdateShopWeek("", ""));
    EXPECT_THAT(shop.DailyLiveriesOffer, testing::ElementsAre(101602));
    // An offer without a card has 0, such as money or a booster, and the joker has 100.
    for (const ShopItemStruct& offer : shop.DailyOffers) EXPECT_THAT(offer.CardId, AnyOf(0, 100, 1016)) << offer.ItemId;
}

} // namespace
} // namespace torvane
