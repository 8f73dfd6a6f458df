/*
 * Plays through an event for a rival team and gives its points and time at a moment. The
 * constructor gathers the races with their opening days and the points for places; ResultOf then
 * spreads the team's tries over its waking hours, lets ChooseRace pick a race for each and Drive
 * make up its outcome. All chance comes from one Random seeded by team and event, and the moment
 * decides only where the tries stop. A later moment therefore repeats the earlier tries and adds
 * to them, which holds only while no draw depends on the moment.
 */
#include "backend/local/EventField.h"

#include "backend/client/content/RaceParameters.h"
#include "backend/client/records/SmallPlayerDataStruct.h"
#include "engine/base/ParseNumber.h"

#include <algorithm>
#include <numeric>

namespace torvane {
namespace {

using std::chrono::days;

constexpr int32_t kBestLapPoint = 1;
constexpr int32_t kPlaces = 14;

// Hours between eight in the morning and midnight where the clocks are so far ahead.
double AwakeHours(DateTime from, DateTime to, int32_t hoursAhead) {
    // Counts from the epoch: 16 for each full day, and what has passed since eight on the last.
    // From midnight to noon UTC that makes 4 hours at 0 ahead, and 13 - 1 = 12 at 9 ahead.
    const auto count = [&](DateTime moment) {
        constexpr double kFirst = 8;
        constexpr double kADay = 24 - kFirst;
        const DateTime there = moment + std::chrono::hours{hoursAhead};
        const auto day = DateOf(there);
        return day.time_since_epoch().count() * kADay + std::max(0.0, ToSeconds(there - day) / 3600 - kFirst);
    };
    return count(to) - count(from);
}

// The same for a team in every event with that beginning, whoever asks.
Random ChanceOf(const SmallPlayerDataStruct& team, const EventCalendar::Run& run) {
    const int32_t id = ParseNumber(team.PlayerId).value_or(0);
    // In 64 bits, as the product can exceed 32; the cast then cuts it down to a seed.
    return Random(static_cast<int32_t>(int64_t{id} * 7919 + run.begin.time_since_epoch().count()));
}

} // namespace

EventField::EventField(const ServerContent& content, const EventCalendar::Run& run)
    : m_content(content), m_run(run), m_rules(content.FindEvent(run.name)) {
    if (!m_rules) throw std::runtime_error("There is no content for the event " + run.name);
    const auto points = content.Constant<EndRaceRewards>("metadata.cloudCodeConstants.EndRaceRewards");
    m_sprintPoints = points.RacePointsSprint;
    m_endurancePoints = points.RacePointsEndurance;
    const auto days = m_rules->DaysUntilOpen(run.length);
    for (size_t i = 0; i < m_rules->races.size(); ++i) {
        const CircuitVO& circuit = content.circuits.Get(m_rules->races[i].CircuitId);
        // Not a measured length but a fixed spread: 5 and 14 share no factor, so 14 ids in a row
        // get 14 different values. Id 3 gives 15 % 14 = 1, and so 1/13.
        constexpr int kCircuits = 14;
        m_races.push_back({.data = &m_rules->races[i],
                           .opensAfter = days[i],
                           .isEndurance = !circuit.IsSprint(),
                           .length = circuit.CircuitDataId * 5 % kCircuits / (kCircuits - 1.0)});
    }
}

// Teams have a car of each category that their league races in.
bool EventField::MayEnter(const SmallPlayerDataStruct& team) const {
    // A category needs a league rank above its number: category 2 lets rank 3 in, but not rank 2.
    // Other kinds of conditions aren't looked at.
    return std::ranges::all_of(m_rules->Conditions, [&](const RacingEventCondition& condition) {
        return condition.Type != ConditionType::GTCategory ||
               ParseNumber(condition.Info).value_or(0) < LeagueLadder::RankOf(team.League);
    });
}

std::optional<EventField::Result> EventField::ResultOf(const SmallPlayerDataStruct& team, DateTime moment) const {
    constexpr float kTakingPart = 0.8f;
    constexpr float kLatestStart = 0.5f;
    constexpr int kMostTries = 4;
    constexpr float kGoodTeams = 0.2f;
    Random random = ChanceOf(team, m_run);
    if (!MayEnter(team) || random.Value() > kTakingPart) return std::nullopt;

    const auto zone = m_content.rivals.UtcHours.find(team.SelectedFlag);
    // A flag without an entry counts as UTC.
    const int32_t hoursAhead = zone == m_content.rivals.UtcHours.end() ? 0 : zone->second;
    const double hours = AwakeHours(m_run.begin, m_run.End(), hoursAhead);
    // Stops at the event's end, so that the result stands still from then on.
    const double passed = AwakeHours(m_run.begin, std::min<DateTime>(moment, m_run.End()), hoursAhead);
    const double start = random.Range(0.0f, kLatestStart) * hours;
    // Most try a race once or twice, and the good teams of each league once more.
    const int patience = random.Range(1, kMostTries + 1);
    // The smaller of two even draws from 1 to 4 is 1 or 2 in 12 of 16 cases.
    const int triesEach = std::min(patience, random.Range(1, kMostTries + 1)) + (random.Value() < kGoodTeams ? 1 : 0);
    const int tries = triesEach * static_cast<int>(m_races.size());

    Progress progress{.best = std::vector<Try>(m_races.size()), .tries = std::vector<int>(m_races.size())};
    for (int i = 0; i < tries; ++i) {
        // Each try lies in the middle of its share of the time. With 112 waking hours, a start at
        // 0 and 4 tries, these are the hours 14, 42, 70 and 98.
        const double hour = start + (hours - start) * (i + 0.5) / tries;
        if (hour > passed) break;
        // Hour 42 of 112 in a week is 2.625 days, so day 2.
        const size_t race = ChooseRace(progress, days{static_cast<int>(hour / hours * m_run.length.count())});
        const Try driven = Drive(m_races[race], team.League, random);
        Try& best = progress.best[race];
        best.points = std::max(best.points, driven.points);
        // Points and time may come from different tries. The first time is taken as it is, since
        // the 0 that stands there would win against it.
        best.time = progress.tries[race]++ == 0 ? driven.time : std::min(best.time, driven.time);
    }
    // The first try goes to the first race, so without one there he hasn't begun.
    if (progress.tries.front() == 0) return std::nullopt;
    return Result{progress.Points(), std::accumulate(progress.best.begin(), progress.best.end(), 0,
                                                     [](int32_t sum, const Try& race) { return sum + race.time; })};
}

int32_t EventField::Progress::Points() const {
    return std::accumulate(best.begin(), best.end(), 0, [](int32_t sum, const Try& race) { return sum + race.points; });
}

// In their order, and then again those that he has driven least.
size_t EventField::ChooseRace(const Progress& progress, days day) const {
    const int32_t points = progress.Points();
    size_t chosen = 0;
    for (size_t i = 1; i < m_races.size(); ++i) {
        const bool isOpen = m_rules->unlockMode == UnlockMode::Points ? points >= m_races[i].data->MinPointsToUnlock
                                                                      : day >= m_races[i].opensAfter;
        // Ties go to the earlier race. The first one is never checked for being open, so there is
        // always one to choose.
        if (isOpen && progress.tries[i] < progress.tries[chosen]) chosen = i;
    }
    return chosen;
}

EventField::Try EventField::Drive(const Race& race, int32_t league, Random& random) const {
    constexpr float kBestLap = 1.0f / 7;
    const int32_t first = random.Range(0, kPlaces);
    // An offset from 1 to 13 keeps the two cars on different places: 12 and an offset of 5 give 17
    // % 14 = 3.
    const int32_t second = (first + random.Range(1, kPlaces)) % kPlaces;
    const std::vector<int32_t>& points = race.isEndurance ? m_endurancePoints : m_sprintPoints;
    const bool hasBestLap = race.data->BestLapBonusPoint && random.Value() < kBestLap;
    // Both cars together, in seconds, as races take them.
    const float least = race.isEndurance ? 1600 : 900;
    const float most = race.isEndurance ? 2750 : 1550;
    // Lower places make a quicker race, so points and time agree. A sprint of length 0.5 in league
    // 1 with places 3 and 5 has 0.2 + 0.096 = 0.296 before the random part, about 1092 seconds.
    const auto slowness = static_cast<float>(0.4 * race.length + 0.07 * (league - 1) + 0.012 * (first + second)) +
                          random.Range(0.0f, 0.02f);
    // Both tables need an entry for each of the 14 places, or at() throws.
    return {points.at(static_cast<size_t>(first)) + points.at(static_cast<size_t>(second)) +
                (hasBestLap ? kBestLapPoint : 0),
            static_cast<int32_t>(1000 * (least + (most - least) * std::min(1.0f, slowness)))};
}

} // namespace torvane
