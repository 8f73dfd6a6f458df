#pragma once
#include "engine/scene/World.h"

namespace torvane {

// The back key presses the button beside this, whenever a tap could: nothing lies over it. So each screen's way out is
// told once, and of several that are open one above the other only the foremost closes.
class BackButton : public Component {
public:
    void OnCreated() override { System<Key>(); }

private:
    // Answers before anything in the frame has changed what lies over what.
    class Key : public WorldSystem {
    public:
        void BeginFrame() override;
    };

    bool IsInReach() const;
};

} // namespace torvane
