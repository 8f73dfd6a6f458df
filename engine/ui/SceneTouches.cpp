/*
 * Turns touches on the bare scene into taps, drags and two-finger grips, and tells them through
 * signals. Follow gets the touches from Pointer, keeps a Finger for each one that Begin accepts,
 * and converts positions from pixels to units. One finger goes to Drag, several go to Grip; ended
 * fingers are dealt with last, so their final movement still counts.
 */
#include "engine/ui/SceneTouches.h"

#include "engine/base/FindIn.h"
#include "engine/scene/Failure.h"
#include "engine/scene/view/Camera.h"
#include "engine/ui/UserInterface.h"

namespace torvane {
namespace {

template <class... Arguments>
void Tell(Signal<Arguments...>& signal, Arguments... arguments) {
    Guarded("A touch on the scene", [&] { signal(arguments...); });
}

} // namespace

// The interface's frames bring the touches.
SceneTouches::SceneTouches() { System<UserInterface>(); }

std::optional<RayHit> SceneTouches::HitAt(Vector2 pixel) {
    std::vector<Camera*> cameras = ActiveList<Camera>::Current();
    std::erase_if(cameras,
                  [&](const Camera* camera) { return camera->target || !camera->PixelRect().Contains(pixel); });
    // The camera with the greatest depth ends up at the back of the list, where the search begins.
    std::ranges::stable_sort(cameras, {}, &Camera::depth);
    while (!cameras.empty()) {
        const Camera& front = *cameras.back();
        if (auto hit = CastRay(front.ScreenPointToRay(pixel), front.farClip, front.cullingMask)) return hit;
        // A camera that paints a background hides those behind it, so they can't be hit through
        // it.
        if (front.background != Camera::Background::Nothing) break;
        cameras.pop_back();
    }
    return std::nullopt;
}

void SceneTouches::Follow(const std::vector<Touch>& touches) {
    const float scale = Canvas::UnitScale();
    for (const Touch& touch : touches) {
        if (touch.phase == Touch::Phase::Began) Begin(touch);
        auto* finger = FindIn(m_fingers, touch.id, &Finger::id);
        // A touch that Begin turned away has no finger and stays ignored until it ends.
        if (!finger) continue;
        finger->touch.position = touch.position / scale;
        finger->touch.movement = touch.movement / scale;
    }
    if (m_fingers.size() == 1) Drag(m_fingers[0]);
    if (m_fingers.size() > 1) Grip();
    for (const Touch& touch : touches) {
        const auto finger = std::ranges::find(m_fingers, touch.id, &Finger::id);
        if (touch.phase != Touch::Phase::Ended || finger == m_fingers.end()) continue;
        Finger ended = std::move(*finger);
        // Removed before the signals go out, so that their listeners already find the finger gone.
        m_fingers.erase(finger);
        EndDrag(ended);
        // Asked at the release, since a widget may have come to lie there after the touch began.
        const bool isCovered = System<UserInterface>().GetPointer().IsOverInterface(touch.position);
        if (ended.mayTap && !isCovered) Tell<const SceneTouch&>(tapped, ended.touch);
    }
}

void SceneTouches::Begin(const Touch& touch) {
    if (SceneCamerasOff::IsHeld()) return;
    Finger& finger = m_fingers.emplace_back(touch.id);
    finger.touch.start = touch.position / Canvas::UnitScale();
    if (const auto hit = HitAt(touch.position)) {
        finger.touch.hit = hit->collider;
        finger.touch.point = hit->point;
    }
}

void SceneTouches::Drag(Finger& finger) {
    // No scaling here, unlike in Pointer: both points are in units already.
    if (!finger.isDrag && Distance(finger.touch.position, finger.touch.start) > Pointer::kDragThreshold) {
        finger.isDrag = true;
        finger.mayTap = false;
        Tell<const SceneTouch&>(dragBegan, finger.touch);
    }
    if (finger.isDrag && finger.touch.movement != Vector2{}) Tell<const SceneTouch&>(dragged, finger.touch);
}

void SceneTouches::EndDrag(Finger& finger) {
    // Clears the mark first, so Grip can call this every frame and the end is told once.
    if (std::exchange(finger.isDrag, false)) Tell<const SceneTouch&>(dragEnded, finger.touch);
}

void SceneTouches::Grip() {
    for (Finger& finger : m_fingers) {
        EndDrag(finger);
        finger.mayTap = false;
        // The one that stays when the others have left drags on from here.
        finger.touch.start = finger.touch.position;
    }
    // Only the first two fingers count; further ones just lose their tap and drag.
    const SceneTouch& first = m_fingers[0].touch;
    const SceneTouch& second = m_fingers[1].touch;
    if (first.movement == Vector2{} && second.movement == Vector2{}) return;
    const Vector2 now = second.position - first.position;
    // Takes both movements back to get the span of the frame before. If the first rests at 0 and
    // the second goes from 100 to 120, now is 120, before is 100 and spread is 20. As nothing is
    // kept between frames, a third finger can move up without a jump.
    const Vector2 before = now - second.movement + first.movement;
    Tell<const SceneGrip&>(gripped, {.middle = first.position + now / 2,
                                     .movement = (first.movement + second.movement) / 2,
                                     .distance = Length(now),
                                     .spread = Length(now) - Length(before),
                                     .twist = std::atan2(Cross(before, now), Dot(before, now)) / kDegrees});
}

} // namespace torvane
