#pragma once
#include "cards/screens/ItemController.h"

namespace torvane {

// Lets a finger carry the card of the tile beside it to a slot. A card in a list is lifted upwards, one in a slot in
// any direction; all other movements belong to the list. Its place stays as a pale outline meanwhile.
class Draggable : public Component, public PointerHandler {
public:
    // None while no card is carried.
    static Draggable* Carried();

    bool IsDragging() const { return static_cast<bool>(m_holder); }
    const AbstractItemController& Tile() const { return *Object().Get<AbstractItemController>(); }

    // Something else may forbid it.
    std::function<bool()> mayLift;
    // The card in the air, which shows the tile's item.
    Signal<const ItemController&> lifted;
    // It wasn't taken anywhere: let go at that height of the screen, as a share.
    Signal<float> letGo;

    // Ends the carrying; the card goes nowhere.
    void PutBack();
    // What took the screen away has let go of the card, too.
    void OnDisabled() override { PutBack(); }
    bool OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

private:
    bool IsLifted(const PointerEvent& event) const;
    void Lift();

    // The card in the air.
    Ref<Rectangle> m_holder;
};

} // namespace torvane
