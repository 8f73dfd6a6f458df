#pragma once
#include "cards/screens/CardBar.h"
#include "cards/screens/CardFace.h"
#include "cards/screens/CardStats.h"

namespace torvane {

// A card as it comes out of a pack, with the number of its copies.
class ItemRewardController : public Component {
public:
    void SetItem(std::shared_ptr<Item> shown);
    const std::shared_ptr<Item>& GetItem() const { return m_item; }
    // The player didn't have it before.
    bool IsNewlyUnlocked = false;

    // Copies received: hidden until they are counted up.
    void SetCount(int32_t count);
    void CountUp();
    // How far it is to its next level. Of its stats only the values have room beside that.
    void ShowProgressBarForItem();

    void OnDisabled() override;

    Ref<CardFace> face;
    Ref<SceneObject> baseParent;
    Ref<SceneObject> blueprintParent;
    Ref<Label> cardType;
    Ref<Label> cardName;
    Ref<Label> cardLevel;
    Ref<Label> carName;
    Ref<Label> category;
    Ref<CardStats> stats;
    Ref<CardStats> values;
    Ref<CardBar> progress;
    Ref<Image> countParent;
    Ref<Label> cardCount;
    Ref<SceneObject> newLabel;
    Ref<SceneObject> equippedLabel;
    // For more copies than a few.
    float countAnimTime = 1;
    MEMBERS(face, baseParent, blueprintParent, cardType, cardName, cardLevel, carName, category, stats, values,
            progress, countParent, cardCount, newLabel, equippedLabel, countAnimTime)

private:
    bool IsJoker() const { return m_item->ItemType() == InventoryItem::JOKER; }
    Routine Count();
    void ShowCount(int32_t count);
    void FinishCount();
    // A car grows with its blueprints.
    void ShowBuilt(int32_t blueprints);

    std::shared_ptr<Item> m_item;
    int32_t m_cardValue = 0;
    bool m_isCounting = false;
};

} // namespace torvane
