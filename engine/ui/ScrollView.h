#pragma once
#include "engine/scene/Signal.h"
#include "engine/ui/Group.h"
#include "engine/ui/PointerHandler.h"
#include "engine/ui/Rectangle.h"

#include <optional>

namespace torvane {

// A window onto content that may be larger than it. A drag along an axis that it doesn't scroll goes on to the scroll
// view around it.
class ScrollView : public Arranger, public PointerHandler {
public:
    Ref<Rectangle> content;
    bool isHorizontal = false;
    bool isVertical = true;
    // What happens at the ends: the content gives way and springs back, stops, or goes on.
    enum class Bounds { Elastic, Hard, None };
    Bounds bounds = Bounds::Elastic;
    bool hasInertia = true;
    MEMBERS(content, isHorizontal, isVertical, bounds, hasInertia)

    // The share of the hidden part that lies to the left and below: 0 1 shows the upper left corner. A position that
    // was set holds for the content as it is arranged next, with all that was added to it until then.
    Vector2 NormalizedPosition() const;
    void SetNormalizedPosition(Vector2 position);
    void SetHorizontalPosition(float position) { m_wanted[0] = position; }
    void SetVerticalPosition(float position) { m_wanted[1] = position; }
    // In units a second.
    Vector2 velocity;

    // With the normalised position.
    Signal<Vector2> scrolled;
    // A press on it or anything it holds, and the drags that it takes.
    Signal<const PointerEvent&> touched;
    Signal<const PointerEvent&> dragBegan;
    Signal<const PointerEvent&> dragEnded;

    void OnLateFrame() override;
    void OnDisabled() override;
    Vector2 PreferredSize(float) override { return {}; }
    void Arrange(Rectangle& own) override;

    void OnTouched(const PointerEvent& event) override;
    bool OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    bool OnWheel(const PointerEvent& event, float notches) override;

private:
    // How much of the content doesn't fit.
    Vector2 Hidden() const;
    // The content's lower left corner, from the view's.
    Vector2 Corner() const;
    // How far the content would have to move to lie within its bounds.
    Vector2 WayBack() const;
    void Settle(float seconds);

    std::optional<float> m_wanted[2];
    // Where the content stood when `scrolled` was raised last.
    std::optional<Vector2> m_reported;
    bool m_isDragged = false;
    // In this frame.
    Vector2 m_dragged;
};

} // namespace torvane
