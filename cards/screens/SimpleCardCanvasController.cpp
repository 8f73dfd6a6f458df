/*
 * Fills a full-screen view of one card and removes it on the first tap. GenerateInformation picks
 * the picture, texts and colours from the item; Close destroys the whole object, and being
 * disabled leads there too.
 */
#include "cards/screens/SimpleCardCanvasController.h"

#include "cards/screens/CardLook.h"
#include "core/config/Configuration.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/buildings/ItemToBuildingMapper.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(SimpleCardCanvasController)

void SimpleCardCanvasController::OnCreated() {
    anywhere->AddListener(*this, [this] { Close(); });
}

void SimpleCardCanvasController::GenerateInformation(const Item& item) {
    const bool isCar = item.ItemType() == InventoryItem::CAR;
    itemImage->picture =
        isCar ? CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, item.Id()) : CardPicture(item.Id());
    itemName->SetKey("ItemType." + item.Name());
    itemDescription->SetKey("ItemSubCat." + std::string(EnumName(item.ItemSubCategory())));
    border->color = CardLook::ColorOf(item);
    const BuildingType building = ItemToBuildingMapper::ItemToBuildingMapped(item.ItemType());
    // Cars and what else has no building keep the layout's.
    if (building == BuildingType::EMPTY) return;
    const Color base = Configuration::GetBuildingColors(building).front();
    // Brightened per channel and capped at 1: with a ratio of 1.4, 0.5 becomes 0.7, while 0.8
    // would give 1.12 and stays at 1.
    background->color = {std::min(1.0f, base.r * ratio), std::min(1.0f, base.g * ratio),
                         std::min(1.0f, base.b * ratio)};
}

void SimpleCardCanvasController::Close() { Destroy(Object()); }

} // namespace torvane
