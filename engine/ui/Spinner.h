#pragma once
#include "engine/scene/World.h"

namespace torvane {

// Keeps turning: something is being waited for.
class Spinner : public Component {
public:
    float degreesPerSecond = 300;
    MEMBERS(degreesPerSecond)

    void OnFrame() override {
        const float turn = -degreesPerSecond * World::Current().clock.UnscaledFrameTime();
        Object().SetLocalRotation(Object().LocalPose().rotation * Quaternion::FromEuler({0, 0, turn}));
    }
};

} // namespace torvane
