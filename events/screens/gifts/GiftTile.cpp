/*
 * Shows a reward in one of three forms: a card, a joker, or a picture for everything else. Show
 * switches the forms first and then fills the one that is visible. ColorOf is static and needs no
 * tile, so the wheel's plates can take the colour from the reward alone.
 */
#include "events/screens/gifts/GiftTile.h"

#include "cards/screens/CardLook.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Theme.h"
#include "player/record/KnownCard.h"
#include "ui/common/GiftLook.h"

namespace torvane {

COMPONENT(GiftTile, "Rectangle")

namespace {

using Kind = Reward::Kind;

// Blueprint packs are known by how their name begins, the others by the whole name. A name that
// matches none of these gets the epic colour.
const char* ColorOfBooster(const std::string& booster) {
    if (booster.starts_with("BLUEPRINT")) return "rarityBlueprint";
    if (booster == "GOLD") return "rarityLegendary";
    return booster == "BRONZE" ? "rarityRare" : "rarityEpic";
}

} // namespace

void GiftTile::Show(const Reward& gift) {
    const bool isCard = gift.kind == Kind::Card;
    const bool isJoker = gift.kind == Kind::Joker;
    const bool isDiscount = gift.kind == Kind::Discount;
    picture->Object().SetActive(!isCard && !isJoker);
    card->Object().SetActive(isCard);
    joker->SetActive(isJoker);
    // Not each tile has a price tag, so discountValue may be empty and is asked for before each
    // use.
    if (discountValue) discountValue->Object().SetActive(isDiscount);
    if (isCard) {
        card->SetItem(FindKnownCard(gift.id));
    } else if (isJoker) {
        jokerCategory->SetText(LocalizationHelpers::GetGRCategoryText(gift.id));
    } else {
        picture->picture = LookOf(gift).picture;
        if (discountValue) discountValue->SetKey("Generic.Discount", gift.count);
    }
}

Color GiftTile::ColorOf(const Reward& gift) {
    const Theme& theme = System<Theme>();
    // Indexed by the value of the reward's currency, so the order must be that of its enumeration,
    // and a new currency needs an entry here.
    constexpr std::array kMoney{"cash", "credits", "tradeToken"};
    switch (gift.kind) {
        case Kind::Money: return theme.GetColor(kMoney[static_cast<size_t>(gift.currency)]);
        case Kind::Booster: return theme.GetColor(ColorOfBooster(gift.name));
        case Kind::Card: return CardLook::ColorOf(*FindKnownCard(gift.id));
        case Kind::Joker: return theme.GetColor("rarityBlueprint");
        case Kind::Livery: return theme.GetColor("rarityEpic");
        case Kind::Discount: return theme.GetColor("credits");
    }
}

} // namespace torvane
