#pragma once
#include "cards/screens/Draggable.h"
#include "hq/screens/building/SlotController.h"

namespace torvane {

// Lets the slot beside it take a card that is carried there.
class DropZone : public Component, public PointerHandler {
public:
    SlotController& Slot() const { return *Object().Get<SlotController>(); }

    // The card in the air is over it, or has gone on: none.
    Signal<const std::shared_ptr<Item>&> hovered;
    // It was let go here.
    Signal<const std::shared_ptr<Item>&> dropped;

    void OnPointerEnter(const PointerEvent&) override;
    void OnPointerExit(const PointerEvent&) override;
    bool OnDrop(const PointerEvent&) override;
};

} // namespace torvane
