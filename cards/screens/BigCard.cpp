/*
 * Fills the large view of a card. SetItem settles which object is shown, paints face and light,
 * and leaves the texts, stats and progress to UpdateItemInfo, which can be called again whenever
 * the card has changed. AnimateProgressBar moves the display alone and leaves the card's own count
 * as it is.
 */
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
    m_item = owned ? owned : std::move(shown);
    face->Show(*m_item);
    if (light) {
        // The colour comes from the card, but the strength of the light stays as the scene has set
        // it.
        const float alpha = light->color.a;
        light->color = CardLook::ColorOf(*m_item);
        light->color.a = alpha;
    }
    UpdateItemInfo();
}

void BigCard::UpdateItemInfo() {
    const bool isOwned = System<UserService>().Inventory.HasItem(m_item->Id());
    // A joker is laid out like a car, with the blueprint part in place of the base.
    const bool isCar = m_item->ItemType() == InventoryItem::CAR || m_item->ItemType() == InventoryItem::JOKER;
    baseParent->SetActive(!isCar);
    blueprintParent->SetActive(isCar);
    if (isCar) {
        carName->SetKey("ItemType." + m_item->Name());
        category->SetKey("CarCategory." + std::to_string(m_item->GTcategory()));
        face->ShowBuilt(*m_item, static_cast<float>(m_item->Count()), m_item->CardThreshold);
    } else {
        itemType->SetKey("ItemSubCat." + std::string(EnumName(m_item->ItemSubCategory())));
        itemName->SetKey("ItemType." + m_item->Name());
        cardLevel->SetText(isOwned ? std::to_string(GetFakeLevel(*m_item)) : "-");
    }
    stats->Show(*m_item, isOwned && !isCar && m_item->IsUpgradable());
    progress->Object().SetActive(true);
    isOwned ? progress->Show(*m_item) : progress->ShowNotOwned(*m_item);
}

void BigCard::AnimateProgressBar(int32_t startValue, int32_t endValue, int32_t threshold, float seconds) {
    // Ends an earlier run, which would otherwise write to the same bar.
    KillTweens(*this);
    Tween(*this, seconds, [=, this](float way) {
        const float count = static_cast<float>(startValue) + static_cast<float>(endValue - startValue) * way;
        // The bar counts whole copies while the face gets the fraction: halfway from 5 to 0 they
        // show 2 and 2.5.
        progress->ShowCount(static_cast<int32_t>(count), threshold);
        face->ShowBuilt(*m_item, count, threshold);
    });
}

} // namespace torvane
