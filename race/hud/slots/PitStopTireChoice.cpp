/*
 * Offers one tyre type for a driver's stop: Show fills in its look and laps, and a press raises an
 * event with that tyre.
 */
#include "race/hud/slots/PitStopTireChoice.h"

#include "engine/scene/ComponentClass.h"
#include "race/hud/TireLaps.h"
#include "race/model/TireLook.h"

namespace torvane {

COMPONENT(PitStopTireChoice, "Rectangle")

void PitStopTireChoice::OnCreated() {
    // The driver is read at the press, so one listener serves whomever Show named last.
    Object().Get<Button>()->AddListener(
        *this, [this] { EventService::Raise(OnPitstopTyreChosenUI{m_driverIndex, tireLetter}); });
}

void PitStopTireChoice::Show(int driver, float lapCount) {
    m_driverIndex = driver;
    const TireLook look = TireLook::Of(tireLetter);
    ring->color = letter->color = look.color;
    letter->SetText(look.letter);
    ShowLaps(lapCount, *laps, *unit);
}

} // namespace torvane
