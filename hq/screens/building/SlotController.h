#pragma once
#include "cards/screens/ItemController.h"
#include "engine/ui/Icon.h"
#include "hq/rules/BuildingBadges.h"

namespace torvane {

// A slot of the headquarters on the screen: the card that works there, an empty one, or one that is still to be bought.
// It is drawn on the tile beside it, whose taps the building's screen hears. A timeline beside it shows the purchase.
class SlotController : public Component {
public:
    enum class State { Locked, Empty, Filled };

    void SetSlot(const DepartmentSlot& slot);
    const DepartmentSlot& Slot() const { return *m_slot; }
    bool Shows(const DepartmentSlot& slot) const { return m_slot == &slot; }
    State GetState() const { return m_state; }
    // Shows what the player has there now. It only reads.
    void InitialiseSlot(const BuildingBadges& badges);

    void OnCreated() override;
    void OnStarted() override;
    ItemController& Tile() const { return *Object().Get<ItemController>(); }

    // By which lessons find it; none for its own name.
    std::string tutorialName;
    // Show what would fit, as long as nothing is there.
    std::vector<Ref<Image>> shapes;
    // Bright while a card waits for this slot.
    Ref<Icon> plus;
    // A better card is at rest, or this one can be raised.
    Ref<SceneObject> mark;
    Ref<Icon> markIcon;
    MEMBERS(tutorialName, shapes, plus, mark, markIcon)

private:
    // A card that would fit is carried: it can be let go here.
    void HearCarriedCard(const OnCardToPlaceSelected& news);
    void ShowPurchase() const;
    void ShowWithSurroundings(const Item& person);
    void ShowMark(const Item& card, const BuildingBadges& badges);

    const DepartmentSlot* m_slot = nullptr;
    // In the recycler it takes the place of the card's level, which the tile would write there.
    Ref<Label> m_spareCopies;
    State m_state = State::Empty;
};

} // namespace torvane
