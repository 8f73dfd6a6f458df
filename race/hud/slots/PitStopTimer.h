#pragma once
#include "engine/scene/motion/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Ring.h"
#include "race/model/RaceModel.h"

namespace torvane {

// Takes the place of a driver's buttons while he is at his box: how long he waits for it, and how long the stop takes.
class PitStopTimer : public Component {
public:
    // Once a frame.
    void Follow(const RaceModel& model, int car);

    // The car has driven out of its picture, and the buttons are back.
    Signal<> OnGone;

    Ref<Label> state;
    Ref<Label> time;
    Ref<Image> carPicture;
    Ref<Animator> animation;
    Ref<Ring> tireRing;
    Ref<Label> tireLetter;
    MEMBERS(state, time, carPicture, animation, tireRing, tireLetter)

private:
    enum class Phase { Away, Waits, Served, Leaves };

    static Phase PhaseOf(const CarOrders& orders, bool isInPits);
    void Begin(Phase phase, const RaceModel& model, int car);
    void Leave();
    void Close();

    Phase m_phase = Phase::Away;
    // Since it left the box.
    float m_leaving = 0;
};

} // namespace torvane
