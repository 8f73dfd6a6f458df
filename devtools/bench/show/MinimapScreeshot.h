#pragma once
#include "engine/scene/view/Camera.h"

namespace torvane {

// Writes what a camera sees from above into a picture: at once, and whenever K is pressed.
class MinimapScreeshot : public Component {
public:
    void OnStarted() override;
    void OnLateFrame() override;
    void TakeHiResShot() { takeHiResShot = true; }
    OPERATIONS(TakeHiResShot)

    Ref<Camera> cam;
    float pixelsPerMetre = 1;
    MEMBERS(cam, pixelsPerMetre)

private:
    void Write() const;

    int resWidth = 0;
    int resHeight = 0;
    bool takeHiResShot = false;
};

} // namespace torvane
