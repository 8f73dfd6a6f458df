#pragma once
#include "cards/items/Item.h"
#include "core/kinds/BuildingType.h"

#include <array>
#include <optional>

namespace torvane {

// What the cards at work add up to, on the four bars of a building's screen.
struct DepartmentStats {
    struct Bar {
        // Of the stats whose names begin like this one.
        std::string_view stat;
        int32_t value = 0;
        // What the car's ceiling cuts off.
        int32_t overflow = 0;
    };

    std::array<Bar, 4> bars{};
    // The most that a car's bars may add up to.
    std::optional<int32_t> ceiling;

    int32_t Total() const;
    bool IsAtCeiling() const { return ceiling && Total() >= *ceiling; }

    // Of FACTORY, which shows the car in use, RACING_CREW, MARKETING, or the driver of FIRST_DRIVER or SECOND_DRIVER.
    // `removed` and `added` tell what it would be with other cards.
    static DepartmentStats Of(BuildingType type, const ItemList& removed = {}, const ItemList& added = {});
};

// The car that the factory works on. Before the player has a first one, that of the lessons.
std::shared_ptr<Item> GetFactoryCar();

} // namespace torvane
