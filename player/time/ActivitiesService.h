#pragma once
#include "player/record/UserService.h"
#include "player/time/SeasonData.h"

namespace torvane {

// What a race costs and brings, by car category.
struct PayToPlayParameters {
    std::vector<int32_t> entryFee;
    std::vector<int32_t> reward;
    std::vector<int32_t> loseCups;
    std::vector<int32_t> winCups;
    std::vector<int32_t> pointsLimit;
    MEMBERS(entryFee, reward, loseCups, winCups, pointsLimit)
};

// The running season, and the tables that the entry to a race reads.
class ActivitiesService {
public:
    // The season is that of the player's document.
    Task<> LoadSeasons();
    // Draws the day's test drive for the player: a car that he could have next, on one of its circuits.
    Task<> LoadTestDriveData();

    SeasonData CurrentSeasonData;
    SeasonData PreviousSeasonData;

    PayToPlayParameters PayToPlayParametersSprint;
    PayToPlayParameters PayToPlayParametersEndurance;
    // On top of those, by league.
    std::vector<int32_t> CupsWinPerLeague;
    std::vector<int32_t> CupsLosePerLeague;
    // From the first place on.
    std::vector<int32_t> RacePointsPerPositionSprint;
    std::vector<int32_t> RacePointsPerPositionEndurance;

private:
    Task<std::vector<int32_t>> FindTestDriveCars();

    UserService& m_player = World::Current().System<UserService>();
};

} // namespace torvane
