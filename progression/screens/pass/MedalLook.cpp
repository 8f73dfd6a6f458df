/*
 * Looks up the medal of a step and gives its picture and number color.
 */
#include "progression/screens/pass/MedalLook.h"

#include "engine/scene/Resources.h"

namespace torvane {

MedalLook LookOfStep(const PassLadder& ladder, int32_t step) {
    constexpr Color kOnGold{0.46f, 0.33f, 0.24f, 1};
    // Indexed by the value of Medal, so the order here must follow that enum.
    constexpr std::array kPictures{"Pictures/Rewards/MedalBronze", "Pictures/Rewards/MedalSilver",
                                   "Pictures/Rewards/MedalGold"};
    const Medal medal = ladder.MedalOf(step);
    return {System<Resources>().Load<Picture>(kPictures[static_cast<size_t>(medal)]),
            medal == Medal::Gold ? kOnGold : Color{1, 1, 1, 1}};
}

} // namespace torvane
