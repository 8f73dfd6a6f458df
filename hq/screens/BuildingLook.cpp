/*
 * Finds the names and pictures of buildings, departments and cars by putting together resource
 * paths and text keys from enum names, so a renamed enumerator needs its resources and texts
 * renamed too.
 */
#include "hq/screens/BuildingLook.h"

#include "engine/base/EnumNames.h"
#include "engine/base/Texts.h"
#include "engine/scene/Resources.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/GarageManager.h"

namespace torvane {
namespace {

// Tries the type's own picture first and then its parent building's, whose result is returned as
// it is, found or not.
std::shared_ptr<const Picture> Load(const std::string& path, BuildingType type) {
    Resources& resources = System<Resources>();
    if (auto picture = resources.Find<Picture>(path + std::string(EnumName(type)))) return picture;
    return resources.Find<Picture>(path + std::string(EnumName(BuildingHelper::GetParentBuilding(type))));
}

} // namespace

std::string BuildingLook::Name(BuildingType type) {
    return System<Texts>().Get("BuildingName." + std::string(EnumName(type)));
}

std::shared_ptr<const Picture> BuildingLook::Model(BuildingType type) { return Load("Inventory/Buildings/", type); }

std::shared_ptr<const Picture> BuildingLook::Header(BuildingType type) {
    return Load("Pictures/BuildingHeaders/Header", type);
}

// The sprite is looked up by the livery's id and not by the car's.
std::shared_ptr<const Picture> BuildingLook::Car(const Item& car) {
    return CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, System<GarageManager>().LiveryOf(car.Id()));
}

} // namespace torvane
