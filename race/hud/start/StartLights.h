#pragma once
#include "core/events/EventService.h"
#include "engine/ui/Canvas.h"
#include "race/hud/start/StartLight.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// Five red lamps, one after the other; when they go out the race begins.
class StartLights : public Component {
public:
    void OnCreated() override;

    Ref<CanvasGroup> racingLightsCg;
    // From left to right.
    std::vector<Ref<StartLight>> racingLight;
    MEMBERS(racingLightsCg, racingLight)

private:
    void HearSequence(const OnRacingLightSequence& event);
    void LightUp(size_t lamp);
    void GoOut();
};

} // namespace torvane
