#include "race/hud/slots/PitStopButton.h"

#include "engine/scene/ComponentClass.h"
#include "race/model/TireLook.h"

namespace torvane {

COMPONENT(PitStopButton, "Rectangle")

void PitStopButton::SetState(State state) {
    if (std::exchange(m_state, state) == state) return;
    mainText->Object().SetActive(state != State::Requested);
    toPitStopParent->SetActive(state == State::Requested);
    mainText->SetKey(state == State::InPitLane ? "RacingUI.PitLane"
                     : state == State::LastLap ? "RacingUI.LastLap"
                                               : "RacingUI.PitStop");
}

void PitStopButton::SetRequest(TireType tire, float laps) {
    if (std::exchange(m_tire, tire) != tire) {
        const TireLook look = TireLook::Of(tire);
        tireImage->color = tireType->color = look.color;
        tireType->SetText(look.letter);
    }
    // It never says "in 0 laps".
    const int tenths = std::max(1, static_cast<int>(laps * 10));
    if (std::exchange(m_laps, tenths) == tenths) return;
    distanceToPit->SetText(System<Texts>().Get("RacingUI.PitIn", static_cast<float>(tenths) / 10));
}

} // namespace torvane
