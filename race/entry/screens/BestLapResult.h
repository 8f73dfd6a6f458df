#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/model/RaceOutcome.h"

namespace torvane {

// Who drove the fastest lap, and what it brings; hidden when nobody did.
class BestLapResult : public Component {
public:
    // With the point for its team, the place of who drove it, and his car.
    void BestLapLeaderboard(const RaceOutcome& race);
    // Credits for the player, if it was his.
    void BestLapReward(const BestLapData* bestLap, int credits);

    Ref<Label> time;
    Ref<Label> driver;
    Ref<Label> bonus;
    Ref<Label> place;
    Ref<Image> placeBack;
    Ref<Image> car;
    Ref<Rectangle> flare;
    Color playerColor;
    Color rivalColor;
    MEMBERS(time, driver, bonus, place, placeBack, car, flare, playerColor, rivalColor)

private:
    void ShowDriver(const RaceResultEntry& result);
};

} // namespace torvane
