#pragma once
#include "engine/scene/Task.h"
#include "race/entry/rules/RaceIncome.h"
#include "race/entry/rules/RankedResults.h"
#include "race/model/RaceOutcome.h"

namespace torvane {

// What a race has brought the player.
struct RaceGains {
    // The duel, where equal points are a win, or the objective of a daily race.
    bool isWon = false;
    int playerRacePoints = 0;
    int rivalRacePoints = 0;
    RaceIncome income;
    // For the fastest lap.
    int credits = 0;
    // In a racing event: the best result that the player had there before.
    int formerScore = 0;
    // Follows once the race is settled.
    RankedResult ranked;
};

// By how many league points the player is ahead of his rival. Staff who look at rewards without a race have none.
int PointsDelta();

// The duel's end and the money that it brings. Nothing is paid yet.
RaceGains JudgeRace(const RaceOutcome& race);

// Pays for the race, counts it and has the backend decide about points, experience and streaks, which may follow later.
// Once for each race.
Task<RaceGains> SettleRace(RaceOutcome race);

// What the tutorial's first race leaves him, whatever it has paid: the economy begins with it.
constexpr int32_t kCashAfterFirstRace = 206000;

// The player goes home, where he is told what the race has brought.
void LeaveRace(const RaceGains& gains);

} // namespace torvane
