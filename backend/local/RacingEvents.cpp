/*
 * Serves the timed events: lists the running one and the last finished one the player scored in,
 * keeps his score and claims, and ranks the teams. The id of a run ties it together, as it names
 * the boards behind their prefixes and is the key of the claims. The player's own score is read
 * from Leaderboards, while those of the league's teams are worked out by EventField each time a
 * board is asked for. Whatever takes an event's id from a caller gets its run through FindRun.
 */
#include "backend/client/records/RacingEventViews.h"
#include "backend/local/EventField.h"
#include "backend/local/Leaderboards.h"
#include "backend/local/RivalLeague.h"
#include "backend/local/ServerFunctions.h"
#include "backend/local/Standings.h"
#include "backend/local/StoredPlayer.h"
#include "engine/base/ParseNumber.h"

#include <algorithm>

namespace torvane {
namespace {

// All teams of an event, and those of the player's league.
constexpr std::string_view kBoard = "event.";
// The dot keeps the two prefixes apart: "event." does not begin "eventLeague.", though "event"
// would.
constexpr std::string_view kLeagueBoard = "eventLeague.";
// By event, how many steps of its rewards the player has claimed.
constexpr const char* kClaims = "eventClaims";
using Claims = std::map<std::string, int32_t>;

// No score counts as 0, and a fraction is cut off, so 99.9 counts as 99.
int32_t ScoreOf(const ServerContext& context, const EventCalendar::Run& run) {
    const auto score = Leaderboards::FindOwnScore(context, std::string(kBoard) + run.Id());
    return score ? static_cast<int32_t>(score->score) : 0;
}

// Unknown events and those still to come are refused alike. One that is over passes, so its
// rewards can still be claimed.
EventCalendar::Run FindRun(const ServerContext& context, const std::string& id) {
    const auto run = context.content.calendar.Find(id);
    if (!run || run->begin > context.now) throw std::invalid_argument("No such event has begun: " + id);
    return *run;
}

RacingEventView MakeView(const ServerContext& context, const EventCalendar::Run& run) {
    const RacingEventsContent* rules = context.content.FindEvent(run.name);
    if (!rules) throw std::runtime_error("There is no content for the event " + run.name);
    RacingEventView view{.id = run.Id(),
                         .leaderboardId = std::string(kBoard) + run.Id(),
                         .endTime = run.End(),
                         .allPhases = {{.durationSeconds = std::chrono::seconds(run.length).count(),
                                        .rules = {{"EventName", run.name}}}}};
    const auto claims = context.LoadOwn<Claims>(kClaims);
    const auto claimed = claims.find(view.id);
    // The steps come from the first entry of the rewards, the same that ClaimRewards counts in;
    // the two have to agree.
    view.scoreRewards.resize(rules->leagueRewards.at(0).Steps().size());
    // The event may have fewer steps than when they were claimed.
    const int32_t count = claimed == claims.end() ? 0 : claimed->second;
    // Claims are a number and not a list, so the first steps are marked: 3 claimed of 5 marks
    // steps 0 to 2. A count beyond the steps marks them all.
    for (int32_t step = 0; auto& reward : view.scoreRewards) reward.claimed = step++ < count;
    return view;
}

RacingEventList GetEvents(ServerContext& context) {
    RacingEventList events;
    const EventCalendar& calendar = context.content.calendar;
    if (const auto running = calendar.RunningAt(context.now)) events.running.push_back(MakeView(context, *running));
    std::optional<EventCalendar::Run> last;
    for (const auto& [board, own] : Leaderboards::FindOwnScores(context, kBoard)) {
        const auto run = calendar.Find(board.substr(kBoard.size()));
        // Passes over events the calendar doesn't know, those still running and those without
        // points. At the very moment of its end an event is over.
        const bool isOver = run && run->End() <= context.now && own.score > 0;
        if (isOver && (!last || run->begin > last->begin)) last = run;
    }
    if (last) events.done.push_back(MakeView(context, *last));
    return events;
}

void SetScore(ServerContext& context, std::string eventId, double score, std::map<std::string, std::string> stats) {
    const std::string board = std::string(kBoard) + FindRun(context, eventId).Id();
    Leaderboards::SetOwnScore(context, board, score, std::move(stats));
}

RacingEventView ClaimRewards(ServerContext& context, std::string eventId) {
    const EventCalendar::Run run = FindRun(context, eventId);
    const RacingEventsContent* rules = context.content.FindEvent(run.name);
    if (!rules) throw std::runtime_error("There is no content for the event " + run.name);
    const int32_t score = ScoreOf(context, run);
    auto claims = context.LoadOwn<Claims>(kClaims);
    // Counts anew and adds nothing to the old claim, so claiming twice with the same score changes
    // nothing. Steps at 100, 250 and 500 points with a score of 300 give 2. As the view marks the
    // first steps, they have to be in rising order of points.
    claims[eventId] = static_cast<int32_t>(std::ranges::count_if(
        rules->leagueRewards.at(0).Steps(), [&](const auto& step) { return step.MinPointsToUnlock <= score; }));
    // Has to be saved before the view is made, since MakeView loads the claims again.
    context.SaveOwn(kClaims, claims);
    return MakeView(context, run);
}

std::string GetNextWeekEventDate(ServerContext& context) {
    const auto next = context.content.calendar.NextAfter(context.now);
    return next ? ToText(DateTime(next->begin)) : std::string();
}

int32_t TimeOf(const RankEntry& entry) { return ParseNumber(entry.Stat("TotalTime")).value_or(0); }

Leaderboards::Board MakeBoard(ServerContext& context, std::string_view id, std::optional<int32_t> league) {
    const EventCalendar::Run run = FindRun(context, std::string(id));
    const EventField field(context.content, run);
    Leaderboards::Board board;
    // The teams are those of the day the event began, so the field stays the same throughout,
    // while their results are those of now.
    for (const SmallPlayerDataStruct& team : context.league.TeamsOn(run.begin)) {
        if (league && team.League != *league) continue;
        const auto result = field.ResultOf(team, context.now);
        if (!result) continue;
        board.push_back({.playerId = std::stoll(team.PlayerId),
                         .score = static_cast<double>(result->points),
                         .stats = {{"UserName", team.Name},
                                   {"Flag", team.SelectedFlag},
                                   {"Vip", team.HasPurchasedVipSubscription ? "true" : "false"},
                                   {"TotalTime", std::to_string(result->time)}}});
    }
    // The player is added without a look at the league, and is missing while he has no score.
    if (auto own = Leaderboards::FindOwnScore(context, std::string(kBoard) + run.Id())) board.push_back(*own);
    // Among equals the quicker one is ahead.
    std::vector<std::pair<std::pair<double, int32_t>, size_t>> order;
    // The score is negated so that an ascending sort puts the highest first. With 120 points in
    // 300, 120 in 290 and 90 in 200, the order is 290, 300, 200. The place comes last and settles
    // full ties by the order on the board.
    for (const RankEntry& entry : board) order.push_back({{-entry.score, TimeOf(entry)}, order.size()});
    std::ranges::sort(order);
    Leaderboards::Board ranked;
    // Each place occurs once in the order, so every entry can be moved out.
    for (const auto& [_, place] : order) ranked.push_back(std::move(board[place]));
    return ranked;
}

Leaderboards::Board MakeEventBoard(ServerContext& context, const std::string& id) {
    return MakeBoard(context, std::string_view(id).substr(kBoard.size()), std::nullopt);
}

// The league is that of the player's points at the time of asking, so the board changes when he
// moves up or down.
Leaderboards::Board MakeLeagueBoard(ServerContext& context, const std::string& id) {
    const int32_t points = context.LoadOwn<StoredPlayer>("players").LeaguePoints;
    return MakeBoard(context, std::string_view(id).substr(kLeagueBoard.size()),
                     context.content.ladder.PlaceOf(points).league);
}

const Leaderboards kBoards{{kBoard, MakeEventBoard}, {kLeagueBoard, MakeLeagueBoard}};

const ServerFunctions kFunctions{{"RacingEvents.GetEvents", GetEvents},
                                 {"RacingEvents.SetScore", SetScore},
                                 {"RacingEvents.ClaimRewards", ClaimRewards},
                                 {"TimedRacesMicroservice.GetNextWeekEventDate", GetNextWeekEventDate}};

} // namespace
} // namespace torvane
