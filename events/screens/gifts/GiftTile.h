#pragma once
#include "cards/rules/Reward.h"
#include "cards/screens/ProgressionItemController.h"
#include "engine/ui/Image.h"

namespace torvane {

// The picture of one of the day's gifts: of the prize wheel, or of the calendar.
class GiftTile : public Component {
public:
    void Show(const Reward& gift);
    // Of the same gift, for what lies around it: cash green, credits golden, cards and packs by their rarity.
    static Color ColorOf(const Reward& gift);

    // Of money, packs, liveries and discounts.
    Ref<Image> picture;
    Ref<ProgressionItemController> card;
    Ref<SceneObject> joker;
    Ref<Label> jokerCategory;
    // On a discount's price tag, where it is told.
    Ref<Label> discountValue;
    MEMBERS(picture, card, joker, jokerCategory, discountValue)
};

} // namespace torvane
