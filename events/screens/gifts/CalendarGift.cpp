/*
 * Shows a gift's tile and its text, and lays further copies around a card that comes more than
 * once.
 */
#include "events/screens/gifts/CalendarGift.h"

#include "cards/items/DatabaseService.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/GiftLook.h"

namespace torvane {

COMPONENT(CalendarGift, "Rectangle")

void CalendarGift::Show(const Reward& gift) {
    tile->Show(gift);
    label->SetText(CountText(gift));
    const bool isCard = gift.kind == Reward::Kind::Card;
    // The tile itself is the first copy, so place 0 needs a count of 2 and place 1 a count of 3.
    for (size_t i = 0; i < moreCards.size(); ++i) {
        const bool isShown = isCard && gift.count > static_cast<int32_t>(i) + 1;
        moreCards[i]->Object().SetActive(isShown);
        if (isShown) moreCards[i]->SetItem(System<DatabaseService>().GetItemFromDB(gift.id));
    }
}

} // namespace torvane
