/*
 * Carries out orders to drivers and leads cars through a pit stop, with `race.orders` holding each
 * car's state between steps. An order first waits out a reaction time; `UpdateOrders` then puts it
 * into effect and runs what depends on time: calls to the pits, entry, service, waiting and exit.
 * `UpdateTrackerPitstop` handles what depends on place: it finds the volumes that a car's last
 * movement on the pit line crossed and starts the matching action. Both sides meet in flags such
 * as `stoppedAtPitStop`, and `teamCarsInPitstop` keeps a team's second car waiting while the box
 * is taken.
 */
#include "race/sim/PitStops.h"

#include "race/sim/PitVolumes.h"

#include <algorithm>

namespace torvane {
namespace {

// Points behind an entrance or exit at which cars still take it.
constexpr int kWindow = 10;
// A car that comes this near to a point of the way through its box looks at the next one.
constexpr float kPointDistance = 4;
// Seconds that the crew needs to step back.
constexpr float kCrewLeavesTime = 0.3f;
// Below this share of a full tank the crew calls the car in.
constexpr float kLowFuel = 0.2f;
// In its box a car turns on the spot, and it keeps more grip than it came with.
constexpr float kGripInBox = 450;
constexpr float kGripAfterStop = 250;
// A car that pulls out needs so much of the lane behind it. With more the last boxes lose time, with less the first
// ones: they meet whoever pulls out behind them.
constexpr float kLaneClearance = 39;

// The point itself doesn't count: for point 100 the indices 101 to 109 do.
constexpr bool IsBehind(int point, int index) { return index < point && point < index + kWindow; }

// A new order replaces the value of one that still waits, but the delay counted so far stays.
template <class T>
void Give(DelayedOrder<T>& order, T value) {
    order.waits = true;
    order.value = value;
}
// True in the step in which the driver carries it out.
template <class T>
bool IsDue(DelayedOrder<T>& order, float delta) {
    if (!order.waits) return false;
    order.delay += delta;
    // With a decision time of 0.5 and steps of 0.2 the order is due in the third step, at 0.6.
    if (order.delay <= order.decisionTime) return false;
    order.waits = false;
    order.delay = 0;
    return true;
}

void SetGrip(CarVO& stats, float grip) {
    stats.CorneringStiffness = -grip;
    stats.MaxGrip = grip;
}

void TakeSpeedOfCarAhead(Race& race, int car) {
    const int front = race.driving[car].frontTrigger;
    if (front == -1) return;
    race.cars[car].velocity = race.cars[front].velocity;
    race.cars[car].angularVelocity = race.cars[front].angularVelocity;
}

// The crew tells once for each threshold of wear; an empty tank alike.
void CheckMustPitStop(Race& race, int car) {
    CarOrders& orders = race.orders[car];
    const CarProgress& progress = race.progress[car];
    // The check for an empty `mustPitstop` also protects the index and the modulo below.
    if (orders.enterPitStop || progress.racingLine == 2 || IsFinalLap(race, car) || orders.mustPitstop.empty() ||
        !race.rules.switches.EnableDegradation) {
        return;
    }
    const int threshold = orders.mustPitstopIndex;
    const std::vector<int32_t>& thresholds = race.rules.Of(race.tires[car].Type).PitStopThreshold;
    const bool needGas = race.gas[car].currentAmount < kLowFuel;
    // Thresholds are percentages: 40 means worn below 0.4. The index can lie beyond this tyre's
    // own list, since `InitOrders` sizes the flags for the longest list of all tyres.
    const bool isWorn = threshold < std::ssize(thresholds) &&
                        race.tires[car].tireDegradation < static_cast<float>(thresholds[threshold]) / 100;
    if ((!needGas && !isWorn) || orders.mustPitstop[threshold]) return;
    race.events.push_back(OnMustPitStop{car, progress.tireProgressDistance, progress.currentLapNb, threshold, needGas});
    orders.mustPitstop[threshold] = true;
    // After the last threshold the index returns to 0, whose flag is already set, so the crew
    // stays silent until `ChangeTires` clears the flags.
    orders.mustPitstopIndex = (threshold + 1) % static_cast<int>(orders.mustPitstop.size());
}

void EnterPits(Race& race, int car) {
    CarProgress& progress = race.progress[car];
    // The order is used up here, otherwise the car would come in again on the next lap.
    race.orders[car].enterPitStop = false;
    race.orders[car].pitLap = progress.currentLapNb;
    progress.progressDistance = race.track->Line(2).m_samplingPoints[race.track->PitEntrancePointIndex()].distance;
    progress.racingLine = 2;
    race.cars[car].pitstop = true;
    race.events.push_back(OnPitStopRoadEnter{car});
    race.events.push_back(OnEnteredPitStop{car});
    // This goes through the driver's reaction time like any other order, so the mode changes some
    // steps after the entry.
    SwitchDriveMode(race, car, DriverState::MINUSTWO);
}

void LeavePits(Race& race, int car) {
    CarProgress& progress = race.progress[car];
    progress.racingLine = 1;
    progress.carProgressDistance += race.track->GetPitStopLength();
    progress.progressDistance = race.track->GetPitStopLength2();
    race.driving[car].offset = -race.track->GeneratePitstopExitWander();
    // Cleared only here and not when the car pulls out: until then `IsLaneFree` sees it as a car
    // coming by, and `FindPitStand` doesn't send it to its box again.
    race.orders[car].stoppedAtPitStop = false;
    race.cars[car].pitstop = false;
    race.events.push_back(OnPitStopRoadExit{car});
    race.events.push_back(OnLeftPitStop{car});
}

void ArriveAtGarage(Race& race, int car) {
    const int team = race.teams[car];
    // The clock starts before it is known whether the box is free, so waiting for the team-mate
    // counts as pit time.
    race.orders[car].isPitClockRunning = true;
    race.orders[car].lastPitStopTime = 0;
    if (race.teamCarsInPitstop[team]) {
        race.orders[car].stoppedBeforePitStop = true;
        race.cars[car].driving = false;
        race.events.push_back(OnCarIsWaiting{car, team});
    }
    TakeSpeedOfCarAhead(race, car);
    // Claims the box. For a car that has to wait the flag is set already, by its team-mate.
    race.teamCarsInPitstop[team] = true;
}

void ChangeTires(Race& race, int car) {
    CarOrders& orders = race.orders[car];
    race.progress[car].tireProgressDistance = 0;
    race.tires[car].SelectTire(race.rules, orders.tireChosen, orders.pitLap);
    race.tires[car].distanceReached = 0;
    orders.racingTiresUsed.push_back(orders.tireChosen);
    orders.racingTiresUsedLap.push_back(orders.pitLap);
    // New tyres are judged from the first threshold again, so every flag is cleared along with the
    // index.
    orders.mustPitstop.assign(orders.mustPitstop.size(), false);
    orders.mustPitstopIndex = 0;
    race.reliability[car].RestoreCarFlat(race.rules.tuning);
    race.events.push_back(OnPitStop{car, orders.tireChosen});
}

float StopTime(const Race& race, int car) { return race.track->PitStops().m_pitStopTimer - race.pitstopReduction[car]; }

void StopAtPoint(Race& race, int car) {
    CarOrders& orders = race.orders[car];
    // One service for each visit, as the flag holds until `LeavePits`.
    if (orders.stoppedAtPitStop) return;
    ChangeTires(race, car);
    orders.stoppedAtPitStop = true;
    // With a stop of 2.5 seconds the crew starts to step back at 2.2.
    orders.timeBeforeAnim = StopTime(race, car) - kCrewLeavesTime;
    orders.triggerBeforeAnim = false;
    orders.timeElapsed = 0;
    race.cars[car].driving = false;
    race.cars[car].ResetSpeed();
}

void RunPitClock(CarOrders& orders, float delta) {
    if (!orders.isPitClockRunning) return;
    // This one starts at zero on each arrival, while `pitStopSum` adds up all stops.
    orders.lastPitStopTime += delta;
    orders.pitStopSum += delta;
}

// Whoever has stood in an earlier box comes by at full speed: the crew holds its car back until he has passed.
bool IsLaneFree(const Race& race, int car) {
    for (int other = 0; other < race.CarCount; ++other) {
        // Stopped but no longer in the box means on the way out along the lane. The car asking is
        // no obstacle to itself, being 0 metres behind.
        if (!race.orders[other].stoppedAtPitStop || race.cars[other].garage) continue;
        const Vector2 way = GroundOf(race.cars[car].position) - GroundOf(race.cars[other].position);
        const float metresBehind = Dot(way, race.driving[car].target.direction);
        // A car 20 metres behind holds this one back. One 40 metres behind doesn't, nor does one
        // ahead, whose distance is negative.
        if (metresBehind > 0 && metresBehind < kLaneClearance) return false;
    }
    return true;
}

void ServeCar(Race& race, int car, float delta) {
    CarOrders& orders = race.orders[car];
    // `driving` becomes true on release, which ends the service although `stoppedAtPitStop` stays
    // set.
    if (!orders.stoppedAtPitStop || race.cars[car].driving) return;
    orders.timeElapsed += delta;
    if (orders.timeElapsed > orders.timeBeforeAnim && !orders.triggerBeforeAnim) {
        orders.triggerBeforeAnim = true;
        race.events.push_back(OnPitstopPointPreviousExit{car});
    }
    // While the lane is taken the car stays put and its pit clock runs on; the question is asked
    // anew in each step.
    if (orders.timeElapsed <= StopTime(race, car) || !IsLaneFree(race, car)) return;
    orders.isPitClockRunning = false;
    race.cars[car].driving = true;
    race.cars[car].ResetSpeed();
    SetGrip(race.stats[car], kGripAfterStop);
    race.gas[car].FillGas();
    race.events.push_back(OnPitstopPointExit{car});
    race.events.push_back(OnPitStopGarageExit{car});
}

void WaitForTeamMate(Race& race, int car) {
    CarOrders& orders = race.orders[car];
    if (!orders.stoppedBeforePitStop || race.teamCarsInPitstop[race.teams[car]]) return;
    orders.stoppedBeforePitStop = false;
    race.cars[car].driving = true;
    // Claimed in the same step in which it is found free, so that no other car of the team takes
    // it too.
    race.teamCarsInPitstop[race.teams[car]] = true;
    TakeSpeedOfCarAhead(race, car);
}

void EnterGarage(Race& race, int car) {
    race.orders[car].progressNum = 0;
    race.cars[car].garage = true;
    SetGrip(race.stats[car], kGripInBox);
    race.events.push_back(OnPitStopGarageEnter{car});
}

void LeaveGarage(Race& race, int car) {
    // Frees the box: a waiting team-mate sets off at its next `WaitForTeamMate`.
    race.teamCarsInPitstop[race.teams[car]] = false;
    race.cars[car].garage = false;
}

void LeaveLane(Race& race, int car) {
    const bool isWithinCap = race.boosts[car].GiveBoost(1);
    race.events.push_back(OnGaveBoost{car, race.boosts[car].BoostCount, !isWithinCap});
}

// In the order in which they lie along the lane; a long step may pass several.
void PassVolumes(Race& race, int car, Vector2 from, Vector2 to) {
    // The order of the calls matters: a step that crosses both the waiting place and the stop
    // point must claim the box before the car is served.
    const PitLane& pits = race.track->Pits();
    const int team = race.teams[car];
    const auto pass = [&](const PitVolume& volume, const RaceEvent& news, void (*follow)(Race&, int) = nullptr) {
        if (!EntersVolume(volume, from, to)) return;
        // The trigger's own event goes out before those that its action adds.
        race.events.push_back(news);
        if (follow) follow(race, car);
    };
    pass(pits.enter, OnPitLaneEnterTrigger{car});
    // A team without a garage here still passes the volumes of the lane, but is never stopped.
    if (team < std::ssize(pits.garages)) {
        const PitGarage& garage = pits.garages[team];
        pass(garage.wait, OnGarageWaitTrigger{car, team}, ArriveAtGarage);
        pass(garage.enter, OnGarageEnterTrigger{car, team}, EnterGarage);
        pass(garage.stopPoint, OnPitstopPointTrigger{car, team}, StopAtPoint);
        pass(garage.exit, OnGarageExitTrigger{car, team}, LeaveGarage);
    }
    pass(pits.cameraExit, OnPitLaneCamExitTrigger{car});
    pass(pits.exit, OnPitLaneExitTrigger{car}, LeaveLane);
}

// The way through a box leads from point to point.
void FollowGaragePath(Race& race, int car) {
    const int team = race.teams[car];
    if (!race.cars[car].garage || team >= std::ssize(race.track->Pits().garages)) return;
    const std::vector<Vector2>& path = race.track->Pits().garages[team].path;
    int& point = race.orders[car].progressNum;
    const Vector2 target = race.driving[car].target.position;
    if (Distance(GroundOf(race.cars[car].position), target) < kPointDistance) {
        point = (point + 1) % static_cast<int>(path.size());
    }
    // Only the position is replaced. The direction stays as it was, and `IsLaneFree` measures
    // along it.
    race.driving[car].target.position = path[point];
}

// Returns a reference for the caller to add to. All modes below neutral share one counter, and all
// above it another.
float& TimeInMode(CarOrders& orders, DriverState mode) {
    if (mode < DriverState::NEUTRAL) return orders.driveModeMinusTwoTime;
    return mode == DriverState::NEUTRAL ? orders.driveModeNeutralTime : orders.driveModePlusTwoTime;
}

void UpdatePitStop(Race& race, int car, float delta) {
    const int target = race.progress[car].targetCurrentIndexOnRacingLine;
    // Read before `EnterPits` can change it, so a car that comes in during this step isn't checked
    // for the exit in the same one.
    const int line = race.progress[car].racingLine;
    CarOrders& orders = race.orders[car];
    CheckMustPitStop(race, car);
    // Everybody has been told that a broken car is out: it rolls out on the road.
    if (line != 2 && IsBehind(target, race.track->PitStops().m_pitStopEntrance) && orders.enterPitStop &&
        !race.cars[car].broken && !IsFinalLap(race, car)) {
        EnterPits(race, car);
    }
    RunPitClock(orders, delta);
    ServeCar(race, car, delta);
    WaitForTeamMate(race, car);
    if (line == 2 && IsBehind(target, race.track->PitExitPointIndex())) LeavePits(race, car);
    // Comes last, so an order that falls due now can bring the car in from the next step on. The
    // value false calls off an earlier order.
    if (IsDue(orders.pitStop, delta)) orders.enterPitStop = orders.pitStop.value;
}

} // namespace

// Laps count from 0: with 50 laps this holds from lap 49 on. With a single lap it always holds,
// and nobody is called in.
bool IsFinalLap(const Race& race, int car) { return race.progress[car].currentLapNb >= race.LapNb - 1; }

void SwitchDriveMode(Race& race, int car, DriverState mode) { Give(race.orders[car].driveMode, mode); }
// Takes effect at once, without the reaction time that `SwitchDriveMode` goes through.
void ApplyDriveMode(Race& race, int car, DriverState mode) {
    race.driveModes[car] = mode;
    race.events.push_back(OnDriveModeConfirmed{car, mode});
}
void Push(Race& race, int car) { Give(race.orders[car].boost, true); }
void OnSwitchPitStop(Race& race, int car, bool value) { Give(race.orders[car].pitStop, value); }
// Needs no reaction time: whatever is chosen last before the car stops is what `ChangeTires` fits.
void OnSwitchedTire(Race& race, int car, TireType tire) { race.orders[car].tireChosen = tire; }

void FitFirstTire(Race& race, int car, TireType tire) {
    race.tires[car].SelectTire(race.rules, tire, -1);
    // Replaces the entry that `InitOrders` has put there, so that must have run before.
    race.orders[car].racingTiresUsed.front() = tire;
}

void InitOrders(Race& race) {
    size_t thresholds = 0;
    // The longest list decides: with tyres of two and three thresholds each car gets three flags.
    for (const TireVO& tire : race.rules.tires) thresholds = std::max(thresholds, tire.PitStopThreshold.size());
    for (int i = 0; i < race.CarCount; ++i) {
        const TireType tire = race.tires[i].Type;
        race.orders[i] = {.tireChosen = tire,
                          .mustPitstop = std::vector<bool>(thresholds),
                          .racingTiresUsed = {tire},
                          .racingTiresUsedLap = {-1}};
        // Cars must have their places by now, or the first movement checked would start from an
        // old position.
        race.orders[i].ground = GroundOf(race.cars[i].position);
    }
    race.teamCarsInPitstop = {};
}

void UpdateTrackerPitstop(Race& race) {
    for (int i = 0; i < race.CarCount; ++i) {
        // Also kept up to date for cars on the road, so that on entering the pit line the movement
        // checked is one step long and not a whole lap.
        const Vector2 from = std::exchange(race.orders[i].ground, GroundOf(race.cars[i].position));
        if (race.progress[i].racingLine != 2) continue;
        PassVolumes(race, i, from, race.orders[i].ground);
        FollowGaragePath(race, i);
    }
}

std::optional<PitStand> FindPitStand(const Race& race, int car) {
    const std::vector<PitGarage>& garages = race.track->Pits().garages;
    const int team = race.teams[car];
    // A car that has been served has no stand any more, so it isn't slowed for its box while it
    // leaves.
    if (race.orders[car].stoppedAtPitStop || team >= std::ssize(garages)) return std::nullopt;
    const Target& lane = race.driving[car].target;
    const Vector2 ground = GroundOf(race.cars[car].position);
    const auto metresAhead = [&](const PitVolume& volume) {
        // Measured to the near edge: a centre 20 metres ahead with a half size of 2 gives 18.
        // Inside the volume or past it this is 0.
        return std::max(0.0f, Dot(volume.position - ground, lane.direction) - volume.halfSize.y);
    };
    const PitGarage& garage = garages[team];
    // The car that holds the box has set the flag itself, but it has reached the waiting place, so
    // it gets 0 here and heads for its box.
    const float toWait = race.teamCarsInPitstop[team] ? metresAhead(garage.wait) : 0;
    const float toBox = metresAhead(garage.stopPoint);
    return PitStand{toWait > 0 ? toWait : toBox, toBox,
                    Dot(garage.stopPoint.position - lane.position, LeftOf(lane.direction))};
}

void UpdateOrders(Race& race, int car, float delta) {
    CarOrders& orders = race.orders[car];
    if (IsDue(orders.driveMode, delta)) ApplyDriveMode(race, car, orders.driveMode.value);
    // A mode that has just been applied already gets the time of this step.
    TimeInMode(orders, race.driveModes[car]) += delta;
    if (IsDue(orders.boost, delta)) {
        race.boosts[car].Push();
        race.events.push_back(OnBoost{car});
    }
    if (race.track->Data().RacingTrack.m_racingLines.size() > 2) UpdatePitStop(race, car, delta);
}

} // namespace torvane
