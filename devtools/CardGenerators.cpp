/*
 * Builds cards of invented people, drawing names from fixed lists and stats from ranges, all with
 * the caller's Random. Both generators hand their card to Make, which wraps it in an Item. The
 * braces fix the order of the draws, the name first and then the stats from left to right.
 */
#include "devtools/CardGenerators.h"

#include "cards/items/ItemLevelingService.h"
#include "engine/scene/System.h"

namespace torvane {
namespace {

constexpr std::array kNames{"Anna", "Ben",  "Carla", "David", "Emma",  "Felix", "Grace", "Hugo",
                            "Ines", "Jack", "Laura", "Marco", "Nadia", "Oscar", "Paula", "Tom"};
constexpr std::array kLastNames{"Adams",  "Baker", "Costa", "Dupont", "Evans", "Fischer", "Garcia", "Hansen",
                                "Jansen", "Kelly", "Lopez", "Miller", "Novak", "Rossi",   "Smith",  "Weber"};

std::string DrawName(Random& random) {
    // Drawn in a statement of its own, because C++ leaves open which side of a + is worked out
    // first, and the two names could then swap their draws.
    const std::string first = random.Pick(kNames);
    return first + ' ' + random.Pick(kLastNames);
}

CharacterStats Draw(Random& random, const char* name, int32_t from, int32_t to) {
    return {name, static_cast<float>(random.Range(from, to))};
}

std::shared_ptr<Item> Make(DatabaseItem card) {
    auto item = std::make_shared<Item>(std::make_shared<const DatabaseItem>(std::move(card)));
    // Set once the item exists, because the limit is looked up by its card.
    item->MaxLevel = System<ItemLevelingService>().MaxLevelOf(item->Card());
    return item;
}

} // namespace

std::shared_ptr<Item> DriverGenerator::GenerateDriver(int32_t id, Random& random) {
    return Make({.id = id,
                 .name = DrawName(random),
                 .cardRarity = CardRarity::RARE,
                 .itemStats = {Draw(random, "SPEED", 20, 80), Draw(random, "REGULARITY", 20, 100),
                               Draw(random, "MENTAL", 40, 80)},
                 .itemType = InventoryItem::DRIVER,
                 .subCategory = Subcategory::DRIVER});
}

std::shared_ptr<Item> ManagerGenerator::GenerateManager(InventoryItem type, int32_t id, Random& random) {
    return Make({.id = id,
                 .name = DrawName(random),
                 .itemStats = {Draw(random, "STAT1", 20, 80), Draw(random, "STAT2", 20, 100)},
                 .itemType = type});
}

} // namespace torvane
