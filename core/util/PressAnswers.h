#pragma once
#include "engine/scene/World.h"

namespace torvane {

// Lives as long as the game and answers every press of a button or a toggle: the device vibrates where the player wants
// it, and a button that has neither clips of its own nor a ButtonAdvanced, which sounds by itself, gets the usual
// sound. What a toggle switches has its own.
class PressAnswers : public Component {
public:
    void OnCreated() override;

private:
    static void Answer(const SceneObject& pressed);
};

} // namespace torvane
