/*
 * Dresses the button of one race before the season from its index and state. The index picks the
 * circuit, whose details give the country and flag; the state decides which overlays are seen.
 */
#include "progression/screens/PreSeasonRaceButton.h"

#include "core/content/RacingContent.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(PreSeasonRaceButton, "Rectangle")

void PreSeasonRaceButton::SetData(int index, State state) {
    constexpr std::array kCircuits{17, 17, 16};
    constexpr float kRaised = 45;
    const RacingContent& content = System<RacingContent>();
    // An index outside the list takes the nearest entry: -1 gives the first, 5 the third.
    const auto place = static_cast<size_t>(std::clamp(index, 0, static_cast<int>(kCircuits.size()) - 1));
    const CircuitVO circuit = content.circuits.Get(kCircuits[place]);
    const CircuitDetailVO detail = content.circuitDetails.Get(circuit.CircuitDetailId);
    raceTitle->SetKey("Generic.Race", index + 1);
    country->SetKey("RaceName." + detail.Name);
    countryFlag->picture = FlagPicture(detail.Location);
    circuitImage->picture = System<Resources>().Load<Picture>("Map/LoadingScreens/" + circuit.SceneName);
    const bool isNext = state == State::Highlighted;
    const bool hasReward = state == State::RewardAvailable;
    words->position.y = hasReward ? kRaised : 0;
    // A collected race is darkened like one that is merely available; its checkmark tells them
    // apart.
    transparency->SetActive(!isNext && !hasReward);
    shadow->SetActive(isNext || hasReward);
    highlightFlare->SetActive(isNext);
    for (const auto& part : {reward, panningFlare, collect}) part->SetActive(hasReward);
    checkmark->SetActive(state == State::Collected);
}

} // namespace torvane
