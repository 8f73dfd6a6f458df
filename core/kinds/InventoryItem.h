#pragma once

namespace torvane {

// The kind of a card. The values are part of what is stored and sent.
enum class InventoryItem {
    DEFAULT = 0,
    CAR = 1,
    DRIVER = 2,
    ENGINE = 3,
    AERO = 4,
    CHASSIS = 5,
    BRAKES = 6,
    RACING_CREW = 7,
    MARKETING = 8,
    RECYCLING = 9,
    BUILDING = 10,
    RESEARCH = 11,
    LIVERY = 12,
    JOKER = 13,
    EMPTY = 100,
};

} // namespace torvane
