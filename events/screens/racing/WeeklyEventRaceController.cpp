/*
 * Fills one round's line in the weekly event: circuit, title, lock, fee and score. SetRace reads
 * the player's progress to decide whether the round is open, prepares the ticket that a press
 * sends out, and leaves the result to ShowScore. Nothing refreshes by itself, so SetRace has to
 * run again after the progress changes.
 */
#include "events/screens/racing/WeeklyEventRaceController.h"

#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Theme.h"
#include "player/time/RacePointTables.h"
#include "race/entry/rules/RaceRequests.h"
#include "race/entry/rules/Tickets.h"
#include "ui/common/CircuitPlate.h"
#include "ui/common/PriceText.h"

namespace torvane {

COMPONENT(WeeklyEventRaceController)

void WeeklyEventRaceController::SetRace(const WeeklyEvent& event, size_t race, bool isNext) {
    // The race must be an index into both Circuits and UnlockCondition, as at() throws beyond
    // their ends.
    Object().Get<CircuitPlate>()->Show(System<RacingContent>().circuits.Get(event.Circuits.at(race)));
    // Rounds count from 0 in the code and from 1 for the player.
    raceTitle->SetKey("WeeklyEvent.Round", race + 1);

    const bool isOpen = event.IsOpen(System<WeeklyEvents>().Progress(), race);
    locked->SetActive(!isOpen);
    lockedText->SetKey("WeeklyEvent.UnlockAt", Format("{0} <sprite name=FLAG>", event.UnlockCondition.at(race)));
    fee->Object().SetActive(isOpen);
    fee->color = System<Theme>().GetColor(isNext ? "accent" : "panelLightTop");
    entryFee->color = System<Theme>().GetColor(isNext ? "onAccent" : "text");
    SetPrice(*entryFee, "RaceChoice.EntryFee", event.LeagueFee());
    Tap().isInteractable = isOpen;
    // The listener holds a ticket made now, so a press doesn't depend on the event object still
    // being there.
    Tap().SetListener(*this,
                      [ticket = TicketForWeeklyEvent(event, race)] { EventService::Raise(OnRaceWanted{ticket}); });
    ShowScore(event, race);
}

void WeeklyEventRaceController::ShowScore(const WeeklyEvent& event, size_t race) {
    const std::vector<int32_t>& points = System<WeeklyEvents>().Progress().racePoints;
    // A race beyond the end of the list hasn't been driven yet and counts as 0.
    const int32_t best = race < points.size() ? points[race] : 0;
    // What it should bring, until it has been driven.
    const int32_t wanted = event.GetObjective(System<WeeklyEvents>().Progress(), race).points;
    done->SetActive(event.IsOpen(System<WeeklyEvents>().Progress(), race));
    // With 50 wanted, a best of 60 shows the check and 30 the cross. At 0 neither shows, and the
    // label below names the wanted points instead of a score.
    check->SetActive(best > 0 && best >= wanted);
    cross->SetActive(best > 0 && best < wanted);
    if (best == 0) return bestScore->SetKey("WeeklyEvent.ObjectiveSiplified", wanted);
    bestScore->SetText(Format("{0}/{1}", best, MostRacePoints(false)));
}

} // namespace torvane
