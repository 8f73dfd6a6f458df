#pragma once
#include "engine/scene/SceneObject.h"

namespace torvane {

// Stands on each main screen: there the back key asks whether to end the game.
class BackKeyQuits : public Component {
public:
    // It is there with nothing over it, and no show has the stage.
    bool IsOnTop() const;

    void OnFrame() override;

    // What may lie over this screen; while one of them shows, the key is theirs.
    std::vector<Ref<SceneObject>> screensAbove;
    MEMBERS(screensAbove)

private:
    // In the last frame too: a key that has just closed something above doesn't ask.
    bool m_wasOnTop = false;
};

} // namespace torvane
