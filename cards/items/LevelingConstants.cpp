#include "cards/items/LevelingConstants.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/content/CloudCodeConstantsContent.h"
#include "engine/base/Json.h"

namespace torvane {
namespace {

using Lists = std::map<std::string, std::vector<int32_t>>;
using Factors = std::map<std::string, std::vector<float>>;

template <class T>
Task<T> ReadConstant(std::string name) {
    const auto document =
        co_await World::Current().System<BackendContentService>().GetContent<CloudCodeConstantsContent>(
            "metadata.cloudCodeConstants." + name);
    if (!document) throw std::runtime_error("A constant can't be had: " + name);
    co_return ParseJson<T>(document->data);
}

std::map<CardRarity, std::vector<float>> ByRarity(Factors& factors, const std::string& prefix) {
    return {{CardRarity::COMMON, factors[prefix + "COMMON"]},
            {CardRarity::RARE, factors[prefix + "RARE"]},
            {CardRarity::EPIC, factors[prefix + "EPIC"]}};
}

} // namespace

Task<> LoadLevelingConstants(std::shared_ptr<ItemLevelingService> levels) {
    levels->BlueprintCost = co_await ReadConstant<std::vector<int32_t>>("pricePerBlueprint");
    if (levels->BlueprintCost.empty()) Log::Error("no price for blueprints.");

    Factors growth = co_await ReadConstant<Factors>("cardUpgradeStats");
    if (growth.empty()) {
        Log::Error("CardUpgradeStats has no values");
    } else {
        levels->upgradeStats = ByRarity(growth, "");
        levels->marketingUpgradeStats = ByRarity(growth, "MARKETING_");
    }

    Lists blueprints = co_await ReadConstant<Lists>("blueprintsForCar");
    if (blueprints.empty()) {
        Log::Error("Blueprints for car has no values");
        co_return;
    }
    levels->BlueprintsPerCar.clear();
    for (const char* category : {"GR300", "GR400", "GR600", "GR700", "HYP"}) {
        levels->BlueprintsPerCar.push_back(blueprints[category]);
    }
}

} // namespace torvane
