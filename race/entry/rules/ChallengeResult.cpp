#include "race/entry/rules/ChallengeResult.h"

#include "events/rules/ChallengeRace.h"
#include "player/record/UserService.h"
#include "race/entry/rules/RaceObjectives.h"

namespace torvane {

bool IsObjectiveReached(const RaceOutcome& race, bool hasWonDuel) {
    const std::optional<ChallengeRace>& challenge = System<RaceTicket>().challenge;
    if (!challenge || challenge->winCon == ChallengeWinCon::BEAT_OPP) return hasWonDuel;
    const TeamInfo* team = race.GetPlayerTeamInfo();
    const int cars = challenge->winCon == ChallengeWinCon::PLACE_1 ? 1 : 2;
    return team && AreAmongFirst(cars, challenge->winDetail, {team->firstCarPosition, team->secondCarPosition});
}

void CompleteChallenge() {
    User& user = System<UserService>().User;
    const int daily = System<RaceTicket>().dailyRaceId;
    if (daily == -1) {
        if (user.TestDriveChallenge) user.TestDriveChallenge->completed = true;
        return;
    }
    const auto race = std::ranges::find(user.PlayerDailyRaces, daily, &DailyRaceData::ID);
    if (race != user.PlayerDailyRaces.end()) race->DRStatus = DailyRaceData::Status::Rewarding;
}

} // namespace torvane
