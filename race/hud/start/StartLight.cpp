/*
 * Switches a lamp and its glow together; when lit, the glow starts at 1.4 times its size and
 * shrinks to normal.
 */
#include "race/hud/start/StartLight.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"

namespace torvane {

COMPONENT(StartLight, "Rectangle")

void StartLight::SetOn(bool value) {
    lamp->SetActive(value);
    glow->SetActive(value);
    if (!value) return;
    glow->SetLocalScale({1.4f, 1.4f, 1});
    ScaleTo(*glow, {1, 1, 1}, 0.15f);
}

} // namespace torvane
