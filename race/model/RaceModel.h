#pragma once
#include "race/model/GridBuilder.h"
#include "race/model/Participants.h"
#include "race/sim/PitStops.h"
#include "race/sim/Progress.h"
#include "race/sim/RacePlayerPerfs.h"
#include "race/sim/RaceSimulator.h"
#include "race/sim/TutorialInstructions.h"

#include <optional>

namespace torvane {

// Where the cars are after a step.
struct CarUpdate {
    // Seconds since the one before.
    float Delta = 0;
    int Frame = 0;
    PerCar<Vector2> Positions;
    PerCar<float> Angles{};
};

// A car's race is over. Times as in OnCarResult.
struct RaceResult {
    int CarIndex = 0;
    int Position = 0;
    float TotalTime = 0;
    int Points = 0;
    std::string CarColorHex;
    int Logo = 0;
};

// What the player did in a race. Arrays go by his drivers.
struct RaceStatistics {
    std::array<int, 2> pushToPassUsed{};
    std::array<int, 2> pitstopUsed{};
    // His cars that were lost, by the reason.
    int outOfFuel = 0;
    int carBroken = 0;
    int autoRaceTimesUsed = 0;
    int topViewTimesUsed = 0;
};

// A team's two cars in the running order; places count from 1, 0 stands for no car.
struct TeamInfo {
    const RacePlayer* team = nullptr;
    int firstCarPosition = 0;
    int secondCarPosition = 0;
};

// The race that the player enters, drives and finishes: its teams, its cars, its phases and its results. One lives as
// long as the game. Whoever leads the race calls its phases in their order and then Update for each step; the screens
// read.
class RaceModel : public Tracked {
public:
    // Read with the game's content.
    RaceTuning tuning;
    OpponentStrength strength;
    // Seconds by which an opponent's or a rival's plan may be worse than the best, by his level.
    std::vector<float> OpponentToleranceTime;
    std::vector<float> RivalToleranceTime;

    int CircuitId = 0;
    // The player's own comes first.
    std::vector<RacePlayer> Participants;
    Race race;
    // Rates the player's drivers; none before the practice.
    std::optional<RacePlayerPerfs> Perfs;
    bool IsReady = false;
    RaceStatistics statistics;

    Signal<> OnReady;
    Signal<const CarUpdate&> OnCarUpdate;
    Signal<const RaceResult&> OnRaceResult;
    // Every car's race is over, and the network is there for what comes next.
    Signal<> OnRaceCompleted;

    // Forgets the race; its teams too, unless it goes on with them.
    void Reset(bool participantReset);

    // The circuit's weather, or one that was drawn before or prescribed.
    void DrawWeather();
    void ForceWeather(const RaceWeather& weather) { race.weather = weather; }
    // One lap for the grid: all cars stand on the line and don't see each other.
    void StartFreePractice();
    // Each team's cars take the places of their first laps.
    void FillParticipantPositions();
    // The cars stand on the grid.
    void StartMultiRace();
    // The player has chosen his tyres, and now the opponents do.
    void SendStartRaceClient();
    void StartRace();
    // The opponents begin to decide.
    void EnableAI();
    // Against opponents from the test benches' list, where the places of the participants are free.
    void AddDebugOpponents(int carsCount);

    // One step. Everybody hears what happened in it before it returns.
    void Update(float delta = RaceSimulator::STEP);

    // What the player orders. Drivers follow in one of the next steps.
    void SwitchDriveMode(int carIndex, DriverState driveMode) { torvane::SwitchDriveMode(race, carIndex, driveMode); }
    void ChooseFirstTire(int carIndex, TireType tire) { FitFirstTire(race, carIndex, tire); }
    void SwitchTire(int carIndex, TireType tire) { OnSwitchedTire(race, carIndex, tire); }
    void SwitchPitStop(int carIndex, bool value) { OnSwitchPitStop(race, carIndex, value); }
    void UseBoost(int carIndex);
    // Ends the race of all cars that are still on their way.
    void SkipRace() { FinishRace(race); }

    const RacePlayer& TeamOf(int carIndex) const { return Participants.at(race.teams.at(carIndex)); }
    // None for a player without a rival.
    std::optional<TeamInfo> GetPlayerTeamInfo() const;
    std::optional<TeamInfo> GetRivalTeamInfo() const;

private:
    void InitMemoryAlignedArrays(RacingState state);
    void AddOpponents();
    void PlanRace();
    void DispatchEvents();
    void Hear(const RaceEvent& event);
    void RaiseOnRaceResultEvent(const OnCarResult& result);
    void CompleteRace();
    std::optional<TeamInfo> FindTeam(const std::string& id) const;

    int m_frame = 0;
    bool m_raceCompleted = false;
    std::shared_ptr<ComputeTireStrategy> m_tireStrategy;
    // What the drivers of a tutorial race do; none in all others.
    std::shared_ptr<const TutorialInstructions> m_tutorialInstructions;
    std::optional<TutorialScript> m_tutorialScript;
};

} // namespace torvane
