#include "backend/local/DaysAndMonths.h"

#include "backend/client/content/SeasonsContent.h"
#include "backend/local/Standings.h"
#include "backend/local/Trades.h"
#include "core/time/DayList.h"

#include <algorithm>
#include <ranges>

namespace torvane {
namespace {

struct Visits {
    // Those that have begun.
    DayList days;
    // On how many he has come: each moves the calendar's presents on.
    int32_t calendarDay = 0;
    // The one that has begun last, until he has come.
    std::optional<DateTime> awaited;
    MEMBERS(days, calendarDay, awaited)
};

// What the player has in a month's season while another one runs.
struct Month {
    int32_t racePoints = 0;
    bool hasPass = false;
    // He has had what its end brings.
    bool isPaid = false;
    MEMBERS(racePoints, hasPass, isPaid)
};
using Months = std::map<int32_t, Month>;

// What a step of that season's race pass takes.
int32_t PointsToStep(const ServerContext& context, int32_t season) {
    const auto seasons = context.content.ReadAll<SeasonsContent>();
    const SeasonsContent* content = SeasonsContent::Find(seasons, season);
    return content ? content->StepLength() : SeasonsContent().StepLength();
}

void SumUp(const ServerContext& context, StoredPlayer& player, int32_t season, int32_t racePoints) {
    const auto standings = StandingsOn(context, LastDayOf(season), player);
    const int32_t rank = PlaceIn(standings, player.PlayerId);
    const auto isAmong = [&](int32_t percent) { return rank * 100 <= percent * std::ssize(standings); };
    player.NewSeason = true;
    player.PrevSeasonInfo = {.SeasonId = season,
                             .LeaguePoints = player.LeaguePoints,
                             .RacePoints = racePoints,
                             .Rank = rank,
                             .Booster = isAmong(5)    ? "GOLD"
                                        : isAmong(30) ? "SILVER"
                                                      : "BRONZE",
                             .PointsToStep = PointsToStep(context, season)};
}

// Keeps what he has in the season that he comes from, and gives him what he has in the running one.
void ChangeSeason(StoredPlayer& player, Months& months, int32_t running) {
    Month& left = months[player.Season];
    left.racePoints = player.TotalRacePoints;
    left.hasPass = player.HasPurchasedRacePass;
    const Month& next = months[running];
    player.Season = running;
    player.TotalRacePoints = next.racePoints;
    // A pass can be bought between midnight and the next load.
    player.HasPurchasedRacePass = next.hasPass || player.LastRacepassPurchaseSeason == running;
}

} // namespace

void NoteFirstDay(ServerContext& context) {
    Visits visits;
    visits.calendarDay = visits.days.Add(context.now);
    context.SaveOwn("visits", visits);
}

void NoteArrival(ServerContext& context) {
    auto visits = context.LoadOwn<Visits>("visits");
    if (std::exchange(visits.awaited, std::nullopt)) context.SaveOwn("visits", visits);
}

int32_t BeginDay(ServerContext& context, StoredPlayer& player) {
    auto visits = context.LoadOwn<Visits>("visits");
    const bool wasHereYesterday = visits.days.Contains(context.now - std::chrono::days{1});
    const bool begins = visits.days.Add(context.now);
    player.DailyReset = begins || (visits.awaited && DateOf(*visits.awaited) == DateOf(context.now));
    player.HasCollectedCalendarReward = player.GiftDays.Contains(context.now);
    if (!begins) return visits.calendarDay;
    if (!std::exchange(visits.awaited, context.now)) ++visits.calendarDay;
    context.SaveOwn("visits", visits);
    player.YesterdayRaceCompeted = wasHereYesterday ? player.TodayRaceCompeted : 0;
    player.TodayRaceCompeted = 0;
    player.HasFreeCapacityReset = player.HasPurchasedRacePass || player.HasPurchasedVipSubscription;
    TradeOvernight(context, player);
    return visits.calendarDay;
}

void BeginSeason(ServerContext& context, StoredPlayer& player) {
    const int32_t running = SeasonOf(context.now);
    // Before the first season: a clock that nobody has set.
    if (running < 1) return;
    auto months = context.LoadOwn<Months>("months");
    const int32_t summedUp = player.PrevSeasonInfo.SeasonId;
    if (!player.NewSeason) {
        if (summedUp > 0) months[summedUp].isPaid = true;
    } else if (summedUp >= running) {
        // It isn't over after all.
        player.NewSeason = false;
        player.PrevSeasonInfo = {};
    }
    const int32_t left = player.Season;
    const bool isFirstTime = left != running && !months.contains(running);
    if (left < 1) {
        player.Season = running;
    } else if (left != running) {
        ChangeSeason(player, months, running);
    }

    // Of all that are over and owed, the one in which he last played.
    for (const auto& [season, month] : std::views::reverse(months)) {
        const bool isOwed = !month.isPaid && (month.racePoints > 0 || (isFirstTime && season == left));
        if (!player.NewSeason && season < running && isOwed) SumUp(context, player, season, month.racePoints);
    }
    context.SaveOwn("months", months);
}

} // namespace torvane
