/*
 * Answers the requests that load, save and reset what belongs to one player. ServerContext says
 * who he is, and the functions that save a document put his id over whatever the device has sent.
 * PreLoadUser hands out the starting player until SavePlayer has stored one; from then on it also
 * begins his season and day. SaveAll goes through the same functions as the single saves, and
 * kFunctions ties them all to the names of their requests.
 */
#include "backend/local/PlayerRecords.h"

#include "backend/client/content/CalendarContent.h"
#include "backend/local/DaysAndMonths.h"
#include "backend/local/LiveriesOfDay.h"
#include "backend/local/RaceDraw.h"
#include "backend/local/RivalLeague.h"
#include "backend/local/ServerFunctions.h"
#include "backend/local/Standings.h"
#include "engine/base/Format.h"

#include <algorithm>

namespace torvane {
namespace {

// ResetPlayer deletes exactly these, so a new collection with one document per player has to be
// added here or it outlives the account. The answers are missing because their ids are longer than
// the player's.
constexpr std::array kOwnCollections{"players",   "inventories", "timedEvents", "tradeItems", "playerPerf",
                                     "opponents", "visits",      "months",      "dailyShops", kSettledRaces,
                                     "friends",   "scores",      "eventClaims", "trades"};

template <class T>
T ParseDocument(const std::string& json) {
    const JsonValue document = JsonValue::Parse(json);
    // Refuses valid JSON such as [] or 7 before it can be read as a record; since this throws
    // ahead of the save, the stored document stays.
    if (!document.IsObject()) throw JsonError("a document is an object");
    return FromJson<T>(document);
}

} // namespace

PreLoadUserResponse PreLoadUser(ServerContext& context, std::string, std::string, std::string, std::string) {
    auto response = ParseJson<PreLoadUserResponse>(ServerContent::ReadText("startingPlayerData"));
    response.Player.Set("PlayerId", context.playerId);
    response.LiveryPrices = WithTodaysDiscounts(context, response.LiveryPrices);
    // Stays 1 if there is no calendar. If there are several, the last one in the list counts.
    size_t presents = 1;
    for (const ContentDocuments::Document& document : context.content.Documents().All()) {
        if (!document.id.starts_with("metadata.calendar.")) continue;
        response.CalendarId = document.id;
        presents = ServerContent::Value<std::vector<CalendarDay>>(document, "Days").size();
    }
    // Only a save makes a player.
    if (!context.store.Find("players", context.playerId)) return response;
    auto player = context.LoadOwn<StoredPlayer>("players");
    // The day may give what the season's pass brings.
    BeginSeason(context, player);
    // Loading a known player isn't just reading: the season and the day change his record, so it
    // is saved before it goes into the response.
    const int32_t day = BeginDay(context, player);
    context.SaveOwn("players", player);
    response.Player = ToJson(player);
    // Behind the last present the first one comes again.
    response.CalendarDay = (day - 1) % static_cast<int32_t>(std::max<size_t>(1, presents));
    return response;
}

Inventory FindInventory(ServerContext& context, std::string) { return context.LoadOwn<Inventory>("inventories"); }
TimedEvents FindTimedEvents(ServerContext& context, std::string) { return context.LoadOwn<TimedEvents>("timedEvents"); }

// Takes the device's record except for what the backend decides itself: the ids, the season, the
// latest opponents and the result of a race that the device may not have heard of.
void SavePlayer(ServerContext& context, std::string json) {
    auto player = ParseDocument<StoredPlayer>(json);
    const bool isKnown = context.store.Find("players", context.playerId).has_value();
    const auto stored = context.LoadOwn<StoredPlayer>("players");
    player.PlayerId = context.playerId;
    // A known player keeps his stored season, whatever the device sends. A new one gets that of
    // today, or 0 if it would be negative.
    player.Season = isKnown ? stored.Season : std::max(0, SeasonOf(context.now));
    isKnown ? NoteArrival(context) : NoteFirstDay(context);
    player.BmbUserId = std::stoll(context.playerId);
    // Matchmaking writes these into the stored record, so the device's copy may be older.
    player.PreviousOpponents = stored.PreviousOpponents;
    // Needs the stored record from before this save, so it has to come ahead of SaveOwn, which
    // replaces it.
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
    // An empty text means that this part isn't sent, and its stored document stays as it is.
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
        // From 50, a latest value of 100 gives 50 + 50 / 5 = 60, and another 100 gives 68. The
        // first race counts in full, as there is no rating yet to mix it with.
        rating = isFirst ? latest : rating + (latest - rating) / 5;
    };
    mix(perf.TireStrat, tireManagement);
    mix(perf.Overtaking, overtaking);
    mix(perf.DriverPace, driverPace);
    perf.PlayerId = context.playerId;
    context.SaveOwn("playerPerf", perf);
}

PlayerPerf FindPerf(ServerContext& context, std::string collectionName, std::string name, std::string) {
    // The name comes with the request, so any other collection is refused instead of being read.
    if (collectionName != "playerPerf") throw std::invalid_argument("That collection isn't open: " + collectionName);
    const auto team = context.league.Find(name, LoadDay(context));
    // A name that is no team of the league gets the player's own ratings.
    return team ? team->playerPerf : context.LoadOwn<PlayerPerf>("playerPerf");
}

bool ResetPlayer(ServerContext& context) {
    for (const char* collection : kOwnCollections) context.store.Delete(collection, context.playerId);
    for (const std::string& request : context.store.Ids("answers")) {
        // These ids begin with the player's id and a slash. The slash keeps a reset of player 12
        // from deleting the answers of player 123.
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
