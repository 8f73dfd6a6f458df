/*
 * Writes width divided by height into the label on its own object, but only when the ratio has
 * changed; a square screen counts as Portrait.
 */
#include "devtools/AspectRatioDetector.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(AspectRatioDetector, "Label")

void AspectRatioDetector::OnFrame() {
    const Vector2 size = World::Current().screen.Size();
    const float ratio = size.x / size.y;
    if (ratio == m_shown) return;
    m_shown = ratio;
    Object().Get<Label>()->SetText(
        Format("Screen aspect ratio: {0:F2}\n{1}", ratio, ratio > 1 ? "Landscape" : "Portrait"));
}

} // namespace torvane
