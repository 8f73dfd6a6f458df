#pragma once
#include "cards/items/Item.h"
#include "engine/ui/Label.h"

namespace torvane {

// A card's stats, one below or beside the other.
class CardStats : public Component {
public:
    // `withGains`: also what the next level brings.
    void Show(const Item& card, bool withGains = false);

    // One of each for a stat; a layout may lack names and gains.
    std::vector<Ref<SceneObject>> rows;
    std::vector<Ref<Label>> statNames;
    std::vector<Ref<Label>> statValues;
    std::vector<Ref<Label>> statBonusValues;
    // Whether the values have the card's colour.
    bool isTinted = false;
    // Whether the third and the fourth row stand beside the first two: more than two stats are read across then.
    bool hasTwoColumns = false;
    MEMBERS(rows, statNames, statValues, statBonusValues, isTinted, hasTwoColumns)
};

} // namespace torvane
