#pragma once
#include "core/content/AiVO.h"
#include "race/sim/TireType.h"

#include <string>
#include <vector>

namespace torvane {

// Levels count from 1.
struct RacePlayerCar {
    int CarId = 0;
    int Level = 1;
};
struct RacePlayerDriver {
    int DriverId = 0;
    int Level = 1;
    // The department's slot that he sits in.
    int Slot = 0;
};
struct RacePlayerUpgrade {
    int UpgradeId = 0;
    int Level = 1;
    int Slot = 0;
};

// One team in a race. Its cars, drivers, tyres, places and times go by the same order.
struct RacePlayer {
    // Real are the player's own team and his rival.
    enum class PlayerType { Real = 1, AI = 2, Observer = 3 };

    std::string Id;
    // The team's place among all, and its box in the pits.
    int index = 0;
    std::string Name;
    PlayerType Type = PlayerType::AI;
    int Logo = 0;
    std::string ProfilePictureID;
    std::string Flag = "GB";
    bool hasPurchasedVipSubsciption = false;
    int League = 0;
    int LeaguePoints = 0;
    int Level = 0;

    std::vector<RacePlayerCar> Cars;
    std::vector<RacePlayerDriver> Drivers;
    std::vector<TireType> Tires;
    // Each car's index in the race, which is its place on the grid.
    std::vector<int> Positions;
    std::vector<float> QualificationTimes;
    // Parts of the cars and cards of the crew.
    std::vector<RacePlayerUpgrade> Upgrades;
    int LiveryItemID = 0;
    // Places in the configured paints.
    std::vector<int> ColorsID = {0, 0, 0};
    // How well an opponent decides.
    torvane::AiVO AiVO;
};

} // namespace torvane
