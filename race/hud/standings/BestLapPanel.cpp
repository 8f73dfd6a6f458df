/*
 * Slides a toast in with the fastest lap, holds it and slides it out again. HearFastestLap starts
 * the routine or, while it runs, leaves a flag for another round. The finish of the focused car
 * ends it all for good, as m_endRace is never reset.
 */
#include "race/hud/standings/BestLapPanel.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "race/model/RaceTicket.h"
#include "race/model/TimeTexts.h"
#include "race/view/cameras/SceneryCamera.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(BestLapPanel)

void BestLapPanel::OnCreated() {
    // The toast's laid-out position is where it rests; it must be read before the first slide
    // moves it.
    m_place = toast->position;
    m_model.OnFastestLap.Add(*this, [this](const BestLapData&) { HearFastestLap(); });
    System<EventService>().AddListener(*this, &BestLapPanel::HearFocusCarFinished);
}

void BestLapPanel::HearFastestLap() {
    if (m_endRace) return;
    if (m_isPlaying) {
        // A flag and not a queue: several laps during one toast lead to a single further one, with
        // the best lap of that time.
        m_isNextWaiting = true;
    } else {
        StartRoutine(StartBestLapAnim());
    }
}

void BestLapPanel::UpdateBestLapInfos() const {
    const BestLapData* lap = m_model.bestLaps.CurrentBestLap();
    if (!lap) return;
    const bool isRanked = System<RaceTicket>().IsRanked();
    side->color = lap->IsPlayer ? playerColor : lap->isRival && isRanked ? rivalColor : baseColor;
    position->SetText(std::to_string(lap->Position));
    driverImage->picture = PersonPicture(lap->DriverId);
    driverName->SetText(lap->DriverShortName);
    lapTime->SetText(FastestLapText(lap->Time));
}

bool BestLapPanel::IsPlaceTaken() const {
    if (bigNews->IsActive()) return true;
    const auto* shots = FindSystem<SceneryCamera>();
    // Without a camera, -1 stands for no car, and the pit lane doesn't matter.
    const int car = shots ? shots->ShownCar() : -1;
    return car >= 0 && m_model.race.cars[car].pitstop;
}

Routine BestLapPanel::StartBestLapAnim() {
    m_isPlaying = true;
    do {
        co_await Until([this] { return m_endRace || !IsPlaceTaken(); });
        if (m_endRace) break;
        // Cleared just before the lap is read, so a lap that comes later asks for another round.
        m_isNextWaiting = false;
        UpdateBestLapInfos();
        const Vector2 away = m_place + Vector2{2 * toast->ActualSize().x, 0};
        toast->position = away;
        toast->Object().SetActive(true);
        m_slide = MoveTo(*toast, m_place, tween1Time).SetEase(Ease::OutBack);
        co_await *m_slide;
        const double end = World::Current().clock.Time() + tweenDelay;
        // The toast leaves early if its place is needed.
        co_await Until([this, end] { return World::Current().clock.Time() >= end || IsPlaceTaken(); });
        m_slide = MoveTo(*toast, away, tween2Time).SetEase(Ease::InBack);
        co_await *m_slide;
        toast->Object().SetActive(false);
    } while (m_isNextWaiting && !m_endRace);
    m_isPlaying = false;
}

void BestLapPanel::HearFocusCarFinished(const OnFocusCarFinished&) {
    m_endRace = true;
    if (m_slide) m_slide->Kill();
    toast->Object().SetActive(false);
}

} // namespace torvane
