#pragma once
#include "engine/scene/view/VirtualCamera.h"
#include "garage/cars/Momentum.h"

namespace torvane {

struct SceneTouch;

// Turns its object under the player's finger, and tilts the camera that looks at it: a drag does the one or the other,
// as it began. Both ease out; left alone the object turns slowly on.
class PodiumTurn : public Component {
public:
    float autoRotationSpeed = 0.8f;
    // Degrees for each unit of the canvas.
    float horizontalRotationSpeedMultiplier = 0.035f;
    float verticalRotationSpeedMultiplier = 0.04f;
    // What remains from one sixtieth of a second to the next.
    float easingSpeedMultiplier = 0.85f;
    // How high the camera may stand over its target, in degrees.
    float minAngle = 20;
    float maxAngle = 50;
    // What it looks at is this object.
    Ref<VirtualCamera> mainCam;
    MEMBERS(autoRotationSpeed, horizontalRotationSpeedMultiplier, verticalRotationSpeedMultiplier,
            easingSpeedMultiplier, minAngle, maxAngle, mainCam)

    // As nobody has touched it.
    void ResetRotation();
    // Once around, whatever the finger does.
    void TurnAround(float seconds);

    void OnCreated() override;
    void OnStarted() override;
    void OnDisabled() override { ResetRotation(); }
    void OnFrame() override;

private:
    enum class Axis { None, Horizontal, Vertical };

    void Follow(const SceneTouch& touch);
    void Turn(float degrees);
    void Tilt(float degrees);

    Pose m_cameraStart;
    Pose m_start;
    bool m_hasStarted = false;
    bool m_wasTouched = false;
    bool m_isDragged = false;
    Axis m_axis = Axis::None;
    // Of the finger in this frame, in units.
    float m_way = 0;
    Momentum m_momentum;
    float m_idleTime = 0;
    float m_direction = 1;
    float m_angle = 0;
    float m_tilt = 0;
    // Of a turn around.
    float m_roundSpeed = 0;
    float m_roundLeft = 0;
};

} // namespace torvane
