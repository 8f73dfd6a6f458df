#pragma once
#include <array>
#include <vector>

namespace torvane {

// The one who decides for a team of opponents: when to attack and to save, when to stop and for which tyres, when to
// boost. Levels of skill go from 0, easy, to 2, hard. Slots are the team's first and second car.
struct AIEntity {
    std::array<int, 2> carIndexes = {-1, -1};
    int driveModeLevel = 0;
    int tireSelectionLevel = 0;
    int boostLevel = 0;
    bool active = true;

    std::array<bool, 2> emergencyFuel{};
    // Boosts that each car may still use in this lap.
    std::array<int, 2> boostCount{};
    // The first tyre and then one for each lap at whose end the car stops, by tyre id; -1 for no stop.
    std::array<std::vector<int>, 2> myTireStrats;
    bool hasAnnouncedFirstStop = false;

    // -1 for a car of another team.
    int SlotOf(int car) const { return car == carIndexes[0] ? 0 : car == carIndexes[1] ? 1 : -1; }
};

} // namespace torvane
