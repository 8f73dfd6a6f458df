/*
 * Serves the rankings by league points: of a season, of one country, and the best of a season as
 * lists of names and values. Each takes the standings of a day with the stored player among them
 * and turns the teams into entries with `ToEntry`. The order comes from `StandingsOn` and is kept
 * through filtering and cutting.
 */
#include "backend/local/Leaderboards.h"
#include "backend/local/ServerFunctions.h"
#include "backend/local/Standings.h"
#include "engine/base/LetterCase.h"
#include "engine/base/ParseNumber.h"

#include <algorithm>

namespace torvane {
namespace {

constexpr std::string_view kWorld = "leaderboard.Season_";
constexpr std::string_view kCountry = "Local_";

// As everybody stood when the season ended, or stands now.
std::vector<SmallPlayerDataStruct> StandingsOf(const ServerContext& context, int32_t season) {
    auto player = context.LoadOwn<StoredPlayer>("players");
    // The running season, or a number beyond it, is answered with today's standings.
    if (season >= SeasonOf(LoadDay(context))) return StandingsOn(context, LoadDay(context), player);
    // Once a season is over, the player's current points belong to a later one, so those kept from
    // the previous season are put in when that one is asked for.
    if (player.PrevSeasonInfo.SeasonId == season) player.LeaguePoints = player.PrevSeasonInfo.LeaguePoints;
    return StandingsOn(context, LastDayOf(season), player);
}

RankEntry ToEntry(const SmallPlayerDataStruct& team) {
    const auto flag = [](bool isSet) { return isSet ? "true" : "false"; };
    // `stoll` throws if an id isn't a number, so the player needs a numeric one like the other
    // teams.
    return {.playerId = std::stoll(team.PlayerId),
            .score = static_cast<double>(team.LeaguePoints),
            .stats = {{"idPlayer", team.PlayerId},
                      {"points", std::to_string(team.LeaguePoints)},
                      {"UserName", team.Name},
                      {"countryCode", team.CountryCode},
                      {"playedRaces", std::to_string(team.TotalRankedRaces)},
                      {"league", std::to_string(team.League)},
                      {"division", std::to_string(team.Division)},
                      {"pictureID", team.PictureUploadID},
                      {"flagID", team.SelectedFlag},
                      {"hasPurchasedRacePass", flag(team.HasPurchasedRacePass)},
                      {"hasPurchasedVipSubscription", flag(team.HasPurchasedVipSubscription)}}};
}

Leaderboards::Board MakeBoard(const std::vector<SmallPlayerDataStruct>& teams) {
    Leaderboards::Board board;
    std::ranges::transform(teams, std::back_inserter(board), ToEntry);
    return board;
}

Leaderboards::Board MakeWorldBoard(ServerContext& context, const std::string& id) {
    // `leaderboard.Season_12` gives 12; what isn't a number counts as season 0. The id has to
    // begin with the prefix, as it is cut off by length alone.
    const int32_t season = ParseNumber(std::string_view(id).substr(kWorld.size())).value_or(0);
    return MakeBoard(StandingsOf(context, season));
}

Leaderboards::Board MakeCountryBoard(ServerContext& context, const std::string& id) {
    const std::string_view flag = std::string_view(id).substr(kCountry.size());
    auto teams = StandingsOn(context, LoadDay(context), context.LoadOwn<StoredPlayer>("players"));
    // Goes by the chosen flag, not by `CountryCode`, and without regard to case: `Local_de` keeps
    // a team with `DE`.
    std::erase_if(teams, [&](const auto& team) { return !EqualsIgnoringCase(team.SelectedFlag, flag); });
    return MakeBoard(teams);
}

const Leaderboards kBoards{{kWorld, MakeWorldBoard}, {kCountry, MakeCountryBoard}};

// The best of a season, the player among them if he was one.
JsonValue GetLeaderboardRankEndSeason(ServerContext& context, int currentSeason) {
    constexpr size_t kShown = 20;
    std::vector<SmallPlayerDataStruct> teams = StandingsOf(context, currentSeason);
    // Without `min` a shorter list would be filled up with blank teams.
    teams.resize(std::min(teams.size(), kShown));
    JsonValue::Array rows;
    for (const SmallPlayerDataStruct& team : teams) {
        JsonValue::Array pairs;
        // The same stats as in the rankings, so one added to `ToEntry` shows up here too.
        for (const auto& [name, value] : ToEntry(team).stats) {
            pairs.push_back(JsonValue::Object{{"name", name}, {"value", value}});
        }
        rows.push_back(std::move(pairs));
    }
    return rows;
}

const ServerFunctions kFunctions{
    {"PlayerDataMicroservice.GetLeaderboardRankEndSeasonFromBmb", GetLeaderboardRankEndSeason}};

} // namespace
} // namespace torvane
