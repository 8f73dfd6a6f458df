#pragma once
#include "engine/scene/view/VirtualCamera.h"

namespace torvane {

// For staff: the keypad's keys 1 and 2 change between two shots of their practice runs. In a race these keys belong to
// the cars.
class CustomCameraRigScript : public Component {
public:
    void OnFrame() override;

    Ref<VirtualCamera> firstCam;
    Ref<VirtualCamera> secondCam;
    MEMBERS(firstCam, secondCam)

private:
    void Choose(bool isFirst);
};

} // namespace torvane
