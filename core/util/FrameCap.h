#pragma once

namespace torvane {

constexpr int kUsualFrameCap = 60;

// Sets the most frames a second that the program draws. A player who saves his battery gets 30 in any case.
void ApplyFrameCap(int usual = kUsualFrameCap);

} // namespace torvane
