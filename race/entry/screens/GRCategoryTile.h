#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/entry/rules/RaceCategories.h"

namespace torvane {

// A category below or above the one that the player races for cups.
class GRCategoryTile : public Component {
public:
    void Show(const GRCategoryInfo& info);

    Ref<SceneObject> panelAvailable;
    Ref<SceneObject> panelLocked;
    Ref<Label> grText;
    Ref<Label> entryText;
    Ref<Label> rewardText;
    Ref<Image> carImage;
    // Says that the player has no car of this category: the picture shows his best one below it.
    Ref<Label> noCarInCategory;
    Ref<Label> grLockedText;
    Ref<Label> unlockedAtText;
    MEMBERS(panelAvailable, panelLocked, grText, entryText, rewardText, carImage, noCarInCategory, grLockedText,
            unlockedAtText)
};

} // namespace torvane
