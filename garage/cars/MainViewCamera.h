#pragma once
#include "engine/scene/SceneObject.h"
#include "garage/cars/Momentum.h"

namespace torvane {

// Lets drags beside the interface turn its virtual camera around a car, within limits to both sides of where it began.
// The turn eases out when the finger is lifted.
class MainViewCamera : public Component {
public:
    // Degrees to both sides.
    float minAngle = -45;
    float maxAngle = 65;
    // Degrees for each unit of the canvas.
    float rotationSpeedMultiplier = 0.04f;
    // What remains of the turn from one sixtieth of a second to the next.
    float easingSpeedMultiplier = 0.8f;
    // What it turns around.
    Ref<SceneObject> target;
    MEMBERS(minAngle, maxAngle, rotationSpeedMultiplier, easingSpeedMultiplier, target)

    // Back to where it began, at once or before the player's eyes.
    void ResetPosition();
    void TurnBack();
    // Moves what it turns around up in the picture, by looking further down: for a screen that needs more room below.
    void LookDown(float degrees);
    // Once around the car, which wears something new. Drags do nothing meanwhile.
    void ShowAllAround() { m_roundLeft = kRound; }
    bool IsShowingAllAround() const { return m_roundLeft > 0; }
    // How far it has come on that way; all of it at any other time.
    float DegreesAround() const { return kRound - m_roundLeft; }

    void OnCreated() override;
    void OnStarted() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    static constexpr float kRound = 360;
    void TurnTo(float angle);

    Pose m_start;
    bool m_hasStarted = false;
    float m_angle = 0;
    float m_down = 0;
    Momentum m_momentum;
    // Of the turn around the car.
    float m_roundLeft = 0;
    bool m_isDragged = false;
    // Of the finger in this frame, to the right, in units.
    float m_way = 0;
};

} // namespace torvane
