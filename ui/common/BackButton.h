#pragma once
#include "engine/scene/view/ActiveList.h"
#include "ui/common/BackKey.h"

namespace torvane {

// The back key presses the button beside this, whenever a tap could: nothing lies over it. So each screen's way out is
// told once, and of several that are open one above the other only the foremost closes.
class BackButton : public Listed<BackButton> {
public:
    void OnCreated() override { System<BackKey>(); }
    bool CanBePressed() const;
};

} // namespace torvane
