#pragma once
#include "backend/client/records/DailyRaceData.h"

#include <optional>
#include <string>
#include <vector>

namespace torvane {

// What the player has reached in one racing event. Kept here, because what was sent to its board may have been lost.
struct EventRecordStruct {
    struct Race {
        int32_t CircuitId = 0;
        int32_t Index = 0;
        // The best of all tries, each for itself. The time in milliseconds.
        int32_t Score = 0;
        int32_t Time = 0;
        MEMBERS(CircuitId, Index, Score, Time)
        bool operator==(const Race&) const = default;
    };
    std::string EventId;
    DateTime EndDate;
    std::vector<Race> Races;
    // Up to how many points his prizes have been paid.
    int32_t PaidPoints = 0;
    // He has seen his final place, and nothing is left to collect.
    bool IsClosed = false;
    MEMBERS(EventId, EndDate, Races, PaidPoints, IsClosed)
};

// The player's races in one racing event.
struct PlayerProgressionInfoStruct {
    std::string eventID;
    std::vector<int32_t> positionsFirstCar;
    std::vector<int32_t> positionsSecondCar;
    std::vector<int32_t> racePoints;
    std::vector<double> raceTimes;
    bool collectedReward = false;
    // Of the league in which he is ranked there.
    std::optional<int32_t> leaguePoints;
    MEMBERS(eventID, positionsFirstCar, positionsSecondCar, racePoints, raceTimes, collectedReward, leaguePoints)
};

// What the player's document keeps of events and daily races.
struct EventMemory {
    std::vector<DailyRaceData> PlayerDailyRaces;
    PlayerProgressionInfoStruct WeeklyEventProgress;
    // The latest ones, the newest last.
    std::vector<EventRecordStruct> EventRecords;
    // Those that have greeted him.
    std::vector<std::string> specialEventWelcomePopupList;
    MEMBERS(PlayerDailyRaces, WeeklyEventProgress, EventRecords, specialEventWelcomePopupList)
};

} // namespace torvane
