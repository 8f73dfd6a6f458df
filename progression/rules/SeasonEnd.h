#pragma once
#include "cards/rules/BoosterDraws.h"
#include "player/PlayerEvents.h"

namespace torvane {

// Settles the season that has ended when the player comes home: he gets its booster. Until then nothing of him is
// saved.
class SeasonEnd : public Tracked {
public:
    SeasonEnd();

private:
    void Hear(const OnPlayerArrived& news);
    Task<> Settle();

    UserService& m_player = System<UserService>();
    // The player's record whose season is being settled.
    int m_settledRecord = -1;
};

} // namespace torvane
