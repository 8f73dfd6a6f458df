#pragma once
#include "cards/items/Item.h"
#include "core/content/Currency.h"
#include "core/kinds/BuildingType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// Something that the player gets, with its name and what it is: a card, a building, or money.
class UnlockItemController : public Component {
public:
    void SetItem(const Item& item);
    void SetBuilding(BuildingType building);
    void SetCurrency(const Currency& amount);

    Ref<Label> title;
    Ref<Image> image;
    Ref<Label> description;
    MEMBERS(title, image, description)
};

} // namespace torvane
