#pragma once
#include "core/config/RaceSwitches.h"
#include "race/model/RaceModel.h"

namespace torvane {

// Races any cars of any drivers from any point of a circuit, as a data file says. Nobody decides for them but the
// orders in that file.
class PhysicsBench : public Tracked {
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
        // In degrees from the world's z; 0 for the circuit's own direction.
        float startingAngle = 0;
        float initialSpeed = 0;
        DriverInstructions orders;
        MEMBERS(carId, driverId, tire, upgrades, startingPoint, startingOffset, startingAngle, initialSpeed, orders)
    };
    struct Settings {
        int32_t circuitId = 17;
        int32_t nbLap = 1;
        // The point of line 1 that ends a car's time, so many laps after the start; -1 for the finishing line.
        int32_t endingPoint = -1;
        float delta = RaceSimulator::STEP;
        // In equal parts of the race.
        std::vector<Weather> weather{Weather::Sunny};
        RaceSwitches switches;
        std::vector<Car> cars;
        // For every car, besides its own.
        DriverInstructions defaultOrders;
        MEMBERS(circuitId, nbLap, endingPoint, delta, weather, switches, cars, defaultOrders)
    };

    PhysicsBench();

    // Puts the cars where they begin.
    void Start(const Settings& settings);
    void Step();
    bool IsOver() const { return m_arrived == m_model.race.CarCount; }
    // One line for each car that has arrived.
    const std::string& Report() const { return m_report; }
    // A whole race at once, and its report.
    std::string Run(const Settings& settings);

    // Takes a car out of the race; nothing for one that has arrived.
    void Retire(int car, RetirementType type);

private:
    void Prepare(const Settings& settings);
    void Place(int index, const Car& car);
    // Its race ends here, in whichever way; it may roll on.
    void Arrive(int car, const std::string& time);
    void HearResult(int car);

    RaceModel& m_model = System<RaceModel>();
    PlayerModel& m_player = System<PlayerModel>();
    float m_delta = RaceSimulator::STEP;
    std::optional<TutorialScript> m_script;
    std::string m_report;
    PerCar<bool> m_hasArrived{};
    int m_arrived = 0;
    // Metres from the start line to where a stretch ends; none for whole laps.
    std::optional<float> m_end;
};

} // namespace torvane
