/*
 * Sets a rectangle's side margins each frame so that its width stays within the preferred one.
 */
#include "ui/common/widgets/MaxSizedRectTransform.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(MaxSizedRectTransform, "Rectangle")

void MaxSizedRectTransform::OnFrame() {
    auto& rectangle = *Object().Get<Rectangle>();
    // Adding the margins back gives the full width, whatever the last frame set: 1526 leaves 200
    // spare on each side.
    const float available = rectangle.ActualSize().x + rectangle.margins.left + rectangle.margins.right;
    const float spare = std::max(0.0f, available - preferredWidth) / 2;
    rectangle.margins.left = spare + leftPadding;
    rectangle.margins.right = spare + rightPadding;
}

} // namespace torvane
