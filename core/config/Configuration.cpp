#include "core/config/Configuration.h"

#include "engine/base/EnumNames.h"
#include "engine/base/FindIn.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Configuration)

void Configuration::OnCreated() {
    for (Configuration* other : World::Current().FindAll<Configuration>(SceneObject::Including::Inactive)) {
        if (other != this) DestroyNow(other->Object());
    }
    KeepAcrossScenes(Object());
}

std::vector<Color> Configuration::GetBuildingColors(BuildingType type) {
    const auto& all = System<Configuration>().buildingColors;
    const auto found = std::ranges::find(all, type, &BuildingColors::buildingType);
    if (found == all.end()) {
        Log::Warning("BuildingType " + std::string(EnumName(type)) + " not found in Instance.buildingColors");
        return {Color()};
    }
    std::vector<Color> colors;
    for (const std::string& name : found->buildingColor) {
        colors.push_back(System<Theme>().GetColor(name));
    }
    return colors;
}

Color Configuration::GetRarityColor(CardRarity rarity) {
    const auto& all = System<Configuration>().rarityColors;
    const auto* found = FindIn(all, rarity, &RarityColor::rarity);
    return found ? System<Theme>().GetColor(found->color) : Color();
}

int Configuration::RarityToRequestAmount(CardRarity rarity) {
    switch (rarity) {
        case CardRarity::COMMON: return 10;
        case CardRarity::RARE: return 5;
        case CardRarity::EPIC: return 1;
        default: throw std::out_of_range("Only common, rare and epic cards are asked for");
    }
}

} // namespace torvane
