#pragma once
#include "engine/scene/GameSystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"

namespace torvane {

// Draws the device's alerts over everything else and passes the player's answer back.
class AlertDisplay : public GameSystem {
public:
    void OnFrame() override;

    Ref<SceneObject> window;
    Ref<Label> title;
    Ref<Label> message;
    // One for each button that an alert may have; those that it lacks are hidden.
    std::vector<Ref<Button>> buttons;
    MEMBERS(window, title, message, buttons)

private:
    void Show();

    bool m_isShown = false;
};

} // namespace torvane
