#pragma once
#include "cards/items/Item.h"
#include "engine/base/Color.h"
#include "engine/base/Members.h"

namespace torvane {

// The material that a card is made of: one for each rarity, for cars and for jokers. content/Data/CardLooks.json has
// them.
struct CardLook {
    // A rarity's name, "CAR" or "JOKER".
    std::string kind;
    // A picture in Pictures/Cards/Faces.
    std::string face;
    // Colours as the theme reads them: of the edge from top to bottom, of the light behind the picture, and of its
    // words.
    std::string edge;
    std::string edgeBottom;
    std::string glow;
    std::string color;
    MEMBERS(kind, face, edge, edgeBottom, glow, color)

    static const CardLook& Of(const Item& card);
    // Of its rarity, also for a car.
    static Color ColorOf(const Item& card);
};

} // namespace torvane
