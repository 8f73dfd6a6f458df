/*
 * Picks a card with a chance in proportion to its weight.
 */
#include "backend/local/CardPick.h"

#include <numeric>

namespace torvane {

const AllItemsContent& PickByWeight(const ContentCards& cards, Random& random) {
    const int32_t sum = std::accumulate(cards.begin(), cards.end(), 0,
                                        [](int32_t all, const AllItemsContent* card) { return all + card->Weight; });
    int32_t drawn = random.Range(0, std::max(1, sum));
    // With weights 2 and 3, a draw of 0 or 1 takes the first card and 2 to 4 the second.
    for (const AllItemsContent* card : cards) {
        drawn -= card->Weight;
        if (drawn < 0) return *card;
    }
    // Reached when all weights are zero; the list must not be empty.
    return *cards.back();
}

} // namespace torvane
