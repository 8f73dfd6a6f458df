#pragma once
#include "garage/screens/workshop/AltItemController.h"
#include "ui/common/lists/BaseList.h"

namespace torvane {

// A car, or one of its liveries.
struct StripChoice {
    std::shared_ptr<Item> car;
    int32_t livery = 0;
    bool isOwned = false;
    // It stands on the podium now.
    bool isShown = false;
};

// It is chosen by a tap, or carried up to the podium when it is the player's.
class StripCard : public BaseListElement<StripChoice> {
public:
    void UpdateElement() override;

    void OnCreated() override;

    Ref<AltItemController> tile;
    Ref<SceneObject> chosen;
    // The car that is driven, or the livery that it wears.
    Ref<SceneObject> used;
    MEMBERS(tile, chosen, used)
};

class StripCards : public BaseList<StripChoice> {
public:
    DERIVED_MEMBERS(BaseList<StripChoice>)
};

// A paint by its place among the configured ones. No livery has any yet: only staff see them.
class ColorSelectionButton : public BaseListElement<int32_t> {
public:
    void UpdateElement() override;

    Ref<Image> colorPreview;
    MEMBERS(colorPreview)
};

class PaintSwatches : public BaseList<int32_t> {
public:
    DERIVED_MEMBERS(BaseList<int32_t>)
};

// A strip of cards that slides up over the tabs of the home.
class MiniInventoryController : public Component {
public:
    // All of the car's, with those that the player can't wear.
    void ShowLiveryInventory(const std::shared_ptr<Item>& car, int32_t shownLivery);
    // Of one class, first those that are his.
    void ShowCarInventory(int32_t category, const Item& shownCar);
    void ShowColorInventory();
    void HideInventory();

    Signal<const StripChoice&> chosen;

    void OnCreated() override;
    // Whatever takes it away gives the tabs back, and what it has covered.
    void OnDisabled() override;

    Ref<StripCards> cards;
    Ref<PaintSwatches> paints;
    Ref<SceneObject> noCardMessage;
    // Makes room for it.
    Ref<SceneObject> covered;
    float openHeight = 0;
    MEMBERS(cards, paints, noCardMessage, covered, openHeight)

private:
    void Show(std::vector<StripChoice> choices);
    void SlideIn();
    void Cover(bool isCovered);
    Rectangle& Strip() const { return *Object().Get<Rectangle>(); }

    bool m_isOpen = false;
};

} // namespace torvane
