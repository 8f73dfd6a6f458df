#pragma once
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/view/Camera.h"
#include "engine/ui/Anchors.h"
#include "race/model/RaceFlowEvents.h"
#include "race/sim/RaceEvents.h"

namespace torvane {

// The race from above: the race's camera hangs over a calm drawing of the whole circuit, on which only the cars' marks
// move. It leans a little towards the car that the player looks at, until he pushes the drawing away.
class GlobalCamera : public SceneSystem {
public:
    // Marks and drawing are shown here alone.
    static constexpr int kLayer = 30;

    // Opens or closes the view, when the race and the tutorial allow it now.
    void DoubleTapped(bool fromMinimap);
    bool IsOpen() const { return m_isOpen; }
    static bool IsSeenFromAbove() { return FindSystem<GlobalCamera>() && System<GlobalCamera>().IsOpen(); }
    // For staff: the whole place itself from above, instead of its drawing.
    void DisplayGlobal(bool value);

    void OnCreated() override;
    void OnLateFrame() override;

    // Looks straight down.
    Ref<Camera> overhead;
    Ref<Camera> racingCamera;
    // What the race's panels cover at the left, right, lower and upper edge, in units of the canvas.
    Edges portraitPanels;
    // The same for a circuit that stands beside the followed car's picture instead of below it.
    Edges portraitPanelsBesidePicture;
    Edges landscapePanels;
    // The drivers' panels stand in its corners.
    Edges landscapeTabletPanels;
    // While one of them is there, the player has something else to decide.
    std::vector<Ref<SceneObject>> NoTopViewWhenActiveObjects;
    MEMBERS(overhead, racingCamera, portraitPanels, portraitPanelsBesidePicture, landscapePanels, landscapeTabletPanels)

private:
    bool IsAllowed() const;
    void SetOpen(bool value);
    void Pan(Vector2 movement);
    void Place();
    // Those that leave the circuit more room.
    const Edges& Panels() const;
    // Of the canvas, on the ground.
    float MetresPerUnit(const Edges& panels) const;
    void DrawRoad();
    void HearPracticeBegin(const OnFreePracticeStateBegin&);
    void HearStartGrid(const OnStartGrid&) { m_allowedToDoubleTap = false; }
    void HearTurnOffGridCam(const OnTurnOffGridCam&) { m_allowedToDoubleTap = true; }
    void HearLastMeters(const OnLastMetersReached& event);

    bool m_allowedToDoubleTap = false;
    bool m_isOpen = false;
    uint32_t m_racingCameraCullingMask = 0;
    // On the ground: where the view leans to, and the circuit's middle and size.
    Vector2 m_place;
    Vector2 m_middle;
    Vector2 m_size;
    // Seconds until the view goes back to the car, once the finger has left.
    float m_panningLeft = 0;
    // What is drawn, and for how many metres to a unit of the screen.
    std::vector<Ref<SceneObject>> m_road;
    float m_roadUnit = 0;
    bool m_isHeld = false;
};

} // namespace torvane
