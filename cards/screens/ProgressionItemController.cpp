/*
 * Shows an item on a small card and, where allowed, asks for its large view. SetItem stores the
 * item and the permission that later taps depend on; the request goes out as an event, so this
 * card needs no link to whoever opens the view.
 */
#include "cards/screens/ProgressionItemController.h"

#include "cards/screens/AbstractItemController.h"
#include "core/events/EventService.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ProgressionItemController, "Rectangle", "CanvasGroup")

void ProgressionItemController::SetItem(std::shared_ptr<Item> shown, bool interactable) {
    m_item = std::move(shown);
    m_isInteractable = interactable;
    if (!m_item) return;
    face->Show(*m_item);
    if (!title) return;
    title->Object().SetActive(m_item->ItemType() != InventoryItem::CAR);
    if (m_item->ItemType() == InventoryItem::JOKER) {
        title->SetText(LocalizationHelpers::GetGRCategoryText(m_item->GTcategory()));
    } else {
        title->SetKey("ItemSubCat." + std::string(EnumName(m_item->ItemSubCategory())));
    }
}

void ProgressionItemController::OpenBigCard() {
    if (!m_isInteractable || !m_item) return;
    const Canvas* around = Object().GetAbove<Canvas>();
    // Carries the canvas order so that the large card can be laid above it; without a canvas
    // around it, that is 0.
    EventService::Raise(OnBigCardWanted{.item = m_item, .order = around ? around->ShownOrder() : 0});
}

bool ProgressionItemController::OnPointerClick(const PointerEvent&) {
    OpenBigCard();
    // An interactable card keeps the tap even when it has no item and raises nothing.
    return m_isInteractable;
}

} // namespace torvane
