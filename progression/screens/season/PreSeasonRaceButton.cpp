/*
 * Dresses one race button: the index picks its circuit and number, the state picks which overlays
 * are on. Each call sets every overlay anew, so nothing is left of an earlier state.
 */
#include "progression/screens/season/PreSeasonRaceButton.h"

#include "core/content/RacingContent.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/CircuitPlate.h"

namespace torvane {

COMPONENT(PreSeasonRaceButton, "Rectangle")

void PreSeasonRaceButton::SetData(int index, State state) {
    constexpr std::array kCircuits{17, 17, 16};
    constexpr float kRaised = 45;
    // Keeps the lookup inside the table: index 5 takes the last circuit, 16, and index -1 the
    // first, 17. The title uses the index as it came.
    const auto place = static_cast<size_t>(std::clamp(index, 0, static_cast<int>(kCircuits.size()) - 1));
    Object().Get<CircuitPlate>()->Show(System<RacingContent>().circuits.Get(kCircuits[place]));
    raceTitle->SetKey("Generic.Race", index + 1);
    const bool isNext = state == State::Highlighted;
    const bool hasReward = state == State::RewardAvailable;
    words->position.y = hasReward ? kRaised : 0;
    // Available and Collected are both darkened; the checkmark tells them apart.
    transparency->SetActive(!isNext && !hasReward);
    shadow->SetActive(isNext || hasReward);
    highlightFlare->SetActive(isNext);
    for (const auto& part : {reward, panningFlare, collect}) part->SetActive(hasReward);
    checkmark->SetActive(state == State::Collected);
}

} // namespace torvane
