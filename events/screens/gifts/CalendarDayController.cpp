#include "events/screens/gifts/CalendarDayController.h"

#include "cards/items/DatabaseService.h"
#include "core/locale/AmountText.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/DailyPrizes.h"

namespace torvane {

COMPONENT(CalendarDayController, "Rectangle")

namespace {

void Write(Label& label, const CalendarReward& gift) {
    const Rewards rewards = RewardsOf(gift);
    if (rewards.empty()) return label.SetKey("Discount." + gift.DiscountId);
    const Reward& reward = rewards.front();
    if (reward.kind == Reward::Kind::Livery) return label.SetKey("Generic.Livery");
    label.SetText(reward.kind == Reward::Kind::Money ? AmountText(reward.Amount()) : Format("×{0}", reward.count));
}

} // namespace

void CalendarDayController::Fill(const CalendarDay& day, int32_t number) {
    if (day.Rewards.empty()) throw std::runtime_error("There's no reward data for this day");
    if (day.Rewards.size() != rewardViews.size()) {
        throw std::runtime_error(
            Format("There's {0} for this day, but only {1} place.s", day.Rewards.size(), rewardViews.size()));
    }
    dayLabel->SetKey("Generic.Day", number);
    for (size_t i = 0; i < rewardViews.size(); ++i) {
        rewardViews[i]->Show(day.Rewards[i]);
        Write(*labels.at(i), day.Rewards[i]);
    }
    const Rewards first = RewardsOf(day.Rewards.front());
    const bool isCard = !first.empty() && first.front().kind == Reward::Kind::Card;
    for (size_t i = 0; i < moreCards.size(); ++i) {
        const bool isShown = isCard && first.front().count > static_cast<int32_t>(i) + 1;
        moreCards[i]->Object().SetActive(isShown);
        if (isShown) moreCards[i]->SetItem(System<DatabaseService>().GetItemFromDB(first.front().id));
    }
}

void CalendarDayController::SetState(State state) {
    constexpr float kFaint = 0.5f;
    const bool isAvailable = state == State::Available;
    button->Object().SetActive(isAvailable);
    for (const auto& part : highlight) part->SetActive(isAvailable);
    // The button lies where they stand.
    for (const auto& label : labels) label->Object().SetActive(!isAvailable);
    checkmark->SetActive(state == State::Collected);
    Object().Get<CanvasGroup>()->alpha = state == State::Collected ? kFaint : 1;
}

} // namespace torvane
