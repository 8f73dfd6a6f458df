#pragma once
#include "cards/items/Item.h"
#include "cards/screens/PI.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/entry/screens/StatsLine.h"
#include "race/model/RaceOutcome.h"

namespace torvane {

// Both teams side by side: cars, drivers and racing crew.
class TeamStatsTab : public Component {
public:
    void InitTeamStats(const RaceOutcome& race);
    // By car and by drivers.
    bool IsPlayersTeamWeaker() const { return m_isWeaker; }

    Ref<Image> playerCar;
    Ref<Image> rivalCar;
    Ref<PI> playerPi;
    Ref<PI> rivalPi;
    Ref<StatsLine> topSpeed;
    Ref<StatsLine> acceleration;
    Ref<StatsLine> reliability;
    Ref<StatsLine> handling;
    // Of all four.
    std::vector<Ref<Label>> driversName;
    std::vector<Ref<Image>> driversImage;
    Ref<StatsLine> velocity;
    Ref<StatsLine> overtaking;
    Ref<StatsLine> defending;
    Ref<StatsLine> tireManagement;
    // Only for players with a crew.
    std::vector<Ref<SceneObject>> racingCrew;
    Ref<StatsLine> dataAccuracy;
    Ref<StatsLine> pitReduction;
    Ref<StatsLine> carSetup;
    Ref<StatsLine> weather;
    MEMBERS(playerCar, rivalCar, playerPi, rivalPi, topSpeed, acceleration, reliability, handling, driversName,
            driversImage, velocity, overtaking, defending, tireManagement, racingCrew, dataAccuracy, pitReduction,
            carSetup, weather)

private:
    // Returns by how much the player's car is better.
    int ShowCars(const RacePlayer& player, const ItemList& parts, const RacePlayer& rival, const ItemList& rivalParts);
    float ShowDrivers(const RaceOutcome& race);
    void ShowCrew(const ItemList& cards, const ItemList& rivalCards);

    bool m_isWeaker = false;
};

} // namespace torvane
