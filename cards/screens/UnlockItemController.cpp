/*
 * Fills a title, a picture and a description for a thing the player gets. Every setter writes all
 * three fields, so one object can show an item, then a building, then money, and nothing of the
 * last stays behind. Texts go in as localization keys, save for an amount of money, which is set
 * as finished text.
 */
#include "cards/screens/UnlockItemController.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/buildings/BuildingHelper.h"
#include "ui/common/Pictures.h"
#include "ui/common/SpritePackerService.h"

namespace torvane {

COMPONENT(UnlockItemController, "Rectangle")

void UnlockItemController::SetItem(const Item& item) {
    const bool isCar = item.ItemType() == InventoryItem::CAR;
    title->SetKey("ItemType." + item.Name());
    image->picture =
        isCar ? CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, item.Id()) : CardPicture(item.Id());
    description->SetKey("ItemSubCat." + std::string(EnumName(item.ItemSubCategory())));
}

void UnlockItemController::SetBuilding(BuildingType building) {
    // The enum's name ends the title's key and is the picture's name too, so renaming a value
    // means renaming text and picture with it.
    const std::string name(EnumName(building));
    title->SetKey("BuildingName." + name);
    image->picture = System<Resources>().Load<Picture>("Inventory/Buildings/" + name);
    description->SetKey(BuildingHelper::IsParentBuilding(building) ? "Inventory.NEWBUILDING"
                                                                   : "Inventory.NEWDEPARTMENT");
}

void UnlockItemController::SetCurrency(const Currency& amount) {
    // Whatever isn't Cash is shown as credits.
    const bool isCash = amount.CurrencyType == Currency::Type::Cash;
    title->SetText(LocalizationHelpers::GetNumberFormated(amount.Value));
    image->picture = SpritePackerService::GetSprite(isCash ? "Cash_large" : "Credit_large");
    description->SetKey(isCash ? "Inventory.CASH" : "Inventory.CREDITS");
}

} // namespace torvane
