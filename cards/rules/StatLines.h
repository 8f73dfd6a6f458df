#pragma once
#include "cards/items/Item.h"

namespace torvane {

// What a card shows of one of its stats.
struct StatLine {
    // Of its text.
    std::string nameKey;
    // With sign and unit.
    std::string value;
    // What the next level adds; empty where that is nothing.
    std::string gain;
};

// The stat that the catalogue names last comes first. A sponsor's objective is one line.
std::vector<StatLine> StatLinesOf(const Item& card);

// Whether the number follows it: Turkish writes "%5".
bool IsUnitFirst(const std::string& unit);

} // namespace torvane
