#pragma once
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/view/Camera.h"
#include "race/model/RaceFlowEvents.h"
#include "race/sim/RaceEvents.h"

namespace torvane {

// The race from above: the race's camera hangs over a picture of the circuit that was taken once, on which only the
// cars' marks move. It stays with the car that the player looks at until he pushes the picture away.
class GlobalCamera : public SceneSystem {
public:
    // Marks and picture are shown here alone.
    static constexpr int kLayer = 30;

    // Opens or closes the view, when the race and the tutorial allow it now.
    void DoubleTapped(bool fromMinimap);
    bool IsOpen() const { return m_isOpen; }
    // For staff: the whole place itself from above, instead of its picture.
    void DisplayGlobal(bool value);

    void OnCreated() override;
    void OnLateFrame() override;

    // Looks straight down.
    Ref<Camera> overhead;
    Ref<Camera> racingCamera;
    // Metres from the middle of the view to its upper edge.
    float portraitSize = 400;
    float landscapeSize = 250;
    // While one of them is there, the player has something else to decide.
    std::vector<Ref<SceneObject>> NoTopViewWhenActiveObjects;
    MEMBERS(overhead, racingCamera, portraitSize, landscapeSize)

private:
    bool IsAllowed() const;
    void SetOpen(bool value);
    void Pan(Vector2 movement);
    void Place();
    void DrawRoad();
    void HearPracticeBegin(const OnFreePracticeStateBegin&);
    void HearStartGrid(const OnStartGrid&) { m_allowedToDoubleTap = false; }
    void HearTurnOffGridCam(const OnTurnOffGridCam&) { m_allowedToDoubleTap = true; }
    void HearLastMeters(const OnLastMetersReached& event);

    bool m_allowedToDoubleTap = false;
    bool m_isOpen = false;
    uint32_t m_racingCameraCullingMask = 0;
    // On the ground: where the view is, and the picture's middle and half its length.
    Vector2 m_place;
    Vector2 m_middle;
    float m_reach = 0;
    // Seconds until the view goes back to the car, once the finger has left.
    float m_panningLeft = 0;
    bool m_isHeld = false;
};

} // namespace torvane
