/*
 * Keeps one event on the screen from Open to Close. Open stores it in m_event before anything is
 * drawn, ShowEvent and its helpers read it from there, and OnDisabled lets it go. News from the
 * event service either replaces it with the fresh state of the same event and redraws all, or
 * closes the panel when another event or none is the main one.
 */
#include "events/screens/racing/RacingEventPanel.h"

#include "core/events/EventService.h"
#include "core/scenes/FaderManager.h"
#include "core/time/GameClock.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/ui/Group.h"
#include "events/looks/EventPictures.h"
#include "events/rules/EventPopups.h"
#include "events/rules/EventWelcome.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(RacingEventPanel)

namespace {

// What he has seen of his points.
struct SeenPoints {
    // Kept by event id in a system of its own and not in the panel, so that closing the panel
    // doesn't forget what was shown.
    std::map<std::string, int32_t> byEvent;
};

constexpr float kFadeSeconds = 0.5f;

} // namespace

void RacingEventPanel::Open(std::shared_ptr<const RacingEvent> event) {
    System<FaderManager>().FadeFromBlack(kFadeSeconds);
    if (!event) return Object().SetActive(false);
    m_event = std::move(event);
    Object().SetActive(true);
    ShowEvent();
    // Called only on opening and not from HearEvents, so a change in the event doesn't queue the
    // popups again while the panel is open.
    Welcome();
}

void RacingEventPanel::Close() {
    // Without this a panel that is already closed would make the screen fade once more.
    if (!Object().IsActive()) return;
    System<FaderManager>().FadeFromBlack(kFadeSeconds);
    Object().SetActive(false);
}

void RacingEventPanel::Back() { leaderboardTab->Object().IsActive() ? ShowTab(false) : Close(); }

void RacingEventPanel::OnCreated() { System<EventService>().AddListener(*this, &RacingEventPanel::HearEvents); }

void RacingEventPanel::OnDisabled() {
    // Each step of the count reads m_event through ShowPoints, so the count has to stop before the
    // event is dropped.
    if (m_counting) m_counting->Kill();
    background->picture = nullptr;
    m_event = nullptr;
}

// What the player sees has changed, or is over.
void RacingEventPanel::HearEvents(const OnRacingEventsChanged&) {
    if (!m_event) return;
    const auto running = System<RacingEventService>().GetMainEvent();
    if (!running || running->Id != m_event->Id) return Close();
    // The race buttons point into the event's list of races, so ShowEvent must follow to hand them
    // the new one.
    m_event = running;
    ShowEvent();
}

void RacingEventPanel::ShowEvent() {
    const bool isDaily = m_event->kind == RacingEvent::Kind::Daily;
    background->picture = EventScenery(*m_event);
    car->Object().SetActive(isDaily);
    carShade->SetActive(isDaily);
    season->SetActive(m_event->kind != RacingEvent::Kind::Special);
    title->Show(*m_event);
    endDateTimer->SetEndDate(m_event->EndDate);
    CountPoints();
    ShowRaces();
}

void RacingEventPanel::CountPoints() {
    constexpr float kSeconds = 0.8f;
    const int32_t now = m_event->CurrentPoints();
    // An event seen for the first time is stored with its present points, so before equals now and
    // nothing runs. Later the old value comes out as the new one goes in: with 120 seen and 180
    // now, before is 120, the map holds 180, and the text climbs between them.
    const int32_t before = std::exchange(System<SeenPoints>().byEvent.try_emplace(m_event->Id, now).first->second, now);
    if (before == now) {
        // The map already holds the new points while the count still runs. A redraw in that time
        // therefore ends up here, and must leave the text to the count or it would jump to the
        // end.
        if (!m_counting || m_counting->IsDone()) ShowPoints(now);
        return;
    }
    m_counting = TweenTo<float>(
        *this, [before] { return static_cast<float>(before); },
        [this](const float& points) { ShowPoints(static_cast<int32_t>(points)); }, static_cast<float>(now), kSeconds);
}

void RacingEventPanel::ShowPoints(int32_t points) {
    pointsText->SetKey("RacingEvent.Points", points, m_event->MaxPoints());
    milestones->Show(*m_event, points);
}

void RacingEventPanel::ShowRaces() {
    const std::vector<RacingEvents::EventRace>& races = m_event->Races;
    SceneObject& list = *raceButtons.front()->Object().Parent();
    // The copies stay in raceButtons for later events. The list never shrinks; buttons beyond the
    // races are only switched off.
    while (raceButtons.size() < races.size())
        raceButtons.emplace_back(Copy(*raceButton, &list).Get<RacingEventRaceButton>());
    const DateTime now = Now();
    // The first one that he hasn't driven yet.
    bool isNextKnown = false;
    for (size_t i = 0; i < raceButtons.size(); ++i) {
        raceButtons[i]->Object().SetActive(i < races.size());
        if (i >= races.size()) continue;
        // A closed race is passed over, and after the first match the rest are refused. With
        // scores 50, 0, 0 and all of them open, the second race is the next one.
        const bool isNext = !isNextKnown && races[i].Score == 0 && races[i].IsOpen(now);
        isNextKnown |= isNext;
        raceButtons[i]->SetRace(m_event, races[i], isNext);
    }
    GiveRoomToLook(races.size());
}

// The layout has places for a long event's races. With fewer, all of them stand lower and the look is larger.
void RacingEventPanel::GiveRoomToLook(size_t raceCount) {
    const SceneObject& row = raceButtons.front()->Object();
    const float height = row.Get<Rectangle>()->size.y + row.Parent()->Get<Column>()->spacing;
    // ShowRaces has already made at least as many buttons as races, so this unsigned difference
    // can't wrap. With 7 buttons, 3 races and 110 for a row with its spacing, 440 is free: the
    // look becomes that high and the tab moves by -440.
    const float free = height * static_cast<float>(raceButtons.size() - raceCount);
    look->size.y = free;
    mainTab->Get<Rectangle>()->position.y = -free;
}

void RacingEventPanel::OpenLeaderboard() {
    if (m_event) ShowTab(true);
}

void RacingEventPanel::ShowTab(bool isLeaderboard) {
    mainTab->SetActive(!isLeaderboard);
    leaderboardTab->Object().SetActive(isLeaderboard);
    if (isLeaderboard) leaderboardTab->Show(*m_event);
}

void RacingEventPanel::OpenInfo() {
    if (!m_event) return;
    PopupController& popups = System<PopupController>();
    if (m_event->kind == RacingEvent::Kind::Special) {
        popups.Open(HolidaySeasonEvent{.canClose = true});
    } else {
        popups.Open(EnduranceSeries{.canClose = true});
    }
}

// A long event explains itself to whoever has never entered any; each special one has a gift for its first visit.
void RacingEventPanel::Welcome() {
    if (m_event->kind != RacingEvent::Kind::Special) return;
    PopupController& popups = System<PopupController>();
    // Exactly 48 hours isn't long yet.
    const bool isLong = m_event->EndDate - m_event->StartDate > std::chrono::hours{48};
    if (!RacingEvents::IsRegistered() && isLong) popups.AddPopupToQueue(HolidaySeasonEvent{.canClose = false});
    if (RacingEvents::HasWelcomeGift(m_event->Id)) popups.AddPopupToQueue(SpecialEventGift{.eventId = m_event->Id});
    popups.OpenPopupQueue();
}

} // namespace torvane
