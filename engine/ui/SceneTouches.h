#pragma once
#include "engine/platform/Input.h"
#include "engine/scene/Signal.h"
#include "engine/scene/view/Collider.h"

#include <vector>

namespace torvane {

// A finger on the scene behind the widgets. Lengths are in units of the canvas, from the screen's lower left corner.
struct SceneTouch {
    Vector2 start;
    Vector2 position;
    // Since the last frame.
    Vector2 movement;
    // What it began on, and where in the world; none for the open sky.
    Ref<Collider> hit;
    Vector3 point;
};

// Two fingers on the scene, and what they did since the last frame.
struct SceneGrip {
    // Between them.
    Vector2 middle;
    Vector2 movement;
    float distance = 0;
    // How far they have moved apart; below 0 for a pinch.
    float spread = 0;
    // In degrees, anticlockwise.
    float twist = 0;
};

// Tells of touches that no widget has caught: the headquarters' buildings, cars to turn and packs to open hear them.
// What began on a widget never comes, nor what began while the scene's cameras were off.
class SceneTouches {
public:
    SceneTouches();

    // The nearest collider that the picture shows there.
    static std::optional<RayHit> HitAt(Vector2 pixel);

    // Pressed and released without a drag in between, and without anything coming in front of it.
    Signal<const SceneTouch&> tapped;
    // One finger; a second one ends its drag.
    Signal<const SceneTouch&> dragBegan;
    Signal<const SceneTouch&> dragged;
    Signal<const SceneTouch&> dragEnded;
    Signal<const SceneGrip&> gripped;
    // Of the mouse, up above 0.
    Signal<float> wheelTurned;

private:
    friend class Pointer;
    struct Finger {
        int id = 0;
        SceneTouch touch;
        bool isDrag = false;
        bool mayTap = true;
    };

    // The frame's touches, without those that belong to widgets.
    void Follow(const std::vector<Touch>& touches);
    void Begin(const Touch& touch);
    void Drag(Finger& finger);
    void EndDrag(Finger& finger);
    void Grip();

    std::vector<Finger> m_fingers;
};

} // namespace torvane
