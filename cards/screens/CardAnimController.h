#pragma once
#include "cards/screens/ItemRewardController.h"

namespace torvane {

// One card of a pack on its way: from the stack to the middle, turning, out of the way of the next one, and into the
// grid.
class CardAnimController : public Component {
public:
    ItemRewardController& Card() const { return *card; }

    // Turns it on its way from there to its own place. The back narrows to nothing, then the face opens.
    Routine FlipTowards(Vector2 from);
    // Makes room for the next one.
    void FinishAnimCard();
    // Grows from nothing where it now stands.
    void Appear(float delay);

    Ref<ItemRewardController> card;
    Ref<SceneObject> back;
    // Holds the card and the flash over it.
    Ref<SceneObject> face;
    Ref<Image> flash;
    // Around it, and soon much larger.
    Ref<Image> flare;
    // As large as it is shown in the middle.
    float shownScale = 1.8f;
    MEMBERS(card, back, face, flash, flare, shownScale)
};

} // namespace torvane
