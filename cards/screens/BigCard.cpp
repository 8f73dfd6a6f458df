#include "cards/screens/BigCard.h"

#include "cards/items/FakeCardLevel.h"
#include "cards/screens/CardLook.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(BigCard, "Rectangle")

void BigCard::SetItem(std::shared_ptr<Item> shown) {
    const auto owned = System<UserService>().Inventory.GetItemById(shown->Id());
    item = owned ? owned : std::move(shown);
    face->Show(*item);
    if (light) {
        const float alpha = light->color.a;
        light->color = CardLook::ColorOf(*item);
        light->color.a = alpha;
    }
    UpdateItemInfo();
}

void BigCard::UpdateItemInfo() {
    const bool isOwned = System<UserService>().Inventory.HasItem(item->Id());
    const bool isCar = item->ItemType() == InventoryItem::CAR || item->ItemType() == InventoryItem::JOKER;
    baseParent->SetActive(!isCar);
    blueprintParent->SetActive(isCar);
    if (isCar) {
        carName->SetKey("ItemType." + item->Name());
        category->SetKey("CarCategory." + std::to_string(item->GTcategory()));
        face->ShowBuilt(*item, static_cast<float>(item->Count()), item->CardThreshold);
    } else {
        itemType->SetKey("ItemSubCat." + std::string(EnumName(item->ItemSubCategory())));
        itemName->SetKey("ItemType." + item->Name());
        cardLevel->SetText(isOwned ? std::to_string(GetFakeLevel(*item)) : "-");
    }
    stats->Show(*item, isOwned && !isCar && item->IsUpgradable());
    progress->Object().SetActive(true);
    isOwned ? progress->Show(*item) : progress->ShowNotOwned(*item);
}

void BigCard::AnimateProgressBar(int32_t startValue, int32_t endValue, int32_t threshold, float seconds) {
    KillTweens(*this);
    Tween(*this, seconds, [=, this](float way) {
        const float count = static_cast<float>(startValue) + static_cast<float>(endValue - startValue) * way;
        progress->ShowCount(static_cast<int32_t>(count), threshold);
        face->ShowBuilt(*item, count, threshold);
    });
}

} // namespace torvane
