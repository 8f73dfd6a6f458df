#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "race/model/BestLaps.h"

namespace torvane {

// Who drove the fastest lap, and what it brings; hidden when nobody did.
class BestLapResult : public Component {
public:
    // Points for the race.
    void BestLapLeaderboard(const BestLapData* bestLap);
    // Credits for the player, if it was his.
    void BestLapReward(const BestLapData* bestLap, int credits);

    Ref<Label> time;
    Ref<Label> driver;
    Ref<Label> bonus;
    MEMBERS(time, driver, bonus)
};

} // namespace torvane
