#pragma once
#include "cards/items/Item.h"
#include "engine/ui/Label.h"
#include "garage/rules/CarUnlockStatus.h"

namespace torvane {

// What the car shop shows and offers for a car, by what the car is to the player.
class CarStatusPanel : public Component {
public:
    void SetCarStatus(CarUnlockStatus status, const Item& car);
    // The car is offered for jokers, and nothing else.
    void SetJokerMode();

    Ref<SceneObject> header;
    Ref<SceneObject> firstCarPrefab;
    Ref<SceneObject> catSelect;
    Ref<SceneObject> liveryCanvas;
    Ref<SceneObject> blueprintsPanel;
    Ref<SceneObject> buyOrRequestBlueprintsParent;
    Ref<SceneObject> completeBlueprintsParent;
    Ref<SceneObject> unlockCarParent;
    Ref<SceneObject> firstCarChoicePanel;
    Ref<SceneObject> waitingCategoryUnlockParent;
    Ref<SceneObject> lockedParent;
    // Takes the place of the way to blueprints while staff may buy what is missing.
    Ref<SceneObject> developerModeBuyCarPanel;
    Ref<Label> instantPurchaseCost;
    // These name the league from which on there are such cars.
    Ref<Label> waitingText;
    Ref<Label> lockedText;
    MEMBERS(header, firstCarPrefab, catSelect, liveryCanvas, blueprintsPanel, buyOrRequestBlueprintsParent,
            completeBlueprintsParent, unlockCarParent, firstCarChoicePanel, waitingCategoryUnlockParent, lockedParent,
            developerModeBuyCarPanel, instantPurchaseCost, waitingText, lockedText)

private:
    static constexpr size_t kJokerMode = 9;

    void ShowParts(size_t column);
    void ShowInstantPurchase(bool show);
};

} // namespace torvane
