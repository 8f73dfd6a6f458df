#include "backend/local/ServerFunctions.h"

#include "backend/client/records/Friend.h"
#include "backend/client/records/UserTradeInfos.h"
#include "backend/local/Accounts.h"
#include "backend/local/BoosterDraw.h"
#include "backend/local/PlayerRecords.h"
#include "backend/local/PreparedTeam.h"
#include "backend/local/PublicProfile.h"
#include "backend/local/RaceDraw.h"
#include "backend/local/RivalLeague.h"
#include "backend/local/ShopWeek.h"
#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"
#include "engine/base/Log.h"

#include <algorithm>

namespace torvane {
namespace {

constexpr size_t kOpponents = 6;
constexpr size_t kMostFound = 20;

MatchMakingResultStrings GetMatchMakingOpponents(ServerContext& context, int requestedOpponentAmount, bool) {
    auto player = context.LoadOwn<Player>("players");
    const auto amount = static_cast<size_t>(std::max(0, requestedOpponentAmount));
    const MatchMakingResultStrings found =
        context.league.FindOpponents(player.LeaguePoints, amount, player.PreviousOpponents, context.random);
    if (context.store.Find("players", context.playerId)) {
        player.PreviousOpponents = found.opponentsId;
        context.SaveOwn("players", player);
    }
    return found;
}

// The same ones in every tutorial.
MatchMakingResultStrings GetTutoMatchMakingOpponents(ServerContext& context, std::string tutoRaceJson) {
    Random random(tutoRaceJson.empty() ? 0 : tutoRaceJson.front());
    return context.league.FindOpponents(0, kOpponents, {}, random);
}

// The game sends a pattern in which special characters are escaped; here it is a plain part of the name.
std::vector<std::string> FindPlayersByName(ServerContext& context, std::string regex) {
    std::erase(regex, '\\');
    const std::string wanted = ToLowerCase(regex);
    std::vector<std::string> found;
    for (const SmallPlayerDataStruct& team : context.league.Teams()) {
        if (found.size() == kMostFound) break;
        if (ToLowerCase(team.Name).find(wanted) == std::string::npos) continue;
        Player player;
        player.PlayerId = team.PlayerId;
        player.Name = team.Name;
        player.Level = team.Level;
        player.LeaguePoints = team.LeaguePoints;
        player.SelectedFlag = team.SelectedFlag;
        found.push_back(ToJson(player).Write());
    }
    return found;
}

std::string GetNextWeekEventDate(ServerContext& context) {
    const auto today = std::chrono::floor<std::chrono::days>(context.now);
    const auto daysToMonday = 8 - static_cast<int>(std::chrono::weekday(today).iso_encoding());
    return ToText(DateTime(today + std::chrono::days{daysToMonday}));
}

// The best of a season, the player among them if he was one.
JsonValue GetLeaderboardRankEndSeason(ServerContext& context, int currentSeason) {
    std::vector<SmallPlayerDataStruct> teams = context.league.Teams();
    teams.push_back(GetSmallData(context, context.playerId));
    const SeasonInfoStruct season = context.LoadOwn<Player>("players").PrevSeasonInfo;
    if (season.SeasonId == currentSeason) teams.back().LeaguePoints = season.LeaguePoints;
    std::ranges::stable_sort(teams, std::greater(), &SmallPlayerDataStruct::LeaguePoints);
    teams.resize(std::min(teams.size(), kMostFound));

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

Friend GetFriendData(ServerContext& context, std::string playerId) {
    const SmallPlayerDataStruct team = GetSmallData(context, std::move(playerId));
    return {.Username = team.Name,
            .PlayerID = team.PlayerId,
            .PictureUploadID = team.PictureUploadID,
            .HasPurchasedVipSubsciption = team.HasPurchasedVipSubscription,
            .LeaguePoints = static_cast<float>(team.LeaguePoints),
            .Level = team.Level,
            .SelectedFlag = team.SelectedFlag};
}

// A team of its own has no friends yet, and nobody to trade with.
template <class T>
std::vector<T> None(ServerContext&) {
    Log::Information("Nobody has friends yet: an empty list");
    return {};
}
std::vector<UserTradeInfos> GetFriendsUserTradeItems(ServerContext&, std::string) { return {}; }
bool RefuseTrade(ServerContext&, std::string, std::string) { return false; }

} // namespace

template <class Result, class... Arguments>
void ServerFunctions::Add(std::string name, Result (*function)(ServerContext&, Arguments...)) {
    m_functions.emplace(std::move(name), [function](ServerContext& context, const std::vector<JsonValue>& values) {
        if (values.size() != sizeof...(Arguments)) throw std::invalid_argument("Wrong number of arguments");
        return [&]<size_t... Place>(std::index_sequence<Place...>) -> JsonValue {
            if constexpr (std::is_void_v<Result>) {
                function(context, FromJson<Arguments>(values[Place])...);
                return {};
            } else {
                return ToJson(function(context, FromJson<Arguments>(values[Place])...));
            }
        }(std::index_sequence_for<Arguments...>());
    });
}

ServerFunctions::ServerFunctions() {
    const std::string match = "MatchMakingMicroservice.";
    Add(match + "GetMatchMakingOpponents", GetMatchMakingOpponents);
    Add(match + "GetTutoMatchMakingOpponents", GetTutoMatchMakingOpponents);
    Add(match + "FindMatchmakePlayerData", GetSmallData);
    Add(match + "GetOpponentPublicData", GetPublicData);
    Add(match + "Draw", Draw);
    Add(match + "DrawBooster", DrawBooster);
    Add(match + "DrawBlueprint", DrawBlueprint);
    Add(match + "UpdateShopWeek", UpdateShopWeek);

    const std::string player = "PlayerDataMicroservice.";
    Add(player + "PreLoadUserFromBmb", PreLoadUser);
    Add(player + "FindInventory", FindInventory);
    Add(player + "ReplaceOrInsertUserFromJsonCurrent", SavePlayer);
    Add(player + "ReplaceOrInsertInventoryFromJsonCurrent", SaveInventory);
    Add(player + "ReplaceOrInsertUserTradeItemsFromJsonCurrent", SaveTradeItems);
    Add(player + "ReplaceOrInsertAllFromJsonCurrent", SaveAll);
    Add(player + "ComputePlayerPerf", ComputePlayerPerf);
    Add(player + "Find", FindPerf);
    Add(player + "GetPlayerPublicData", GetPublicData);
    Add(player + "FindSmallPlayerData", GetSmallData);
    Add(player + "FindPlayersByName", FindPlayersByName);
    Add(player + "GetFriendsData", None<Friend>);
    Add(player + "GetFriendData", GetFriendData);
    Add(player + "GetFriendsUserTradeITems", GetFriendsUserTradeItems);
    Add(player + "GetUserUnclaimedTradedItemRewards", None<TransactionInfos>);
    Add(player + "BuyTradedItem", RefuseTrade);
    Add(player + "ClaimTradedItemRewards", RefuseTrade);
    Add(player + "GetLeaderboardRankEndSeasonFromBmb", GetLeaderboardRankEndSeason);
    Add(player + "ResetPlayerCurrent", ResetPlayer);
    Add(player + "DeleteAccount", DeleteAccount);
    Add(player + "CopyBMBAccount", CopyAccount);

    const std::string accounts = "Accounts.";
    Add(accounts + "GetOutsideAccounts", GetOutsideAccounts);
    Add(accounts + "FindLastSeen", FindLastSeen);
    Add(accounts + "FindOwner", FindOwner);
    Add(accounts + "AddOutsideAccount", AddOutsideAccount);
    Add(accounts + "RemoveOutsideAccount", RemoveOutsideAccount);
    Add(accounts + "SignInWithOutsideAccount", SignInWithOutsideAccount);
    Add(accounts + "ForgetDevice", ForgetDevice);

    const std::string races = "TimedRacesMicroservice.";
    Add(races + "FindTimedEvents", FindTimedEvents);
    Add(races + "InsertOrReplaceTimedEventsFromJson", SaveTimedEvents);
    Add(races + "GetNextWeekEventDate", GetNextWeekEventDate);
}

JsonValue ServerFunctions::Call(ServerContext& context, const ServerRequest& request) const {
    const auto found = m_functions.find(request.service + '.' + request.method);
    if (found == m_functions.end()) throw std::invalid_argument("There is no function " + request.method);
    std::vector<JsonValue> arguments;
    for (const std::string& argument : request.arguments) arguments.push_back(JsonValue::Parse(argument));
    return found->second(context, arguments);
}

} // namespace torvane
