#pragma once
#include "cards/screens/ItemController.h"
#include "engine/scene/Template.h"
#include "engine/ui/PointerHandler.h"

namespace torvane {

// Cards side by side to choose from. They follow the finger and come to rest with one in the middle, which is larger
// and lies in front. A tap on another one brings it there.
class CoverFlow : public Component, public PointerHandler {
public:
    // With `selected` in the middle. Without cards it says so. `hideFlags`: they show neither marks nor progress.
    void InitializeCards(const ItemList& items, const std::shared_ptr<Item>& selected, bool hideFlags = false);
    // None before there are cards.
    ItemController* HighlightedInventoryCard() const { return m_highlighted.Get(); }
    void ScrollToCard(const AbstractItemController& card);

    // Another card stands in the middle.
    Signal<ItemController&> highlighted;

    void OnCreated() override;
    void OnFrame() override { Arrange(); }
    // A finger holds them, and whenever it lifts one of them stands in the middle.
    void OnTouched(const PointerEvent&) override;
    void OnDisabled() override;
    void OnReleased(const PointerEvent&) override { SnapToClosestCard(); }
    bool OnBeginDrag(const PointerEvent&) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent&) override { SnapToClosestCard(); }

    Ref<Rectangle> cardsParent;
    std::shared_ptr<const Template> cardTemplate;
    Ref<SceneObject> noCardsMessage;
    // Between two middles.
    float scrollElementsOffset = 303;
    // Of a card at the edge of the screen.
    float cardScale = 1.25f;
    // Its cards can be carried to a slot.
    bool isLiftable = false;
    MEMBERS(cardsParent, cardTemplate, noCardsMessage, scrollElementsOffset, cardScale, isLiftable)

private:
    void AddCard(const std::shared_ptr<Item>& item, bool hideFlags);
    void Arrange();
    void Highlight(ItemController& card);
    void ScrollTo(float position, float seconds);
    void SnapToClosestCard();
    void IntroduceWeatherCard();
    void EndIntroduction();
    void Handle(const OnCardClicked& news);

    std::vector<Ref<ItemController>> m_cards;
    Ref<ItemController> m_highlighted;
    // The card in the middle, with what lies between two.
    float m_position = 0;
    // A card is lifted out of the dark.
    bool m_isIntroducing = false;
};

} // namespace torvane
