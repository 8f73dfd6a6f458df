/*
 * Sets the callback before the end, so that it's there whenever ShowEnd starts the countdown.
 */
#include "ui/common/popups/CloseAtEnd.h"

#include "ui/common/popups/PopupController.h"

namespace torvane {

void CloseAtEnd(TimerRefresher& timer, const std::optional<DateTime>& end) {
    timer.Callback = [] { System<PopupController>().ClosePopup(); };
    timer.ShowEnd(end);
}

} // namespace torvane
