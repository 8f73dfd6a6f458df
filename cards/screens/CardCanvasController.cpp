/*
 * Runs the screen around one large card: it opens on a wish, works out whether upgrade, equip and
 * unequip are offered, and carries them out. Open keeps where the wish came from, UpdateButtons
 * derives the buttons from that and the inventory, and Upgrade buys first and then plays
 * ShowUpgrade over a purchase already made. Meanwhile m_isUpgrading shuts out a second purchase, a
 * refresh and the picture, and m_hold keeps the home stage taken until the show ends or the screen
 * closes.
 */
#include "cards/screens/CardCanvasController.h"

#include "cards/items/FakeCardLevel.h"
#include "cards/screens/AbstractItemController.h"
#include "cards/screens/CardEvents.h"
#include "cards/screens/UpgradeOffer.h"
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "hq/rules/DepartmentSlots.h"
#include "player/buildings/ItemToBuildingMapper.h"
#include "player/social/CardRequestState.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/home/HomeEvents.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/RequireFunds.h"

namespace torvane {

COMPONENT(CardCanvasController)

namespace {

// What a department is called on the button that puts a card there, where there are two.
const char* EquipKey(BuildingType department) {
    switch (department) {
        case BuildingType::FIRST_DRIVER: return "BuildingUI.EquipFirstDriver";
        case BuildingType::SECOND_DRIVER: return "BuildingUI.EquipSecondDriver";
        case BuildingType::SPONSOR: return "BuildingUI.EquipSponsor";
        case BuildingType::MERCHANDISING: return "BuildingUI.EquipMerchandising";
        default: return "BuildingUI.Equip";
    }
}

} // namespace

void CardCanvasController::OnCreated() {
    cancelButton->AddListener(*this, [this] { OnCancelClicked(); });
    upgradeButton->AddListener(*this, [this] { Upgrade(); });
    equipButton->AddListener(*this, [this] { Equip(false); });
    equipSecondButton->AddListener(*this, [this] { Equip(true); });
    unequipButton->AddListener(*this, [this] { Unequip(); });
    pictureButton->AddListener(*this, [this] { ShowPicture(); });
    EventService& events = System<EventService>();
    events.AddListener<CardCanvasController, OnCardAdded>(*this, &CardCanvasController::Handle);
    events.AddListener<CardCanvasController, OnCardAcquired>(*this, &CardCanvasController::Handle);
}

void CardCanvasController::Open(const OnBigCardWanted& wish) {
    m_tile = wish.tile;
    m_canEquip = wish.canEquip;
    // A wish with neither a tile nor canEquip is for looking only: upgrade, equip and unequip all
    // stay hidden.
    m_isAtHand = wish.tile || wish.canEquip;
    Canvas& canvas = *Object().Get<Canvas>();
    // Lies one above whoever asked but never sinks: from 10, a wish of order 12 gives 13, and one
    // of order 5 leaves 10.
    canvas.order = std::max(canvas.order, wish.order + 1);
    card->SetItem(wish.item);
    UpdateButtons();
    if (m_player.User.TutoState == TutorialState::HQ_CAN_UPGRADE_CARD) m_player.DelayedIncrementTutorialStep(0.05);
}

void CardCanvasController::Refresh() {
    // ShowUpgrade brings in the new numbers at its own moment; a refresh before that would give
    // them away under the draining bar.
    if (!Shown() || m_isUpgrading) return;
    card->UpdateItemInfo();
    UpdateButtons();
}

void CardCanvasController::UpdateButtons() {
    UpdateUpgradeOffer();
    const Item& item = *Shown();
    // Compares the objects, not just their ids, so a copy of a card that he owns doesn't count as
    // his.
    const bool isOwn = m_isAtHand && m_player.Inventory.GetItemById(item.Id()) == Shown();
    const bool mayEquip = m_canEquip && isOwn;
    const auto departments = ItemToBuildingMapper::ItemToDepartmentsMapped(item.ItemSubCategory());
    const auto hasDepartment = [&](size_t place) {
        // The length is checked first, as a card may map to one department or to none.
        return place < departments.size() && m_player.GetBuildingLevel(departments[place]) > 0;
    };
    const bool isCar = item.ItemType() == InventoryItem::CAR;
    // Two departments need names to tell them apart. A card in use is replaced where it is, so it
    // gets a single button.
    const bool isNamed = departments.size() > 1 && !item.IsUsed;
    const bool hasPlace = mayEquip && hasDepartment(0) && System<DepartmentSlots>().FindSlotFor(item, false);
    // A car goes by its own rule, without departments or slots: it must be at its highest level
    // and not in use.
    equipButton->Object().SetActive(isCar ? mayEquip && item.IsMaxLevel() && !item.IsUsed : hasPlace);
    equipButtonText->SetKey(item.IsUsed ? "BuildingUI.Replace"
                            : isNamed   ? EquipKey(departments[0])
                                        : "BuildingUI.Equip");
    equipSecondButton->Object().SetActive(mayEquip && isNamed && hasDepartment(1));
    if (isNamed) equipSecondButtonText->SetKey(EquipKey(departments[1]));
    unequipButton->Object().SetActive(isOwn && hasDepartment(0) && item.IsUsed);
    // The team always has two drivers: one is only exchanged, unless he lies in the recycler.
    unequipButton->isInteractable = item.ItemSubCategory() != Subcategory::DRIVER || item.Slot > 0;
    unequipButtonText->SetKey(unequipButton->isInteractable ? "BuildingUI.Unequip" : "BuildingUI.CantUnequip");
}

void CardCanvasController::UpdateUpgradeOffer() {
    const CardUpgrade upgrade(*Shown());
    const bool isOffered = m_isAtHand && upgrade.isPossible && m_player.Inventory.HasItem(Shown()->Id()) &&
                           !System<CardRequestState>().SelectingCardProcess;
    upgradeButton->Object().SetActive(isOffered);
    experience->SetActive(isOffered && upgrade.experience > 0);
    // Follows the day and the player, not the offer, so it can show where no upgrade is possible.
    doubleXp->SetActive(IsExperienceDoubled());
    if (isOffered) ShowUpgradeOffer(upgrade, *upgradeText, *upgradeXP);
}

void CardCanvasController::Upgrade() {
    if (m_isUpgrading) return;
    const std::shared_ptr<Item> item = Shown();
    // These values and the cost are read before Buy, which changes the card and may raise the
    // player's level.
    const int32_t oldCount = item->Count();
    const int32_t oldThreshold = item->CardThreshold;
    const int32_t oldLevel = m_player.User.Level;
    const Currency cost = CardUpgrade(*item).cost;
    // What a level brings waits with the run of the gauges until the card has had its moment.
    m_hold = System<HomeStage>().Take();
    // Set ahead of Buy, so that a Refresh during the purchase returns at once.
    m_isUpgrading = true;
    if (CardUpgrade::Buy(item) == CardUpgrade::Outcome::Done) {
        m_isUpgraded = true;
        m_bringsLevel = m_player.User.IsMainTutorialDone() && m_player.User.Level > oldLevel;
        StartRoutine(ShowUpgrade(oldCount, oldThreshold));
        return;
    }
    // Flag and hold are both given back before the player is told what he lacks, so the button
    // works again once he has the funds.
    m_isUpgrading = false;
    m_hold.reset();
    RequireFunds(cost, "Upgrade");
}

Routine CardCanvasController::ShowUpgrade(int32_t oldCount, int32_t oldThreshold) {
    constexpr float kDrain = 0.5f;
    constexpr float kFlash = 0.4f;
    upgradeButton->isInteractable = false;
    // The hand that has led there goes, and the rest stays dark until the lesson goes on.
    const bool isLesson = m_player.User.TutoState == TutorialState::HQ_UPGRADE_CARD;
    if (isLesson) System<OnboardingGuide>().Lift(upgradeButton->Object(), {.hasFrame = false});
    // What he has paid floats away from there.
    upgradeText->Object().SetActive(false);
    experience->SetActive(false);
    // Runs against the old threshold: 12 copies of 10 drain from 12/10 to 2/10. The card itself
    // has had its new numbers since the purchase.
    card->AnimateProgressBar(oldCount, oldCount - oldThreshold, oldThreshold, kDrain);
    co_await Seconds(kDrain);

    System<SoundManager>().PlaySound("UpgradeCard", 0.5f);
    flash->Object().SetActive(true);
    flash->color.a = 1;
    FadeTo(*flash, 0, kFlash).OnComplete([this] { flash->Object().SetActive(false); });
    PunchScale(card->Object(), {0.06f, 0.06f, 0}, kFlash, 2);
    // Waits for the flash, so that level, stats and bar all change under it.
    card->UpdateItemInfo();
    card->cardLevel->Object().SetLocalScale({1.9f, 1.9f, 1});
    ScaleTo(card->cardLevel->Object(), {1, 1, 1}, 0.45f).SetEase(Ease::OutBack);
    for (const Ref<Label>& value : card->stats->statValues) {
        PunchScale(value->Object(), {0.35f, 0.35f, 0}, 0.5f, 1);
    }
    // Leaves 0.8 s, enough for the level to settle in 0.45 s and the stats in 0.5 s.
    co_await Seconds(2 * kFlash);

    m_isUpgrading = false;
    upgradeButton->isInteractable = true;
    upgradeText->Object().SetActive(true);
    // After a lesson or a new level the screen closes itself, and OnCancelClicked gives the stage
    // back. Otherwise it stays open for the next upgrade, and the hold ends here.
    if (isLesson || m_bringsLevel) {
        OnCancelClicked();
    } else {
        UpdateButtons();
        m_hold.reset();
    }
}

void CardCanvasController::Equip(bool inSecondDepartment) {
    // Card and slot are taken before the screen closes, and the wish goes out afterwards, so that
    // whatever opens next doesn't compete with this screen. A tile without a slot has -1, which
    // becomes 0.
    const std::shared_ptr<Item> item = Shown();
    const int32_t slot = m_tile ? std::max(0, m_tile->SlotID) : 0;
    OnCancelClicked();
    EventService::Raise(OnEquipCardWanted{item, slot, inSecondDepartment});
}

void CardCanvasController::Unequip() {
    // Comes before the closing, which has the billboards updated: by then the slot is free.
    m_player.RemoveItemFromSlot(Shown());
    OnCancelClicked();
}

void CardCanvasController::ShowPicture() {
    if (!Shown() || m_isUpgrading) return;
    SceneObject& object = Copy(*portrait);
    object.Get<Canvas>()->order = Object().Get<Canvas>()->order + 1;
    object.Get<SimpleCardCanvasController>()->GenerateInformation(*Shown());
}

// Whoever doesn't wait for the end of an upgrade has it all the same.
void CardCanvasController::OnCancelClicked() {
    // The step moves on only if a card was upgraded here; closing the screen without that leaves
    // the lesson where it is.
    if (m_isUpgraded && m_player.User.TutoState == TutorialState::HQ_UPGRADE_CARD) {
        m_player.DelayedIncrementTutorialStep();
    }
    Destroy(Object());
    EventService::Raise(UpdateBuildingBillboards{});
    if (m_bringsLevel) EventService::Raise(OnBuildingCloseWanted{});
    // Released last, after the wish to close the building has gone out.
    m_hold.reset();
}

} // namespace torvane
