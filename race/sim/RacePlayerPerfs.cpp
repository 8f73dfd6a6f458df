/*
 * Turns the events of a race into three marks for the player. Hear passes each event to the
 * visitor, which finds the player's car by its slot and books points in the stats that both cars
 * share. The place held before a boost or a push is kept with the car until that phase ends.
 * Finish closes a car's account by scaling its overtaking and rating its tyres. Places are read
 * from the race at the moment of hearing, so events must be heard in order and before the race
 * moves on.
 */
#include "race/sim/RacePlayerPerfs.h"

#include "race/sim/Progress.h"

namespace torvane {
namespace {

// Where each mark starts. A factor of 1 moves it by kUnit, so a single malus of 1.5 leads to 55 -
// 22.5 = 32.5.
constexpr float kBaseStat = 55;
constexpr float kUnit = 15;
// Places count from 0, so those below 3 are the first three.
constexpr int kPodium = 3;

using enum RaceStatType;

// In the form of the search's plans.
StintPlan PlanDriven(const Race& race, int car) {
    const CarOrders& orders = race.orders[car];
    // One entry for each lap, -1 where no tyres are changed.
    StintPlan plan(static_cast<size_t>(race.LapNb), -1);
    for (size_t i = 0; i < orders.racingTiresUsed.size(); ++i) {
        // Tyres noted for lap 3 go to entry 4, those for lap -1 to entry 0. A lap below -1 wraps
        // to a huge number and is dropped by the check, like one beyond the end.
        const auto slot = static_cast<size_t>(orders.racingTiresUsedLap[i] + 1);
        if (slot < plan.size()) plan[slot] = static_cast<int>(orders.racingTiresUsed[i]);
    }
    return plan;
}

} // namespace

struct RacePlayerPerfs::Hearing {
    RacePlayerPerfs& perfs;
    const Race& race;

    Car* CarOf(int index) const {
        const int slot = race.DriverSlot(index);
        // Null for an opponent's car, which makes the handlers pass over it.
        return slot == -1 ? nullptr : &perfs.m_cars[static_cast<size_t>(slot)];
    }
    int PositionOf(int index) const { return GetPositionByIndex(race, index); }

    void operator()(const OnBoost& event) const {
        if (Car* car = CarOf(event.indexCar)) car->posBeforeBoost = PositionOf(event.indexCar);
    }
    // To hold one's place is worth the boost.
    void operator()(const OnEndBoost& event) const {
        const Car* car = CarOf(event.indexCar);
        // Finish has already rated a boost that was still running at the line, so its end must not
        // count again.
        if (!car || car->hasArrived) return;
        if (car->posBeforeBoost < PositionOf(event.indexCar)) {
            perfs.ApplyMalus(overtaking, 1.5f);
        } else {
            perfs.ApplyBonus(overtaking, 1.5f);
        }
    }
    // A boost that he couldn't take on because he had saved too many.
    void operator()(const OnGaveBoost& event) const {
        if (event.overCap && CarOf(event.indexCar)) perfs.ApplyMalus(overtaking, 1.5f);
    }
    void operator()(const OnDriveModeConfirmed& event) const {
        Car* car = CarOf(event.indexCar);
        if (!car) return;
        const int position = PositionOf(event.indexCar);
        if (event.driverState == DriverState::TWO) {
            // Any mode other than TWO ends the push. The exchange sets the place back to -1, so
            // that the next change of mode doesn't rate the same push twice. From place 5 to 3
            // earns 22.5 points, an unchanged place none.
            car->posBeforePush = position;
        } else if (car->posBeforePush != -1) {
            perfs.Rate(driverPace, std::exchange(car->posBeforePush, -1), position);
        }
    }
    void operator()(const OnEnteredPitStop& event) const {
        if (Car* car = CarOf(event.indexCar)) ++car->pitstopUsed;
    }
    void operator()(const OnCarRetired& event) const {
        const Car* car = CarOf(event.indexCar);
        if (!car || car->hasArrived) return;
        perfs.ApplyMalus(tireManagement, 2);
        perfs.ApplyMalus(driverPace, 3);
    }
    void operator()(const OnCarIsWaiting& event) const {
        if (CarOf(event.indexCar)) perfs.ApplyMalus(tireManagement, 1.5f);
    }
    void operator()(const OnRaceFinished& event) const {
        Car* car = CarOf(event.indexCar);
        if (car && !car->hasArrived) perfs.Finish(race, event.indexCar, *car);
    }
    // Takes all events without an overload of their own; std::visit needs a match for each type in
    // the variant.
    void operator()(const auto&) const {}
};

void RacePlayerPerfs::Hear(const Race& race, const RaceEvent& event) { std::visit(Hearing{*this, race}, event); }

void RacePlayerPerfs::Finish(const Race& race, int car, Car& state) {
    state.hasArrived = true;
    const int position = GetPositionByIndex(race, car);
    // Done before the division below, so that this boost is scaled like the others. Unlike at a
    // normal end, holding the place earns nothing here.
    if (race.boosts[car].IsBoosting) Rate(overtaking, state.posBeforeBoost, position);
    RacePlayerStat& stat = Stat(overtaking);
    // Each stop lessens the weight of overtaking: after one stop the share is 4, and a bonus of 45
    // shrinks to 11.25.
    const auto share = static_cast<float>(state.pitstopUsed + 3);
    stat = {stat.totalBonus / share, stat.totalMalus / share};
    // Whoever ends on the podium can't have overtaken badly.
    if (position < kPodium && stat.totalBonus < stat.totalMalus) stat = {};
    // A car's index is its place on the grid.
    if (position < car) ApplyBonus(driverPace, 2);
    RateTires(race, car, position);
}

void RacePlayerPerfs::RateTires(const Race& race, int car, int position) {
    // The podium skips the comparison and counts as 1: (1 + 5) / 15 = 0.4, so the factor is 2.052
    // and the bonus 30.78 points. Ratios from -5 to 10 span the whole range, from 30 to 31.95
    // points.
    const float ratio = position < kPodium ? 1 : m_tireStrat->CompareViableStrat(PlanDriven(race, car));
    ApplyBonus(tireManagement, 2 + 0.13f * std::clamp((ratio + 5) / 15, 0.0f, 1.0f));
}

void RacePlayerPerfs::Rate(RaceStatType type, int before, int after) {
    if (before < after) ApplyMalus(type, 1.5f);
    if (after < before) ApplyBonus(type, 1.5f);
}

void RacePlayerPerfs::ApplyBonus(RaceStatType type, float factor) { Stat(type).totalBonus += kUnit * factor; }
void RacePlayerPerfs::ApplyMalus(RaceStatType type, float factor) { Stat(type).totalMalus += kUnit * factor; }

float RacePlayerPerfs::GetResult(RaceStatType type) const {
    const RacePlayerStat& stat = m_stats[static_cast<size_t>(type)];
    // Limits apply only here, while the sums run free: a malus of 75 and a bonus of 30 give 10, in
    // whichever order they came.
    return std::clamp(kBaseStat + stat.totalBonus - stat.totalMalus, 0.0f, 100.0f);
}

} // namespace torvane
