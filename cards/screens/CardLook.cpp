/*
 * Finds the look of a card in the loaded list by a key made from its type and rarity. Jokers and
 * cars have keys of their own, which hide their rarity; ColorOf goes round that for cars.
 */
#include "cards/screens/CardLook.h"

#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Theme.h"
#include "engine/scene/World.h"

namespace torvane {
namespace {

struct CardLooks {
    std::vector<CardLook> looks;
    MEMBERS(looks)
};

const CardLook& Find(std::string_view kind) {
    const auto all = System<Resources>().Load<CardLooks>("Data/CardLooks");
    const auto* found = FindIn(all->looks, kind, &CardLook::kind);
    // An unknown kind gets the first look, so the list must not be empty.
    return found ? *found : all->looks.front();
}

std::string_view KindOf(const Item& card) {
    if (card.ItemType() == InventoryItem::JOKER) return "JOKER";
    return card.ItemType() == InventoryItem::CAR ? "CAR" : EnumName(card.Rarity());
}

} // namespace

const CardLook& CardLook::Of(const Item& card) { return Find(KindOf(card)); }

Color CardLook::ColorOf(const Item& card) {
    // Of would answer with the look "CAR", the same for each rarity, so a car is looked up by its
    // rarity's name.
    const bool isCar = card.ItemType() == InventoryItem::CAR;
    return System<Theme>().GetColor((isCar ? Find(EnumName(card.Rarity())) : Of(card)).color);
}

} // namespace torvane
