#include "backend/local/PlayerRecords.h"

#include "backend/client/content/CalendarContent.h"
#include "backend/client/content/SeasonsContent.h"
#include "backend/local/RaceDraw.h"
#include "backend/local/RivalLeague.h"
#include "backend/local/ServerFunctions.h"
#include "backend/local/Standings.h"
#include "engine/base/Format.h"

#include <algorithm>

namespace torvane {
namespace {

constexpr std::array kOwnCollections{"players", "inventories", "timedEvents", "tradeItems", "playerPerf",
                                     "visits",  "dailyShops",  kSettledRaces, "friends",    "scores"};

// The days on which the player came.
struct Visit {
    std::string lastDay;
    int32_t calendarDay = 0;
    MEMBERS(lastDay, calendarDay)
};

std::string DayText(DateTime date) { return ToText(date, "yyyy-MM-dd"); }

void BeginDay(ServerContext& context, Player& player, Visit& visit) {
    const std::string today = DayText(context.now);
    player.DailyReset = visit.lastDay != today;
    if (!player.DailyReset) return;
    const bool wasHereYesterday = visit.lastDay == DayText(context.now - std::chrono::days{1});
    player.YesterdayRaceCompeted = wasHereYesterday ? player.TodayRaceCompeted : 0;
    player.TodayRaceCompeted = 0;
    player.HasCollectedCalendarReward = false;
    player.HasFreeCapacityReset = player.HasPurchasedRacePass || player.HasPurchasedVipSubscription;
    visit = {today, visit.calendarDay + 1};
}

// What a step of that season's race pass takes.
int32_t PointsToStep(const ServerContext& context, int32_t season) {
    constexpr int32_t kUsual = 150;
    for (const ContentDocuments::Document& document : context.content.Documents().All()) {
        if (!document.id.starts_with(SeasonsContent::kContentType)) continue;
        const auto content = FromJson<SeasonsContent>(*document.content);
        if (content.ID == season && content.PointsToStep > 0) return content.PointsToStep;
    }
    return kUsual;
}

SeasonInfoStruct SumUpSeason(const ServerContext& context, const Player& player) {
    const auto standings = StandingsOn(context, LastDayOf(context, player.Season), player);
    const int32_t rank = PlaceIn(standings, player.PlayerId);
    const auto isAmong = [&](int32_t percent) { return rank * 100 <= percent * std::ssize(standings); };
    return {.SeasonId = player.Season,
            .LeaguePoints = player.LeaguePoints,
            .RacePoints = player.TotalRacePoints,
            .Rank = rank,
            .Booster = isAmong(5)    ? "GOLD"
                       : isAmong(30) ? "SILVER"
                                     : "BRONZE",
            .PointsToStep = PointsToStep(context, player.Season)};
}

void BeginSeason(ServerContext& context, Player& player) {
    const int32_t running = SeasonOf(context.now);
    // A device's clock may be set back; the season isn't.
    if (running <= player.Season) return;
    // An end that the player hasn't seen yet waits for him, however many follow.
    if (!player.NewSeason) player.PrevSeasonInfo = SumUpSeason(context, player);
    player.NewSeason = true;
    player.TotalRacePoints = 0;
    player.HasPurchasedRacePass = false;
    player.Season = running;
}

template <class T>
T ParseDocument(const std::string& json) {
    const JsonValue document = JsonValue::Parse(json);
    if (!document.IsObject()) throw JsonError("a document is an object");
    return FromJson<T>(document);
}

} // namespace

PreLoadUserResponse PreLoadUser(ServerContext& context, std::string, std::string, std::string, std::string) {
    auto response = ParseJson<PreLoadUserResponse>(ServerContent::ReadText("startingPlayerData"));
    response.Player.PlayerId = context.playerId;
    size_t presents = 1;
    for (const ContentDocuments::Document& document : context.content.Documents().All()) {
        if (!document.id.starts_with("metadata.calendar.")) continue;
        response.CalendarId = document.id;
        presents = ServerContent::Value<std::vector<CalendarDay>>(document, "Days").size();
    }
    // Only a save makes a player.
    if (!context.store.Find("players", context.playerId)) return response;
    auto player = context.LoadOwn<Player>("players");
    auto visit = context.LoadOwn<Visit>("visits");
    BeginDay(context, player, visit);
    BeginSeason(context, player);
    context.SaveOwn("players", player);
    context.SaveOwn("visits", visit);
    response.Player = std::move(player);
    // Behind the last present the first one comes again.
    response.CalendarDay = (visit.calendarDay - 1) % static_cast<int32_t>(std::max<size_t>(1, presents));
    return response;
}

Inventory FindInventory(ServerContext& context, std::string) { return context.LoadOwn<Inventory>("inventories"); }
TimedEvents FindTimedEvents(ServerContext& context, std::string) { return context.LoadOwn<TimedEvents>("timedEvents"); }

void SavePlayer(ServerContext& context, std::string json) {
    auto player = ParseDocument<Player>(json);
    const bool isKnown = context.store.Find("players", context.playerId).has_value();
    const auto stored = context.LoadOwn<Player>("players");
    player.PlayerId = context.playerId;
    player.Season = isKnown ? stored.Season : SeasonOf(context.now);
    player.BmbUserId = std::stoll(context.playerId);
    player.PreviousOpponents = stored.PreviousOpponents;
    KeepRaceResult(context, stored, player);
    context.SaveOwn("players", player);
}

void SaveInventory(ServerContext& context, std::string json) {
    auto inventory = ParseDocument<Inventory>(json);
    inventory.PlayerId = context.playerId;
    context.SaveOwn("inventories", inventory);
}

void SaveTradeItems(ServerContext& context, std::string json) {
    auto items = ParseDocument<UserTradeItems>(json);
    items.PlayerId = context.playerId;
    context.SaveOwn("tradeItems", items);
}

void SaveTimedEvents(ServerContext& context, std::string json) {
    auto events = ParseDocument<TimedEvents>(json);
    events.PlayerId = context.playerId;
    context.SaveOwn("timedEvents", events);
}

void SaveAll(ServerContext& context, std::string player, std::string inventory, std::string tradeItems,
             std::string timedEvents) {
    if (!player.empty()) SavePlayer(context, std::move(player));
    if (!inventory.empty()) SaveInventory(context, std::move(inventory));
    if (!tradeItems.empty()) SaveTradeItems(context, std::move(tradeItems));
    if (!timedEvents.empty()) SaveTimedEvents(context, std::move(timedEvents));
}

void ComputePlayerPerf(ServerContext& context, float tireManagement, float overtaking, float driverPace) {
    // The latest race counts for a fifth.
    const bool isFirst = !context.store.Find("playerPerf", context.playerId);
    auto perf = context.LoadOwn<PlayerPerf>("playerPerf");
    const auto mix = [isFirst](float& rating, float latest) {
        rating = isFirst ? latest : rating + (latest - rating) / 5;
    };
    mix(perf.TireStrat, tireManagement);
    mix(perf.Overtaking, overtaking);
    mix(perf.DriverPace, driverPace);
    perf.PlayerId = context.playerId;
    context.SaveOwn("playerPerf", perf);
}

PlayerPerf FindPerf(ServerContext& context, std::string collectionName, std::string name, std::string) {
    if (collectionName != "playerPerf") throw std::invalid_argument("That collection isn't open: " + collectionName);
    const auto team = context.league.Find(name, LoadDay(context));
    return team ? team->playerPerf : context.LoadOwn<PlayerPerf>("playerPerf");
}

bool ResetPlayer(ServerContext& context) {
    for (const char* collection : kOwnCollections) context.store.Delete(collection, context.playerId);
    for (const std::string& request : context.store.Ids("answers")) {
        if (request.starts_with(context.playerId + '/')) context.store.Delete("answers", request);
    }
    return true;
}

namespace {

const ServerFunctions kFunctions{
    {"PlayerDataMicroservice.PreLoadUserFromBmb", PreLoadUser},
    {"PlayerDataMicroservice.FindInventory", FindInventory},
    {"PlayerDataMicroservice.ReplaceOrInsertUserFromJsonCurrent", SavePlayer},
    {"PlayerDataMicroservice.ReplaceOrInsertInventoryFromJsonCurrent", SaveInventory},
    {"PlayerDataMicroservice.ReplaceOrInsertUserTradeItemsFromJsonCurrent", SaveTradeItems},
    {"PlayerDataMicroservice.ReplaceOrInsertAllFromJsonCurrent", SaveAll},
    {"PlayerDataMicroservice.ComputePlayerPerf", ComputePlayerPerf},
    {"PlayerDataMicroservice.Find", FindPerf},
    {"PlayerDataMicroservice.ResetPlayerCurrent", ResetPlayer},
    {"TimedRacesMicroservice.FindTimedEvents", FindTimedEvents},
    {"TimedRacesMicroservice.InsertOrReplaceTimedEventsFromJson", SaveTimedEvents},
};

} // namespace
} // namespace torvane
