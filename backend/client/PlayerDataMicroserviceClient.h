#pragma once
#include "backend/client/ServerCall.h"
#include "backend/client/records/Friend.h"
#include "backend/client/records/Inventory.h"
#include "backend/client/records/PlayerPerf.h"
#include "backend/client/records/PreLoadUserResponse.h"
#include "backend/client/records/PublicData.h"
#include "backend/client/records/SmallPlayerDataStruct.h"
#include "backend/client/records/UserTradeInfos.h"

namespace torvane {

// Records of players: the own one with its inventory and trades, and what others may see of theirs. Calls go through
// MSCallHelper, but for the last four, whose callers handle a failure themselves.
struct PlayerDataMicroserviceClient {
    static constexpr const char* kService = "PlayerDataMicroservice";

    static auto PreLoadUserFromBmb(const std::string& platform, const std::string& deviceID,
                                   const std::string& authType, const std::string& authToken) {
        return MakeCall<PreLoadUserResponse>(kService, "PreLoadUserFromBmb", true, platform, deviceID, authType,
                                             authToken);
    }
    static auto FindInventory(const std::string& playerId) {
        return MakeCall<Inventory>(kService, "FindInventory", true, playerId);
    }
    // The three writers take their document as JSON text.
    static auto ReplaceOrInsertUserFromJsonCurrent(const std::string& json) {
        return MakeCall<JsonValue>(kService, "ReplaceOrInsertUserFromJsonCurrent", false, json);
    }
    static auto ReplaceOrInsertInventoryFromJsonCurrent(const std::string& json) {
        return MakeCall<JsonValue>(kService, "ReplaceOrInsertInventoryFromJsonCurrent", false, json);
    }
    static auto ReplaceOrInsertUserTradeItemsFromJsonCurrent(const std::string& json) {
        return MakeCall<JsonValue>(kService, "ReplaceOrInsertUserTradeItemsFromJsonCurrent", false, json);
    }
    // All of a player's documents that have changed, kept together or not at all; an empty text leaves its document as
    // it is.
    static auto ReplaceOrInsertAllFromJsonCurrent(const std::string& user, const std::string& inventory,
                                                  const std::string& tradeItems, const std::string& timedEvents) {
        return MakeCall<JsonValue>(kService, "ReplaceOrInsertAllFromJsonCurrent", false, user, inventory, tradeItems,
                                   timedEvents);
    }
    static auto ComputePlayerPerf(float tireManagement, float overtaking, float driverPace) {
        return MakeCall<JsonValue>(kService, "ComputePlayerPerf", false, tireManagement, overtaking, driverPace);
    }
    static auto Find(const std::string& collectionName, const std::string& name, const std::string& fieldName) {
        return MakeCall<PlayerPerf>(kService, "Find", true, collectionName, name, fieldName);
    }
    static auto GetPlayerPublicData(const std::string& playerID) {
        return MakeCall<PublicData>(kService, "GetPlayerPublicData", true, playerID);
    }
    static auto FindSmallPlayerData(const std::string& playerId) {
        return MakeCall<SmallPlayerDataStruct>(kService, "FindSmallPlayerData", true, playerId);
    }
    // Each text is a player's document.
    static auto FindPlayersByName(const std::string& regex) {
        return MakeCall<std::vector<std::string>>(kService, "FindPlayersByName", false, regex);
    }
    static auto GetFriendsData() { return MakeCall<std::vector<Friend>>(kService, "GetFriendsData", true); }
    static auto GetFriendData(const std::string& playerID) {
        return MakeCall<Friend>(kService, "GetFriendData", true, playerID);
    }
    static auto GetFriendsUserTradeITems(const std::string& _userId) {
        return MakeCall<std::vector<UserTradeInfos>>(kService, "GetFriendsUserTradeITems", true, _userId);
    }
    static auto GetUserUnclaimedTradedItemRewards() {
        return MakeCall<std::vector<TransactionInfos>>(kService, "GetUserUnclaimedTradedItemRewards", true);
    }
    static auto BuyTradedItem(const std::string& friendId, const std::string& itemId) {
        return MakeCall<bool>(kService, "BuyTradedItem", false, friendId, itemId);
    }
    // Gives a friend the spare that he wishes for, and takes a blueprint of another car.
    static auto MeetTradeWish(const std::string& friendId, const std::string& itemId, const std::string& chosenId) {
        return MakeCall<bool>(kService, "MeetTradeWish", false, friendId, itemId, chosenId);
    }
    // For each team its name and value pairs.
    static auto GetLeaderboardRankEndSeasonFromBmb(int currentSeason) {
        return MakeCall<JsonValue>(kService, "GetLeaderboardRankEndSeasonFromBmb", true, currentSeason);
    }

    static auto ClaimTradedItemRewards(const std::string& buyerId, const std::string& itemId) {
        return MakeCall<bool>(kService, "ClaimTradedItemRewards", false, buyerId, itemId);
    }
    static auto ResetPlayerCurrent() { return MakeCall<bool>(kService, "ResetPlayerCurrent", false); }
    static auto DeleteAccount() { return MakeCall<std::string>(kService, "DeleteAccount", false); }
    static auto CopyBMBAccount(const std::string& sourceID, const std::string& destinationID) {
        return MakeCall<std::string>(kService, "CopyBMBAccount", false, sourceID, destinationID);
    }
};

} // namespace torvane
