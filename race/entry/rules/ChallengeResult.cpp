#include "race/entry/rules/ChallengeResult.h"

#include "engine/base/FindIn.h"
#include "events/rules/ChallengeRace.h"
#include "events/rules/EventMemory.h"
#include "player/record/UserService.h"
#include "player/time/TestDriveMemory.h"
#include "race/entry/rules/RaceObjectives.h"

namespace torvane {

bool IsObjectiveReached(const RaceOutcome& race, bool hasWonDuel) {
    const std::optional<ChallengeRace>& challenge = System<RaceTicket>().challenge;
    if (!challenge || challenge->winCon == ChallengeWinCon::BEAT_OPP) return hasWonDuel;
    const TeamInfo* team = race.GetPlayerTeamInfo();
    const int cars = challenge->winCon == ChallengeWinCon::PLACE_1 ? 1 : 2;
    return team && AreAmongFirst(cars, challenge->winDetail, team->Places());
}

void CompleteChallenge() {
    TestDriveMemory& testDriveMemory = System<UserService>().Part<TestDriveMemory>();
    EventMemory& eventMemory = System<UserService>().Part<EventMemory>();
    const int daily = System<RaceTicket>().dailyRaceId;
    if (daily == -1) {
        if (testDriveMemory.TestDriveChallenge) testDriveMemory.TestDriveChallenge->completed = true;
        return;
    }
    if (auto* race = FindIn(eventMemory.PlayerDailyRaces, daily, &DailyRaceData::ID))
        race->DRStatus = DailyRaceData::Status::Rewarding;
}

} // namespace torvane
