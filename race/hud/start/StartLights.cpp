/*
 * Plays the start sequence when its event comes: the lamps fade in as a group, light up one by one
 * at even steps and go out together at the end of the event's time. The steps are delayed calls,
 * all set at once when the event is heard.
 */
#include "race/hud/start/StartLights.h"

#include "core/audio/MusicManager.h"
#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(StartLights)

void StartLights::OnCreated() { System<EventService>().AddListener(*this, &StartLights::HearSequence); }

void StartLights::HearSequence(const OnRacingLightSequence& event) {
    System<MusicManager>().StopMusic();
    racingLightsCg->Object().SetActive(true);
    racingLightsCg->alpha = 0;
    FadeTo(*racingLightsCg, 1, 0.5f);
    // Five lamps and a time of 5 give a step of 1: they light at 0, 1, 2, 3 and 4 seconds and go
    // out at 5, so the last burns a full step too.
    const double step = static_cast<double>(event.time) / static_cast<double>(racingLight.size());
    LightUp(0);
    for (size_t lamp = 1; lamp < racingLight.size(); ++lamp) {
        CallLater("Lamp" + std::to_string(lamp), step * static_cast<double>(lamp), [this, lamp] { LightUp(lamp); });
    }
    CallLater("Out", static_cast<double>(event.time), [this] { GoOut(); });
}

void StartLights::LightUp(size_t lamp) {
    racingLight[lamp]->SetOn(true);
    EventService::Raise(OnRacingLightTurningOn{static_cast<int>(lamp)});
    const bool isLast = lamp + 1 == racingLight.size();
    if (isLast) System<SoundManager>().PlaySound("InRace", 0.3f, true);
    System<SoundManager>().PlaySound("1_2_3_4", isLast ? 0.5f : 0.4f);
}

void StartLights::GoOut() {
    for (const auto& light : racingLight) light->SetOn(false);
    System<SoundManager>().PlaySound("5", 0.8f);
    // The group is switched off only after the fade, which would not be seen otherwise.
    FadeTo(*racingLightsCg, 0, 1).OnComplete([this] { racingLightsCg->Object().SetActive(false); });
}

} // namespace torvane
