#pragma once
#include "core/events/EventService.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/OrbitalCamera.h"
#include "engine/ui/SceneTouches.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// Circles around one of the player's cars. Sideways swipes turn the view, upright ones and two fingers move it nearer
// or away.
class RacingCamera : public SceneSystem {
public:
    // Looks at another car, from the same side and distance.
    void SwitchCameraTarget(int indexCar);
    int TargetIndex() const { return m_targetIndex; }
    SceneObject* Target() const { return rig->follow.Get(); }
    void UpdateCamera(float delta);
    // Goes to that share of the zoom, 0 for the nearest view, and back after so many seconds, unless the player has
    // zoomed himself by then.
    void Focus(float zoomShare, double seconds);
    Vector3 GetUIPosition(Vector3 worldPosition) const;

    void OnCreated() override;

    Ref<OrbitalCamera> rig;
    // Of the zoom, from the lowest ring of the orbit to the highest.
    float distance = 300;
    float minDistance = 1;
    float maxDistance = 3000;
    MEMBERS(rig, distance, minDistance, maxDistance)

private:
    enum class Direction { Unknown, Turns, Zooms };

    void Grab();
    void Swipe(const SceneTouch& touch);
    void TurnOn();
    void Aim();
    // The picture tells how the car drives.
    void FeelDriving(float seconds);
    // The car leaps ahead and the view opens by so many degrees for a blink; below 0 it falls back.
    void Push(float degrees);
    bool IsOnKerb() const;
    // Away from the car, or towards it below 0.
    void Pull(float way);
    void Zoom(float seconds);
    float ZoomShare() const;
    void HearDisplayed(const OnQualifStartDisplay&) { SetShown(true); }
    void HearResults(const OnRaceResultPanelDisplay&) { SetShown(false); }
    void HearTarget(const OnTargetSwitch& event) { SwitchCameraTarget(event.indexCar); }
    void HearPace(const OnPaceWanted& event);
    void HearOvertaken(const OnCarOvertaken& event);
    void SetShown(bool value);

    int m_targetIndex = -1;
    // The distance that a focus has asked for, and the one to which it returns.
    float m_focused = 0;
    float m_unfocused = 0;
    Direction m_direction = Direction::Unknown;
    bool m_isHeld = false;
    bool m_hasMoved = false;
    // Degrees that the view still turns after the finger has left.
    float m_inertia = 0;
    // The point that it looks at from behind the car.
    Vector3 m_aim;
    // From 0 to 1: how far a boost has widened the picture, and how much it shakes.
    float m_boost = 0;
    float m_shaking = 0;
    bool m_isBoosting = false;
    // Degrees, and how they change.
    float m_push = 0;
    float m_pushSpeed = 0;
};

} // namespace torvane
