#include "player/PlayerFixture.h"
#include "player/social/TradingService.h"

namespace torvane {
namespace {

using testing::ElementsAre;

UserTradeInfos Seller(const char* id, std::map<std::string, int32_t> items, std::vector<TransactionInfos> sales = {}) {
    return {{id, std::move(sales)}, {.PlayerId = id, .TradedItems = std::move(items)}};
}
TransactionInfos Sale(int32_t amount, DateTime claimed) {
    return {.BuyerId = "9", .TradedItems = {{"1014", amount}}, .DateClaimed = {{"1014", claimed}}};
}

const DateTime kNever = *ParseDate("0001-01-01");

TEST(Trading, ShowsTheFriendWhoOffersMost) {
    const auto best = [](std::vector<UserTradeInfos> friends) {
        std::vector<std::pair<std::string, int32_t>> offers;
        for (const BlueprintTradingInfos& offer : TradingService::FindBestOffers(friends)) {
            offers.emplace_back(offer.m_playerID, offer.m_numberOfBP);
        }
        return offers;
    };
    EXPECT_THAT(best({Seller("1", {{"1014", 3}}), Seller("2", {{"1014", 5}})}), ElementsAre(std::pair("2", 5)));
    EXPECT_THAT(best({Seller("1", {{"1014", 4}}), Seller("2", {{"1014", 4}})}), ElementsAre(std::pair("1", 4)));
    EXPECT_TRUE(best({Seller("1", {{"1014", 2}}, {Sale(2, kNever)})}).empty()) << "all of them are sold";
    EXPECT_THAT(best({Seller("1", {{"1014", 2}}, {Sale(2, *ParseDate("2027-01-01"))})}),
                ElementsAre(std::pair("1", 2)));
}

TEST_F(PlayerTest, HearsOfSoldBlueprints) {
    TradingService& trading = System<TradingService>();
    backend->answers = {{"GetFriendsUserTradeITems", ToJson(std::vector{Seller("1", {{"1014", 3}})}).Write()},
                        {"GetUserUnclaimedTradedItemRewards",
                         ToJson(std::vector{Sale(2, kNever), Sale(3, world.clock.UtcNow())}).Write()},
                        {"FindSmallPlayerData", R"({"Name": "Comet"})"}};
    for (const auto& [xp, isUnlocked] : {std::pair(0, false), std::pair(1000000, true)}) {
        backend->player.Xp = xp;
        Start();
        const auto offers = trading.GetTradableInfosAsync();
        const Task<> first = trading.LoadSales();
        const Task<> second = trading.LoadSales();
        world.AdvanceFor(2);
        EXPECT_EQ(!offers.Result().empty(), isUnlocked);
        EXPECT_EQ(trading.Sales.size(), isUnlocked ? 1u : 0u);
    }
    EXPECT_EQ(trading.Sales.front().Name, "Comet");
    EXPECT_EQ(trading.Sales.front().AmountTraded, 2);
    EXPECT_FALSE(trading.CanTradeBlueprint());
    player.GiveCard(1014, 100);
    EXPECT_TRUE(trading.CanTradeBlueprint());
    for (const auto& [category, price] : {std::pair(-1, 10), std::pair(1, 20), std::pair(4, 20)}) {
        trading.Prices = {10, 20};
        EXPECT_EQ(trading.GetPrice(category).Value, price);
    }
    backend->failures = 1;
    const auto known = trading.IsItemTradableAsync("1014");
    EXPECT_TRUE(known.Result()) << "it was asked for once";
}

} // namespace
} // namespace torvane
