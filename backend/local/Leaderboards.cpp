#include "backend/client/records/Player.h"
#include "backend/local/PublicProfile.h"
#include "backend/local/RivalLeague.h"
#include "backend/local/ServerFunctions.h"

#include <algorithm>

namespace torvane {
namespace {

// The best of a season, the player among them if he was one.
JsonValue GetLeaderboardRankEndSeason(ServerContext& context, int currentSeason) {
    constexpr size_t kShown = 20;
    std::vector<SmallPlayerDataStruct> teams = context.league.Teams();
    teams.push_back(GetSmallData(context, context.playerId));
    const SeasonInfoStruct season = context.LoadOwn<Player>("players").PrevSeasonInfo;
    if (season.SeasonId == currentSeason) teams.back().LeaguePoints = season.LeaguePoints;
    std::ranges::stable_sort(teams, std::greater(), &SmallPlayerDataStruct::LeaguePoints);
    teams.resize(std::min(teams.size(), kShown));

    JsonValue::Array rows;
    for (const SmallPlayerDataStruct& team : teams) {
        const auto pair = [](const char* name, const std::string& value) {
            return JsonValue(JsonValue::Object{{"name", name}, {"value", value}});
        };
        rows.push_back(JsonValue::Array{pair("idPlayer", team.PlayerId), pair("UserName", team.Name),
                                        pair("pictureID", team.PictureUploadID), pair("flagID", team.SelectedFlag),
                                        pair("points", std::to_string(team.LeaguePoints)),
                                        pair("hasPurchasedRacePass", team.HasPurchasedRacePass ? "true" : "false")});
    }
    return rows;
}

const ServerFunctions kFunctions{
    {"PlayerDataMicroservice.GetLeaderboardRankEndSeasonFromBmb", GetLeaderboardRankEndSeason}};

} // namespace
} // namespace torvane
