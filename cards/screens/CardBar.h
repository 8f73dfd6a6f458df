#pragma once
#include "cards/items/Item.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// How many copies a card has of those that its next level takes.
class CardBar : public Component {
public:
    void Show(const Item& card);
    void ShowCount(int32_t count, int32_t threshold);
    // For a card that the player doesn't have.
    void ShowNotOwned(const Item& card);

    Ref<Image> fill;
    Ref<Label> amount;
    // Shown while the card can be raised.
    Ref<SceneObject> upgradable;
    // Stands before the numbers.
    std::string prefix;
    // At the highest level, whether copies that aren't needed any more are told.
    bool tellsExtraCards = false;
    Color fullColor;
    Color fullTextColor;
    MEMBERS(fill, amount, upgradable, prefix, tellsExtraCards, fullColor, fullTextColor)

private:
    void SetColors(const Item& card, bool isFull);
};

} // namespace torvane
