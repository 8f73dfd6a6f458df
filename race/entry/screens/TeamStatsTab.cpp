/*
 * Compares the player's team with the rival's in cars, drivers and crew. Cars and parts are turned
 * into items from the database, from which the stats are built; drivers come from the race itself.
 * ShowCars and ShowDrivers fill their lines and also return the player's lead, negative when he is
 * behind, and InitTeamStats draws m_isWeaker from the two. The crew's lines use the same lists of
 * parts but don't count towards it.
 */
#include "race/entry/screens/TeamStatsTab.h"

#include "cards/items/CarInventory.h"
#include "cards/items/StatOf.h"
#include "core/content/RacingContent.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/record/UserService.h"
#include "race/entry/rules/RaceStrategy.h"
#include "race/model/TransferStats.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(TeamStatsTab)

namespace {

std::shared_ptr<Item> CarOf(const RacePlayer& team) {
    // A team without cars asks for a default one. The result may be null, so the callers test it.
    const RacePlayerCar car = team.Cars.empty() ? RacePlayerCar() : team.Cars.front();
    return System<DatabaseService>().GetNewItemFromDB(car.CarId, car.Level - 1, 0);
}

ItemList PartsOf(const RacePlayer& team) {
    ItemList parts;
    for (const RacePlayerUpgrade& part : team.Upgrades) {
        // Levels count from 1 in the race's record and from 0 in the call, so level 1 is asked for
        // as 0. A part for which no item comes back is left out.
        if (auto card = System<DatabaseService>().GetNewItemFromDB(part.UpgradeId, part.Level - 1, part.Slot)) {
            parts.push_back(std::move(card));
        }
    }
    return parts;
}

CarInventory::CarStats StatsOf(const RacePlayer& team, const ItemList& parts) {
    const auto car = CarOf(team);
    return car ? CarInventory::BuildCarStats(*car, parts) : CarInventory::CarStats();
}

int Sum(const CarInventory::CarStats& stats) {
    return stats.topSpeed + stats.acceleration + stats.reliability + stats.handling;
}

int MaximumOf(const RacePlayer& team) {
    const auto car = CarOf(team);
    return car ? static_cast<int>(StatOf(*car, "PIMax")) : 0;
}

std::shared_ptr<const Picture> SideOf(const RacePlayer& team) {
    const int car = team.Cars.empty() ? 0 : team.Cars.front().CarId;
    // A livery has its own picture and goes before the car's; 0 means there is none.
    return CarResourcesLoader::GetSpriteById(CarSpriteType::SideView, team.LiveryItemID != 0 ? team.LiveryItemID : car);
}

} // namespace

void TeamStatsTab::InitTeamStats(const RaceOutcome& race) {
    // Without both teams the tab stays as it was, m_isWeaker included.
    if (!race.Player || !race.Rival) return;
    // The player's parts come from his inventory as it is now, the rival's from the race's record.
    const ItemList parts = System<UserService>().Inventory.GetEquippedItemsWithoutAnyCar();
    const ItemList rivalParts = PartsOf(*race.Rival);
    const bool isCarWeaker = ShowCars(*race.Player, parts, *race.Rival, rivalParts) < 0;
    // Weaker means behind in both; a tie in either is enough to say no. ShowDrivers has to stand
    // on the left of the &&: on the right it would be skipped, and the drivers left unfilled,
    // whenever the player's car isn't weaker.
    m_isWeaker = ShowDrivers(race) < 0 && isCarWeaker;
    ShowCrew(parts, rivalParts);
}

int TeamStatsTab::ShowCars(const RacePlayer& player, const ItemList& parts, const RacePlayer& rival,
                           const ItemList& rivalParts) {
    playerCar->picture = SideOf(player);
    rivalCar->picture = SideOf(rival);
    const CarInventory::CarStats mine = StatsOf(player, parts);
    const CarInventory::CarStats his = StatsOf(rival, rivalParts);
    playerPi->Init(Sum(mine), MaximumOf(player));
    rivalPi->Init(Sum(his), MaximumOf(rival));
    topSpeed->GenerateLine(mine.topSpeed, his.topSpeed);
    acceleration->GenerateLine(mine.acceleration, his.acceleration);
    reliability->GenerateLine(mine.reliability, his.reliability);
    handling->GenerateLine(mine.handling, his.handling);
    return Sum(mine) - Sum(his);
}

float TeamStatsTab::ShowDrivers(const RaceOutcome& race) {
    std::array<DriverVO, 4> drivers;
    const auto cars = FindDuelCars(race);
    for (size_t i = 0; i < drivers.size(); ++i) {
        // CarIndex is the place in race.Drivers, and at() throws if it is out of range. A car that
        // wasn't found leaves a default driver, who still takes part in the comparison.
        if (cars[i]) drivers[i] = race.Drivers.at(static_cast<size_t>(cars[i]->CarIndex));
        driversName[i]->SetText(drivers[i].ShortName);
        driversImage[i]->picture = PersonPicture(drivers[i].Id);
    }
    float lead = 0;
    for (const auto& [line, skill] :
         {std::pair(velocity, &DriverVO::Velocity), std::pair(overtaking, &DriverVO::Overtaking),
          std::pair(defending, &DriverVO::Defending), std::pair(tireManagement, &DriverVO::TireManagement)}) {
        std::array<int, 4> values{};
        // Fractions are dropped for display, but the lead below adds the full values.
        for (size_t i = 0; i < drivers.size(); ++i) values[i] = static_cast<int>(drivers[i].*skill);
        line->GenerateLine(values);
        // Places 0 and 1 are the player's drivers, 2 and 3 the rival's: 70 and 60 against 65 and
        // 60 add 5.
        lead += drivers[0].*skill + drivers[1].*skill - drivers[2].*skill - drivers[3].*skill;
    }
    return lead;
}

void TeamStatsTab::ShowCrew(const ItemList& cards, const ItemList& rivalCards) {
    const bool hasCrew = System<UserService>().GetBuildingLevel(BuildingType::RACING_CREW) > 0;
    // Without the building the crew's objects are hidden, though their lines are filled all the
    // same.
    for (const auto& object : racingCrew) object->SetActive(hasCrew);
    const TransferCrewStats mine(cards);
    const TransferCrewStats his(rivalCards);
    dataAccuracy->InitPercent(mine.DataAccuracy, his.DataAccuracy);
    // Negated so that a reduction of 12 reads as -12. The sign also makes InitPercent light the
    // lower value, which is the larger reduction.
    pitReduction->InitPercent(-mine.PitstopReduction, -his.PitstopReduction);
    carSetup->InitPercent(mine.CarSetup, his.CarSetup);
    weather->InitPercent(mine.Meteorology, his.Meteorology);
}

} // namespace torvane
