#pragma once
#include "cards/rules/Reward.h"
#include "engine/scene/Template.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// Anything that the player gets, as large as there is room for it: its picture, or up to three of its cards.
class GiftTile : public Arranger {
public:
    void Show(const Reward& promised);
    // For what lies around it: cash green, credits golden, cards and packs by their rarity.
    static Color ColorOf(const Reward& gift);

    Vector2 PreferredSize(float) override { return {}; }
    void Arrange(Rectangle& own) override;

    Ref<Image> picture;
    Ref<Image> shadow;
    std::shared_ptr<const Template> card;
    // A tap on a card shows it large.
    bool opensCards = false;
    // How much of it, where the layout has a place for that. One card or pack alone may go without.
    Ref<Label> count;
    bool countsOne = true;
    // On a discount's price tag.
    Ref<Label> discountValue;
    MEMBERS(picture, shadow, card, opensCards, count, countsOne, discountValue)

private:
    void ShowPicture(const Reward& gift);
    void ShowCards(int32_t id, int32_t copies);

    std::optional<Reward> m_shown;
    std::vector<Ref<Rectangle>> m_cards;
};

} // namespace torvane
