/*
 * Turns a frame's touches and wheel into calls on the handlers of the objects that lie there.
 * BeginFrame finds or makes the Press of a touch, which remembers from Begin through Move to End
 * who took the press and who the drag. ObjectAt picks the object in front, and FindTaker offers
 * the event from there up through the parents. Touches that began on the bare scene go on to
 * SceneTouches once the widgets have had theirs. Handlers may destroy things while they are told,
 * so a Press holds Refs that are checked again before use.
 */
#include "engine/ui/Pointer.h"

#include "engine/scene/Failure.h"
#include "engine/scene/World.h"
#include "engine/ui/FirstLook.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/SceneTouches.h"
#include "engine/ui/UserInterface.h"

#include <ranges>

namespace torvane {
namespace {

// Whether touches at that point get past the object, to what lies below it.
bool LetsThrough(const SceneObject& object, Vector2 pixel) {
    // Without a rectangle nothing holds touches back. A group that doesn't block touches shuts off
    // its whole branch, and an active clip shuts off what lies below it wherever the point is
    // outside of its rectangle.
    const auto* rectangle = object.Get<Rectangle>();
    if (!rectangle) return true;
    const Rectangle::Companions& beside = rectangle->Beside();
    if (beside.group && !beside.group->blocksTouches) return false;
    return !beside.clip || !beside.clip->IsActive() || rectangle->Contains(pixel);
}

// Asks the ancestors up to the root, where null ends the walk. A canvas deeper in the scene is
// thus still bound by the clips and groups above it, which FindAt doesn't see because it starts at
// the canvas.
bool IsInReach(const SceneObject* object, Vector2 pixel) {
    return !object || (LetsThrough(*object, pixel) && IsInReach(object->Parent(), pixel));
}

bool CatchesTouch(const SceneObject& object, Vector2 pixel) {
    const auto* rectangle = object.Get<Rectangle>();
    if (!rectangle) return false;
    const Rectangle::Companions& beside = rectangle->Beside();
    const auto catches = [](const Graphic* graphic) { return graphic->IsActive() && graphic->catchesTouches; };
    const bool isUntouchable = beside.group && !beside.group->blocksTouches;
    return !isUntouchable && std::ranges::any_of(beside.graphics, catches) && rectangle->Contains(pixel);
}

// Against the order in which they are drawn, so that the first one found lies in front.
SceneObject* FindAt(SceneObject& object, Vector2 pixel) {
    // Children come before the object itself, as they lie over it. One that juts out of its parent
    // is still found: only a clip or a group stops the way down, not the parent's rectangle.
    if (LetsThrough(object, pixel)) {
        for (SceneObject* child : object.Children() | std::views::reverse) {
            if (!child->IsActive() || !Canvas::IsAmongOthers(*child)) continue;
            if (SceneObject* found = FindAt(*child, pixel)) return found;
        }
    }
    return CatchesTouch(object, pixel) ? &object : nullptr;
}

bool IsInteractable(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        if (const auto* group = at->Get<CanvasGroup>(); group && !group->isInteractable) return false;
    }
    return true;
}

PointerHandler* HandlerOf(const Ref<Component>& component) {
    return component ? component->As<PointerHandler>() : nullptr;
}

} // namespace

SceneObject* Pointer::ObjectAt(Vector2 pixel) const {
    for (const Canvas* canvas : m_interface.Canvases() | std::views::reverse) {
        if (!IsInReach(canvas->Object().Parent(), pixel)) continue;
        if (SceneObject* found = FindAt(canvas->Object(), pixel)) return found;
    }
    return nullptr;
}

bool Pointer::IsOverInterface() const { return IsOverInterface(World::Current().input.PointerPosition()); }

template <class Offer>
Component* Pointer::FindTaker(SceneObject* target, Offer&& offer) {
    for (Ref<SceneObject> object = target; object; object = object->Parent()) {
        // Passes over the object but goes on upwards: a list above a group that isn't interactable
        // can still take the wheel while the pointer is over that group.
        if (!IsInteractable(*object)) continue;
        // Walks over a copy, so that a handler can change the object's components meanwhile.
        for (const Ref<Component> component : std::vector<Component*>(object->Components())) {
            PointerHandler* handler = component && component->IsActive() ? HandlerOf(component) : nullptr;
            bool isTaken = false;
            if (handler) Guarded(object->Name(), [&] { isTaken = offer(*handler); });
            if (isTaken) return component.Get();
            // The handler may have destroyed the object, and then there is no parent to go on to.
            if (!object) return nullptr;
        }
    }
    return nullptr;
}

void Pointer::BeginFrame() {
    System<FirstLook>().WatchFinger();
    const std::vector<Touch> touches = World::Current().input.Touches();
    std::vector<Touch> onScene;
    for (const Touch& touch : touches) {
        PointerEvent event{touch.id, touch.position, touch.movement, touch.position, nullptr};
        if (touch.phase == Touch::Phase::Began) Begin(event);
        const auto press = m_presses.find(touch.id);
        if (press == m_presses.end()) continue;
        // Comes before the phases are told apart, so that the scene also gets the first and the
        // last frame of its touch.
        if (press->second.isOnScene) onScene.push_back(touch);
        if (touch.phase == Touch::Phase::Began) continue;
        event.start = press->second.start;
        event.target = press->second.target.Get();
        // An ended touch still moves first, so a last jump beyond the threshold becomes a drag
        // before End decides about a click.
        if (touch.phase != Touch::Phase::Stationary) Move(event, press->second);
        if (touch.phase == Touch::Phase::Ended) {
            Press ended = std::move(press->second);
            m_presses.erase(press);
            End(event, ended);
        }
    }
    System<SceneTouches>().Follow(onScene);
    // The event is blank here: who hears of this exit finds 0, 0 as its position.
    if (touches.empty() && m_hovered) Hover({}, nullptr);
    if (const float notches = World::Current().input.Wheel(); notches != 0) Turn(notches);
}

void Pointer::Turn(float notches) {
    const Vector2 position = World::Current().input.PointerPosition();
    const PointerEvent event{.position = position, .start = position, .target = ObjectAt(position)};
    if (!event.target) System<SceneTouches>().wheelTurned(notches);
    FindTaker(event.target, [&](PointerHandler& handler) { return handler.OnWheel(event, notches); });
}

void Pointer::Begin(const PointerEvent& touch) {
    const bool isTooEarly = !System<FirstLook>().Accepts(touch.position);
    SceneObject* target = ObjectAt(touch.position);
    PointerEvent event = touch;
    event.target = target;
    // Cleared before the handlers hear of the press, so that one of them can set the focus anew.
    m_focus = {};
    Press& press = m_presses[touch.touch];
    press = {.target = target, .start = touch.position, .isOnScene = !target && !isTooEarly, .isTooEarly = isTooEarly};
    Hover(event, target);
    // The offer returns false, so the walk goes on to the root and OnTouched reaches more than the
    // one that takes the press below.
    FindTaker(target, [&](PointerHandler& handler) {
        press.touched.emplace_back(dynamic_cast<Component*>(&handler));
        handler.OnTouched(event);
        return false;
    });
    press.pressed = FindTaker(target, [&](PointerHandler& handler) { return handler.OnPointerDown(event); });
}

void Pointer::Move(const PointerEvent& event, Press& press) {
    // The threshold is in units, the positions are in pixels: at 2 pixels in a unit the touch has
    // to go more than 28 pixels. isDrag then stays set, so the drag is offered once, even if
    // nobody takes it.
    if (!press.isDrag && Distance(event.position, press.start) > kDragThreshold * Canvas::UnitScale()) {
        press.isDrag = true;
        System<FirstLook>().LetGo();
        press.dragged =
            FindTaker(press.target.Get(), [&](PointerHandler& handler) { return handler.OnBeginDrag(event); });
        // What becomes a drag is no press any more, except for who takes both.
        if (press.dragged && !(press.pressed == press.dragged)) Lift(event, press);
    }
    if (press.dragged) Guarded("A drag", [&] { HandlerOf(press.dragged)->OnDrag(event); });
    Hover(event, ObjectAt(event.position));
}

void Pointer::Lift(const PointerEvent& event, Press& press) {
    // Emptied before anybody is told, and pressed is cleared at the end, so that End can lift
    // again after a drag without telling anyone twice.
    for (const Ref<Component>& touched : std::exchange(press.touched, {})) {
        if (touched) Guarded("A touch", [&] { HandlerOf(touched)->OnReleased(event); });
    }
    if (press.pressed) Guarded("A touch", [&] { HandlerOf(press.pressed)->OnPointerUp(event); });
    press.pressed = {};
}

void Pointer::End(const PointerEvent& event, Press& press) {
    // Releases come before the drop or the click. The object under the touch is looked up only
    // afterwards, as they may have changed what lies there.
    Lift(event, press);
    SceneObject* target = ObjectAt(event.position);
    if (press.dragged) {
        // Where it is let go asks what was dragged, which the end of the drag puts back in its place.
        FindTaker(target, [&](PointerHandler& handler) { return handler.OnDrop(event); });
        // Asked again, since OnDrop may have destroyed what was dragged.
        if (press.dragged) Guarded("A drag", [&] { HandlerOf(press.dragged)->OnEndDrag(event); });
        return;
    }
    // Nobody wanted the drag, so it still counts as a click where it began.
    if (press.target && press.target == target && !press.isTooEarly) {
        FindTaker(target, [&](PointerHandler& handler) { return handler.OnPointerClick(event); });
    }
}

void Pointer::Hover(const PointerEvent& event, SceneObject* target) {
    if (m_hovered == target) return;
    // Tells the handlers all the way up. When the pointer goes from one child to its sibling,
    // their parent gets an exit and then an enter.
    const auto tell = [&](SceneObject* object, void (PointerHandler::*call)(const PointerEvent&)) {
        FindTaker(object, [&](PointerHandler& handler) {
            (handler.*call)(event);
            return false;
        });
    };
    tell(m_hovered.Get(), &PointerHandler::OnPointerExit);
    m_hovered = target;
    tell(target, &PointerHandler::OnPointerEnter);
}

} // namespace torvane
