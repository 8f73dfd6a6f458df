/*
 * Decides on each Init whether the banner shows, and lets the derived class fill it only if it
 * does.
 */
#include "ui/common/home/Banner.h"

namespace torvane {

void Banner::OnCreated() {
    if (!button) button = Object().Get<Button>();
}

void Banner::Init() {
    // Cleared first, so that repeated calls don't pile up listeners.
    button->RemoveAllListeners();
    const bool isAvailable = IsAvailable();
    Object().SetActive(isAvailable);
    if (isAvailable) InitDisplayAndListeners();
}

} // namespace torvane
