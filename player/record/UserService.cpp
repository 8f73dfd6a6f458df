/*
 * Changes the player's record, cards and buildings in memory; nothing goes to the backend from
 * here. Changes to cards ask for a save through a flag, which PlayerSaver looks at when a frame
 * ends, and raise an event for the rest of the game. A tutorial step that is set, incremented or
 * delayed passes through SetTutorialStep in the end, and BeginFrame sees to the delayed one.
 */
#include "player/record/UserService.h"

#include "core/events/EventService.h"
#include "core/services/PlayerStatus.h"
#include "core/time/GameClock.h"
#include "engine/platform/Settings.h"
#include "player/PlayerDeeds.h"
#include "player/PlayerEvents.h"
#include "player/races/RaceMemory.h"

namespace torvane {
namespace {

// Whether the card's tile has been looked at since it came.
void MarkAsNew(Item& item, bool isNew) {
    item.IsNew = isNew;
    // Card 3004 gets cardSee3004 = 1 when it is acquired and 0 once it is put into a slot.
    System<Settings>().SetInt("cardSee" + std::to_string(item.Id()), isNew ? 1 : 0);
}

} // namespace

// Whoever remembers the old number, like PlayerSaver::Kept, can tell that the record has changed.
// With FirstTimeLoadExecuted cleared, MaySave refuses until it is set again.
void UserService::ForgetRecord() {
    ++m_recordNumber;
    FirstTimeLoadExecuted = m_isUserSaveRequested = m_isInventorySaveRequested = false;
}

void UserService::IncrementTutorialStep() {
    if (User.TutoState == TutorialState::DONE_MARKETING) return;
    SetTutorialStep(static_cast<TutorialState>(static_cast<int>(User.TutoState) + 1));
}

void UserService::SetTutorialStep(TutorialState state) {
    User.TutoState = state;
    // Goes before RunTutorial, so that a delay which a listener starts for the new step survives.
    m_waitingStep.reset();
    ShareStatus();
    RunTutorial();
}

void UserService::DelayedIncrementTutorialStep(double seconds) {
    // A second call for the same step doesn't prolong the wait: asked for at 10.0 and again at
    // 10.2, it still ends at 10.3.
    if (m_waitingStep && m_waitingStep->from == User.TutoState) return;
    m_waitingStep = {User.TutoState, World::Current().clock.Time() + seconds};
}

void UserService::BeginFrame() {
    if (m_waitingStep && World::Current().clock.Time() >= m_waitingStep->time) {
        // Has to be read before the reset. If the step has changed meanwhile, the wait simply
        // lapses.
        const bool isStillThere = m_waitingStep->from == User.TutoState;
        m_waitingStep.reset();
        if (isStillThere) IncrementTutorialStep();
    }
    ShareStatus();
}

void UserService::ChangeUsername(std::string name) {
    User.username = std::move(name);
    RequestSaveUser();
}

void UserService::ChangeLogo(std::string logo) {
    User.UserLogo = std::move(logo);
    RequestSaveUser();
}

std::shared_ptr<Item> UserService::GiveCard(int32_t id, int32_t amount, bool isBatch) {
    if (const auto owned = Inventory.GetItemById(id)) {
        owned->AddCard(amount, Now());
        if (!isBatch) RequestSaveInventory();
        EventService::Raise(OnCardAdded{owned, amount});
        return owned;
    }
    // A card that he doesn't have yet starts with this amount, and OnCardAcquired is raised for it
    // instead of OnCardAdded.
    const auto item = System<DatabaseService>().GetItemFromDB(id);
    if (!item) return nullptr;
    item->SetCount(amount);
    Acquire(item, isBatch);
    return item;
}

void UserService::Acquire(const std::shared_ptr<Item>& item, bool isBatch) {
    Inventory.Items.push_back(item);
    item->AcquisitionTime = Now();
    MarkAsNew(*item, true);
    if (!isBatch) RequestSaveInventory();
    EventService::Raise(OnCardAcquired{item, isBatch});
}

void UserService::SwapItemFromSlot(const std::shared_ptr<Item>& oldItem, const std::shared_ptr<Item>& newItem,
                                   int32_t slotID) {
    MarkAsNew(*newItem, false);
    if (oldItem) {
        // Must happen before newItem gets its slotID. If newItem moves from slot 5 to slot 2,
        // oldItem goes to 5; if newItem had no slot, oldItem ends with 0 and unused.
        oldItem->Slot = newItem->Slot;
        oldItem->IsUsed = newItem->IsUsed;
        oldItem->IsUsable = oldItem->ItemType() == InventoryItem::CAR || newItem->IsUsable;
        EventService::Raise(OnItemStateChanged{oldItem});
    }
    newItem->Slot = slotID;
    newItem->IsUsed = true;
    newItem->IsUsable = true;
    RequestSaveInventory();
    if (oldItem && oldItem->Slot != 0) EventService::Raise(OnCardPlacementDone{oldItem, oldItem->Slot});
    EventService::Raise(OnCardPlacementDone{newItem, slotID});
    EventService::Raise(OnCardEquipped{newItem});
}

void UserService::RemoveItemFromSlot(const std::shared_ptr<Item>& item) {
    item->Slot = 0;
    item->IsUsed = false;
    // A car stays usable without a slot, other cards don't.
    item->IsUsable = item->ItemType() == InventoryItem::CAR;
    RequestSaveInventory();
    EventService::Raise(OnCardPlacementDone{item, 0, true});
}

std::shared_ptr<Item> UserService::GetItemWithSlotFilters(const FilterList& filterList, int32_t slotId) {
    std::shared_ptr<Item> misfit;
    auto item = Inventory.GetItemWithSlotFilters(filterList, slotId, misfit);
    // So a mere lookup can ask for a save and raise an event.
    if (misfit) RemoveItemFromSlot(misfit);
    return item;
}

void UserService::LevelUpItem(const std::shared_ptr<Item>& item) {
    System<ItemLevelingService>().LevelUpItem(*item, 1, Now());
    RequestSaveInventory();
    EventService::Raise(OnCardUpgraded{item});
}

std::vector<int32_t> UserService::GetDepartmentSlots(BuildingType department) const {
    const auto slots = BuildingSlots.find(BuildingHelper::GetParentBuilding(department));
    const size_t first = BuildingHelper::FirstSlotOf(department);
    // A missing building or too short a list gives no slots at all: with four per department and a
    // first slot of 4, the list needs at least eight entries.
    if (slots == BuildingSlots.end() || slots->second.size() < first + BuildingHelper::kSlotsPerDepartment) return {};
    const auto begin = slots->second.begin() + static_cast<ptrdiff_t>(first);
    return {begin, begin + BuildingHelper::kSlotsPerDepartment};
}

void UserService::SetBuildingLevel(BuildingType type, int32_t level) {
    constexpr int32_t kMeteorologist = 3004;
    if (!Buildings.SetBuildingLevel(type, level)) return;
    RequestSaveUser();
    if (type != BuildingType::RACING_CREW) return;
    Settings& settings = System<Settings>();
    settings.SetInt("WeatherCardIntroducedInBuilding", 0);
    settings.SetInt("WeatherIntroducedInRace", 0);
    settings.SetInt("RainTyresIntroducedInRace", 0);
    // Each change of the racing crew's level comes by here, so HasItem keeps the card from being
    // given again.
    if (!Inventory.HasItem(kMeteorologist)) GiveCard(kMeteorologist);
}

void UserService::ShareStatus() const {
    PlayerStatus& status = System<PlayerStatus>();
    // Called each frame; until the status is loaded it stays untouched.
    if (!status.isLoaded) return;
    status.tutorialState = User.TutoState;
    status.level = User.Level;
    status.totalRaceCompeted = Part<RaceMemory>().TotalRaceCompeted;
    if (status.playerId != User.PlayerId) status.playerId = User.PlayerId;
}

} // namespace torvane
