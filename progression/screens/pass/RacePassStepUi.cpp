/*
 * Fills one row of the race pass from the steps of its two lanes and hands each refresh on to both
 * tiles. A lane without a step hides its tile. Numbers count from zero, so step 0 reads 1.
 */
#include "progression/screens/pass/RacePassStepUi.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(RacePassStepUi, "Row")

void RacePassStepUi::SetSteps(int32_t number, const RacePassStep* free, const RacePassStep* paid) {
    for (const auto& [tile, step] : {std::pair(freeReward, free), std::pair(paidReward, paid)}) {
        tile->Object().SetActive(step != nullptr);
        if (step) tile->SetReward(*step);
    }
    const MedalLook look = LookOfStep(System<RacePass>().Ladder(), number);
    medal->picture = look.picture;
    stepNumberText->color = look.numberColor;
    stepNumberText->SetText(std::to_string(number + 1));
}

void RacePassStepUi::Refresh(bool isReached) {
    reached->SetActive(isReached);
    freeReward->Refresh(isReached);
    paidReward->Refresh(isReached);
}

} // namespace torvane
