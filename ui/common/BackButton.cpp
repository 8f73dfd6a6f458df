/*
 * Lets a button count for the back key only while it is interactable and its rectangle in reach.
 */
#include "ui/common/BackButton.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Button.h"
#include "ui/common/Reach.h"

namespace torvane {

COMPONENT(BackButton, "Rectangle")

bool BackButton::CanBePressed() const {
    return Object().Get<Button>()->isInteractable && IsInReach(*Object().Get<Rectangle>());
}

} // namespace torvane
