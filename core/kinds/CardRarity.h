/*
 * Numbers the rarities of cards, from 0 for COMMON to 4 for BLUEPRINT.
 */
#pragma once

namespace torvane {

enum class CardRarity { COMMON = 0, RARE = 1, EPIC = 2, LEGENDARY = 3, BLUEPRINT = 4 };

} // namespace torvane
