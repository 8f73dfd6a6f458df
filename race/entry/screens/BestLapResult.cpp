/*
 * Fills the fastest lap's panel, either for the leaderboard with driver, place and car, or for the
 * rewards with the player's credits. Both ways first switch the object on or off and leave the
 * texts alone when it is hidden.
 */
#include "race/entry/screens/BestLapResult.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/FindIn.h"
#include "engine/scene/ComponentClass.h"
#include "race/entry/screens/ResultLook.h"
#include "race/model/RaceTicket.h"
#include "race/model/TimeTexts.h"
#include "ui/common/PriceText.h"

namespace torvane {

COMPONENT(BestLapResult)

void BestLapResult::BestLapLeaderboard(const RaceOutcome& race) {
    const BestLapData* bestLap = race.bestLaps.CurrentBestLap();
    Object().SetActive(bestLap != nullptr);
    if (!bestLap) return;
    time->SetText(FastestLapText(bestLap->Time));
    driver->SetText(bestLap->DriverShortName);
    bonus->SetText("+" + std::to_string(BestLaps::BonusPoint) + " <sprite name=FLAG>");
    // Place and car are shown only if the lap's car is found among the results.
    if (const auto* result = FindIn(race.Results, bestLap->CarIndex, &RaceResultEntry::CarIndex)) ShowDriver(*result);
}

void BestLapResult::ShowDriver(const RaceResultEntry& result) {
    // DriverPosition counts from 0, so 0 is shown as 1.
    place->SetText(result.Retired ? LocalizationHelpers::Localize("RaceResult.Retired")
                                  : std::to_string(result.DriverPosition + 1));
    car->picture = CarPicture(result);
    if (result.IsPlayerDriver) {
        placeBack->color = playerColor;
        RunLightOver(*Object().Get<Rectangle>(), *flare);
    } else if (result.IsOpponent && System<RaceTicket>().IsRanked()) {
        placeBack->color = rivalColor;
    }
}

void BestLapResult::BestLapReward(const BestLapData* bestLap, int credits) {
    Object().SetActive(bestLap && credits > 0);
    // Past this line bestLap isn't null, as the object is active only with a lap and credits above
    // 0.
    if (!Object().IsSelfActive()) return;
    time->SetKey("Rewards.BestLap", FastestLapText(bestLap->Time));
    bonus->SetText("+" + AmountText(Currency::Credits(credits)));
}

} // namespace torvane
