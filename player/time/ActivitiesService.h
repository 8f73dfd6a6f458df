#pragma once
#include "backend/client/content/RaceParameters.h"
#include "backend/client/records/ChallengeRaceStruct.h"
#include "engine/scene/System.h"
#include "player/record/UserService.h"
#include "player/time/SeasonData.h"

namespace torvane {

// The running season, and the tables that the entry to a race reads.
class ActivitiesService {
public:
    // The season is that of the player's document.
    Task<> LoadSeasons();
    // Draws the day's test drive for the player: a car that he could have next, on one of its circuits.
    Task<> LoadTestDriveData();
    // That car's, as the content has it: without a circuit. Fails when there is none.
    static Task<ChallengeRaceStruct> FindTestDrive(int32_t car);

    SeasonData CurrentSeasonData;
    // The one that was summed up last: the player may have been away for longer than a month.
    SeasonData PreviousSeasonData;
    // Upgrades bring subscribers twice the experience today.
    bool IsDoubleXpDay = false;
    // Subscribers race for more.
    static bool IsVipRace();
    static bool IsTomorrowFriday();

    PayToPlayParameters PayToPlayParametersSprint;
    PayToPlayParameters PayToPlayParametersEndurance;
    const PayToPlayParameters& PayToPlayParametersOf(bool isEndurance) const {
        return isEndurance ? PayToPlayParametersEndurance : PayToPlayParametersSprint;
    }
    BonusCups CupsPerLeague;
    // From the first place on.
    std::vector<int32_t> RacePointsPerPositionSprint;
    std::vector<int32_t> RacePointsPerPositionEndurance;

private:
    Task<std::vector<int32_t>> FindTestDriveCars();

    UserService& m_player = System<UserService>();
};

} // namespace torvane
