/*
 * Books a finished race for the player: counters, cash and credits, quests, pass points, the
 * challenge and the event's score. NoteRace takes these steps in one go and asks for the save
 * last. They read the race's kind from the shared ticket, which must still be this race's. Nothing
 * here remembers a race that was noted, so a second call would count and pay it again.
 */
#include "race/entry/rules/RaceNotes.h"

#include "core/content/RacingContent.h"
#include "events/rules/RacingEventService.h"
#include "events/rules/WeeklyEvent.h"
#include "player/money/EconomyService.h"
#include "player/progress/RacePass.h"
#include "player/races/RaceMemory.h"
#include "progression/rules/QuestsService.h"
#include "race/entry/rules/ChallengeResult.h"
#include "race/entry/rules/RaceObjectives.h"
#include "race/model/RaceTicket.h"

namespace torvane {
namespace {

void CountRace(const RaceOutcome& race, bool isWon) {
    UserService& player = System<UserService>();
    RaceMemory& memory = player.Part<RaceMemory>();
    const bool isRanked = System<RaceTicket>().IsRanked();
    const bool isSprint = System<RacingContent>().circuits.Get(race.CircuitId).IsSprint();
    ++memory.TotalRaceCompeted;
    ++memory.TodayRaceCompeted;
    // Sprints count at index 0, all other races at 1.
    ++memory.TotalRaceCompetedDetail[isSprint ? 0 : 1];
    memory.TotalRankedRacesCompeted += isRanked;
    memory.TotalRaceWon += isWon;
    memory.TotalRankedRacesWon += isWon && isRanked;
    if (System<RaceTicket>().IsDaily()) memory.NoteLentCar(isWon);
    const ItemList cars = player.Inventory.GetEquipedItemsByType(InventoryItem::CAR);
    // Once for a race, by the first car in use, although two cars drive.
    if (!cars.empty()) ++memory.RacesPerCar[cars.front()->Id()];
    for (const RaceResultEntry& car : race.Results) {
        // On the grid cars stand before the line.
        if (car.IsPlayerDriver) memory.TotalMetersTraveled += static_cast<double>(std::max(0.0f, car.Distance));
    }
    player.ShareStatus();
}

void PayRace(const RaceGains& gains) {
    for (const Currency& gain : {Currency::Cash(gains.income.Total()), Currency::Credits(gains.credits)}) {
        // Cash and credits are booked apart, and a sum of 0 or less is left out, so a race can't
        // take money here.
        if (gain.Value > 0) System<EconomyService>().AddCash(gain);
    }
}

void CountForQuests(const RaceOutcome& race, bool isWon) {
    const RaceMode mode = System<RaceTicket>().mode;
    QuestsService& quests = System<QuestsService>();
    for (const Quest& quest : quests.GetQuests()) {
        const RaceGoal goal{quest.Objective, quest.ObjectiveParameterOne, quest.ObjectiveParameterTwo};
        // A race moves a quest on by 1 at most, however far its goal was surpassed.
        if (IsMet(goal, race, mode, isWon)) quests.UpdateQuestProgress(quest.ID, 1);
    }
}

// The race's own event, whatever runs by now.
void CountForEvent(const RaceOutcome& race, int points) {
    const RaceTicket& ticket = System<RaceTicket>();
    const TeamInfo* team = race.GetPlayerTeamInfo();
    if (!team) return;
    // A weekly race is named by an index from 0, with a negative number for none, while the other
    // event's race is optional. Both are looked at on their own.
    if (ticket.weeklyRace >= 0) {
        System<WeeklyEvents>().NoteResult(static_cast<size_t>(ticket.weeklyRace), points, team->time, team->Places());
    }
    if (ticket.eventRace) {
        System<RacingEventService>().SetScoreInEvent(*ticket.eventRace, points, FromSeconds(team->time));
    }
}

} // namespace

void NoteRace(const RaceOutcome& race, const RaceGains& gains) {
    CountRace(race, gains.isWon);
    PayRace(gains);
    CountForQuests(race, gains.isWon);
    // An event gives its points with its rewards.
    if (!System<RaceTicket>().IsOfEvent()) {
        System<RacePass>().AddRacePoints(gains.playerRacePoints);
    }
    if (System<RaceTicket>().IsDaily() && gains.isWon) CompleteChallenge();
    // Cleared whether the race was won or not, but only after CompleteChallenge, which still finds
    // the ticket as it was raced.
    System<RaceTicket>().dailyRaceId = -1;
    CountForEvent(race, gains.playerRacePoints);
    System<UserService>().RequestSaveUser();
}

} // namespace torvane
