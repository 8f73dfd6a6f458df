#pragma once

namespace torvane {

// What a car is to the player.
enum class CarUnlockStatus {
    // He chooses his first car, and this one isn't among them.
    LOCKED = 0,
    GATHERING_BLUEPRINTS = 1,
    OWNED = 2,
    // The one that he takes to the races of its category.
    EQUIPPED = 3,
    // His league doesn't race this category yet.
    WAITING_CATEGORY_UNLOCK = 4,
    // All blueprints are there, or it has been promised to him.
    WAITING_UNLOCK = 5,
    FIRST_CAR_UNLOCK = 6,
    // So few blueprints are missing that they can be bought at once.
    BLUEPRINT_PURCHASE_TRIGGER = 7,
    // Only an offer sells it.
    IAP_AVAILABLE = 8
};

} // namespace torvane
