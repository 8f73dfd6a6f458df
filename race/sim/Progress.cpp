/*
 * Keeps the standing of a race from step to step. Two trackers run after each car: one along its
 * racing line, which starts again with each lap, and one for the metres of the whole race, which
 * ranks the cars. A completed last lap, a retirement or an early end of the race fixes a car's
 * place and reports its result as events. The order of the cars is one array in three parts,
 * finished, racing and retired, and sorting touches the middle part alone. InitPositions must come
 * first, and GetNextPosition then once per step.
 */
#include "race/sim/Progress.h"

#include "race/sim/Rounding.h"

#include <algorithm>
#include <numeric>
#include <span>

namespace torvane {

namespace {

// Indexed by the place, from 0 for the winner, so a place that earns points must stay below 16.
constexpr std::array<int, 16> kPoints = {25, 22, 20, 18, 16, 14, 12, 10, 8, 6, 5, 4, 3, 2, 1, 0};
// Seconds from one report of the ranking to the next.
constexpr float kRankingUpdateTime = 0.75f;
// Seconds from the retirement of the player's last car to the end of his race.
constexpr float kPlayerCarsRetiredTime = 2;
// Seconds that a clock can still tell apart. A whole field of them is shorter than a step.
constexpr float kBlink = 0.0007f;

// The cars that still race lie between those that have finished and those that have retired.
std::span<int> RacingCars(Race& race) {
    // lastPosition starts at the number of cars and grows with each retirement, so the difference
    // counts the retired. With 4 cars, one finished and one retired, minIndex is 1 and
    // lastPosition 5, which leaves places 1 and 2.
    RaceRanking& ranking = race.ranking;
    const int retired = ranking.lastPosition - race.CarCount;
    return {ranking.aiPosition.begin() + ranking.minIndex, ranking.aiPosition.begin() + race.CarCount - retired};
}

// An order that changes too soon after the last report isn't lost: it still differs from
// previousPosition, so a later call reports it, with whatever order holds by then.
void UpdatePreviousPositions(Race& race) {
    RaceRanking& ranking = race.ranking;
    if (ranking.aiPosition == ranking.previousPosition ||
        race.time < ranking.lastRankingUpdateTime + kRankingUpdateTime) {
        return;
    }
    ranking.lastRankingUpdateTime = race.time;
    race.events.push_back(OnRacingPositionDifferent{ranking.aiPosition, ranking.previousPosition});
    ranking.previousPosition = ranking.aiPosition;
}

// By their way, nearly sorted as they are; of two that are level the one with the higher index comes first.
void SetAIPositions(Race& race) {
    // The index breaks ties so that two level cars have one fixed order and don't swap back and
    // forth from step to step.
    const auto isAhead = [&](int car, int other) {
        const float way = race.progress[car].carProgressDistance;
        const float otherWay = race.progress[other].carProgressDistance;
        return way > otherWay || (way == otherWay && car > other);
    };
    const std::span<int> places = RacingCars(race);
    for (size_t i = 1; i < places.size(); ++i) {
        for (size_t place = i; place > 0 && isAhead(places[place], places[place - 1]); --place) {
            std::swap(places[place], places[place - 1]);
        }
    }
    UpdatePreviousPositions(race);
}

// Reads the place from the ranking, so the car must already stand at its final place there.
// Practice returns before the count, so carsCompleted doesn't grow with arrivals in that state.
void Report(Race& race, int car) {
    const CarProgress& progress = race.progress[car];
    const int position = GetPositionByIndex(race, car);
    if (race.state == RacingState::FREEPRACTICE) {
        race.events.push_back(OnFreePracticeFinished{car});
        return;
    }
    ++race.ranking.carsCompleted;
    if (race.state == RacingState::GARAGE) {
        race.events.push_back(OnSimulationFinished{car});
    } else if (race.state == RacingState::RACE || race.state == RacingState::NONE) {
        race.events.push_back(
            OnCarResult{car, position, progress.carLapTimerSum, progress.carLapTimerSumDeducted, kPoints[position]});
        race.events.push_back(OnRaceFinished{car});
    }
}

// carLapTimerSumDeducted takes the full race time and carLapTimerSum the gap to the winner, except
// that the winner has his full time in both. With a winner at 99 s, a car at 103 s gets 103 and 4.
// The winner has to be set first, as the others are measured against him.
void SetResult(Race& race, int car, int position, float raceTime) {
    CarProgress& progress = race.progress[car];
    progress.finish = true;
    // Must come before the winner's time is read below, since the winner looks himself up there.
    race.ranking.finalPositions[position] = car;
    race.ranking.finalPositionsByIndex[car] = position;
    progress.carLapTimerSumDeducted = raceTime;
    const float winnersTime = race.progress[race.ranking.finalPositions[0]].carLapTimerSumDeducted;
    progress.carLapTimerSum = position == 0 ? raceTime : raceTime - winnersTime;
}

// The practice's clocks all start together, so whoever comes home in the same step as the car before him has its time.
// The grid has no two cars on one place.
void SetQualifyingTime(Race& race, int car, int position) {
    // The car ahead has had its own time corrected already, so the shifts add up: three arrivals
    // at 60 s get 60, 60.0007 and 60.0014.
    if (position == 0) return;
    const float ahead = race.progress[race.ranking.finalPositions[position - 1]].lapTimes.back();
    float& time = race.progress[car].lapTimes.back();
    time = std::max(time, ahead + kBlink);
}

// currentLapNb counts the laps done and is also the index of the running one in lapTimes. The
// check at the top keeps that index within the LapNb entries.
void CompleteLap(Race& race, int i) {
    CarProgress& car = race.progress[i];
    // It has finished and rolls on.
    if (car.currentLapNb >= race.LapNb) return;

    car.lapTimes[car.currentLapNb] = car.carLapTimer;
    car.carLapTimer = 0;
    ++car.currentLapNb;
    // No stop in the last lap.
    if (car.currentLapNb == race.LapNb - 1) race.orders[i].enterPitStop = false;
    // Cars that FinishRace or RetireCar has dealt with may have laps left. The finish flag keeps
    // them from getting a second result when they complete one.
    if (car.currentLapNb == race.LapNb && !car.finish) {
        car.throttle = false;
        const int position = race.ranking.minIndex;
        // The car moves to the front of those still racing, and the ones it passes slide back by
        // one. This must precede the increase of minIndex, which takes the front place out of the
        // range, and so out of later sorting.
        const std::span<int> places = RacingCars(race);
        const auto from = std::ranges::find(places, i);
        std::rotate(places.begin(), from, from + 1);
        ++race.ranking.minIndex;
        // Has to come before the lap times are summed, so that the result contains the corrected
        // time.
        if (race.state == RacingState::FREEPRACTICE) SetQualifyingTime(race, i, position);
        SetResult(race, i, position, std::accumulate(car.lapTimes.begin(), car.lapTimes.end(), 0.0f));
        Report(race, i);
    }
    race.events.push_back(OnLapDone{i, car.currentLapNb});
}

// The flag goes up once per run, even where no event is sent: a player's car that is in the pits
// at that moment gets no report later on.
void ComputeLastMeters(Race& race, int i, float remainingDistance) {
    CarProgress& car = race.progress[i];
    if (car.lastMeters || remainingDistance > RacingTrackService::LastMetersCamera ||
        car.currentLapNb < race.LapNb - 1) {
        return;
    }
    car.lastMeters = true;
    if (race.IsPlayers(i) && !race.cars[i].pitstop) race.events.push_back(OnLastMetersReached{i});
}

// How far a tracker moves after its car: half the way, and not at all while it is ahead.
float TrackerStep(const SamplingPoint& tracker, Vector2 car) {
    // The tracker is behind when the way from the car to it points against its direction. From 4 m
    // behind it moves 2 m, then 1 m, so it closes in smoothly without overtaking.
    const Vector2 way = tracker.position - car;
    return Dot(way, tracker.direction) < 0 ? 0.5f * Length(way) : 0;
}

// Steps are measured from the tracker points found before either distance changes. The target is
// looked up further along the line, by lookAheadForTargetOffset.
void FollowCar(Race& race, int i) {
    const RacingTrackService& track = *race.track;
    const Vector2 ground = GroundOf(race.cars[i].position);
    CarProgress& car = race.progress[i];
    const int line = car.racingLine;

    const float lookAhead = car.progressDistance + race.driving[i].lookAheadForTargetOffset;
    car.targetCurrentIndexOnRacingLine = track.GetProgressPointIndex(line, lookAhead);
    const std::vector<SamplingPoint>& points = track.Line(line).m_samplingPoints;
    // In its box a car follows the way through it.
    if (!race.cars[i].garage) {
        const SamplingPoint& target = points[car.targetCurrentIndexOnRacingLine];
        race.driving[i].target = {target.position, target.direction};
    }
    car.currentIndexOnRacingLine = track.GetProgressPointIndex(line, car.progressDistance);
    car.currentIndexOnRacingTrack = track.GetProgressPointIndex(1, car.carProgressDistance);

    const float lineStep = TrackerStep(points[car.currentIndexOnRacingLine], ground);
    const SamplingPoint& racePoint =
        line == 1 ? points[car.currentIndexOnRacingTrack] : track.GetProgressPoint(line, car.carProgressDistance);
    const float raceStep = TrackerStep(racePoint, ground);
    car.progressDistance += RoundToHundredth(lineStep);
    const float remaining = track.LapEnd(line) - car.progressDistance;
    ComputeLastMeters(race, i, remaining);
    // The few metres beyond the end are dropped; the tracker makes up for them as it follows the
    // car.
    if (remaining < 0) {
        car.progressDistance = 0;
        CompleteLap(race, i);
    }
    // In the pits the metres for ranking and tires stand still here, while the tracker on the line
    // goes on and can still complete a lap.
    if (!race.cars[i].pitstop) {
        car.carProgressDistance += raceStep;
        car.tireProgressDistance += raceStep;
    }
    car.progression = car.carProgressDistance / track.Length(line);
}

// Every pair's gap where all of them have been measured.
void ComputeRelativeCarGaps(Race& race, int sector) {
    // Positive where j came later: with i at 40 s and j at 42.5 s, [i][j] is 2.5 and [j][i] is
    // -2.5.
    for (int i = 0; i < race.CarCount; ++i) {
        for (int j = 0; j < race.CarCount; ++j) {
            race.progress[i].carGapTimersRelative[j] =
                race.progress[j].gapSectorsTime[sector] - race.progress[i].gapSectorsTime[sector];
        }
    }
}

// The gap is the car's clock minus the one the leader left at the same sector, so the leader must
// have been entered first. The leader's own carGap stays as it was. When the car in last place
// arrives, the times of the whole field are compared.
void ReachedGapSector(Race& race, int i, int position, int sector) {
    CarProgress& car = race.progress[i];
    const float previous = car.carGap;
    car.gapSectorsTime[sector] = car.carGapTimer;
    if (position > 0) {
        car.carGap = car.carGapTimer - race.progress[race.ranking.aiPosition[0]].gapSectorsTime[sector];
        if (position == race.CarCount - 1) ComputeRelativeCarGaps(race, sector);
    }
    race.events.push_back(
        OnReachedCarGapSector{i, position, car.carGap, previous, car.carGapTimer, sector, race.driving[i].inCurve});
}

// Goes through the cars in ranking order and needs the sorting done before it. If two cars reach a
// sector in the same step, the leader's time is then stored before the follower's gap is taken
// from it.
void ComputeGapSectors(Race& race) {
    for (int position = 0; position < race.CarCount; ++position) {
        const int i = race.ranking.aiPosition[position];
        CarProgress& car = race.progress[i];
        // By the metres that rank the cars, so that the leader is always the first to be there.
        const int point = race.track->GetProgressPointIndex(1, car.carProgressDistance);
        const int sector = RacingTrackService::GetCurrentGapSector(point);
        if (sector == car.currentGapSector) continue;
        car.currentGapSector = sector;
        ReachedGapSector(race, i, position, sector);
    }
}

// A negative delay means that no countdown runs. The step that takes it below zero ends the race,
// and later calls return at once.
void CheckPlayerCarsRetired(Race& race, float delta) {
    float& delay = race.ranking.playerCarsRetiredDelay;
    if (delay < 0) return;
    delay -= delta;
    if (delay >= 0) return;
    race.events.push_back(OnPlayerCarsRetired{});
    FinishRace(race);
}

// From the laps that the car has driven, or from the part of its first one.
float LikelyRaceTime(const Race& race, const CarProgress& car) {
    // With 2 laps to go in all, a car at half of its first lap after 30 s gets 30 / 0.5 * 2 = 120
    // s. One with 1.25 laps in 70 s and a best lap of 56 s gets 70 + 0.75 * 56 = 112 s. The floor
    // of 0.01 covers cars still at or behind the start, whose progression is zero or negative.
    const auto laps = static_cast<float>(race.LapNb);
    if (car.currentLapNb == 0) return car.carGapTimer / std::max(car.progression, 0.01f) * laps;
    // Stops at the laps done, because the entries after them are still zero and would win as the
    // minimum.
    const float bestLap = *std::min_element(car.lapTimes.begin(), car.lapTimes.begin() + car.currentLapNb);
    return car.carGapTimer + (laps - car.progression) * bestLap;
}

} // namespace

// The cars and the track must be in place already, as the starting distances are taken from them.
void InitPositions(Race& race, int lapNb) {
    race.LapNb = lapNb;
    race.ranking = {.lastPosition = race.CarCount};
    std::iota(race.ranking.aiPosition.begin(), race.ranking.aiPosition.end(), 0);
    // No car has the index -1, so the first order always counts as changed and gets reported.
    race.ranking.previousPosition.fill(-1);
    const Vector2 start = race.track->Line(0).m_samplingPoints[0].position;
    for (int i = 0; i < race.CarCount; ++i) {
        CarProgress& car = race.progress[i] = {};
        // Negative, since the grid lies before the start: a car 8 m away ranks ahead of one 16 m
        // away.
        car.carProgressDistance = -Distance(GroundOf(race.cars[i].position), start);
        car.lapTimes.resize(lapNb);
    }
}

// All cars move before any are ranked, so that the distances compared belong to the same step. The
// clocks advance last, so a lap that ends in this step is timed without its delta.
void GetNextPosition(Race& race, float delta) {
    for (int i = 0; i < race.CarCount; ++i) FollowCar(race, i);
    SetAIPositions(race);
    ComputeGapSectors(race);
    CheckPlayerCarsRetired(race, delta);
    for (int i = 0; i < race.CarCount; ++i) {
        race.progress[i].carLapTimer += delta;
        race.progress[i].carGapTimer += delta;
    }
}

// Expects a car that is still racing, because the shift moves up everyone behind it and leaves
// minIndex alone. The reported place starts at the number of cars: of 4 cars the first to retire
// gets 4 and the next 5, though in aiPosition they fill the last places up to 3.
void RetireCar(Race& race, int i, RetirementType type) {
    RaceRanking& ranking = race.ranking;
    const int position = ranking.lastPosition;
    const auto from = std::ranges::find(ranking.aiPosition, i);
    std::rotate(from, from + 1, ranking.aiPosition.begin() + race.CarCount);
    ++ranking.lastPosition;
    ++ranking.carsCompleted;
    ranking.finalPositionsByIndex[i] = position;
    race.cars[i].retired = true;
    race.progress[i].finish = true;

    race.events.push_back(OnCarRetired{i, type});
    race.events.push_back(OnCarResult{i, position, race.progress[i].carLapTimerSum, 0, 0});
    UpdatePreviousPositions(race);

    if (!race.IsPlayers(i)) return;
    ++ranking.playerCarsRetired;
    // Entries of -1 are empty places in playerCars and don't count as cars to wait for.
    if (ranking.playerCarsRetired == race.playerCars.size() - std::ranges::count(race.playerCars, -1)) {
        ranking.playerCarsRetiredDelay = kPlayerCarsRetiredTime;
    }
}

// Keeps the current ranking. The first place gets its likely time if nobody has finished yet; each
// other car gets the time of the one ahead plus 3 to 6 s, so times never contradict places. A
// second call finds no racing cars and does nothing.
void FinishRace(Race& race) {
    // The range is taken once, before the loop, so raising minIndex inside doesn't shift it.
    for (const int car : RacingCars(race)) {
        const int position = race.ranking.minIndex++;
        float raceTime = LikelyRaceTime(race, race.progress[car]);
        if (position > 0) {
            const CarProgress& ahead = race.progress[race.ranking.aiPosition[position - 1]];
            raceTime = ahead.carLapTimerSumDeducted + race.random.Range(3.0f, 6.0f);
        }
        SetResult(race, car, position, raceTime);
        Report(race, car);
    }
    UpdatePreviousPositions(race);
}

int GetPositionByIndex(const Race& race, int car) { return GetPositionByIndex(race, car, race.ranking.aiPosition); }

// For a retired car the given order is ignored and the place from its retirement returned.
int GetPositionByIndex(const Race& race, int car, const RaceOrder& order) {
    if (race.cars[car].retired) return race.ranking.finalPositionsByIndex[car];
    return static_cast<int>(std::ranges::find(order, car) - order.begin());
}

} // namespace torvane
