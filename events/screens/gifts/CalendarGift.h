#pragma once
#include "engine/ui/Label.h"
#include "events/screens/gifts/GiftTile.h"

namespace torvane {

// One of the gifts of a day in the calendar, and what it is.
class CalendarGift : public Component {
public:
    void Show(const Reward& gift);
    void ShowText(bool isShown) { label->Object().SetActive(isShown); }

    Ref<GiftTile> tile;
    Ref<Label> label;
    // Behind a card that comes more than once, and before one that comes more than twice.
    std::vector<Ref<ProgressionItemController>> moreCards;
    MEMBERS(tile, label, moreCards)
};

} // namespace torvane
