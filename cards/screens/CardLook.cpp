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

std::string_view KindOf(const Item& card) {
    if (card.ItemType() == InventoryItem::JOKER) return "JOKER";
    return card.ItemType() == InventoryItem::CAR ? "CAR" : EnumName(card.Rarity());
}

} // namespace

const CardLook& CardLook::Of(const Item& card) {
    const auto all = System<Resources>().Load<CardLooks>("Data/CardLooks");
    const auto* found = FindIn(all->looks, KindOf(card), &CardLook::kind);
    return found ? *found : all->looks.front();
}

Color CardLook::ColorOf(const Item& card) { return System<Theme>().GetColor(Of(card).color); }

} // namespace torvane
