#pragma once
#include "race/model/RaceTicket.h"

namespace torvane {

// A car's line in the results of the practice. Times are seconds of the simulation.
struct QualifResultEntry {
    int CarIndex = 0;
    // From 0.
    int DriverPosition = 0;
    bool IsOpponent = false;
    bool IsPlayer = false;
    float LapTime = 0;
    // To the first car.
    float Gap = 0;
};

// Picks those cars out of the practice's results that matter to the player: his own, his rival's, the first and the
// last one. With enough of them he may go on to his tyres.
class PracticeRanking {
public:
    PracticeRanking(RaceMode mode, int carCount) : m_mode(mode), m_carCount(carCount) {}

    // Cars finish in their order. True when the car got a line.
    bool Add(int car, float lapTime, bool isPlayer, bool isOpponent);

    const std::vector<QualifResultEntry>& Rows() const { return m_rows; }
    bool IsTyreChoiceOpen() const { return m_weight >= 4 || m_finishedCars == m_carCount; }

private:
    bool IsNeighbour() const;

    RaceMode m_mode;
    int m_carCount;
    int m_finishedCars = 0;
    int m_playerCars = 0;
    float m_bestTime = 0;
    int m_weight = 0;
    std::vector<QualifResultEntry> m_rows;
};

} // namespace torvane
