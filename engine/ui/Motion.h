#pragma once
#include "engine/scene/motion/ObjectMotion.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace torvane {

Tween FadeTo(CanvasGroup& group, float alpha, float seconds);
Tween FadeTo(Graphic& graphic, float alpha, float seconds);
Tween ColorTo(Graphic& graphic, Color color, float seconds);
Tween MoveTo(Rectangle& rectangle, Vector2 position, float seconds);
Tween SizeTo(Rectangle& rectangle, Vector2 size, float seconds);

} // namespace torvane
