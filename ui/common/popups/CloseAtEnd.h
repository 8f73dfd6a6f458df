#pragma once
#include "ui/common/TimerRefresher.h"

namespace torvane {

// The open popup offers what ends then: its timer counts down to that, and closes it. What has no end shows no timer.
void CloseAtEnd(TimerRefresher& timer, const std::optional<DateTime>& end);

} // namespace torvane
