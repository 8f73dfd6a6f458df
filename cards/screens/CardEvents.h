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

// The big card is to open. Without a tile it offers nothing to do with the card but closing it.
struct OnBigCardWanted {
    std::shared_ptr<Item> item;
    Ref<AbstractItemController> tile;
    // It may be put to work from here.
    bool canEquip = false;
    // Of the canvas that it has to lie above.
    int order = 0;
};

} // namespace torvane
