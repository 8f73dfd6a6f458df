#pragma once
#include "cards/items/Item.h"
#include "engine/scene/Ref.h"

namespace torvane {

class AbstractItemController;

// A card's tile was tapped. In a chooser that only selects it; elsewhere the big card opens.
struct OnCardClicked {
    Ref<AbstractItemController> tile;
    bool isInSwapMode = false;
};

// The player carries a card to a slot. When OnCardPlacementDone comes he does so no longer.
struct OnCardToPlaceSelected {
    std::shared_ptr<Item> item;
};

// The big card is to open. What is only looked at comes without a tile: it can neither be raised nor be taken off.
struct OnBigCardWanted {
    std::shared_ptr<Item> item;
    Ref<AbstractItemController> tile;
    // It may be put to work from here.
    bool canEquip = false;
    // Of the canvas that it has to lie above.
    int order = 0;
};

// What the big card wants of the building screen, which it can't see.

// To put this card to work; a car is for the garage. `slot` is the one that was tapped before, 0 for none; an empty one
// comes without a card. Some cards fit into two departments of their building.
struct OnEquipCardWanted {
    std::shared_ptr<Item> item;
    int32_t slot = 0;
    bool inSecondDepartment = false;
};
// To close before a level-up is celebrated.
struct OnBuildingCloseWanted {};

} // namespace torvane
