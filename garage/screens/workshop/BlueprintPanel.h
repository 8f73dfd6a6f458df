#pragma once
#include "cards/items/Item.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// How many of a car's blueprints the player has. As many as that, its drawing has become a car.
class BlueprintPanel : public Component {
public:
    // `more`: what jokers would add.
    void Show(const Item& car, int32_t more = 0);
    // The last ones come one by one.
    void CountUp(const Item& car, int32_t added, float seconds);

    Ref<Label> ratioValue;
    Ref<Label> ratioMax;
    // None where nothing can be added.
    Ref<Label> gain;
    Ref<Image> drawing;
    Ref<Image> built;
    std::vector<Ref<Image>> pieces;
    Color pieceColor;
    Color gainColor;
    Color missingColor;
    MEMBERS(ratioValue, ratioMax, gain, drawing, built, pieces, pieceColor, gainColor, missingColor)

private:
    void ShowCount(int32_t count, int32_t more, int32_t threshold);
};

} // namespace torvane
