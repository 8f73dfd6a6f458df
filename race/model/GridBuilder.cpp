/*
 * Builds a race afresh from the participants. InitMemoryAlignedArrays first makes the rules and
 * the track, then goes through the teams, finds their upgrade cards and their strength, and has
 * AddCar fill the arrays of the race. These are indexed by a car's position on the grid, not by
 * its team. Within AddCar the values go from the catalogue's record through the card to the crew's
 * work, and the parts of the simulation are made from them on the way, so the order of its lines
 * matters.
 */
#include "race/model/GridBuilder.h"

#include "core/config/DebugOptions.h"
#include "core/services/PlayerStatus.h"
#include "race/model/RacingContentLoader.h"
#include "race/model/TransferStats.h"

namespace torvane {

namespace {

// The share of the crew's work on the car that reaches the road.
constexpr float kSetupWeight = 0.25f;

int LapNbOf(const CircuitVO& circuit) {
    // The tutorial's first races are short.
    const PlayerStatus& player = System<PlayerStatus>();
    const DebugOptions& options = DebugOptions::Current();
    // A fixed number from the debug options goes before the tutorial and the circuit.
    if (options.FixedLapNb) return options.LapNb;
    // Relies on the order of the states: 3 laps before this one, then 4 until the main tutorial is
    // done.
    if (player.tutorialState < TutorialState::COLLECT_WELCOME_PACK) return 3;
    return player.IsMainTutorialDone() ? circuit.LapNb : 4;
}

// Cars and drivers without a card keep their records' own values.
void ApplyCarCard(const GridBuilder::Sources& sources, const RacePlayerCar& own, const ItemList& upgrades,
                  float strength, Race& race, int car) {
    // Levels count from 1 in the participants and from 0 here: level 1 asks for 0.
    const auto card = sources.cards.GetNewItemFromDB(own.CarId, own.Level - 1, 0);
    const auto worth = TransferCarStats::GenerateCarStats(card.get(), upgrades, strength, sources.tuning);
    if (!worth) return;
    CarVO& stats = race.stats[car];
    stats.Torque = worth->Torque;
    // The simulation's stiffness has the opposite sign of the card's; the other values are taken
    // as they are.
    stats.CorneringStiffness = -worth->CorneringStiffness;
    stats.AeroDrag = worth->AeroDrag;
    stats.Reliability = worth->Reliability;
    race.CornerSpeedBonus[car] = worth->CornerSpeedBonus;
}

DriverVO MakeDriver(const GridBuilder::Sources& sources, const RacePlayerDriver& own, const ItemList& upgrades,
                    float strength) {
    DriverVO driver = sources.content.drivers.Get(own.DriverId);
    const auto card = sources.cards.GetNewItemFromDB(own.DriverId, own.Level - 1, own.Slot);
    if (const auto worth = TransferDriverStats::GenerateDriverStats(card.get(), upgrades, strength)) {
        driver.Velocity = worth->Velocity;
        driver.Overtaking = worth->Overtaking;
        driver.Defending = worth->Defending;
        driver.TireManagement = worth->TireManagement;
    }
    return driver;
}

} // namespace

void GridBuilder::InitMemoryAlignedArrays(Race& race, std::vector<RacePlayer>& participants, const CircuitVO& circuit,
                                          RacingState state) const {
    const RacingContent& content = m_sources.content;
    Race built{.state = state, .LapNb = LapNbOf(circuit), .random = race.random, .weather = std::move(race.weather)};
    built.rules = RaceRules::Create(content, m_sources.race, m_sources.tuning, circuit.IsSprint(), built.LapNb);
    built.rules.carsBreak = System<PlayerStatus>().IsMainTutorialDone();
    built.track = std::make_shared<const RacingTrackService>(GroundOf(circuit));
    built.rules.CurrentTireRatio *= built.track->Data().TireWear;
    // AddCar reads the rules and the track from the race, so both must be in it before the first
    // car. The cars of an earlier run go with the old value.
    race = std::move(built);

    for (size_t i = 0; i < participants.size(); ++i) {
        RacePlayer& team = participants[i];
        team.index = static_cast<int>(i);
        const ItemList upgrades = CardsOf(team);
        const float strength = StrengthOf(team, state);
        for (size_t car = 0; car < team.Cars.size(); ++car) {
            // A CarId of 0 is an empty place. Its position gets no car.
            if (team.Cars[car].CarId != 0) AddCar(race, team, car, upgrades, strength);
        }
    }
}

// A factor for the cards of cars and drivers. The player's own team, all teams in the tutorial,
// and opponents in a practice without a boost for qualifying get 1. For others the percentage is
// divided: 95 becomes 0.95.
float GridBuilder::StrengthOf(const RacePlayer& team, RacingState state) const {
    const PlayerModel& player = m_sources.player;
    const OpponentStrength& strength = m_sources.strength;
    if (player.TutoStep >= 0 || team.Id == player.Id) return 1;
    if (state == RacingState::FREEPRACTICE && !strength.GetAIQualifBoostStatus(player.League, player.Division))
        return 1;
    const float percent = team.Id == player.OpponentId
                              ? strength.GetRivalBoostValue(player.League, player.Division, player.WinStreak)
                              : strength.GetAIBoostValue(player.League, player.Division, player.WinStreak);
    return percent / 100;
}

ItemList GridBuilder::CardsOf(const RacePlayer& team) const {
    ItemList cards;
    for (const RacePlayerUpgrade& upgrade : team.Upgrades) {
        auto card = m_sources.cards.GetNewItemFromDB(upgrade.UpgradeId, upgrade.Level - 1, upgrade.Slot);
        if (card) cards.push_back(std::move(card));
    }
    return cards;
}

void GridBuilder::AddCar(Race& race, const RacePlayer& team, size_t carOfTeam, const ItemList& upgrades,
                         float strength) const {
    const int car = team.Positions.at(carOfTeam);
    const RacePlayerCar& ownCar = team.Cars[carOfTeam];
    race.teams.at(car) = team.index;
    if (team.Id == m_sources.player.Id) race.playerCars.at(carOfTeam) = car;
    // The highest index plus one, not a sum: positions 12 and 13 give 14, even with a gap before
    // them.
    race.CarCount = std::max(race.CarCount, car + 1);

    // A reference into the race: what ApplyCarCard and ApplyCrew change there is seen in stats
    // below.
    CarVO& stats = race.stats[car] = m_sources.content.cars.Get(ownCar.CarId);
    // Made while stats still hold the catalogue's values, before the card and the crew.
    race.gas[car] = RacingGas(race.rules, stats, race.track->Length(0), race.track->Data().Id);
    race.boosts[car] = RacingBoost(race.rules.pushToPass);
    race.driveModes[car] = DriverState::NEUTRAL;

    ApplyCarCard(m_sources, ownCar, upgrades, strength, race, car);
    race.drivers[car] = MakeDriver(m_sources, team.Drivers.at(carOfTeam), upgrades, strength);
    // The same driver without the opponents' strength. For a team with strength 1 both are alike.
    race.driversStats[car] = MakeDriver(m_sources, team.Drivers.at(carOfTeam), upgrades, 1);
    ApplyCrew(race, car, upgrades);
    // After ApplyCrew, which raises the reliability that this starts from.
    race.reliability[car] = RacingReliability(race.rules, stats);
    race.tires[car] = RacingTire(race.rules, team.Tires.at(carOfTeam));
    // Needs the driver from above, with the strength already in his skill.
    race.tires[car].SetDriverTyreManagement(m_sources.tuning, race.drivers[car].TireManagement);
}

// Works on the stats that the card has left, so it must come after ApplyCarCard. The team's
// strength has no part in it.
void GridBuilder::ApplyCrew(Race& race, int car, const ItemList& upgrades) const {
    const TuningValues& tuning = m_sources.tuning;
    const TransferCrewStats crew(upgrades);
    const auto value = [&](float stat, float base, float max) {
        return ValueForStat(stat, tuning.maxStatRacingCrew, base, max);
    };
    // A boost of 20 percent gives 1 + 0.25 * 20 / 100 = 1.05.
    const float setup =
        1 + kSetupWeight * value(crew.CarSetup, tuning.baseCarSetupPerfBoost, tuning.maxCarSetupPerfBoost) / 100;
    CarVO& stats = race.stats[car];
    stats.Torque *= setup;
    stats.CorneringStiffness *= setup;
    stats.Reliability *= setup;
    // Less drag is better, so it is divided where the others are multiplied.
    stats.AeroDrag /= setup;

    // From a percentage to a part of the stop's time: 10 percent of a timer of 3 is 0.3.
    race.pitstopReduction[car] = value(crew.PitstopReduction, tuning.basePitStopReduction, tuning.maxPitStopReduction) /
                                 100 * race.track->PitStops().m_pitStopTimer;
    race.LapWeatherForecast[car] = value(crew.Meteorology, tuning.minLapWeatherForecast, tuning.maxLapWeatherForecast);
}

} // namespace torvane
