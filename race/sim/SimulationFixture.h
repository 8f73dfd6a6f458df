/*
 * Loads the content from the source tree and builds a ready race from it, so that tests run on
 * real circuits, cars and tyres. One SimulationContent supplies both the lookup tables and the
 * tuning that MakeRace needs. MakeRace fills a race in the order of its dependencies: rules and
 * track, then the cars, then the grid and the lap number.
 */
#pragma once
#include "engine/base/Json.h"
#include "engine/platform/ContentFiles.h"
#include "race/sim/Grid.h"
#include "race/sim/RaceSimulator.h"

namespace torvane {

// For tests: the game's own content, without the game.
struct SimulationContent {
    struct Configs {
        RaceTuning Race;
        PushToPassModel PushToPass;
        std::vector<WeatherVO> Weathers;
        std::vector<TireVO> Tires;
        std::vector<DriveModeVO> DrivesModes;
        MEMBERS(Race, PushToPass, Weathers, Tires, DrivesModes)
    };

    static std::string Read(const char* path) {
        // Starts from TORVANE_SOURCE_DIR, so the working directory of the test run does not
        // matter.
        return ReadFile(std::filesystem::path(TORVANE_SOURCE_DIR) / "content" / path).value();
    }

    SimulationContent() {
        const JsonValue documents = JsonValue::Parse(Read("OfflineContents/metadata.configs.json"));
        const auto configs = FromJson<Configs>(*documents.Find("configs1"));
        tuning = configs.Race;
        racing.pushToPass = configs.PushToPass;
        for (const WeatherVO& weather : configs.Weathers) racing.weathers.Add(weather);
        for (const TireVO& tire : configs.Tires) racing.tires.Add(tire);
        for (const DriveModeVO& mode : configs.DrivesModes) racing.driveModes.Add(mode);
        const JsonValue cars = JsonValue::Parse(Read("OfflineContents/items.car.json"));
        // The car stands below "_item"; the key around it is not used here.
        for (const auto& [id, car] : cars.AsObject()) racing.cars.Add(FromJson<CarVO>(*car.Find("_item")));
        for (auto& ground : ParseJson<std::vector<CircuitDataVO>>(Read("Data/CircuitsData.json"))) {
            // Held by shared pointer, because a RacingTrackService keeps its circuit data alive by
            // sharing it.
            racing.circuitData.Add(std::make_shared<CircuitDataVO>(std::move(ground)));
        }
    }

    RacingContent racing;
    RaceTuning tuning;
};

// Equal cars of a middle league on a circuit, ready to go.
inline std::unique_ptr<Race> MakeRace(const SimulationContent& content, int circuitDataId, int carCount, int lapNb) {
    const TuningValues tuning{
        .baseVelocityRatio = 96, .maxVelocityRatio = 104, .basePushToPassPower = 1.3f, .maxPushToPassPower = 3.5f};
    auto race = std::make_unique<Race>();
    // Up to five laps the race counts as a sprint, the same length as the short stint plans.
    race->rules = RaceRules::Create(content.racing, content.tuning, tuning, lapNb <= 5, lapNb);
    race->track = std::make_shared<const RacingTrackService>(content.racing.circuitData.Get(circuitDataId));
    race->state = RacingState::RACE;
    race->CarCount = carCount;
    // Tyres, gas, reliability and boosts are built from the rules, and gas also from the track, so
    // both must exist before this loop.
    for (int i = 0; i < carCount; ++i) {
        race->stats[i] = content.racing.cars.Get(1014);
        race->drivers[i] = {.Velocity = 80, .Overtaking = 80, .Defending = 80, .TireManagement = 80};
        // Pairs neighbours: cars 0 and 1 form team 0, cars 2 and 3 team 1.
        race->teams[i] = i / 2;
        race->driveModes[i] = DriverState::NEUTRAL;
        race->tires[i] = RacingTire(race->rules, TireType::Soft);
        race->gas[i] = RacingGas(race->rules, race->stats[i], race->track->Length(0), circuitDataId);
        race->reliability[i] = RacingReliability(race->rules, race->stats[i]);
        race->boosts[i] = RacingBoost(race->rules.pushToPass);
    }
    PlaceOnGrid(*race);
    RaceSimulator(*race).SetLapNumber(lapNb);
    return race;
}

} // namespace torvane
