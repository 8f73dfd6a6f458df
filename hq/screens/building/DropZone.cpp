/*
 * Turns pointer events into signals about the card being carried. While nothing is carried no
 * signal is raised, and a drop is refused with false.
 */
#include "hq/screens/building/DropZone.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(DropZone)

void DropZone::OnPointerEnter(const PointerEvent&) {
    if (const Draggable* carried = Draggable::Carried()) hovered(carried->Tile().GetItem());
}

void DropZone::OnPointerExit(const PointerEvent&) {
    if (Draggable::Carried()) hovered(nullptr);
}

bool DropZone::OnDrop(const PointerEvent&) {
    const Draggable* carried = Draggable::Carried();
    if (!carried) return false;
    // A shared pointer of its own keeps the card alive while the listeners run, whatever becomes
    // of the carried tile.
    const std::shared_ptr<Item> card = carried->Tile().GetItem();
    dropped(card);
    return true;
}

} // namespace torvane
