#include "race/entry/rules/ChallengeResult.h"

#include "events/rules/ChallengeRace.h"
#include "player/record/UserService.h"
#include "race/entry/rules/RaceObjectives.h"

namespace torvane {

bool IsObjectiveReached(const RaceOutcome& race, bool hasWonDuel) {
    const ChallengeRace* challenge = GetCurentDailyRace();
    if (!challenge || challenge->winCon == ChallengeWinCon::BEAT_OPP) return hasWonDuel;
    const TeamInfo* team = race.GetPlayerTeamInfo();
    const int cars = challenge->winCon == ChallengeWinCon::PLACE_1 ? 1 : 2;
    return team && AreAmongFirst(cars, challenge->winDetail, {team->firstCarPosition, team->secondCarPosition});
}

void CompleteChallenge() {
    User& user = System<UserService>().User;
    if (user.DailyRaceIndex == -1) {
        if (user.TestDriveChallenge) user.TestDriveChallenge->completed = true;
        return;
    }
    const auto race = std::ranges::find(user.PlayerDailyRaces, user.DailyRaceIndex, &DailyRaceData::ID);
    if (race != user.PlayerDailyRaces.end()) race->DRStatus = DailyRaceData::Status::Rewarding;
}

} // namespace torvane
