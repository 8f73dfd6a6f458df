#pragma once
#include "cards/items/Item.h"
#include "engine/base/FindIn.h"
#include "engine/base/LetterCase.h"

namespace torvane {

// What the card has of a stat, in whatever case its name is written; 0 without it.
inline float StatOf(const Item& card, std::string_view name) {
    const auto* stat =
        FindWhere(card.ItemStats, [name](const CharacterStats& each) { return EqualsIgnoringCase(each.name, name); });
    return stat ? stat->value : 0;
}

} // namespace torvane
