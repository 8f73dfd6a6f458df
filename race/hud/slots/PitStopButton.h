#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Ring.h"
#include "race/sim/Race.h"

namespace torvane {

// Calls a driver into the pits, and takes it back.
class PitStopButton : public Component {
public:
    // Once a frame.
    void Follow(const Race& race, int car);

    Ref<Label> mainText;
    Ref<SceneObject> toPitStopParent;
    Ref<Ring> tireImage;
    Ref<Label> tireType;
    Ref<Label> distanceToPit;
    MEMBERS(mainText, toPitStopParent, tireImage, tireType, distanceToPit)

private:
    enum class State { Idle, Requested, InPitLane, LastLap };

    static State StateOf(const Race& race, int car);
    void SetState(State state);
    // The tyres that wait for him, and the laps until he comes for them.
    void ShowRequest(TireType tire, float laps);

    State m_state = State::Idle;
    TireType m_tire{};
    // In tenths.
    int m_laps = -1;
};

} // namespace torvane
