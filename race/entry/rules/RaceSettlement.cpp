/*
 * Decides what a finished race is worth, settles it and prepares the way home. SettleRace takes
 * the gains from JudgeRace, passes them to NoteRace and then either saves at once or, for a ranked
 * race, waits for RankedResults with a report of the race. LeaveRace afterwards turns the same
 * gains into the next step at home. All of them read the one shared RaceTicket, so it has to
 * describe this race until the player has left it.
 */
#include "race/entry/rules/RaceSettlement.h"

#include "core/config/DebugOptions.h"
#include "core/content/RacingContent.h"
#include "core/kinds/CarCategories.h"
#include "engine/base/Log.h"
#include "events/rules/RacingEventService.h"
#include "player/races/RaceMemory.h"
#include "player/saving/PlayerSaver.h"
#include "race/entry/rules/ChallengeResult.h"
#include "race/entry/rules/RaceCategories.h"
#include "race/entry/rules/RaceNotes.h"
#include "race/model/PlayerModel.h"
#include "race/model/RaceTicket.h"
#include "race/model/SceneTransitionController.h"

namespace torvane {
namespace {

// Of the player's or the rival's cars.
std::array<int, 2> PlacesOf(const TeamInfo* team) {
    // A missing team is logged and gets -1 for both places, so that the settlement can go on.
    if (team) return team->Places();
    Log::Error("A team of the duel has no places");
    return {-1, -1};
}

int RaceTypeOf(const RaceOutcome& race) { return System<RacingContent>().circuits.Get(race.CircuitId).Type; }

RaceReport Report(const RaceOutcome& race, const RaceGains& gains) {
    const RaceTicket& ticket = System<RaceTicket>();
    const BestLapData* bestLap = race.bestLaps.CurrentBestLap();
    const auto mine = PlacesOf(race.GetPlayerTeamInfo());
    const auto rivals = PlacesOf(race.GetRivalTeamInfo());
    // As before the start.
    std::vector<int32_t> cups = System<UserService>().Part<RaceMemory>().LpPerCategory;
    // A shorter record is filled up with zeros. Without that, at() would throw for a category that
    // it does not list yet.
    cups.resize(kCarCategories);
    // Only this copy gets the stake back, the player's own record stays as it is: 30 left after a
    // stake of 20 is reported as 50.
    cups.at(static_cast<size_t>(ticket.category)) += ticket.stakedCups;
    // The bonus point is told from the player's side: positive if he drove the fastest lap,
    // negative if his rival did, 0 if it was somebody else or nobody.
    return {.lastGRCategoryPlayed = ticket.category,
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
            .lastGRCategoryAvailable = GetLastGRAvailable(),
            .userLpPerCat = std::move(cups)};
}

} // namespace

int PointsDelta() {
    const PlayerModel& player = System<PlayerModel>();
    return DebugOptions::Current().DebugRewards ? 0 : player.LeaguePoints - player.OpponentPoints;
}

RaceGains JudgeRace(const RaceOutcome& race) {
    const RaceTicket& ticket = System<RaceTicket>();
    RaceGains gains;
    // Cars that belong to neither side add nothing to the duel.
    for (const RaceResultEntry& car : race.Results) {
        if (car.IsPlayerDriver) gains.playerRacePoints += car.Points;
        if (car.IsOpponent) gains.rivalRacePoints += car.Points;
    }
    // Has to be added before the duel is decided below, as this bonus can turn it.
    if (const BestLapData* bestLap = race.bestLaps.CurrentBestLap()) {
        if (bestLap->IsPlayer) gains.playerRacePoints += BestLaps::BonusPoint;
        if (bestLap->isRival) gains.rivalRacePoints += BestLaps::BonusPoint;
        if (bestLap->IsPlayer && ticket.IsRanked()) {
            gains.credits = ticket.IsEndurance() ? BestLaps::RewardEndurance : BestLaps::Reward;
        }
    }
    gains.isWon = gains.playerRacePoints >= gains.rivalRacePoints;
    // In a daily race the objective replaces the duel's result, which is handed over because an
    // objective may be to beat the rival.
    if (ticket.IsDaily()) gains.isWon = IsObjectiveReached(race, gains.isWon);
    // Read before SettleRace calls NoteRace, so that this race cannot yet have changed it.
    if (ticket.eventRace) gains.formerScore = ticket.eventRace->Score;
    // All others bring what they have promised.
    if (!ticket.IsRanked()) return gains;
    gains.income = ComputeRaceIncome(gains.playerRacePoints, PlacesOf(race.GetPlayerTeamInfo()), gains.isWon);
    // Is worked out from the income above and so has to follow it.
    if (System<UserService>().User.IsVipSubscriptionActive()) gains.income.extra = ExtraCash(gains.income);
    return gains;
}

// Takes the race by value: the coroutine is suspended while it waits for the backend, and a
// reference could outlive the caller's outcome.
Task<RaceGains> SettleRace(RaceOutcome race) {
    RaceGains gains = JudgeRace(race);
    // Comes before the save below, which thus includes what is noted here.
    NoteRace(race, gains);
    const RaceTicket& ticket = System<RaceTicket>();
    if (!ticket.IsRanked()) {
        // Together with what the backend was just told.
        System<PlayerSaver>().SaveAtOnce();
        co_return gains;
    }
    const auto result = co_await System<RankedResults>().Settle(
        {.IsWon = gains.isWon, .GivesCups = ticket.givesCups, .Report = Report(race, gains)});
    // Without a result the ranked part keeps its defaults, while the income judged above is still
    // returned.
    if (result) gains.ranked = *result;
    co_return gains;
}

void LeaveRace(const RaceGains& gains) {
    using enum SceneTransitionController::NextStep;
    SceneTransitionController& home = System<SceneTransitionController>();
    const RaceTicket& race = System<RaceTicket>();
    UserService& player = System<UserService>();
    player.ShowBootPopup = true;
    player.RequestSaveUser();
    if (!race.IsRanked()) {
        // Outside ranked races only a lost race that is not part of an event leads to no further
        // step.
        home.nextStep = race.IsOfEvent() || gains.isWon ? Today : None;
        return;
    }
    home.earnings = gains.income.Total();
    home.nextStep = player.User.IsMainTutorialDone() ? Offers : None;
    // Replaces experience and cash instead of adding to them, so the first race's own income does
    // not change what he starts with.
    if (player.User.TutoState <= TutorialState::FIRSTRACE_END) {
        player.User.XP = 0;
        player.User.SetCurrency(Currency::Cash(kCashAfterFirstRace));
    }
}

} // namespace torvane
