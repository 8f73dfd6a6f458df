/*
 * Shows one race of an event as locked, open or complete, and asks for its start at a tap. SetRace
 * stores the event and the race, decides which parts are visible, and then fills either the lock
 * or the score and the price. LaunchRace works on what was stored and checks it anew, since time
 * passes between drawing and tapping.
 */
#include "events/screens/racing/RacingEventRaceButton.h"

#include "core/config/DebugOptions.h"
#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/time/GameClock.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Theme.h"
#include "events/rules/EventWelcome.h"
#include "events/rules/RacingEventService.h"
#include "player/money/EconomyService.h"
#include "player/record/UserService.h"
#include "race/entry/rules/RaceRequests.h"
#include "race/entry/rules/Tickets.h"
#include "ui/common/CircuitPlate.h"
#include "ui/common/PriceText.h"

namespace torvane {

COMPONENT(RacingEventRaceButton)

namespace {

std::string WeekdayOf(DateTime date) {
    // The ISO number runs from 1 for Monday to 7 for Sunday, so a Sunday looks up "Weekday.7".
    const std::chrono::weekday day(DateOf(date));
    return LocalizationHelpers::Localize(Format("Weekday.{0}", day.iso_encoding()));
}

} // namespace

void RacingEventRaceButton::OnCreated() {
    Tap().SetListener(*this, [this] { LaunchRace(); });
}

void RacingEventRaceButton::SetRace(std::shared_ptr<const RacingEvent> event, const EventRace& race, bool isNext) {
    // The race is held by a bare pointer, and the shared event keeps it alive. The race must
    // therefore come from this very event's list, and the two must change together.
    m_event = std::move(event);
    m_race = &race;
    CircuitPlate& plate = *Object().Get<CircuitPlate>();
    plate.Show(System<RacingContent>().circuits.Get(race.CircuitId));
    // Index counts from 0, so the race with index 0 is shown as number 1.
    raceNumber->SetKey("Generic.Race", race.Index + 1);

    const bool isOpen = race.IsOpen(Now());
    Tap().isInteractable = isOpen && !race.IsComplete();
    plate.view->color = plate.place->color = isOpen ? enabledColor : disabledColor;
    lock->SetActive(!isOpen);
    points->Object().SetActive(isOpen && race.Score > 0);
    price->Object().SetActive(isOpen && !race.IsComplete());
    // Score and price were hidden above, so a locked race only needs to say what opens it.
    if (!isOpen) return ShowLock(race);
    ShowScore(race);
    ShowPrice(race, isNext);
}

void RacingEventRaceButton::ShowScore(const EventRace& race) {
    // Without a price beside it the score stands in the middle.
    Rectangle& place = *points->Object().Get<Rectangle>();
    place.anchors.min.y = place.anchors.max.y = race.IsComplete() ? 0.5f : 1;
    place.position.y = race.IsComplete() ? 0 : -4;
    points->SetKey(race.IsComplete() ? "RacingEvent.CompleteScore" : "RacingEvent.Points", race.Score, race.MaxScore);
}

void RacingEventRaceButton::ShowPrice(const EventRace& race, bool isNext) {
    // Alone it has the whole height.
    Rectangle& plate = *price->Object().Get<Rectangle>();
    plate.size.y = race.Score > 0 ? 84 : 108;
    plate.position.y = race.Score > 0 ? 12 : 26;
    price->color = isNext ? nextColor : quietColor;
    priceText->color = isNext ? System<Theme>().GetColor("onAccent") : System<Theme>().GetColor("text");
    const Currency fee = race.EntryFee();
    // This comes before the choice between entry and retry, so a free race offers a start even
    // when it already has a score.
    if (fee.Value <= 0) return priceText->SetKey("RaceStart.StartRace");
    SetPrice(*priceText, race.Score > 0 ? "RaceChoice.Retry" : "RaceChoice.EntryFee", fee);
}

void RacingEventRaceButton::ShowLock(const EventRace& race) {
    // A date goes before points: a race that has both shows only its weekday. With neither, the
    // text asks for 0 points.
    lockIcon->icon = race.UnlockDate ? "timer" : "lock";
    if (race.UnlockDate) return lockText->SetKey("RacingEvent.OpensOn", WeekdayOf(*race.UnlockDate));
    lockText->SetKey("WeeklyEvent.UnlockAt", Format("{0} <sprite name=FLAG>", race.MinPointsToUnlock.value_or(0)));
}

// m_race is null until the first SetRace, and it's tested first because m_event is just as empty
// then.
void RacingEventRaceButton::LaunchRace() {
    // The event may have ended under the player's thumb.
    if (!m_race || m_race->IsComplete() || m_event->IsOver(Now())) return;
    if (DebugOptions::Current().SkipRaceForEvent) return SkipRaceForEvent();
    // Only a player who can pay the fee is registered, but the race is requested either way.
    if (System<EconomyService>().CanPay(m_race->EntryFee())) RacingEvents::RegisterPlayer();
    EventService::Raise(OnRaceWanted{TicketForEvent(m_event, *m_race)});
}

void RacingEventRaceButton::SkipRaceForEvent() const {
    // The full score goes in with a time of 2.5 seconds, and no race is requested.
    System<RacingEventService>().SetScoreInEvent(*m_race, m_race->MaxScore, std::chrono::milliseconds{2500});
    System<UserService>().RequestSaveUser();
}

} // namespace torvane
