#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "hq/rules/CardLists.h"
#include "hq/screens/BuildingEvents.h"
#include "hq/screens/building/InventorySection.h"
#include "player/PlayerEvents.h"

namespace torvane {

// Every card of the game by where it works: what the player has, what he lacks, or both.
class InventoryPanelController : public Component {
public:
    void OpenInventory();
    void CloseInventory();
    // 0 for the bottom, 1 for the top.
    void MoveToPosition(int position);
    // Lies over a picture of what was there before.
    void ToggleBackground();
    OPERATIONS(OpenInventory, CloseInventory, MoveToPosition)

    void OnCreated() override;
    void OnLateFrame() override;

    Ref<Image> bg;
    Ref<Label> count;
    Ref<ScrollView> scrollRect;
    Ref<Toggle> allButton;
    Ref<Toggle> ownedButton;
    Ref<Toggle> missingButton;
    // Each shows what its building or department works with.
    std::vector<BuildingType> kinds;
    std::shared_ptr<const Template> section;
    MEMBERS(bg, count, scrollRect, allButton, ownedButton, missingButton, kinds, section)

private:
    template <class News>
    void HearChange(const News&) {
        m_isStale = true;
    }
    void HearEntered(const OnBuildingEntered&) { CloseInventory(); }
    void GetItemsFromInventory();
    void ShowSection(InventorySection& shown, BuildingType kind);
    void GoToBuilding(BuildingType building);

    std::vector<Ref<InventorySection>> m_sections;
    size_t m_owned = 0;
    size_t m_all = 0;
    bool m_isStale = false;
    // Whose cards it has shown.
    int m_record = -1;
};

} // namespace torvane
