#pragma once
#include "engine/base/Vector2.h"

namespace torvane {

class SceneObject;

struct PointerEvent {
    int touch = 0;
    // In pixels of the screen.
    Vector2 position;
    Vector2 movement;
    // Where the touch began.
    Vector2 start;
    SceneObject* target = nullptr;
};

// A component that wants to hear of touches on its object or on anything below it. What it doesn't take goes on to the
// parents.
class PointerHandler {
public:
    virtual ~PointerHandler() = default;
    // A press on it or on anything below it, whoever takes it.
    virtual void OnTouched(const PointerEvent&) {}
    // That press is over, or has become somebody's drag.
    virtual void OnReleased(const PointerEvent&) {}
    // True takes the press; the release then comes too, wherever it happens.
    virtual bool OnPointerDown(const PointerEvent&) { return false; }
    virtual void OnPointerUp(const PointerEvent&) {}
    // Pressed and released on the same object, without a drag in between.
    virtual bool OnPointerClick(const PointerEvent&) { return false; }
    // True takes the drag and everything that follows of it.
    virtual bool OnBeginDrag(const PointerEvent&) { return false; }
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}
    // Something that was dragged is let go here.
    virtual bool OnDrop(const PointerEvent&) { return false; }
    // A turn of the mouse wheel, up above 0.
    virtual bool OnWheel(const PointerEvent&, float /*notches*/) { return false; }
    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}
};

} // namespace torvane
