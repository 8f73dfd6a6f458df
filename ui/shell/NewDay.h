#pragma once

namespace torvane {

// The first arrival at home on a date: notifications that call the player back, and marks on what is new today.
void BeginNewDay();

} // namespace torvane
