#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Ring.h"
#include "race/sim/TireType.h"

namespace torvane {

// Calls a driver into the pits, and takes it back.
class PitStopButton : public Component {
public:
    enum class State { Idle, Requested, InPitLane, LastLap };

    void SetState(State state);
    // The tyres that wait for him, and the laps until he comes for them.
    void SetRequest(TireType tire, float laps);

    Ref<Label> m_mainText;
    Ref<SceneObject> m_toPitStopParent;
    Ref<Ring> m_tireImage;
    Ref<Label> m_tireType;
    Ref<Label> m_distanceToPit;
    MEMBERS(m_mainText, m_toPitStopParent, m_tireImage, m_tireType, m_distanceToPit)

private:
    State m_state = State::Idle;
    TireType m_tire{};
    // In tenths.
    int m_laps = -1;
};

} // namespace torvane
