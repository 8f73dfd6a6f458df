#pragma once
#include "backend/client/records/ChallengeRaceStruct.h"
#include "core/time/DayList.h"

#include <optional>

namespace torvane {

// What the player's document keeps of test drives.
struct TestDriveMemory {
    std::optional<int32_t> TestDriveCar;
    std::optional<int32_t> NextTestDriveCar;
    std::optional<ChallengeRaceStruct> TestDriveChallenge;
    std::string TestDriveGenerationDate;
    // That have brought one.
    DayList TestDriveDays;
    MEMBERS(TestDriveCar, NextTestDriveCar, TestDriveChallenge, TestDriveGenerationDate, TestDriveDays)
};

} // namespace torvane
