#pragma once
#include "cards/items/InventorySort.h"
#include "cards/screens/BigCard.h"
#include "cards/screens/ItemController.h"
#include "cards/screens/ItemRewardController.h"
#include "cards/screens/ProgressionItemController.h"
#include "engine/scene/Template.h"
#include "engine/ui/DropDown.h"

namespace torvane {

// Shows the game's makers every card that there is, and the chosen one in its three looks. The arrow keys lead on.
class CollectionManager : public Component {
public:
    // Over whatever is shown, as it was left.
    static void Open();
    void Close() { Object().SetActive(false); }

    void OnCreated() override;
    void OnFrame() override;

    Ref<DropDown> dropDown;
    std::shared_ptr<const Template> tile;
    Ref<SceneObject> parent;
    Ref<SceneObject> threeCardsParent;
    Ref<BigCard> bigCardController;
    Ref<ItemRewardController> rewardCardController;
    Ref<ItemController> buildingCardController;
    Ref<Label> cardId;
    MEMBERS(dropDown, tile, parent, threeCardsParent, bigCardController, rewardCardController, buildingCardController,
            cardId)
    OPERATIONS(Close)

private:
    // The tiles stay; they show the cards in their order now.
    void Show(InventorySortOptions order);
    void OpenThreeCards(size_t place);

    ItemList m_allItems;
    std::vector<Ref<ProgressionItemController>> m_controllers;
    size_t m_currentCard = 0;
};

} // namespace torvane
