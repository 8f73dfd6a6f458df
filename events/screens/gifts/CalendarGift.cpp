#include "events/screens/gifts/CalendarGift.h"

#include "cards/items/DatabaseService.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/DailyPrizes.h"
#include "ui/common/GiftLook.h"

namespace torvane {

COMPONENT(CalendarGift, "Rectangle")

namespace {

void Write(Label& label, const Reward& reward) {
    if (reward.kind == Reward::Kind::Livery) return label.SetKey("Generic.Livery");
    label.SetText(CountText(reward));
}

} // namespace

void CalendarGift::Show(const CalendarReward& gift) {
    tile->Show(gift);
    const Rewards rewards = RewardsOf(gift);
    rewards.empty() ? label->SetKey("Discount." + gift.DiscountId) : Write(*label, rewards.front());
    const bool isCard = !rewards.empty() && rewards.front().kind == Reward::Kind::Card;
    for (size_t i = 0; i < moreCards.size(); ++i) {
        const bool isShown = isCard && rewards.front().count > static_cast<int32_t>(i) + 1;
        moreCards[i]->Object().SetActive(isShown);
        if (isShown) moreCards[i]->SetItem(System<DatabaseService>().GetItemFromDB(rewards.front().id));
    }
}

} // namespace torvane
