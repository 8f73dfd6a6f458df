#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/scene/motion/Tween.h"

namespace torvane {

Tween MoveTo(SceneObject& object, Vector3 worldPosition, float seconds);
Tween MoveLocalTo(SceneObject& object, Vector3 position, float seconds);
Tween ScaleTo(SceneObject& object, Vector3 scale, float seconds);
// By angles, so that several turns can be made.
Tween RotateBy(SceneObject& object, Vector3 degrees, float seconds);
Tween RotateTo(SceneObject& object, Quaternion localRotation, float seconds);
// A smooth curve from where the object is through all points, in world positions.
Tween MoveAlong(SceneObject& object, std::vector<Vector3> points, float seconds);
// Swings out and comes to rest where it began: a blow to the scale or the position.
Tween PunchScale(SceneObject& object, Vector3 by, float seconds, int swings = 5);
Tween PunchPosition(SceneObject& object, Vector3 by, float seconds, int swings = 5);
// Moves there in so many leaps of that height.
Tween JumpTo(SceneObject& object, Vector3 localPosition, float height, int leaps, float seconds);

} // namespace torvane
