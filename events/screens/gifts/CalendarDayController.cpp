/*
 * Puts one day's number and gifts into its views, and switches the day between locked, available
 * and collected. Fill compares the gifts with the places before it changes a view, and SetState
 * keeps in m_hasRoom whether the gifts have been moved up.
 */
#include "events/screens/gifts/CalendarDayController.h"

#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/DailyPrizes.h"

namespace torvane {

COMPONENT(CalendarDayController, "Rectangle")

void CalendarDayController::Fill(const CalendarDay& day, int32_t number) {
    if (day.Rewards.empty()) throw std::runtime_error("There's no reward data for this day");
    if (day.Rewards.size() > rewardViews.size()) {
        throw std::runtime_error(
            Format("There's {0} for this day, but only {1} place.s", day.Rewards.size(), rewardViews.size()));
    }
    dayLabel->SetKey("Generic.Day", number);
    // Places beyond the day's gifts are hidden: of three places, one gift leaves the last two off.
    for (size_t i = 0; i < rewardViews.size(); ++i) {
        const bool isGiven = i < day.Rewards.size();
        rewardViews[i]->Object().SetActive(isGiven);
        if (!isGiven) continue;
        const std::optional<Reward> gift = RewardOf(day.Rewards[i]);
        if (!gift) throw std::runtime_error("There's a gift for this day that nobody can get");
        rewardViews[i]->Show(*gift);
    }
}

void CalendarDayController::SetState(State state) {
    constexpr float kFaint = 0.5f;
    const bool isAvailable = state == State::Available;
    button->Object().SetActive(isAvailable);
    for (const auto& part : highlight) part->SetActive(isAvailable);
    // The margin moves by a step, so it may only follow a change: with a room of 40, Available
    // twice adds 40 once, and Locked takes it off again.
    if (std::exchange(m_hasRoom, isAvailable) != isAvailable) {
        gifts->margins.bottom += isAvailable ? roomForButton : -roomForButton;
    }
    checkmark->SetActive(state == State::Collected);
    Object().Get<CanvasGroup>()->alpha = state == State::Collected ? kFaint : 1;
}

} // namespace torvane
