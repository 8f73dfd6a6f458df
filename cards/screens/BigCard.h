#pragma once
#include "cards/screens/CardBar.h"
#include "cards/screens/CardFace.h"
#include "cards/screens/CardStats.h"

namespace torvane {

// A card as large as the screen has room for, with all that can be told of it.
class BigCard : public Component {
public:
    // The player's own card takes the place of a copy.
    void SetItem(std::shared_ptr<Item> shown);
    const std::shared_ptr<Item>& GetItem() const { return m_item; }
    void UpdateItemInfo();

    // Lets copies come or go.
    void AnimateProgressBar(int32_t startValue, int32_t endValue, int32_t threshold, float seconds);
    void HideProgressParent() { progress->Object().SetActive(false); }

    Ref<CardFace> face;
    // Behind the card, in its colour.
    Ref<Image> light;
    Ref<SceneObject> baseParent;
    Ref<SceneObject> blueprintParent;
    Ref<Label> itemType;
    Ref<Label> itemName;
    Ref<Label> cardLevel;
    Ref<Label> carName;
    Ref<Label> category;
    Ref<CardStats> stats;
    Ref<CardBar> progress;
    MEMBERS(face, light, baseParent, blueprintParent, itemType, itemName, cardLevel, carName, category, stats, progress)

private:
    std::shared_ptr<Item> m_item;
};

} // namespace torvane
