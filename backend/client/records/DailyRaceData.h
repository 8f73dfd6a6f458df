/*
 * Describes a generated daily race with its conditions, its end, its reward and how far that
 * reward has been handed out.
 */
#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// A fresh one is an Item with an empty ID and an Amount of 0, so RewardType alone doesn't tell
// whether there is a reward.
struct RewardStruct {
    enum class Kind { Item = 0, Currency = 1, Booster = 2 };
    Kind RewardType = Kind::Item;
    std::string ID;
    int32_t Amount = 0;
    MEMBERS(RewardType, ID, Amount)
};

// One generated daily race.
struct DailyRaceData {
    enum class Kind { Track = 0, Car = 1, Category = 2 };
    enum class Status { Waiting = 0, Rewarding = 1, Collected = 2 };
    int32_t ID = 0;
    Kind RaceType = Kind::Track;
    std::string Name;
    int32_t Duration = 0;
    DateTime endTime;
    int32_t League = 0;
    int32_t Car = 0;
    int32_t Track = 0;
    int32_t Weather = 0;
    RewardStruct Reward;
    bool VIP = false;
    Status DRStatus = Status::Waiting;
    MEMBERS(ID, RaceType, Name, Duration, endTime, League, Car, Track, Weather, Reward, VIP, DRStatus)
};

} // namespace torvane
