#pragma once
#include "backend/local/ServerContent.h"
#include "engine/base/DateTime.h"
#include "engine/base/Random.h"

namespace torvane {

using ContentCards = std::vector<const AllItemsContent*>;

inline InventoryItem TypeOf(const AllItemsContent& card) {
    return AllItemsContent::GetInventoryItemType(card.ItemType);
}

// The cards that players can get at that time.
template <class Condition>
ContentCards CardsGivenAt(DateTime time, const ServerContent& content, Condition&& condition) {
    ContentCards cards;
    for (const AllItemsContent& card : content.items) {
        const bool isGiven = !card.Inactive && ParseDate(card.Date).value_or(DateTime{}) <= time;
        if (isGiven && condition(card)) cards.push_back(&card);
    }
    return cards;
}

// By their weights; `cards` isn't empty.
const AllItemsContent& PickByWeight(const ContentCards& cards, Random& random);

} // namespace torvane
