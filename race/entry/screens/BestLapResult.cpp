#include "race/entry/screens/BestLapResult.h"

#include "engine/scene/ComponentClass.h"
#include "race/model/TimeTexts.h"
#include "ui/common/popups/PriceText.h"

namespace torvane {

COMPONENT(BestLapResult)

void BestLapResult::BestLapLeaderboard(const BestLapData* bestLap) {
    Object().SetActive(bestLap != nullptr);
    if (!bestLap) return;
    time->SetText(FastestLapText(bestLap->Time));
    driver->SetText(bestLap->DriverShortName);
    bonus->SetText("+" + std::to_string(BestLaps::BonusPoint));
}

void BestLapResult::BestLapReward(const BestLapData* bestLap, int credits) {
    Object().SetActive(bestLap && credits > 0);
    if (!Object().IsSelfActive()) return;
    time->SetKey("Rewards.BestLap", FastestLapText(bestLap->Time));
    bonus->SetText("+" + AmountText(Currency::Credits(credits)));
}

} // namespace torvane
