#include "devtools/CollectionManager.h"

#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Resources.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(CollectionManager)

void CollectionManager::Open() {
    if (const auto* seen = World::Current().Find<CollectionManager>(SceneObject::Including::Inactive)) {
        return seen->Object().SetActive(true);
    }
    Copy(*System<Resources>().Load<Template>("Prefabs/Devtools/CardCollection"));
}

void CollectionManager::OnCreated() {
    allItems = System<DatabaseService>().GetAllItems();
    for (size_t i = 0; i < allItems.size(); ++i) {
        SceneObject& card = Copy(*tile, parent.Get());
        controllers.push_back(card.Get<ProgressionItemController>());
        card.Add<Button>().AddListener(*this, [this, i] { OpenThreeCards(i); });
    }
    std::vector<std::string> orders;
    for (int i = 0; !EnumName(static_cast<InventorySortOptions>(i)).empty(); ++i) {
        orders.emplace_back(EnumName(static_cast<InventorySortOptions>(i)));
    }
    dropDown->SetOptions(orders);
    dropDown->changed.Add(*this, [this](int order) { Show(static_cast<InventorySortOptions>(order)); });
    Show(InventorySortOptions::RARITY);
}

void CollectionManager::Show(InventorySortOptions order) {
    InventorySort(System<UserService>().Inventory).SortItemsBy(allItems, order);
    for (size_t i = 0; i < allItems.size(); ++i) controllers[i]->SetItem(allItems[i]);
}

void CollectionManager::OpenThreeCards(size_t place) {
    currentCard = place;
    const std::shared_ptr<Item>& card = allItems[place];
    threeCardsParent->SetActive(true);
    bigCardController->SetItem(card);
    rewardCardController->SetItem(card);
    buildingCardController->SetItem(card);
    cardId->SetText(std::to_string(card->Id()));
}

void CollectionManager::OnFrame() {
    const Input& input = World::Current().input;
    if (input.WentDown(Key::Right)) OpenThreeCards((currentCard + 1) % allItems.size());
    if (input.WentDown(Key::Left)) OpenThreeCards((currentCard + allItems.size() - 1) % allItems.size());
}

} // namespace torvane
