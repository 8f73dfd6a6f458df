#pragma once
#include "core/events/EventService.h"
#include "engine/scene/effects/LensEffects.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// Disturbs the camera's picture like a bad transmission while the race is shown faster than it is driven.
class NextEffect : public LensJitter {
public:
    void OnCreated() override;

private:
    void HearConfirmed(const OnNextButtonConfirmed& event) { SetEnabled(event.status); }
    void HearFinished(const OnNextFinished&) { SetEnabled(false); }
};

} // namespace torvane
