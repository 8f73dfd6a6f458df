#pragma once
#include "cards/items/Item.h"
#include "engine/ui/Label.h"
#include "garage/screens/workshop/BlueprintOffers.h"

namespace torvane {

// What the car shop shows and offers for a car, by what the car is to the player.
class CarStatusPanel : public Component {
public:
    void SetCarStatus(CarUnlockStatus status, const std::shared_ptr<Item>& car);
    // The car is offered for jokers, and nothing else.
    void SetJokerMode();

    Ref<SceneObject> header;
    Ref<SceneObject> firstCarPrefab;
    Ref<SceneObject> liveryCanvas;
    Ref<SceneObject> blueprintsPanel;
    Ref<SceneObject> blueprintCount;
    Ref<SceneObject> equipButton;
    Ref<SceneObject> equippedLabel;
    Ref<SceneObject> unlockCarParent;
    Ref<SceneObject> firstCarChoicePanel;
    Ref<SceneObject> waitingCategoryUnlockParent;
    Ref<SceneObject> lockedParent;
    Ref<BlueprintOffers> offers;
    // These name the league from which on there are such cars.
    Ref<Label> waitingText;
    Ref<Label> lockedText;
    MEMBERS(header, firstCarPrefab, liveryCanvas, blueprintsPanel, blueprintCount, equipButton, equippedLabel,
            unlockCarParent, firstCarChoicePanel, waitingCategoryUnlockParent, lockedParent, offers, waitingText,
            lockedText)

private:
    static constexpr size_t kJokerMode = 9;

    void ShowParts(size_t column);
};

} // namespace torvane
