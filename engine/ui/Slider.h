#pragma once
#include "engine/scene/Signal.h"
#include "engine/ui/PointerHandler.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// A number between two others as a length: something to drag, or a progress bar where it isn't interactable.
// `changed` tells of every change but those that SetSilently makes.
class Slider : public Component, public PointerHandler {
public:
    float value = 0;
    float minimum = 0;
    float maximum = 1;
    bool hasWholeNumbers = false;
    bool isInteractable = true;
    // Reaches from the left end to the value, and stands at it; each fills a rectangle that is as long as the way.
    Ref<Rectangle> fill;
    Ref<Rectangle> handle;
    MEMBERS(value, minimum, maximum, hasWholeNumbers, isInteractable, fill, handle)

    Signal<float> changed;

    void Set(float newValue);
    void SetSilently(float newValue);
    void SetRange(float newMinimum, float newMaximum);
    // From 0 to 1.
    float Share() const { return maximum > minimum ? (value - minimum) / (maximum - minimum) : 0; }

    void OnLateFrame() override { Show(); }
    bool OnPointerClick(const PointerEvent& event) override;
    bool OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override { SetAt(event.position); }

private:
    float Fitting(float wanted) const;
    void SetAt(Vector2 pixel);
    void Show();
};

} // namespace torvane
