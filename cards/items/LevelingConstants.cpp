/*
 * Fetches the levelling documents one after the other and spreads them over two shared places,
 * ItemLevelingService and StatConstants. Growth factors become a map by rarity, blueprint numbers
 * a list by category. An empty document of either kind is logged and leaves the numbers of an
 * earlier load in place.
 */
#include "cards/items/LevelingConstants.h"

#include "backend/client/BackendContentService.h"
#include "cards/items/StatConstants.h"
#include "engine/base/Json.h"

namespace torvane {
namespace {

using Lists = std::map<std::string, std::vector<int32_t>>;
using Factors = std::map<std::string, std::vector<float>>;

// The factors can't be const: operator[] adds an empty list for a rarity that the document lacks.
// With the prefix "MARKETING_" it reads MARKETING_COMMON and so on.
std::map<CardRarity, std::vector<float>> ByRarity(Factors& factors, const std::string& prefix) {
    return {{CardRarity::COMMON, factors[prefix + "COMMON"]},
            {CardRarity::RARE, factors[prefix + "RARE"]},
            {CardRarity::EPIC, factors[prefix + "EPIC"]}};
}

} // namespace

Task<> LoadLevelingConstants() {
    const auto levels = ShareSystem<ItemLevelingService>();
    BackendContentService& content = System<BackendContentService>();
    levels->BlueprintCost = co_await content.GetConstant<std::vector<int32_t>>("pricePerBlueprint");
    if (levels->BlueprintCost.empty()) Log::Error("no price for blueprints.");

    System<StatConstants>().constants =
        co_await content.GetConstant<std::vector<StatConstants::Constant>>("StatConstants");

    Factors growth = co_await content.GetConstant<Factors>("cardUpgradeStats");
    if (growth.empty()) {
        Log::Error("CardUpgradeStats has no values");
    } else {
        levels->upgradeStats = ByRarity(growth, "");
        levels->marketingUpgradeStats = ByRarity(growth, "MARKETING_");
    }

    Lists blueprints = co_await content.GetConstant<Lists>("blueprintsForCar");
    if (blueprints.empty()) {
        Log::Error("Blueprints for car has no values");
        co_return;
    }
    // Without this a second load would append five more lists. The order of the names fixes the
    // places: GR300 is at 0, HYP at 4.
    levels->BlueprintsPerCar.clear();
    for (const char* category : {"GR300", "GR400", "GR600", "GR700", "HYP"}) {
        levels->BlueprintsPerCar.push_back(blueprints[category]);
    }
}

} // namespace torvane
