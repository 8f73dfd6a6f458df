/*
 * Puts up a short headline about the player's cars, on leaving the pit stop and at the finish.
 * Each handler drops the events that don't concern it, picks icon, colour and time, and leaves the
 * sign to Show.
 */
#include "race/hud/top/BigNews.h"

#include "core/audio/SoundManager.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "race/view/cameras/SceneryCamera.h"

namespace torvane {

COMPONENT(BigNews)

namespace {

constexpr float kGoTime = 0.7f;
constexpr float kFinishTime = 2;
constexpr float kLanding = 0.25f;
constexpr float kFade = 0.25f;

} // namespace

void BigNews::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &BigNews::HearServed);
    events.AddListener(*this, &BigNews::HearFinished);
}

void BigNews::HearServed(const OnPitstopPointPreviousExit& event) {
    const auto* shots = FindSystem<SceneryCamera>();
    // Without a scenery camera, or while it shows another car, there is no headline.
    if (!shots || shots->ShownCar() != event.indexCar || !m_model.race.IsPlayers(event.indexCar)) return;
    icon->icon = "chevron-double-up";
    Show(event.indexCar, LocalizationHelpers::Localize("RacingUI.Go"), goColor, kGoTime);
    System<SoundManager>().PlaySound("5", 0.4f);
}

void BigNews::HearFinished(const OnRaceFinished& event) {
    if (m_model.phase != RacingState::RACE || !m_model.race.IsPlayers(event.indexCar)) return;
    icon->icon = "flag-checkered";
    // Positions count from zero, so the winner's 0 reads as 1.
    Show(event.indexCar, std::to_string(GetPositionByIndex(m_model.race, event.indexCar) + 1), finishColor,
         kFinishTime);
    System<SoundManager>().PlaySound("Public", 0.4f);
}

void BigNews::Show(int car, const std::string& text, Color color, float seconds) {
    headline->SetText(text);
    headline->color = color;
    driver->SetText(m_model.race.drivers[car].ShortName);
    SceneObject& object = sign->Object();
    // Earlier news may still be waiting to fade and would hide the new sign. The scale moves on
    // the object and the fade on the group, so both are stopped.
    KillTweens(object);
    KillTweens(*sign);
    object.SetActive(true);
    sign->alpha = 1;
    object.SetLocalScale({1.8f, 1.8f, 1});
    ScaleTo(object, {1, 1, 1}, kLanding).SetEase(Ease::OutBack);
    // The wait runs alongside the landing: a finish stands for 2 seconds, fades for 0.25 and is
    // off at 2.25.
    Sequence(*sign).Wait(seconds).Append(FadeTo(*sign, 0, kFade)).Call([&object] { object.SetActive(false); });
}

} // namespace torvane
