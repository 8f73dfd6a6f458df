#pragma once
#include "cards/screens/CardEvents.h"
#include "cards/screens/CoverFlow.h"
#include "engine/ui/Stripes.h"
#include "hq/screens/building/GenericStatContainer.h"
#include "hq/screens/building/SlotController.h"
#include "player/PlayerEvents.h"

namespace torvane {

// Chooses the card for a slot: the row that the slot stands in, and below it the cards that it takes. The sums above
// show what the card in the middle would change.
class BuildingItemSwapper : public Component {
public:
    void OpenFromSlot(const DepartmentSlot& slot);
    // Puts the middle card to work, and closes.
    void Swap();
    // As far as the tutorial allows.
    void Cancel();
    void Close();
    OPERATIONS(Swap, Cancel)

    // A card has taken the slot; its tile among the others.
    Signal<const DepartmentSlot&, const ItemController&> swapped;

    void OnCreated() override;
    void OnLateFrame() override;

    Ref<Label> title;
    // Beside it, in the building's colour.
    Ref<Stripes> marks;
    std::vector<Ref<SlotController>> slots;
    // Points at the chosen slot.
    Ref<SceneObject> arrow;
    Ref<CoverFlow> coverFlow;
    // Of the card in the middle: what it is called, and what its values mean.
    Ref<Label> cardName;
    Ref<Label> cardValues;
    // Training works for both drivers, and shows it.
    std::vector<Ref<GenericStatContainer>> statControllers;
    Ref<Button> equipButton;
    Ref<Button> cancelButton;
    MEMBERS(title, marks, slots, arrow, coverFlow, cardName, cardValues, statControllers, equipButton, cancelButton)

private:
    // Those that stand in a row with the chosen one.
    DepartmentSlots::Slots Row() const;
    std::vector<BuildingType> ShownStats() const;
    void HearCardClicked(const OnCardClicked& news);
    // A card that was put back into its list has changed nothing.
    template <class News>
    void HearChange(const News& news) {
        m_isStale = m_isStale || news.item;
    }
    void AllowCarrying(SlotController& slot);
    // Above, what the card would change there.
    void ShowChange(const DepartmentSlot& slot, const std::shared_ptr<Item>& carried);
    void TestBonusValue(const std::shared_ptr<Item>& newItem, const std::shared_ptr<Item>& oldItem);
    // Carried there from the list or from another slot.
    void TakeCard(const DepartmentSlot& slot, const std::shared_ptr<Item>& card);
    // Carried down out of its slot.
    void LetRest(const DepartmentSlot& slot, float height);
    void Choose(SlotController& slot);
    // None when no card fits.
    std::shared_ptr<Item> MiddleCard() const;
    void GenerateInformation();
    void UpdateInventory();
    void UpdateStats();
    void NameCard(const Item* card);
    void HighlightCard();

    const DepartmentSlots& m_table = System<DepartmentSlots>();
    const DepartmentSlot* m_slot = nullptr;
    bool m_isStale = false;
};

} // namespace torvane
