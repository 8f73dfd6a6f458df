#pragma once
#include "cards/screens/AbstractItemController.h"
#include "cards/screens/CardBar.h"
#include "cards/screens/CardFace.h"
#include "cards/screens/CardStats.h"

namespace torvane {

// The full tile of a card, in lists, choosers, offers and in the slots of the headquarters, where there may be no card.
// A layout may lack any of its parts but the face.
class ItemController : public AbstractItemController {
public:
    void SetItem(std::shared_ptr<Item> shown, bool openFromInventory = false);
    void UpdateInformation(bool openFromInventory = false) override;

    // A slot that is still to be bought, or one without a card. `expecteditem` tells which kind would fit.
    void SetLocked(std::shared_ptr<Item> expecteditem = nullptr) { ShowSlot(Look::Locked, std::move(expecteditem)); }
    void SetNoCardYet(std::shared_ptr<Item> expecteditem = nullptr) { ShowSlot(Look::Empty, std::move(expecteditem)); }
    bool GetIsEmptySlot() const override { return m_look == Look::Empty; }
    bool ShowsCard() const override { return HasItem() && m_look == Look::Card; }
    // The slot waits for a card: its border pulses until one was placed somewhere. The callback hears once when it was
    // placed here.
    void ToggleReplaceable(std::function<void(Item&)> callBack);

    // The number of copies that a reward brings.
    void SetCount(int32_t count);
    void HideCount();
    void HideStats();
    void ShowProgress(bool shown);
    void ShowNew(bool shown);
    void Clickable(bool on);

    void OnCreated() override;
    void OnEnabled() override;

    Ref<CardFace> face;
    // All that a card shows.
    Ref<SceneObject> content;
    Ref<SceneObject> noCardBackground;
    Ref<SceneObject> slotLockedBackground;
    Ref<Label> slotPrice;
    Ref<Image> selectionBorder;
    Ref<SceneObject> baseParent;
    Ref<Label> cardName;
    Ref<Label> cardLevel;
    Ref<SceneObject> blueprintParent;
    Ref<Label> carName;
    // Stands beside the blueprint's block.
    Ref<SceneObject> categoryParent;
    Ref<Label> category;
    Ref<CardStats> stats;
    Ref<CardBar> progress;
    Ref<SceneObject> countParent;
    Ref<Label> cardRewardCount;
    // In the inventory, over cards that the player doesn't have, and what they lack there.
    Ref<SceneObject> notOwnedFilter;
    Ref<SceneObject> shadow;
    DERIVED_MEMBERS(AbstractItemController, face, content, noCardBackground, slotLockedBackground, slotPrice,
                    selectionBorder, baseParent, cardName, cardLevel, blueprintParent, carName, categoryParent,
                    category, stats, progress, countParent, cardRewardCount, notOwnedFilter, shadow)

private:
    enum class Look { Card, Locked, Empty, Waiting };

    void ShowLook(Look look);
    void ShowSlot(Look look, std::shared_ptr<Item> expecteditem);
    void ShowName();
    Routine Feedback();
    void Handle(const OnCardPlacementDone& news);

    Look m_look = Look::Card;
    // What it showed before it began to wait.
    Look m_lookBefore = Look::Card;
    std::function<void(Item&)> m_slotCallBack;
};

} // namespace torvane
