#pragma once
#include "engine/scene/view/Camera.h"

namespace torvane {

// Writes what a camera sees from above into a picture: at once, and whenever K is pressed.
class MinimapScreeshot : public Component {
public:
    void OnStarted() override;
    void OnLateFrame() override;
    void TakeHiResShot() { m_isShotWanted = true; }
    OPERATIONS(TakeHiResShot)

    Ref<Camera> cam;
    float pixelsPerMetre = 1;
    MEMBERS(cam, pixelsPerMetre)

private:
    void Write() const;

    int m_resWidth = 0;
    int m_resHeight = 0;
    bool m_isShotWanted = false;
};

} // namespace torvane
