/*
 * Lists the cards of the game in one section for each kind, filtered by three tabs. Tabs and game
 * events only mark the list as stale, and OnLateFrame rebuilds it once, however many changes the
 * frame brought. Opening rebuilds it at once. The sections are made on the first rebuild and
 * filled anew after that.
 */
#include "hq/screens/building/InventoryPanelController.h"

#include "core/events/EventService.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/Photographer.h"
#include "hq/screens/place/BuildingVisit.h"

namespace torvane {

COMPONENT(InventoryPanelController, "Rectangle")

void InventoryPanelController::OnCreated() {
    for (const auto& tab : {allButton, ownedButton, missingButton}) {
        // A change of tab can report one tab going off and another going on. Only the latter marks
        // the list, and the |= keeps the mark if the report of the former comes second.
        tab->changed.Add(*this, [this](bool on) { m_isStale |= on; });
    }
    System<EventService>().AddListener(*this, &InventoryPanelController::HearChange<OnCardAcquired>);
    System<EventService>().AddListener(*this, &InventoryPanelController::HearChange<OnCardPlacementDone>);
    System<EventService>().AddListener(*this, &InventoryPanelController::HearChange<OnBuildingFinished>);
    System<EventService>().AddListener(*this, &InventoryPanelController::HearEntered);
}

void InventoryPanelController::OpenInventory() {
    // The picture is taken while the panel is still off, so that the panel can't be in it.
    ToggleBackground();
    Object().SetActive(true);
    // What he chose last holds as long as his record does.
    const int record = System<UserService>().RecordNumber();
    // The exchange stores the new number in any case. As m_record starts at -1, a first opening
    // with another number begins with the owned cards.
    if (std::exchange(m_record, record) != record) ownedButton->Set(true);
    MoveToPosition(1);
    GetItemsFromInventory();
}

void InventoryPanelController::CloseInventory() { Object().SetActive(false); }

void InventoryPanelController::OnLateFrame() {
    if (m_isStale) GetItemsFromInventory();
}

void InventoryPanelController::MoveToPosition(int position) {
    scrollRect->SetVerticalPosition(static_cast<float>(position));
}

void InventoryPanelController::ToggleBackground() {
    constexpr int kWidth = 1080;
    constexpr int kHeight = 1920;
    World& world = World::Current();
    Camera* camera = world.Find<Camera>();
    // Without a camera the old background stays and the inventory opens all the same.
    if (!camera) return Log::Warning("Nothing can be seen behind the inventory");
    bg->picture = System<Photographer>().Take(*camera, kWidth, kHeight);
}

void InventoryPanelController::GetItemsFromInventory() {
    m_isStale = false;
    m_owned = m_all = 0;
    // Copies are made only until there is one for each kind, so later calls add none.
    while (m_sections.size() < kinds.size()) {
        SceneObject& parent = scrollRect->content->Object();
        m_sections.emplace_back(Copy(*section, &parent).Get<InventorySection>());
    }
    for (size_t i = 0; i < kinds.size(); ++i) ShowSection(*m_sections[i], kinds[i]);
    count->SetKey("BuildingUI.CardsOwned", m_owned, m_all);
}

void InventoryPanelController::ShowSection(InventorySection& shown, BuildingType kind) {
    CardLists::Collection cards = CardLists::Of(ItemToBuildingMapper::GetFilterList(kind).value_or(FilterList()));
    // Counted before the tabs are looked at, because the owned cards may be moved out of the
    // collection below.
    const size_t owned = cards.owned.size();
    const size_t all = owned + cards.missing.size();
    m_owned += owned;
    m_all += all;
    // With 8 owned and 36 missing cards, the owned tab lists 8, the missing tab 36, and with
    // neither on all 44 are listed, owned ones first. The count reads 8/44 in each case.
    ItemList listed = missingButton->isOn ? ItemList() : std::move(cards.owned);
    if (!ownedButton->isOn) std::ranges::move(cards.missing, std::back_inserter(listed));
    shown.Object().SetActive(!listed.empty());
    shown.GenerateSection("BuildingUI.CardsOf" + std::string(EnumName(kind)), kind, std::move(listed));
    // The count and the way have to follow GenerateSection, which clears the one and hides the
    // other. At building level 0 the way stays hidden.
    shown.ShowCount(owned, all);
    if (System<UserService>().GetBuildingLevel(kind) > 0) {
        shown.ShowWay([this, kind] { GoToBuilding(kind); });
    }
}

void InventoryPanelController::GoToBuilding(BuildingType building) {
    CloseInventory();
    System<BuildingVisit>().EnterBuilding(building);
}

} // namespace torvane
