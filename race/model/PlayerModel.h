#pragma once
#include "cards/items/Item.h"
#include "engine/scene/System.h"
#include "race/model/RacePlayer.h"

#include <array>

namespace torvane {

enum class GameMode { DEBUG, RACE, FREEPRACTICE, NEARBY, TUTO };

// The player as he enters his next race. Each race gets a new one.
class PlayerModel {
public:
    static constexpr int MAX_PLAYER_CARS = 2;
    template <class T>
    using PerTeamCar = std::array<T, MAX_PLAYER_CARS>;

    std::string Id;
    std::string Name;
    int LeaguePoints = 0;
    int League = 0;
    // Of the league, 1 is the highest.
    int Division = 1;
    int Level = 0;
    int XP = 0;
    int Logo = 0;
    std::string ProfilePictureID;
    // Races won in a row, or lost if negative.
    int WinStreak = 0;

    // All that may race. Drivers hold the slots that they sit in.
    std::vector<RacePlayerCar> Cars;
    std::vector<RacePlayerDriver> Drivers;
    std::vector<RacePlayerUpgrade> Upgrades;
    ItemList RacingCrew;
    // What each team car races with; 0 for nothing.
    PerTeamCar<int> SelectedCars{};
    PerTeamCar<int> SelectedCarsLevel{};
    PerTeamCar<int> SelectedDrivers{};
    PerTeamCar<int> SelectedDriversLevel{};
    PerTeamCar<TireType> SelectedTires = {TireType::Soft, TireType::Soft};
    // 0 for the car's first one.
    int LiveryItemID = 0;

    torvane::GameMode GameMode = GameMode::DEBUG;
    // The rival.
    std::string OpponentId;
    std::string OpponentName;
    int OpponentPoints = 0;
    // Of the tutorial's races, from 0; -1 in all others.
    int TutoStep = -1;

    bool IsPracticing() const { return GameMode == GameMode::FREEPRACTICE; }
    // How many of his cars race.
    int CarsNumber() const { return SelectedCars[1] != 0 && SelectedDrivers[1] != 0 ? 2 : 1; }
    // Into the first free place; nothing happens when both are taken.
    void SelectCar(int id, int level) { Select(SelectedCars, SelectedCarsLevel, id, level); }
    void SelectDriver(int id, int level) { Select(SelectedDrivers, SelectedDriversLevel, id, level); }

private:
    static void Select(PerTeamCar<int>& ids, PerTeamCar<int>& levels, int id, int level) {
        const auto place = std::ranges::find(ids, 0);
        if (place == ids.end()) return;
        *place = id;
        levels[place - ids.begin()] = level;
    }
};

} // namespace torvane
