#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <vector>

namespace torvane {

// What the player's document keeps of the card draft.
struct DraftMemory {
    // 1 while there is one.
    int32_t OpenCardDraft = 0;
    int32_t CardDraftRarityIndex = 0;
    // The cards that lie before the player, and how often he has drawn.
    std::vector<int32_t> CardDraftCards;
    int32_t CardDraftDraws = 0;
    MEMBERS(OpenCardDraft, CardDraftRarityIndex, CardDraftCards, CardDraftDraws)
};

} // namespace torvane
