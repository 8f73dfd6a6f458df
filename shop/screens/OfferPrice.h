#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shop/rules/ShopItemData.h"

namespace torvane {

// The plate with an offer's price: in money of the game or as the store writes it, and beside the old one when it is
// reduced. What is free shines.
class OfferPrice : public Component {
public:
    void Show(const ShopItemData& offer);
    // It is the one to press among several.
    void Highlight(const ShopItemData& offer);
    // In place of a price.
    void ShowText(std::string text);
    // The old price is struck out.
    void ShowReduced(std::string before, std::string now);

    void OnCreated() override;

    Ref<Label> cost;
    Ref<SceneObject> reduced;
    Ref<Label> originalCost;
    Ref<Label> discountCost;
    // Of free gifts, and of those for subscribers.
    Color freeColor;
    Color vipColor;
    Color textOnFree;
    MEMBERS(cost, reduced, originalCost, discountCost, freeColor, vipColor, textOnFree)

private:
    void ShowFree(const ShopItemData& offer);

    Ref<Image> m_face;
    Color m_faceColor;
    Color m_textColor;
};

} // namespace torvane
