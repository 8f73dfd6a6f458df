#pragma once
#include "core/kinds/CardRarity.h"

#include <array>
#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// A named set of cards that come together: what a league or a level brings.
struct Bundle {
    std::string bundleId;
    // Ids by rarity.
    std::array<std::vector<int32_t>, 5> cards;

    void AddCard(int32_t id, CardRarity rarity) { Of(rarity).push_back(id); }
    std::vector<int32_t>& Of(CardRarity rarity) { return cards[static_cast<size_t>(rarity)]; }
    const std::vector<int32_t>& Of(CardRarity rarity) const { return cards[static_cast<size_t>(rarity)]; }
    // The rarest first.
    std::vector<int32_t> AllItems() const {
        std::vector<int32_t> all;
        for (size_t rarity = cards.size(); rarity-- > 0;) {
            all.insert(all.end(), cards[rarity].begin(), cards[rarity].end());
        }
        return all;
    }
};

} // namespace torvane
