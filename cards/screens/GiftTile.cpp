/*
 * Fills a tile with either one picture or a small fan of card copies, and sizes the cards to the
 * room that the layout gives. Show decides between the two, and m_cards then tells which it was:
 * while it is empty, the picture and its shadow are visible. Arrange scales the same cards
 * whenever the tile is laid out. ColorOf needs no tile and gives the colour for the surroundings.
 */
#include "cards/screens/GiftTile.h"

#include "cards/rules/GivenReward.h"
#include "cards/screens/CardLook.h"
#include "cards/screens/GiftLook.h"
#include "cards/screens/ProgressionItemController.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Theme.h"
#include "player/record/KnownCard.h"

namespace torvane {

COMPONENT(GiftTile, "Rectangle")

namespace {

using Kind = Reward::Kind;

// Blueprint packs are known by how their name begins, gold and bronze by the whole name. Any other
// pack counts as epic.
const char* ColorOfBooster(const std::string& booster) {
    if (booster.starts_with("BLUEPRINT")) return "rarityBlueprint";
    if (booster == "GOLD") return "rarityLegendary";
    return booster == "BRONZE" ? "rarityRare" : "rarityEpic";
}

} // namespace

void GiftTile::Show(const Reward& promised) {
    const Reward gift = GivenReward(promised);
    // Compares what is really given, not the promise. Showing the same gift again keeps the cards
    // that are there instead of building them anew.
    if (m_shown == gift) return;
    m_shown = gift;
    for (const Ref<Rectangle>& old : m_cards) Destroy(old->Object());
    m_cards.clear();
    gift.kind == Kind::Card ? ShowCards(gift.id, gift.count) : ShowPicture(gift);
    // Must follow ShowCards, which fills m_cards.
    for (const Ref<Image>& image : {picture, shadow}) image->Object().SetActive(m_cards.empty());
    if (discountValue) {
        discountValue->Object().SetActive(gift.kind == Kind::Discount);
        // A discount keeps its value in `count`, so here it isn't a number of copies.
        discountValue->SetKey("Generic.Discount", gift.count);
    }
    if (!count) return;
    // With countsOne off, a single card or pack hides the label. Other kinds keep it even at a
    // count of 1, since their text says more than "×1".
    const bool isAlone = gift.count == 1 && (gift.kind == Kind::Card || gift.kind == Kind::Booster);
    count->Object().SetActive(countsOne || !isAlone);
    count->SetText(CountText(gift));
}

void GiftTile::ShowPicture(const Reward& gift) { picture->picture = shadow->picture = LookOf(gift).picture; }

// The first one lies on top.
void GiftTile::ShowCards(int32_t id, int32_t copies) {
    constexpr std::array kTurns{0.0f, 7.0f, -7.0f};
    const auto item = FindKnownCard(id);
    // Runs from the last index down to 0, so the straight card is made last and lies above the
    // tilted ones. Five copies give three cards, turned by -7, 7 and 0 degrees; a count of 0 still
    // gives one.
    for (auto i = static_cast<size_t>(std::clamp(copies, 1, 3)); i-- > 0;) {
        SceneObject& copy = Copy(*card, &Object());
        copy.SetLocalRotation(Quaternion::FromEuler({0, 0, kTurns[i]}));
        copy.Get<ProgressionItemController>()->SetItem(item, opensCards);
        m_cards.emplace_back(copy.Get<Rectangle>());
    }
}

void GiftTile::Arrange(Rectangle& own) {
    own.ArrangeByAnchors();
    for (const Ref<Rectangle>& shown : m_cards) {
        const Vector2 room = own.ActualSize();
        // The tighter side decides, so the whole card fits and keeps its shape: a room of 300 by
        // 200 and a card of 100 by 100 give a scale of 2.
        const float scale = std::min(room.x / shown->size.x, room.y / shown->size.y);
        shown->Object().SetLocalScale({scale, scale, 1});
    }
}

Color GiftTile::ColorOf(const Reward& gift) {
    const Theme& theme = System<Theme>();
    // In the order of the currency's enum, whose value is the index.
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
