#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/Ring.h"

namespace torvane {

// How well the team drives in one respect: a ring that fills in steps, and the score from 0 to 5 in it.
class PlayerStatsGauge : public Component {
public:
    // From 0 to 100.
    void SetScore(float score);

    Ref<Ring> fill;
    Ref<Label> value;
    // What there is of the ring at the lowest and at the highest score.
    float minFill = 0;
    float maxFill = 1;
    int incrementCount = 50;
    MEMBERS(fill, value, minFill, maxFill, incrementCount)
};

} // namespace torvane
