#pragma once
#include "engine/scene/view/ActiveList.h"

namespace torvane {

// How the screen's picture is finished. The one that became active last counts.
class PictureLook : public Listed<PictureLook> {
public:
    // How far darkness reaches in from the corners, from 0 to 1.
    float darkCorners = 0;
    MEMBERS(darkCorners)
};

} // namespace torvane
