#pragma once
#include "core/config/RaceSwitches.h"
#include "devtools/bench/WayOfPlaying.h"
#include "engine/scene/World.h"
#include "race/model/RaceModel.h"

#include <filesystem>

namespace torvane {

// Runs whole races as fast as they can be computed and tells how they went. Seven teams of one league meet; the first
// one is the player's, but decides like the others.
class RaceBench : public Tracked {
public:
    struct Settings {
        int circuitId = 17;
        // 5 for the first league with its slowest cars, 1 for the top.
        int league = 5;
        int seed = 1;
        // 0 for the circuit's own.
        int nbLap = 0;
        // Empty for what the circuit draws.
        std::vector<Weather> weather;
        RaceSwitches switches;
        // All teams drive the same car with the same drivers, as well as each other.
        bool areAlike = false;
        // Who races, the player first and his rival next; empty for the league's own teams.
        std::vector<RacePlayer> teams;
        // Of the player, as `PlayerModel` has them.
        int division = 1;
        int winStreak = 0;
        // How the player's cars are driven; none for like all others.
        std::optional<WayOfPlaying> way;
        // What a data file can say.
        MEMBERS(circuitId, league, seed, nbLap, weather, switches, areAlike)
    };
    // Times are those that players see, in seconds.
    struct CarReport {
        int place = 0;
        // The team's, from 0; the player's comes first.
        int team = 0;
        std::string name;
        std::string driver;
        float bestLap = 0;
        // The winner's race, and what all others lost to him.
        float time = 0;
        // With the laps after which they were fitted.
        std::vector<TireType> tires;
        std::vector<int> laps;
        int boosts = 0;
        float reliability = 0;
        // Metres beside the middle of the road, outside of the pits.
        float farthest = 0;
        bool isRetired = false;
    };
    struct Report {
        std::string title;
        // By final place.
        std::vector<CarReport> cars;
        // Against his rival, if he has one.
        bool isDuelWon = false;
        // Simulated seconds in which cars drove inside of each other, added up over all pairs: on the road and in the
        // pits.
        float overlapOnRoad = 0;
        float overlapInPits = 0;

        std::string Write() const;
    };

    // Seconds. A lap that can't be finished must not keep the bench forever.
    static constexpr float kLongestRace = 2000;

    RaceBench();

    // A whole race at once.
    Report Run(const Settings& settings);
    // The same step by step, from the moment when the cars stand on the grid.
    void Start(const Settings& settings);
    void Step(float delta = RaceSimulator::STEP);
    bool IsOver() const { return m_isCompleted; }
    // By final place once it is over.
    Report Result() const;
    // Its cars as cards and crews have made them, in a data file beside the screenshots. Where that lies.
    std::filesystem::path SaveRacingCars() const;

    // The circuits that races can run on, sprints first.
    std::vector<int> Circuits() const;

private:
    void Prepare(const Settings& settings);
    void AddTeamsOfLeague(const Settings& settings);
    void Practise();
    void ShareGrid(int turn);
    AIEntity TeamOfThePlayer() const;
    bool HasWonDuel() const;
    void Watch(float delta);
    std::string Title() const;
    CarReport ReportOf(const RaceResult& result) const;

    World& m_world = World::Current();
    RaceModel& m_model = System<RaceModel>();
    PlayerModel& m_player = System<PlayerModel>();
    std::vector<CarReport> m_arrived;
    bool m_isCompleted = false;
    PerCar<float> m_farthest{};
    std::optional<WayOfPlaying> m_way;
    float m_overlapOnRoad = 0;
    float m_overlapInPits = 0;
};

} // namespace torvane
