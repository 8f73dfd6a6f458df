#pragma once

namespace torvane {

// Seats one driver in each car, once the main tutorial is done. A team with too few gets its first two.
void CheckDriversIntegrity();

} // namespace torvane
