#pragma once
#include "cards/screens/CardEvents.h"
#include "hq/screens/BuildingEvents.h"
#include "hq/screens/building/BuildingInventory.h"
#include "hq/screens/building/BuildingItemSwapper.h"
#include "hq/screens/building/FlyingCard.h"
#include "hq/screens/building/GenericPanelController.h"

namespace torvane {

// The screen of the building that the player is in. It shows one panel for each building, sells slots, and leads to
// the cards that could work there. BuildingVisit decides when it comes and goes.
class BuildingUIController : public Component {
public:
    // Ends the visit. False, and nothing, where the tutorial doesn't allow it.
    bool HideInfoPanel();
    void Close() { HideInfoPanel(); }
    // The same, and on to the home.
    void GoHome();
    // Tells what the building is for.
    void OpenInfoPanel() { m_currentPanel->OpenInfoPanel(); }
    void OpenInventoryCurrentBuilding();
    OPERATIONS(Close, GoHome, OpenInfoPanel, OpenInventoryCurrentBuilding)

    // Leads to the cards that could work in that slot.
    void ChooseCardFor(const DepartmentSlot& slot);

    // Cash has come in here: its balance tells of it, and the top bar doesn't do so again.
    void ShowIncome() const;

    // None for a slot that isn't shown.
    SlotController* FindSlot(const DepartmentSlot& slot) const { return m_currentPanel->FindSlot(slot); }
    // The building, or the department that it was entered by.
    BuildingType LastOpenedBuilding() const { return m_lastOpenedBuilding; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;

    Ref<Label> buildingTitleText;
    Ref<Image> header;
    // Where merchandise's cash flies.
    Ref<Rectangle> cash;
    std::vector<Ref<GenericPanelController>> panels;
    Ref<BuildingItemSwapper> swapper;
    Ref<BuildingInventory> inventory;
    // Cards have come that the player hasn't looked at.
    Ref<SceneObject> newLabel;
    Ref<FlyingCard> flyingCard;
    Ref<SceneObject> cancelButton;
    MEMBERS(buildingTitleText, header, cash, panels, swapper, inventory, newLabel, flyingCard, cancelButton)

private:
    void HearEntered(const OnBuildingEntered& news);
    void HearLeft(const OnBuildingLeft&);
    void HearCardClicked(const OnCardClicked& news);
    void HearEquipWanted(const OnEquipCardWanted& wish);
    template <class News>
    void HearChange(const News&) {
        m_isStale = true;
    }
    BuildingType Building() const { return BuildingHelper::GetParentBuilding(m_lastOpenedBuilding); }
    std::string NewCardKey() const;
    // Offers its cards, or the slot itself.
    void Offer(const DepartmentSlot& slot);
    void OpenSlotPurchasePopup(const DepartmentSlot& slot) const;
    void TogglePanel();
    void GenerateInformation();

    BuildingType m_lastOpenedBuilding = BuildingType::EMPTY;
    Ref<GenericPanelController> m_currentPanel;
    // Something has changed: all is shown anew at the end of the frame.
    bool m_isStale = false;
    SaveHold m_saves;
};

} // namespace torvane
