#pragma once
#include "core/content/RacingContent.h"
#include "engine/scene/Signal.h"
#include "engine/scene/System.h"
#include "race/model/OpponentStrength.h"
#include "race/model/Participants.h"
#include "race/model/RaceMoment.h"
#include "race/model/RaceOutcome.h"
#include "race/model/ShownOrder.h"
#include "race/model/TeamRanking.h"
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

// Keeps the race back for as long as somebody holds it.
using RaceHold = std::shared_ptr<const void>;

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
    const CircuitVO& Circuit() const { return System<RacingContent>().circuits.Get(CircuitId); }
    // The player's first race that takes fuel.
    bool IsFirstEnduranceRace() const;
    // The player's own comes first.
    std::vector<RacePlayer> Participants;
    Race race;
    ShownOrder shownOrder;
    // Rates the player's drivers; none before the practice.
    std::optional<RacePlayerPerfs> Perfs;
    bool IsReady = false;
    RaceStatistics statistics;
    BestLaps bestLaps;
    // Of the last race that has ended; empty while one is driven.
    RaceOutcome outcome;
    // What the race's scene shows, from the practice to the results; NONE without such a scene. The simulation's own
    // state knows neither countdown nor end.
    RacingState phase = RacingState::NONE;
    // The player looks at his last car crossing the line: the race goes on until it is over.
    bool isAtFlag = false;
    // The player lets the race run fast.
    bool isFastForward = false;

    Signal<> OnReady;
    Signal<const CarUpdate&> OnCarUpdate;
    Signal<const RaceResult&> OnRaceResult;
    // A car has driven the fastest lap of the race so far.
    Signal<const BestLapData&> OnFastestLap;
    // Every car's race is over, and the network is there for what comes next.
    Signal<> OnRaceCompleted;

    RaceMoment Moment() const;
    // For a message, an introduction or a step of the tutorial that the player reads first.
    RaceHold PauseRace() const { return m_hold; }
    bool IsPaused() const { return m_hold.use_count() > 1; }

    // Forgets the race and who holds it; its teams too, unless it goes on with them.
    void Reset(bool participantReset);

    // The circuit's weather, or one that was drawn before or prescribed.
    void DrawWeather();
    void ForceWeather(const RaceWeather& weather) { race.weather = weather; }
    // One lap for the grid: all cars cross the line together and don't see each other.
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
    // In the tutorial's first race they obey at once.
    void SwitchDriveMode(int carIndex, DriverState driveMode);
    void ChooseFirstTire(int carIndex, TireType tire) { FitFirstTire(race, carIndex, tire); }
    void SwitchTire(int carIndex, TireType tire) { OnSwitchedTire(race, carIndex, tire); }
    void SwitchPitStop(int carIndex, bool value) { OnSwitchPitStop(race, carIndex, value); }
    void UseBoost(int carIndex);
    // Ends the race of all cars that are still on their way.
    void SkipRace() { FinishRace(race); }

    const RacePlayer& TeamOf(int carIndex) const { return Participants.at(race.teams.at(carIndex)); }
    // As GetPositionByIndex, but as the screens tell it.
    int ShownPosition(int carIndex) const { return GetPositionByIndex(race, carIndex, shownOrder.Cars()); }
    // As they stand now, the leading one first.
    std::vector<TeamInfo> RankTeams() const { return RankTeams(race.ranking.aiPosition); }
    std::vector<TeamInfo> RankTeams(const RaceOrder& order) const {
        return torvane::RankTeams(race, order, Participants, bestLaps);
    }
    // Seconds of the simulation as the player reads them. Once for each time.
    float ShownTime(float seconds) const { return seconds * tuning.TimerMultiplier; }

private:
    void InitMemoryAlignedArrays(RacingState state);
    // The developers' switches, which act at once; those that a practice lap needs come first.
    void ReadSwitches();
    void AddOpponents();
    void PlanRace();
    void DispatchEvents();
    void ShowOrder(float delta);
    void Hear(const RaceEvent& event);
    void RaiseOnRaceResultEvent(const OnCarResult& result);
    void CompleteRace();
    void RateLap(const OnLapDone& lap);

    RaceHold m_hold = std::make_shared<char>();
    int m_frame = 0;
    bool m_raceCompleted = false;
    std::shared_ptr<ComputeTireStrategy> m_tireStrategy;
    // What the drivers of a tutorial race do; none in all others.
    std::shared_ptr<const TutorialInstructions> m_tutorialInstructions;
    std::optional<TutorialScript> m_tutorialScript;
};

} // namespace torvane
