#pragma once
#include "engine/ui/Label.h"

namespace torvane {

// A driver's place in the race, in large digits. It jumps when it changes.
class DriverPlace : public Component {
public:
    // Once a frame. From 1 on; 0 for a retired car. `isHeard`: the player listens to what happens to this car.
    void Show(int place, bool isFollowed, bool isHeard);

    Ref<Label> number;
    // Behind a place that wins a daily race.
    Ref<SceneObject> ground;
    // In the car that is followed, in the other one, on that ground, and of a retired car.
    Color followedColor;
    Color baseColor;
    Color reachedColor;
    Color retiredColor;
    MEMBERS(number, ground, followedColor, baseColor, reachedColor, retiredColor)

private:
    void Jump(bool isGained, bool isHeard);

    int m_shown = -1;
    double m_nextSound = 0;
};

} // namespace torvane
