#pragma once

namespace torvane {

// What a driver is to the player.
enum class DriverUnlockStatus {
    LOCKED = 0,
    // His cards can be found.
    IN_PROGRESS = 1,
    OWNED = 2,
    // He races.
    EQUIPPED = 3,
    // The player's league doesn't race his category yet.
    WAITING_CATEGORY_UNLOCK = 4,
    WAITING_UNLOCK = 5
};

} // namespace torvane
