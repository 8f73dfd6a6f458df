#pragma once
#include <array>
#include <string>

namespace torvane {

// A team of one or two cars in the order of the race. Places count from 1.
struct TeamInfo {
    std::string Id;
    std::string Name;
    // A player's own team, his or the rival's.
    bool isHuman = false;
    bool isPlayer = false;
    bool isRival = false;
    // -1 for no second car.
    int firstCarIndex = -1;
    int secondCarIndex = -1;
    int firstCarPosition = -1;
    int secondCarPosition = -1;
    std::array<int, 2> Places() const { return {firstCarPosition, secondCarPosition}; }
    // Among the teams, by their points.
    int globalPosition = 0;
    // Of both cars and the fastest lap.
    int racePoints = 0;
    // Seconds that both cars needed, as the player reads them; 0 while they race.
    float time = 0;
};

} // namespace torvane
