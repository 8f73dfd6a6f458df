#pragma once
#include "backend/local/ServerContent.h"
#include "engine/base/DateTime.h"

namespace torvane {

using ContentCards = std::vector<const AllItemsContent*>;

inline InventoryItem TypeOf(const AllItemsContent& card) {
    return AllItemsContent::GetInventoryItemType(card.ItemType);
}

// The cards that players can get at that time. A clock that stands before the first of them is wrong, and no reason to
// give nothing.
template <class Condition>
ContentCards CardsGivenAt(DateTime time, const ServerContent& content, Condition&& condition) {
    const auto dateOf = [](const AllItemsContent& card) { return ParseDate(card.Date).value_or(DateTime{}); };
    const auto first = std::ranges::min_element(content.items, {}, dateOf);
    if (first != content.items.end()) time = std::max(time, dateOf(*first));
    ContentCards cards;
    for (const AllItemsContent& card : content.items) {
        const bool isGiven = !card.Inactive && dateOf(card) <= time;
        if (isGiven && condition(card)) cards.push_back(&card);
    }
    return cards;
}

} // namespace torvane
