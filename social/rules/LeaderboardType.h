#pragma once

namespace torvane {

// The season's boards.
enum class LeaderboardType { World = 0, Local = 1, Friends = 2 };

} // namespace torvane
