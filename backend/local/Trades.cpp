#include "backend/local/Trades.h"

#include "backend/client/records/UserTradeInfos.h"
#include "backend/local/Friendships.h"
#include "backend/local/PublicProfile.h"
#include "backend/local/ServerFunctions.h"
#include "core/kinds/CarCategories.h"
#include "engine/base/Contains.h"

#include <algorithm>
#include <numeric>
#include <ranges>

namespace torvane {
namespace {

constexpr const char* kCollection = "trades";
constexpr int32_t kDaysBetweenWishes = 3;
// As long as the seller hasn't got his money.
const DateTime kNever = *ParseDate("0001-01-01");

// How many of each car, by its id.
using Blueprints = OrderedMap<std::string, int32_t>;

// What has been agreed between the player and his friends.
struct Trades {
    // What friends have given him on that day, by friend. What they have suits the class in which he began it.
    DateTime day;
    int32_t playersClass = 0;
    std::map<std::string, Blueprints> given;
    // One of them wishes for one of his spares.
    std::string wishingFriend;
    int32_t wishedCar = 0;
    int32_t daysUntilWish = 0;
    // Taken off him, but not paid yet.
    std::optional<TransactionInfos> sale;
    MEMBERS(day, playersClass, given, wishingFriend, wishedCar, daysUntilWish, sale)
};

Trades Load(const ServerContext& context) {
    auto trades = context.LoadOwn<Trades>(kCollection);
    const auto player = context.LoadOwn<StoredPlayer>("players");
    if (DateOf(trades.day) != DateOf(context.now)) {
        trades.day = context.now;
        trades.playersClass = HighestCategoryWithPoints(player.LpPerCategory);
        trades.given.clear();
        context.SaveOwn(kCollection, trades);
    }
    // Answers get lost: friends have given him nothing until his record has it.
    if (!player.TradeDays.Contains(trades.day)) trades.given.clear();
    return trades;
}

int32_t Count(const Blueprints& blueprints) {
    const auto counts = blueprints | std::views::values;
    return std::accumulate(counts.begin(), counts.end(), 0);
}

// Takes away what it returns, which isn't empty.
std::string TakeAny(Blueprints& spares, Random& random) {
    std::string car = random.PickByWeight(spares, &Blueprints::value_type::second)->first;
    if (--spares[car] == 0) spares.erase(spares.find(car));
    return car;
}

// What the player has to spare and hasn't promised to anybody. He keeps those of a season's car.
Blueprints FreeSpares(const ServerContext& context, const StoredPlayer& player, const Trades& trades) {
    Blueprints spares = context.LoadOwn<UserTradeItems>("tradeItems").TradedItems;
    const auto leaveOut = [&](const std::string& car, int32_t count) {
        if (const auto spare = spares.find(car); spare != spares.end()) spare->second -= count;
    };
    if (player.TradeStore.status == TradeStoreStatus::Sold) leaveOut(std::to_string(player.TradeStore.buyerCardId), 1);
    if (trades.sale) {
        for (const auto& [car, count] : trades.sale->TradedItems) leaveOut(car, count);
    }
    std::erase_if(spares, [&](const auto& spare) {
        const AllItemsContent* car = context.content.FindItem(std::stoi(spare.first));
        return spare.second <= 0 || !car || car->Inactive;
    });
    return spares;
}

// Follows from friend and date. Their cars suit the player's class: friends of his first week would otherwise have
// nothing for him a month later.
Blueprints SparesOf(const std::string& friendId, const ServerContext& context, int32_t playersClass) {
    constexpr int32_t kBelow = 2;
    constexpr int32_t kMost = 3;
    const auto day = DateOf(context.now).time_since_epoch().count();
    Random random(static_cast<int32_t>((std::stoll(friendId) * 7919 + day) % 2147483647));
    ContentCards cars = context.content.CardsGivenAt(context.now, [&](const AllItemsContent& card) {
        return TypeOf(card) == InventoryItem::CAR && card.Gtcategory >= playersClass - kBelow &&
               card.Gtcategory <= playersClass + 1;
    });
    Blueprints spares;
    for (int i = 0; i < 2 && !cars.empty(); ++i) {
        const AllItemsContent* car = DrawCard(random, cars);
        spares[std::to_string(car->ID)] = random.Range(1, kMost + 1);
        std::erase(cars, car);
    }
    return spares;
}

std::vector<UserTradeInfos> GetFriendsUserTradeItems(ServerContext& context, std::string) {
    const Trades trades = Load(context);
    std::vector<UserTradeInfos> infos;
    for (const std::string& id : LoadFriends(context)) {
        const SmallPlayerDataStruct team = GetSmallData(context, id);
        UserTradeInfos& offered = infos.emplace_back();
        offered.UserTradeItems = {.PlayerId = id,
                                  .Flag = team.SelectedFlag,
                                  .Name = team.Name,
                                  .Photo = team.PictureUploadID,
                                  .TradedItems = SparesOf(id, context, trades.playersClass)};
        offered.UserTradeHistory.PlayerId = id;
        if (const auto given = trades.given.find(id); given != trades.given.end()) {
            TransactionInfos gift{.BuyerId = context.playerId, .TradedItems = given->second, .Date = trades.day};
            for (const auto& [car, count] : given->second) gift.DateClaimed[car] = kNever;
            offered.UserTradeHistory.Transactions.push_back(std::move(gift));
        }
        if (id == trades.wishingFriend) {
            offered.TradeStore = {.status = TradeStoreStatus::ForSale, .cardId = trades.wishedCar};
        }
    }
    return infos;
}

bool IsFriend(ServerContext& context, const std::string& id) {
    const std::vector<std::string> friends = LoadFriends(context);
    return Contains(friends, id);
}

// A friend gives what he has to spare today, for nothing.
bool BuyTradedItem(ServerContext& context, std::string friendId, std::string itemId) {
    if (!IsFriend(context, friendId)) return false;
    Trades trades = Load(context);
    const Blueprints spares = SparesOf(friendId, context, trades.playersClass);
    const auto spare = spares.find(itemId);
    int32_t& given = trades.given[friendId][itemId];
    if (spare == spares.end() || given >= spare->second) return false;
    ++given;
    context.SaveOwn(kCollection, trades);
    return true;
}

bool MeetTradeWish(ServerContext& context, std::string friendId, std::string itemId, std::string) {
    Trades trades = Load(context);
    if (trades.wishingFriend != friendId || std::to_string(trades.wishedCar) != itemId) return false;
    if (!IsFriend(context, friendId)) return false;
    trades.wishingFriend.clear();
    context.SaveOwn(kCollection, trades);
    return true;
}

std::vector<TransactionInfos> GetUnclaimedRewards(ServerContext& context) {
    const Trades trades = Load(context);
    if (!trades.sale) return {};
    return {*trades.sale};
}

bool ClaimReward(ServerContext& context, std::string buyerId, std::string itemId) {
    Trades trades = Load(context);
    if (!trades.sale || trades.sale->BuyerId != buyerId || !trades.sale->TradedItems.contains(itemId)) return false;
    trades.sale.reset();
    context.SaveOwn(kCollection, trades);
    return true;
}

// One of them gives him the blueprint that he wishes for, and has one of his spares for it.
void MeetPlayersWish(const std::vector<std::string>& friends, StoredPlayer& player, Blueprints spares, Random& random) {
    TradeStore& wish = player.TradeStore;
    // Nobody takes what he gives: the player may have found enough of that car meanwhile.
    std::erase_if(spares, [&](const auto& spare) { return std::stoi(spare.first) == wish.cardId; });
    if (wish.status != TradeStoreStatus::ForSale || spares.empty()) return;
    wish.status = TradeStoreStatus::Sold;
    wish.buyerId = random.Pick(friends);
    wish.buyerCardId = std::stoi(TakeAny(spares, random));
}

// One of them buys a blueprint of a player who has plenty.
void TakeSpare(const std::vector<std::string>& friends, Trades& trades, Blueprints& spares,
               const ServerContext& context) {
    constexpr int32_t kLeftToHim = 3;
    if (trades.sale || Count(spares) <= kLeftToHim) return;
    const std::string car = TakeAny(spares, context.random);
    trades.sale = {.BuyerId = context.random.Pick(friends),
                   .TradedItems = {{car, 1}},
                   .DateClaimed = {{car, kNever}},
                   .Date = context.now};
}

// One of them would like one of his.
void MakeWish(const std::vector<std::string>& friends, Trades& trades, Blueprints& spares, Random& random) {
    if (trades.daysUntilWish > 0 || spares.empty()) return;
    trades.wishingFriend = random.Pick(friends);
    trades.wishedCar = std::stoi(TakeAny(spares, random));
    trades.daysUntilWish = kDaysBetweenWishes;
}

const ServerFunctions kFunctions{
    {"PlayerDataMicroservice.GetFriendsUserTradeITems", GetFriendsUserTradeItems},
    {"PlayerDataMicroservice.GetUserUnclaimedTradedItemRewards", GetUnclaimedRewards},
    {"PlayerDataMicroservice.BuyTradedItem", BuyTradedItem},
    {"PlayerDataMicroservice.MeetTradeWish", MeetTradeWish},
    {"PlayerDataMicroservice.ClaimTradedItemRewards", ClaimReward},
};

} // namespace

void TradeOvernight(ServerContext& context, StoredPlayer& player) {
    const std::vector<std::string> friends = LoadFriends(context);
    Trades trades = Load(context);
    if (!Contains(friends, trades.wishingFriend)) trades.wishingFriend.clear();
    --trades.daysUntilWish;
    if (!friends.empty()) {
        MeetPlayersWish(friends, player, FreeSpares(context, player, trades), context.random);
        // Without what he gives for it.
        Blueprints spares = FreeSpares(context, player, trades);
        TakeSpare(friends, trades, spares, context);
        MakeWish(friends, trades, spares, context.random);
    }
    context.SaveOwn(kCollection, trades);
}

} // namespace torvane
