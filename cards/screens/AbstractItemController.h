#pragma once
#include "cards/screens/CardEvents.h"
#include "engine/ui/Button.h"
#include "player/PlayerEvents.h"

namespace torvane {

// What all small views of a card have in common: they follow their card, and a tap on them tells of it. The card is the
// player's own where he has it; a copy only shows what he could have.
class AbstractItemController : public Component {
public:
    const std::shared_ptr<Item>& GetItem() const { return m_item; }
    bool HasItem() const { return m_item != nullptr; }
    // Not so in a slot without a card, whose item only tells what would fit.
    virtual bool ShowsCard() const { return HasItem(); }
    virtual bool GetIsEmptySlot() const { return false; }

    virtual void UpdateInformation(bool openFromInventory = false) = 0;
    void UpdateCardUse();
    void ShowRecentlyEquipped();
    void ToggleHighlight(bool on);
    bool IsHighlighted() const { return spinHighlight && spinHighlight->IsActive(); }

    void ClickCard();
    // Shows the card large. It can be raised there, but not be put to work.
    void OpenBigCard();
    OPERATIONS(ClickCard, OpenBigCard)

    void OnCreated() override;

    // The slot that it stands for; -1 for none.
    int32_t SlotID = -1;
    // It stands in a slot of the headquarters: a card in use needs no mark there.
    bool isSlotItem = false;
    // In a chooser, where a tap only selects.
    bool IsInSwapMode = false;

    // The one on the same object when there is no other.
    Ref<Button> button;
    // The way to the big card where a tap only selects, for players past the tutorial.
    Ref<Button> progressionButton;
    Ref<SceneObject> newImage;
    Ref<SceneObject> itemUsedImage;
    Ref<SceneObject> recentlyEquipped;
    Ref<SceneObject> spinHighlight;
    MEMBERS(isSlotItem, button, progressionButton, newImage, itemUsedImage, recentlyEquipped, spinHighlight)

protected:
    // Whether the player has looked at it since it came.
    void UpdateNewMark();

    std::shared_ptr<Item> m_item;

private:
    // The player chooses a card of his own just now.
    bool IsClosed() const;
    void MarkAsSeen();
    void Handle(const OnCardAdded& news);
    void Handle(const OnCardUpgraded& news);
    void Handle(const OnItemStateChanged& news);
};

} // namespace torvane
