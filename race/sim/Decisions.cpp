/*
 * Decides for the opponents' teams on drive modes, boosts, tyre stops and stops for fuel. Each
 * team is shown the events of the step through Hear, which passes over cars of other teams, and an
 * active team then checks its fuel. A stop is first added to the race's events; after all teams
 * have had their turn, these new events become orders for the cars. Boosts come out of an
 * allowance in AIEntity that PrepareOpponents fills before the race and a finished lap renews for
 * an active team.
 */
#include "race/sim/Decisions.h"

#include "race/sim/PitStops.h"

namespace torvane {
namespace {

// Range excludes its upper end, so a number of 1 makes this certain. Each call uses up a draw, so
// adding or skipping one changes what later draws give.
bool OneIn(Race& race, int number) { return race.random.Range(0, number) == 0; }

// Any one of the three running short is enough.
bool MustSave(const Race& race, int car, size_t level) {
    const RaceTuning& tuning = race.rules.race;
    return race.reliability[car].currentAmount < tuning.ReliabilityRemainingThreshold[level] ||
           race.gas[car].lapRemaining < tuning.GasLapRemainingThreshold[level] ||
           race.tires[car].tireDegradation < tuning.TireDegradationThreshold[level];
}

void ChooseDriveMode(Race& race, const AIEntity& team, int car, int position) {
    const DriverState mode = race.driveModes[car];
    // The code below orders only the other three modes, so these two come from elsewhere and are
    // left as they are.
    if (race.cars[car].pitstop || mode == DriverState::MINUSONE || mode == DriverState::ONE) return;
    const auto level = static_cast<size_t>(team.driveModeLevel);
    const auto order = [&](DriverState wanted) {
        if (mode != wanted) SwitchDriveMode(race, car, wanted);
    };
    // Saving is checked first, so it binds the leader too. Once the need has passed, the car stays
    // in MINUSTWO until one of the two rules below moves it.
    if (MustSave(race, car, level)) return order(DriverState::MINUSTWO);
    // A leader has nobody to attack.
    if (position == 0 && race.rules.race.BlockFirstPlacePush[level]) return order(DriverState::NEUTRAL);
    if (mode != DriverState::TWO && OneIn(race, race.rules.race.PushMaxProba[level])) order(DriverState::TWO);
}

void Boost(Race& race, AIEntity& team, size_t slot, const OnReachedCarGapSector& sector) {
    // The draw comes first, whatever the car does.
    const bool wants = OneIn(race, race.rules.race.BoostMaxProba[team.boostLevel]);
    const bool isLosing = sector.carGap > sector.previousCarGap;
    if (!wants || !isLosing || sector.inCurve || team.boostCount[slot] < 1) return;
    Push(race, sector.indexCar);
    --team.boostCount[slot];
}

// Calls the car in at the end of the lap that it begins, when the plan says so.
void FollowTirePlan(Race& race, const AIEntity& team, size_t slot, int currentLap) {
    const std::vector<int>& plan = team.myTireStrats[slot];
    // In lap 1 this looks at entry 2. With {2, -1, 1} that is tyre 1, which is sent as 0 because
    // the event counts from one lower than the plan.
    const auto next = static_cast<size_t>(currentLap) + 1;
    if (next >= plan.size() || plan[next] == -1) return;
    race.events.push_back(OnMustPitStopAI{team.carIndexes[slot], plan[next] - 1});
}

// With the tyres that the plan has next, or else with the same again.
void StopForFuel(Race& race, const AIEntity& team, size_t slot) {
    const int car = team.carIndexes[slot];
    const std::vector<int>& plan = team.myTireStrats[slot];
    const auto next = static_cast<size_t>(race.progress[car].currentLapNb) + 1;
    // Where the plan ends no stop is ordered, even if the fuel is short.
    if (next >= plan.size()) return;
    const int tire = plan[next] == -1 ? static_cast<int>(race.tires[car].Type) : plan[next];
    race.events.push_back(OnMustPitStopAI{car, tire - 1});
}

void CheckFuel(Race& race, AIEntity& team) {
    const float threshold = race.rules.race.GasLapRemainingThreshold[team.driveModeLevel];
    for (size_t slot = 0; slot < team.carIndexes.size(); ++slot) {
        const int car = team.carIndexes[slot];
        // In the pits it is about to be refuelled.
        if (car == -1 || race.cars[car].pitstop) continue;
        if (team.emergencyFuel[slot] || race.gas[car].lapRemaining >= threshold) continue;
        // Stays set until the car enters the garage, so a shortage that lasts for many steps leads
        // to one stop.
        team.emergencyFuel[slot] = true;
        race.events.push_back(OnAIEntityEmergencyPit{car});
        SwitchDriveMode(race, car, DriverState::MINUSTWO);
        StopForFuel(race, team, slot);
    }
}

void AllowBoosts(const Race& race, AIEntity& team, size_t slot, int currentLap) {
    // Laps count from 0. In the last one all charges that are left may go; before it the allowance
    // starts afresh, and what wasn't used isn't carried over.
    const bool isLastLap = currentLap >= race.LapNb - 1;
    team.boostCount[slot] =
        isLastLap ? race.boosts[team.carIndexes[slot]].BoostCount : race.rules.race.BoostCountMax[team.boostLevel];
}

// What a team makes of an event.
struct Hear {
    Race& race;
    AIEntity& team;

    void operator()(const OnReachedCarGapSector& sector) const {
        const int slot = team.SlotOf(sector.indexCar);
        if (slot == -1 || !team.active) return;
        ChooseDriveMode(race, team, sector.indexCar, sector.position);
        Boost(race, team, static_cast<size_t>(slot), sector);
    }
    void operator()(const OnLapDone& lap) const {
        const int slot = team.SlotOf(lap.indexCar);
        if (slot == -1) return;
        if (team.active || !race.rules.isTutorial)
            FollowTirePlan(race, team, static_cast<size_t>(slot), lap.currentLap);
        if (team.active) AllowBoosts(race, team, static_cast<size_t>(slot), lap.currentLap);
    }
    void operator()(const OnPitStopGarageEnter& garage) const {
        if (const int slot = team.SlotOf(garage.indexCar); slot != -1)
            team.emergencyFuel[static_cast<size_t>(slot)] = false;
    }
    // Takes the events that no overload above names, since std::visit needs a match for each kind.
    void operator()(const auto&) const {}
};

// Drivers hear their teams in the same step.
void CarryOut(Race& race, const OnMustPitStopAI& order) {
    OnSwitchPitStop(race, order.indexCar, true);
    // Back to the plan's numbering.
    OnSwitchedTire(race, order.indexCar, static_cast<TireType>(order.tireID + 1));
}

} // namespace

void PrepareOpponents(Race& race) {
    for (AIEntity& team : race.AIEntities) {
        team.boostCount.fill(race.rules.race.BoostCountMax[team.boostLevel]);
        if (race.rules.isTutorial) continue;
        for (size_t slot = 0; slot < team.carIndexes.size(); ++slot) {
            const int car = team.carIndexes[slot];
            if (car == -1 || team.myTireStrats[slot].empty()) continue;
            const auto first = static_cast<TireType>(team.myTireStrats[slot].front());
            FitFirstTire(race, car, first);
        }
    }
}

void EnableAI(Race& race, bool value) {
    for (AIEntity& team : race.AIEntities) team.active = value;
}

void UpdateOpponents(Race& race, size_t firstEvent) {
    if (race.state != RacingState::RACE) return;
    // Events that the teams add lie beyond this mark: no team hears them in this step, and the
    // last loop finds the orders there.
    const size_t heard = race.events.size();
    for (AIEntity& team : race.AIEntities) {
        // No lap has been finished when the race begins, so a stop at the end of lap 0 has to be
        // looked up here, once.
        if (!team.hasAnnouncedFirstStop && (team.active || !race.rules.isTutorial)) {
            team.hasAnnouncedFirstStop = true;
            for (size_t slot = 0; slot < team.carIndexes.size(); ++slot) FollowTirePlan(race, team, slot, 0);
        }
        for (size_t i = firstEvent; i < heard; ++i) {
            // Copied, for what it leads to may move the list.
            const RaceEvent event = race.events[i];
            std::visit(Hear{race, team}, event);
        }
        if (team.active) CheckFuel(race, team);
    }
    for (size_t i = heard; i < race.events.size(); ++i) {
        if (const auto* order = std::get_if<OnMustPitStopAI>(&race.events[i])) CarryOut(race, *order);
    }
}

} // namespace torvane
