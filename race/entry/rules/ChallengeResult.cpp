/*
 * Judges whether a driven race has met its objective and marks the won challenge in the player's
 * records. Both steps read the current RaceTicket, so it must still be that race's ticket when
 * they are called.
 */
#include "race/entry/rules/ChallengeResult.h"

#include "engine/base/FindIn.h"
#include "events/rules/ChallengeRace.h"
#include "events/rules/EventMemory.h"
#include "player/record/UserService.h"
#include "player/time/TestDriveMemory.h"
#include "race/entry/rules/RaceObjectives.h"

namespace torvane {
namespace {

// What subscribers win on their day is theirs on the next one, too.
void KeepPrize(ChallengeRace& race) {
    if (!HasVipLook()) return;
    race.rewardType = race.vipRewardType;
    race.rewardId = race.vipRewardId;
    race.rewardAmount = race.vipRewardAmount;
}

} // namespace

// Without a challenge, or when it asks only to beat the opponent, the duel decides. Otherwise one
// car is counted for PLACE_1 and two for any other condition, and an outcome without the player's
// team is a miss.
bool IsObjectiveReached(const RaceOutcome& race, bool hasWonDuel) {
    const std::optional<ChallengeRace>& challenge = System<RaceTicket>().challenge;
    if (!challenge || challenge->winCon == ChallengeWinCon::BEAT_OPP) return hasWonDuel;
    const TeamInfo* team = race.GetPlayerTeamInfo();
    const int cars = challenge->winCon == ChallengeWinCon::PLACE_1 ? 1 : 2;
    return team && AreAmongFirst(cars, challenge->winDetail, team->Places());
}

void CompleteChallenge() {
    UserService& player = System<UserService>();
    const int daily = System<RaceTicket>().dailyRaceId;
    // An id of -1 means that no daily race was driven, which leaves the test drive.
    if (daily == -1) {
        auto& testDrive = player.Part<TestDriveMemory>().TestDriveChallenge;
        if (!testDrive) return;
        testDrive->completed = true;
        KeepPrize(*testDrive);
    } else if (auto* race = FindIn(player.Part<EventMemory>().PlayerDailyRaces, daily, &DailyRaceData::ID)) {
        race->DRStatus = DailyRaceData::Status::Rewarding;
    }
}

} // namespace torvane
