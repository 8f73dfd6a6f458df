#pragma once
#include "cards/screens/BigCard.h"
#include "cards/screens/CardEvents.h"
#include "cards/screens/SimpleCardCanvasController.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "player/PlayerEvents.h"
#include "player/record/UserService.h"
#include "ui/common/HomeStage.h"

namespace torvane {

// The big card over the headquarters, with what the player can do with it: raise it, put it to work, give it rest. It
// is made anew each time, and goes when he closes it.
class CardCanvasController : public Component {
public:
    void Open(const OnBigCardWanted& wish);
    void OnCancelClicked();

    void OnCreated() override;
    void OnDisabled() override { Destroy(Object()); }

    Ref<BigCard> card;
    Ref<Button> cancelButton;
    Ref<Button> upgradeButton;
    Ref<Label> upgradeText;
    Ref<SceneObject> experience;
    Ref<Label> upgradeXP;
    // Twice the experience today.
    Ref<SceneObject> doubleXp;
    Ref<Button> equipButton;
    Ref<Label> equipButtonText;
    Ref<Button> equipSecondButton;
    Ref<Label> equipSecondButtonText;
    Ref<Button> unequipButton;
    Ref<Label> unequipButtonText;
    // A tap on the card shows its picture alone.
    Ref<Button> pictureButton;
    std::shared_ptr<const Template> portrait;
    // Flares up when the card reaches a new level.
    Ref<Image> flash;
    MEMBERS(card, cancelButton, upgradeButton, upgradeText, experience, upgradeXP, doubleXp, equipButton,
            equipButtonText, equipSecondButton, equipSecondButtonText, unequipButton, unequipButtonText, pictureButton,
            portrait, flash)

private:
    const std::shared_ptr<Item>& Shown() const { return card->GetItem(); }
    void UpdateButtons();
    void UpdateUpgradeOffer();
    void Upgrade();
    Routine ShowUpgrade(int32_t oldCount, int32_t oldThreshold);
    void Equip(bool inSecondDepartment);
    void Unequip();
    void ShowPicture();
    void Handle(const OnCardAdded&) { Refresh(); }
    void Handle(const OnCardAcquired&) { Refresh(); }
    void Refresh();

    UserService& m_player = System<UserService>();
    Ref<AbstractItemController> m_tile;
    bool m_canEquip = false;
    // Otherwise it is only looked at.
    bool m_isAtHand = false;
    bool m_isUpgrading = false;
    bool m_isUpgraded = false;
    // The player reaches a new level by it: building and card close before that is celebrated.
    bool m_bringsLevel = false;
    // While an upgrade is shown.
    StageHold m_hold;
};

} // namespace torvane
