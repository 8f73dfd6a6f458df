#pragma once
#include "cards/screens/AbstractItemController.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// The small view of a card that the strip above the tabs has: a car, or the same in one of its liveries.
class AltItemController : public AbstractItemController {
public:
    void SetItem(std::shared_ptr<Item> shown, int32_t livery, bool isOwned);
    void UpdateInformation(bool openFromInventory = false) override;

    Ref<Image> cardImage;
    Ref<Label> cardName;
    Ref<SceneObject> lockedOverlay;
    DERIVED_MEMBERS(AbstractItemController, cardImage, cardName, lockedOverlay)
};

} // namespace torvane
