/*
 * Shows each item of the database as a tile and opens the tapped one in three larger views. The
 * tiles are made once, in OnCreated; sorting reorders m_allItems and hands the items out to the
 * same tiles again. Tiles, listeners and m_currentCard therefore go by place in the list, and
 * m_controllers must stay as long as m_allItems.
 */
#include "devtools/CollectionManager.h"

#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Resources.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(CollectionManager)

void CollectionManager::Open() {
    // Close just deactivates the object, so inactive ones must be found too, or a second page
    // would be made.
    if (const auto* seen = World::Current().Find<CollectionManager>(SceneObject::Including::Inactive)) {
        return seen->Object().SetActive(true);
    }
    Copy(*System<Resources>().Load<Template>("Prefabs/Devtools/CardCollection"));
}

void CollectionManager::OnCreated() {
    m_allItems = System<DatabaseService>().GetAllItems();
    for (size_t i = 0; i < m_allItems.size(); ++i) {
        SceneObject& card = Copy(*tile, parent.Get());
        m_controllers.push_back(card.Get<ProgressionItemController>());
        card.Add<Button>().AddListener(*this, [this, i] { OpenThreeCards(i); });
    }
    std::vector<std::string> orders;
    // Counts up until a value has no name, so the options must run from 0 without gaps; an entry's
    // index is then its value.
    for (int i = 0; !EnumName(static_cast<InventorySortOptions>(i)).empty(); ++i) {
        orders.emplace_back(EnumName(static_cast<InventorySortOptions>(i)));
    }
    dropDown->SetOptions(orders);
    dropDown->changed.Add(*this, [this](int order) { Show(static_cast<InventorySortOptions>(order)); });
    Show(InventorySortOptions::RARITY);
}

void CollectionManager::Show(InventorySortOptions order) {
    InventorySort(System<UserService>().Inventory).SortItemsBy(m_allItems, order);
    for (size_t i = 0; i < m_allItems.size(); ++i) m_controllers[i]->SetItem(m_allItems[i]);
}

void CollectionManager::OpenThreeCards(size_t place) {
    m_currentCard = place;
    const std::shared_ptr<Item>& card = m_allItems[place];
    threeCardsParent->SetActive(true);
    bigCardController->SetItem(card);
    rewardCardController->SetItem(card);
    buildingCardController->SetItem(card);
    cardId->SetText(std::to_string(card->Id()));
}

void CollectionManager::OnFrame() {
    const Input& input = World::Current().input;
    if (input.WentDown(Key::Right)) OpenThreeCards((m_currentCard + 1) % m_allItems.size());
    // Adding the size before subtracting keeps the unsigned index from wrapping: of 50 cards,
    // place 0 leads to 49.
    if (input.WentDown(Key::Left)) OpenThreeCards((m_currentCard + m_allItems.size() - 1) % m_allItems.size());
}

} // namespace torvane
