/*
 * Opens and closes the panel of the weekly event's rounds. Open hands each visible round its
 * circuit, picks the one to drive next, and from that choice derives the objective. It then sets
 * the laps and the timer and starts the ranking's query, so every successful opening reads
 * progress and ranking anew.
 */
#include "events/screens/racing/WeeklyEventRaceChoicePanel.h"

#include "core/audio/SoundManager.h"
#include "core/content/RacingContent.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/scenes/FaderManager.h"
#include "core/time/GameClock.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(WeeklyEventRaceChoicePanel)

namespace {

constexpr float kFadeSeconds = 0.5f;

} // namespace

void WeeklyEventRaceChoicePanel::OnCreated() {
    timer->stringFormatText = LocalizationHelpers::Localize("WeeklyLeaderboard.EndsIn");
}

void WeeklyEventRaceChoicePanel::Open() {
    const auto& event = System<WeeklyEvents>().weeklyEvent;
    // Without an event that is running now, the panel stays as it is, without even a fade.
    if (!event || !event->IsOngoing(Now())) return;
    System<FaderManager>().FadeFromBlack(kFadeSeconds);
    Object().SetActive(true);
    std::optional<size_t> next;
    for (size_t i = 0; i < races.size(); ++i) {
        races[i]->Object().SetActive(i < event->Circuits.size());
        // Rows beyond the event's circuits are hidden and must not be filled, as there is no
        // circuit to read for them.
        if (i >= event->Circuits.size()) continue;
        const PlayerProgressionInfoStruct& progress = System<WeeklyEvents>().Progress();
        // The list of points can be shorter than that of the circuits; a missing entry counts as
        // untried, like 0.
        const bool isUntried = i >= progress.racePoints.size() || progress.racePoints[i] == 0;
        // Only the first match is marked. With points {40, 0} and three open circuits, index 1 is
        // next and index 2 is not.
        const bool isNext = !next && isUntried && event->IsOpen(progress, i);
        if (isNext) next = i;
        races[i]->SetRace(*event, i, isNext);
    }
    // When no round is next, the objective is that of the first.
    ShowObjective(*event, next.value_or(0));
    // The first circuit's laps stand for the whole event, which therefore needs at least one
    // circuit.
    laps->SetKey("RaceChoice.LapsRaces", System<RacingContent>().circuits.Get(event->Circuits.front()).LapNb);
    timer->SetEndDate(event->EndDate);
    leaderboard->Init();
}

void WeeklyEventRaceChoicePanel::ShowObjective(const WeeklyEvent& event, size_t race) {
    using Kind = WeeklyEvent::Objective::Kind;
    const WeeklyEvent::Objective wanted = event.GetObjective(System<WeeklyEvents>().Progress(), race);
    switch (wanted.kind) {
        case Kind::NextRound: return objective->SetKey("WeeklyEvent.ObjectiveNextRound", wanted.points);
        case Kind::Reward: return objective->SetKey("WeeklyEvent.ObjectiveReward", wanted.points);
        case Kind::Improve: return objective->SetKey("WeeklyEvent.ObjectiveImprove");
    }
}

void WeeklyEventRaceChoicePanel::Close() {
    System<FaderManager>().FadeFromBlack(kFadeSeconds);
    Object().SetActive(false);
}

void WeeklyEventRaceChoicePanel::CloseFromButton() {
    System<SoundManager>().PlaySoundCancel();
    Close();
}

} // namespace torvane
