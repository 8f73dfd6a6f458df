/*
 * Runs the screen of the building that the player visits. HearEntered picks the panel for the
 * building and fills it, and the other methods rely on that panel and on m_lastOpenedBuilding.
 * News of cards, slots, money and jobs just marks the panel as stale, and OnLateFrame fills it
 * again. Taps on slots lead to the chooser or to the purchase popup. Opening the chooser closes
 * the inventory, and the other way round.
 */
#include "hq/screens/building/BuildingUIController.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "engine/base/EnumNames.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"
#include "hq/rules/BuildingLessons.h"
#include "hq/screens/BuildingLook.h"
#include "hq/screens/building/UnlockSlotPopup.h"
#include "hq/screens/place/BuildingVisit.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/HomeEvents.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(BuildingUIController, "Rectangle")

void BuildingUIController::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &BuildingUIController::HearEntered);
    events.AddListener(*this, &BuildingUIController::HearLeft);
    events.AddListener(*this, &BuildingUIController::HearCardClicked);
    events.AddListener(*this, &BuildingUIController::HearEquipWanted);
    events.AddListener(*this, &BuildingUIController::HearChange<OnCardPlacementDone>);
    events.AddListener(*this, &BuildingUIController::HearChange<OnCardUpgraded>);
    events.AddListener(*this, &BuildingUIController::HearChange<OnCardAdded>);
    events.AddListener(*this, &BuildingUIController::HearChange<OnSlotPurchased>);
    events.AddListener(*this, &BuildingUIController::HearChange<OnBuildingFinished>);
    events.AddListener(*this, &BuildingUIController::HearChange<OnCurrencyChanged>);
    System<TimedJobs>().changed.Add(*this, [this] { m_isStale = true; });
    // The panel is filled at once instead of at the end of the frame, so that the slot already
    // shows its card when the flight there starts. A slot that isn't shown gets no flight.
    swapper->swapped.Add(*this, [this](const DepartmentSlot& slot, const ItemController& card) {
        GenerateInformation();
        SlotController* const shown = FindSlot(slot);
        if (!shown) return;
        shown->Tile().ShowRecentlyEquipped();
        flyingCard->Fly(card, shown->Tile());
    });
}

// TogglePanel has to come first, since the lines below use the panel that it picks. The offer
// comes last, on a screen that is already filled.
void BuildingUIController::HearEntered(const OnBuildingEntered& news) {
    m_lastOpenedBuilding = news.building;
    TogglePanel();
    Object().SetActive(true);
    GenerateInformation();
    newLabel->SetActive(System<Settings>().GetInt(NewCardKey()) == 1);
    m_currentPanel->Welcome();
    if (news.slotToFill) Offer(*news.slotToFill);
}

void BuildingUIController::HearLeft(const OnBuildingLeft&) {
    // An open inventory plays this sound itself when OnDisabled closes it, so leaving sounds once
    // either way. The test must precede SetActive, which leads to that closing.
    if (!inventory->Object().IsSelfActive()) BuildingInventory::PlaySelect();
    Object().SetActive(false);
}

// Held while the screen is shown; OnDisabled gives it back.
void BuildingUIController::OnEnabled() { m_saves = System<UserService>().HoldSavesForScreen(); }

void BuildingUIController::OnDisabled() {
    m_saves.reset();
    swapper->Close();
    inventory->CloseInventory();
    EventService::Raise(UpdateBuildingBillboards{});
}

// Panels go by the parent building, but the header and title by what was entered, which may be a
// department.
void BuildingUIController::TogglePanel() {
    for (const auto& panel : panels) {
        const bool isCurrent = panel->building == Building();
        panel->Object().SetActive(isCurrent);
        if (isCurrent) m_currentPanel = panel;
    }
    header->picture = BuildingLook::Header(m_lastOpenedBuilding);
    buildingTitleText->SetText(BuildingLook::Name(m_lastOpenedBuilding));
}

void BuildingUIController::OnLateFrame() {
    // News can arrive before the first visit, when there is no panel yet.
    if (m_isStale && m_currentPanel) GenerateInformation();
}

void BuildingUIController::GenerateInformation() {
    m_isStale = false;
    m_currentPanel->GenerateInformation();
}

void BuildingUIController::ShowIncome() const {
    System<SoundManager>().PlaySound("Cash", 0.25f);
    SceneObject& wallet = *cash->Object().Parent();
    // Completing a running punch brings the wallet back to its normal scale. Otherwise cash that
    // comes in quick succession would start from an enlarged one and could leave it so.
    KillTweens(wallet, Tween::Ending::Complete);
    PunchScale(wallet, {0.3f, 0.3f, 0}, 0.25f, 1);
}

// Clicks in swap mode belong to the chooser. A filled slot needs nothing here.
void BuildingUIController::HearCardClicked(const OnCardClicked& news) {
    const auto* slot = news.tile->Object().Get<SlotController>();
    if (!slot || news.isInSwapMode || !IsActive()) return;
    if (slot->GetState() == SlotController::State::Locked) OpenSlotPurchasePopup(slot->Slot());
    if (slot->GetState() == SlotController::State::Empty) ChooseCardFor(slot->Slot());
}

void BuildingUIController::OpenSlotPurchasePopup(const DepartmentSlot& slot) const {
    if (!System<UserService>().User.IsMainTutorialDone()) return;
    System<PopupController>().Open(UnlockSlot{slot.building, static_cast<size_t>(slot.place)});
}

void BuildingUIController::HearEquipWanted(const OnEquipCardWanted& wish) {
    // Without a card it is an empty slot, whose tap was heard already.
    if (!wish.item) return;
    // On this screen the slot is offered directly. From elsewhere the visit has to begin first,
    // and without a BuildingVisit the wish is dropped.
    const DepartmentSlot* slot = System<DepartmentSlots>().FindSlotFor(*wish.item, wish.inSecondDepartment);
    if (!slot) return;
    if (IsActive()) return Offer(*slot);
    // He has found the card in the inventory of all.
    if (auto* visit = FindSystem<BuildingVisit>()) visit->EnterToFill(*slot);
}

void BuildingUIController::Offer(const DepartmentSlot& slot) {
    System<DepartmentSlots>().IsOpen(slot) ? ChooseCardFor(slot) : OpenSlotPurchasePopup(slot);
}

void BuildingUIController::ChooseCardFor(const DepartmentSlot& slot) {
    // Closing it also marks its cards as seen.
    inventory->CloseInventory();
    swapper->OpenFromSlot(slot);
}

// Made from the parent building, so that all its departments share one mark.
std::string BuildingUIController::NewCardKey() const { return std::string(EnumName(Building())) + "hasNewCard"; }

void BuildingUIController::OpenInventoryCurrentBuilding() {
    BuildingLessons::HearInventoryOpened();
    newLabel->SetActive(false);
    // Until the main tutorial is done the label is hidden but the setting stays, so the next visit
    // shows it again.
    if (System<UserService>().User.IsMainTutorialDone()) {
        System<Settings>().SetInt(NewCardKey(), 0);
        System<Settings>().Save();
    }
    swapper->Close();
    inventory->OpenInventory(Building());
}

bool BuildingUIController::HideInfoPanel() {
    // The lesson is asked before anything happens, so a refusal has no effect. GoHome goes on only
    // if this returns true.
    if (!IsActive() || !BuildingLessons::MayLeave()) return false;
    BuildingLessons::HearLeft();
    System<SoundManager>().PlaySoundCancel();
    System<BuildingVisit>().LeaveBuilding();
    return true;
}

void BuildingUIController::GoHome() {
    if (HideInfoPanel()) System<BottomPanelController>().OnHqClicked(false);
}

} // namespace torvane
