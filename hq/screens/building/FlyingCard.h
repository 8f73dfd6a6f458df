#pragma once
#include "cards/screens/ItemController.h"
#include "engine/ui/Canvas.h"

namespace torvane {

// Carries a card from where the player chose it into its slot, on the tile beside it. The slot shows it from then on.
class FlyingCard : public Component {
public:
    // `from` and `slot` are tiles of the same card.
    void Fly(const ItemController& from, const ItemController& slot);

    void OnDisabled() override { Land(); }

private:
    void Land();

    Ref<CanvasGroup> m_slot;
};

} // namespace torvane
