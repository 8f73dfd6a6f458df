/*
 * Declares tweens for UI objects. The caller gives the object, the value to end at and the
 * seconds; the start isn't a parameter, because it is read from the object itself.
 */
#pragma once
#include "engine/scene/motion/ObjectMotion.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"

namespace torvane {

Tween FadeTo(CanvasGroup& group, float alpha, float seconds);
Tween FadeTo(Graphic& graphic, float alpha, float seconds);
Tween ColorTo(Graphic& graphic, Color color, float seconds);
Tween MoveTo(Rectangle& rectangle, Vector2 position, float seconds);
Tween SizeTo(Rectangle& rectangle, Vector2 size, float seconds);
Tween FillTo(Image& image, float fillAmount, float seconds);
// To a normalised position.
Tween ScrollTo(ScrollView& scroll, Vector2 position, float seconds);

} // namespace torvane
