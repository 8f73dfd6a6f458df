/*
 * Makes a tile for each product in the store's catalogue and starts a purchase through
 * PurchaseManager when one is tapped. A tile's color tells whether it has been tapped since the
 * last ResetHighlights; OnCreated calls that once all tiles exist. Products that PurchaseManager
 * doesn't know keep a tile that names the missing id.
 */
#include "devtools/DebugStore.h"

#include "core/kinds/CarCategories.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/TextResource.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"

namespace torvane {

COMPONENT(DebugStore)

namespace {

// For missing blueprints, the first that lacks some.
std::optional<int32_t> CarFor(const std::string& productId) {
    // Other products get no car. Categories are searched from 0 up, and nothing is returned when
    // no category has such a car.
    if (!productId.starts_with(ProductIds::kMissingBlueprints)) return std::nullopt;
    for (int32_t category = 0; category < kCarCategories; ++category) {
        const ItemList cars = System<UserService>().Inventory.GetCarsTakingJokers(category, System<DatabaseService>());
        if (!cars.empty()) return cars.front()->Id();
    }
    return std::nullopt;
}

} // namespace

void DebugStore::OpenPanel() {
    if (!World::Current().Find<DebugStore>()) Copy(*System<Resources>().Load<Template>("Prefabs/Devtools/DebugStore"));
}

void DebugStore::OnCreated() {
    const auto catalogue = System<Resources>().Load<TextResource>("Data/StoreProducts");
    for (const Product& product : ParseJson<std::vector<Product>>(catalogue->text)) AddTile(product.id);
    ResetHighlights();
}

void DebugStore::AddTile(const std::string& productId) {
    SceneObject& object = Copy(*shopTile, tileParent.Get());
    object.SetName(productId);
    auto& button = *object.Get<Button>();
    const Product* product = System<PurchaseManager>().GetProduct(productId);
    // Cuts the prefix and the character after it. The limit keeps substr from throwing for an id
    // shorter than that: such an id yields an empty text.
    const size_t shared = std::min(productId.size(), ProductIds::kPrefix.size() + 1);
    object.Child("Text")->Get<Label>()->SetText(product ? productId.substr(shared)
                                                        : "missing product id: " + productId);
    object.Child("Price")->Get<Label>()->SetText(product ? product->PriceText() : "");
    button.isInteractable = product != nullptr;
    button.AddListener(*this, [this, productId, &button] {
        button.Object().Get<Image>()->color = defaultColor;
        // The car is picked at the tap, so it fits the inventory of that moment.
        System<PurchaseManager>().InitiatePurchase(productId, CarFor(productId));
    });
    m_tiles.emplace_back(button);
}

void DebugStore::ResetHighlights() {
    for (const auto& tile : m_tiles) tile->Object().Get<Image>()->color = highlightedColor;
}

} // namespace torvane
