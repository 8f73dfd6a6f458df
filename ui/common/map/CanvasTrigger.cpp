#include "ui/common/map/CanvasTrigger.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(CanvasTrigger, "Rectangle")

// Two labels leave each other by a unit a frame, the lower one downwards. A pin stays where it is: its own label jumps
// to its other side, the others give way by a unit a frame.
void CanvasTrigger::OnFrame() {
    auto& own = *Object().Get<Rectangle>();
    const Rect place = own.ScreenRect();
    const auto meets = [&place](const Rect& other) {
        return place.x < other.High().x && other.x < place.High().x && place.y < other.High().y &&
               other.y < place.High().y;
    };
    if (ownPin && meets(ownPin->ScreenRect())) {
        const float way = (ownPin->ActualSize().y + own.ActualSize().y) * 1.5f;
        own.position.y += ownPin->ScreenRect().Center().y >= place.Center().y ? way : -way;
        return;
    }
    for (const SceneObject* other : Object().Parent()->Children()) {
        const auto* label = other->Get<CanvasTrigger>();
        if (other == &Object() || !label) continue;
        if (label->ownPin && meets(label->ownPin->ScreenRect())) {
            const float middle = Object().Parent()->Get<Rectangle>()->ScreenRect().Center().y;
            own.position.y += label->ownPin->ScreenRect().Center().y < middle ? 1.0f : -1.0f;
        }
        const Rect theirs = other->Get<Rectangle>()->ScreenRect();
        if (!meets(theirs)) continue;
        const bool isLower = place.Center().y < theirs.Center().y ||
                             (place.Center().y == theirs.Center().y && Object().SiblingIndex() > other->SiblingIndex());
        own.position.y += isLower ? -1.0f : 1.0f;
    }
}

} // namespace torvane
