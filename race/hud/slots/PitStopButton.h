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

    Ref<Label> mainText;
    Ref<SceneObject> toPitStopParent;
    Ref<Ring> tireImage;
    Ref<Label> tireType;
    Ref<Label> distanceToPit;
    MEMBERS(mainText, toPitStopParent, tireImage, tireType, distanceToPit)

private:
    State m_state = State::Idle;
    TireType m_tire{};
    // In tenths.
    int m_laps = -1;
};

} // namespace torvane
