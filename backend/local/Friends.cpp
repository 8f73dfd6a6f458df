/*
 * Answers two server functions about friends, bound to their names in kFunctions. The list of
 * friends is empty for everyone, while the data of a single one is filled from the small record
 * that GetSmallData returns for the given id.
 */
#include "backend/client/records/Friend.h"
#include "backend/local/PublicProfile.h"
#include "backend/local/ServerFunctions.h"

namespace torvane {
namespace {

std::vector<Friend> GetFriendsData(ServerContext&) { return {}; }

Friend GetFriendData(ServerContext& context, std::string playerId) {
    const SmallPlayerDataStruct team = GetSmallData(context, std::move(playerId));
    // Braces don't allow narrowing, hence the cast for LeaguePoints.
    return {.Username = team.Name,
            .PlayerID = team.PlayerId,
            .PictureUploadID = team.PictureUploadID,
            .HasPurchasedVipSubsciption = team.HasPurchasedVipSubscription,
            .LeaguePoints = static_cast<float>(team.LeaguePoints),
            .Level = team.Level,
            .SelectedFlag = team.SelectedFlag};
}

const ServerFunctions kFunctions{{"PlayerDataMicroservice.GetFriendsData", GetFriendsData},
                                 {"PlayerDataMicroservice.GetFriendData", GetFriendData}};

} // namespace
} // namespace torvane
