/*
 * Keeps one configuration alive across scenes and answers look-ups in it, with a fallback where a
 * colour or picture has no entry.
 */
#include "core/config/Configuration.h"

#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Configuration)

void Configuration::OnCreated() {
    // Inactive objects are searched too, so an older configuration that is switched off goes as
    // well.
    for (Configuration* other : World::Current().FindAll<Configuration>(SceneObject::Including::Inactive)) {
        if (other != this) DestroyNow(other->Object());
    }
    KeepAcrossScenes(Object());
}

std::vector<Color> Configuration::GetBuildingColors(BuildingType type) {
    if (const auto* colors = System<Configuration>().buildingColors.Find(type)) return *colors;
    Log::Warning("BuildingType " + std::string(EnumName(type)) + " not found in Instance.buildingColors");
    // One colour rather than an empty list, so the first element can be read. An entry that exists
    // is returned as it is, even if empty.
    return {Color()};
}

Color Configuration::GetRarityColor(CardRarity rarity) {
    const Color* color = System<Configuration>().rarityColors.Find(rarity);
    return color ? *color : Color();
}

std::shared_ptr<const Picture> Configuration::GetPlayerPicture(bool isVIP) const {
    const auto* picture = playerPictures.Find(isVIP ? "VIP" : "DEFAULT");
    return picture ? *picture : nullptr;
}

int Configuration::RarityToRequestAmount(CardRarity rarity) {
    switch (rarity) {
        case CardRarity::COMMON: return 10;
        case CardRarity::RARE: return 5;
        case CardRarity::EPIC: return 1;
        // Callers must rule out other rarities beforehand.
        default: throw std::out_of_range("Only common, rare and epic cards are asked for");
    }
}

} // namespace torvane
