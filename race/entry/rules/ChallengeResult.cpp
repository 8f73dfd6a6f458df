#include "race/entry/rules/ChallengeResult.h"

#include "player/record/UserService.h"
#include "race/entry/rules/RaceObjectives.h"
#include "race/model/SceneTransitionController.h"

namespace torvane {

bool IsObjectiveReached(const RaceOutcome& race, bool hasWonDuel) {
    const SceneTransitionController& entered = System<SceneTransitionController>();
    if (entered.WinCondition == ChallengeWinCon::BEAT_OPP) return hasWonDuel;
    const TeamInfo* team = race.GetPlayerTeamInfo();
    const int cars = entered.WinCondition == ChallengeWinCon::PLACE_1 ? 1 : 2;
    return team && AreAmongFirst(cars, entered.DailyWinPosition, {team->firstCarPosition, team->secondCarPosition});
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
