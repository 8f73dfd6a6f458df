#pragma once
#include "core/config/RaceSwitches.h"
#include "race/model/RaceFixture.h"
#include "race/sim/TutorialInstructions.h"

namespace torvane {

// Races any cars of any drivers from any point of a circuit, as a data file says. Nobody decides for them but the
// orders in that file.
class PhysicsBench : private RaceFixture {
public:
    struct Upgrade {
        int32_t Id = 0;
        int32_t Level = 1;
        MEMBERS(Id, Level)
    };
    struct Car {
        int32_t carId = 1014;
        int32_t driverId = 4001;
        TireType tire = TireType::Soft;
        std::vector<Upgrade> upgrades;
        // A point of line 1; -1 for the car's place on the grid.
        int32_t startingPoint = -1;
        // Metres to the left of the line.
        float startingOffset = 0;
        float initialSpeed = 0;
        DriverInstructions orders;
        MEMBERS(carId, driverId, tire, upgrades, startingPoint, startingOffset, initialSpeed, orders)
    };
    struct Settings {
        int32_t circuitId = 17;
        int32_t nbLap = 1;
        float delta = RaceSimulator::STEP;
        Weather weather = Weather::Sunny;
        RaceSwitches switches;
        std::vector<Car> cars;
        MEMBERS(circuitId, nbLap, delta, weather, switches, cars)
    };

    // One line for each car, as they arrive.
    std::string Run(const Settings& settings);
    std::string Run(const std::string& data);

private:
    void Prepare(const Settings& settings);
    void Place(int index, const Car& car);
};

} // namespace torvane
