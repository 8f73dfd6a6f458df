#include "backend/client/records/UserTradeInfos.h"
#include "backend/local/ServerFunctions.h"

namespace torvane {
namespace {

// Nobody has anything to trade yet.
std::vector<UserTradeInfos> GetFriendsUserTradeItems(ServerContext&, std::string) { return {}; }
std::vector<TransactionInfos> GetUnclaimedRewards(ServerContext&) { return {}; }
bool RefuseTrade(ServerContext&, std::string, std::string) { return false; }

const ServerFunctions kFunctions{
    {"PlayerDataMicroservice.GetFriendsUserTradeITems", GetFriendsUserTradeItems},
    {"PlayerDataMicroservice.GetUserUnclaimedTradedItemRewards", GetUnclaimedRewards},
    {"PlayerDataMicroservice.BuyTradedItem", RefuseTrade},
    {"PlayerDataMicroservice.ClaimTradedItemRewards", RefuseTrade},
};

} // namespace
} // namespace torvane
