#pragma once
#include "core/content/Currency.h"
#include "engine/scene/Signal.h"
#include "engine/scene/System.h"
#include "engine/scene/WorldSystem.h"
#include "player/buildings/BuildingLevels.h"
#include "player/cards/PlayerInventory.h"
#include "player/record/PlayerDocument.h"
#include "player/record/User.h"

namespace torvane {

// Keeps saves back for as long as somebody holds it.
using SaveHold = std::shared_ptr<const void>;

// The player's team: its record, its cards and its buildings. Whoever changes them asks for a save; PlayerSaver does it
// when the moment is right.
class UserService : public WorldSystem {
public:
    using Slots = std::map<BuildingType, std::vector<int32_t>>;

    // What one feature keeps of him, in a record that it alone compiles: `Part<EventMemory>()`. Whoever needs it often
    // may hold the reference. It is saved with all else.
    template <class T>
    T& Part() {
        return Document.Part<T>();
    }
    template <class T>
    const T& Part() const {
        return Document.Part<T>();
    }
    PlayerDocument Document;
    torvane::User& User = Part<torvane::User>();
    PlayerInventory Inventory;
    BuildingLevels Buildings;
    // By building, its slots: above 0 one that is still to be bought.
    Slots BuildingSlots;
    std::map<BuildingType, std::vector<Currency>> BuildingSlotPrices;
    // The record in memory stops counting: a restart, a load or another account takes its place.
    void ForgetRecord();
    // Another one with each record. An answer that was asked for with an earlier one changes nothing any more.
    int RecordNumber() const { return m_recordNumber; }
    // The player has arrived at the headquarters since the start.
    bool FirstTimeLoadExecuted = false;
    // The popups of an arrival may still come.
    bool ShowBootPopup = true;

    void RequestSaveUser() { m_isUserSaveRequested = true; }
    void RequestSaveInventory() { m_isInventorySaveRequested = true; }
    // For an open building or department: its changes go out together when it closes.
    SaveHold HoldSavesForScreen() const { return m_screenHold; }
    // For an exchange that no save may cross, like a draw that is paid for or a sign-in with another account.
    SaveHold PreventSaves() const { return m_hold; }
    bool IsScreenHoldingSaves() const { return m_screenHold.use_count() > 1; }
    bool SavePrevented() const { return m_hold.use_count() > 1; }

    // To the tutorial's next step; behind the last one there is none.
    void IncrementTutorialStep();
    void SetTutorialStep(TutorialState state);
    // The next step after a while, if the tutorial is still where it is now. One waits at a time.
    void DelayedIncrementTutorialStep(double seconds = 0.3);
    // Lets the tutorial do the work of its step once more.
    void RunTutorial() { tutorialStepEntered(); }
    Signal<> tutorialStepEntered;
    void ChangeUsername(std::string name);
    void ChangeLogo(std::string logo);

    // Gives copies of a card, whether or not the player had it. None for a card that doesn't exist. `isBatch`: the
    // caller asks for the save himself.
    std::shared_ptr<Item> GiveCard(int32_t id, int32_t amount = 1, bool isBatch = false);
    // Puts a card into a slot; one that sat there takes its place.
    void SwapItemFromSlot(const std::shared_ptr<Item>& oldItem, const std::shared_ptr<Item>& newItem, int32_t slotID);
    void RemoveItemFromSlot(const std::shared_ptr<Item>& item);
    // What sits in the slot; a card that it no longer takes leaves it.
    std::shared_ptr<Item> GetItemWithSlotFilters(const FilterList& filterList, int32_t slotId);
    // Whether it can be paid is for the caller to see to.
    void LevelUpItem(const std::shared_ptr<Item>& item);

    // The department's four among its building's slots.
    std::vector<int32_t> GetDepartmentSlots(BuildingType department) const;
    int32_t GetBuildingLevel(BuildingType type) const { return Buildings.GetBuildingLevel(type); }
    // The first racing crew brings its weather expert.
    void SetBuildingLevel(BuildingType type, int32_t level);

    void BeginFrame() override;
    // Tells all below what they may know of the player.
    void ShareStatus() const;

private:
    friend class PlayerSaver;
    struct WaitingStep {
        TutorialState from{};
        double time = 0;
    };

    void Acquire(const std::shared_ptr<Item>& item, bool isBatch);

    int m_recordNumber = 0;
    std::optional<WaitingStep> m_waitingStep;
    bool m_isUserSaveRequested = false;
    bool m_isInventorySaveRequested = false;
    SaveHold m_screenHold = std::make_shared<char>();
    SaveHold m_hold = std::make_shared<char>();
};

} // namespace torvane
