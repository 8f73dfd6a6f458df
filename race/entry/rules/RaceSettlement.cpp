#include "race/entry/rules/RaceSettlement.h"

#include "core/config/DebugOptions.h"
#include "core/content/RacingContent.h"
#include "engine/base/Log.h"
#include "events/rules/RacingEventService.h"
#include "player/saving/PlayerSaver.h"
#include "race/entry/rules/ChallengeResult.h"
#include "race/entry/rules/RaceNotes.h"
#include "race/model/PlayerModel.h"
#include "race/model/SceneTransitionController.h"

namespace torvane {
namespace {

constexpr size_t kCategories = 5;

// Of the player's or the rival's cars.
std::array<int, 2> PlacesOf(const TeamInfo* team) {
    if (team) return {team->firstCarPosition, team->secondCarPosition};
    Log::Error("A team of the duel has no places");
    return {-1, -1};
}

int RaceTypeOf(const RaceOutcome& race) { return System<RacingContent>().circuits.Get(race.CircuitId).Type; }

bool IsEndurance() { return System<SceneTransitionController>().ticket.mode == RaceMode::RankedEndurance; }

RaceReport Report(const RaceOutcome& race, const RaceGains& gains) {
    const SceneTransitionController& transition = System<SceneTransitionController>();
    const BestLapData* bestLap = race.bestLaps.CurrentBestLap();
    const auto mine = PlacesOf(race.GetPlayerTeamInfo());
    const auto rivals = PlacesOf(race.GetRivalTeamInfo());
    // Without what the start has taken, which may have been less than a loss costs.
    std::vector<int32_t> cups = transition.PlayerLpPerCategory;
    cups.resize(kCategories);
    return {.lastGRCategoryPlayed = transition.ticket.category,
            .playerPos1 = mine[0],
            .playerPos2 = mine[1],
            .sponsorMultiplier = gains.income.PointsCash(),
            .objectiveIncome = gains.income.ObjectiveCash(),
            .leaguePointsDiff = PointsDelta(),
            .raceType = RaceTypeOf(race),
            .rivalPos1 = rivals[0],
            .rivalPos2 = rivals[1],
            .bestLapBonusPoint = !bestLap            ? 0
                                 : bestLap->IsPlayer ? BestLaps::BonusPoint
                                 : bestLap->isRival  ? -BestLaps::BonusPoint
                                                     : 0,
            .lastGRCategoryAvailable = transition.LastGRCategoryAvailable,
            .userLpPerCat = std::move(cups)};
}

} // namespace

int PointsDelta() {
    const PlayerModel& player = System<PlayerModel>();
    return DebugOptions::Current().DebugRewards ? 0 : player.LeaguePoints - player.OpponentPoints;
}

RaceGains JudgeRace(const RaceOutcome& race) {
    RaceGains gains;
    for (const RaceResultEntry& car : race.Results) {
        if (car.IsPlayerDriver) gains.playerRacePoints += car.Points;
        if (car.IsOpponent) gains.rivalRacePoints += car.Points;
    }
    if (const BestLapData* bestLap = race.bestLaps.CurrentBestLap()) {
        if (bestLap->IsPlayer) gains.playerRacePoints += BestLaps::BonusPoint;
        if (bestLap->isRival) gains.rivalRacePoints += BestLaps::BonusPoint;
        if (bestLap->IsPlayer && System<SceneTransitionController>().IsRankedRace()) {
            gains.credits = IsEndurance() ? BestLaps::RewardEndurance : BestLaps::Reward;
        }
    }
    gains.isWon = gains.playerRacePoints >= gains.rivalRacePoints;
    const SceneTransitionController& entered = System<SceneTransitionController>();
    if (entered.IsDailyRace()) gains.isWon = IsObjectiveReached(race, gains.isWon);
    if (const auto& event = System<SceneTransitionController>().ticket.eventRace) gains.formerScore = event->Score;
    // All others bring what they have promised.
    if (!entered.IsRankedRace()) return gains;
    const TeamInfo* team = race.GetPlayerTeamInfo();
    const auto places = team ? std::array{team->firstCarPosition, team->secondCarPosition} : std::array{-1, -1};
    gains.income = ComputeRaceIncome(gains.playerRacePoints, places, gains.isWon);
    if (System<UserService>().User.IsVipSubscriptionActive()) gains.income.extra = ExtraCash(gains.income);
    return gains;
}

Task<RaceGains> SettleRace(RaceOutcome race) {
    RaceGains gains = JudgeRace(race);
    NoteRace(race, gains);
    const SceneTransitionController& transition = System<SceneTransitionController>();
    if (!transition.IsRankedRace()) {
        // Together with what the backend was just told.
        System<PlayerSaver>().SaveAtOnce();
        co_return gains;
    }
    const auto result = co_await System<RankedResults>().Settle(
        {.IsWon = gains.isWon, .GivesCups = transition.ticket.givesCups, .Report = Report(race, gains)});
    if (result) gains.ranked = *result;
    co_return gains;
}

void LeaveRace(const RaceGains& gains) {
    SceneTransitionController& home = System<SceneTransitionController>();
    UserService& player = System<UserService>();
    player.ShowBootPopup = true;
    player.RequestSaveUser();
    home.ticket.fee = {};
    home.JustWonRace = gains.isWon;
    if (!home.IsRankedRace()) {
        home.JustFinishDailyRace = home.IsDailyRace() && gains.isWon;
        home.JustFinishedRacingEvent = home.ticket.mode == RaceMode::RacingEvent;
        return;
    }
    EndOfGameReward reward;
    reward.TotalCash = gains.income.Total();
    reward.TotalXP = gains.ranked.xp;
    reward.TotalPoints = gains.ranked.cups;
    home.StoreNewReward(std::move(reward));
    home.JustFinishedRacing = player.User.IsMainTutorialDone();
    if (player.User.TutoState <= TutorialState::FIRSTRACE_END) {
        player.User.XP = 0;
        player.User.SetCurrency(Currency::Cash(kCashAfterFirstRace));
    }
}

} // namespace torvane
